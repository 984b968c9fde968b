// What is being written for the circles: a new post, or a draft, which may be written on elsewhere too.
import { computed, watch } from 'vue'
import type { Draft } from '@/api/posts'
import type { Id } from '@/common/endpoint'
import { same } from '@/kit/edit/merge'
import { saveChanges } from '@/kit/edit/saveChanges'
import { useDraft } from '@/kit/edit/useDraft'
import { postPlace, type Named } from '../links'
import { useMedia } from './media'
import { findDraft } from './sending'
import { fromDraft, isEmptyWriting, type Writing } from './writing'

/** It mostly stands among the posts by now. */
const TWICE = {
  content: '这篇草稿已在别处发布或删除，仍要发布吗？',
  confirmText: '仍要发布',
  wanted: 'cancel',
} as const

const placeOf = ({ circleId, circleName, topicId, topicName }: Draft) => ({
  circle: circleId ? { id: circleId, name: circleName } : undefined,
  topic: topicId ? { id: topicId, name: topicName ?? '' } : undefined,
})
const named = (id: Writing['circleId'], ...known: (Named | undefined)[]) => known.find((one) => one?.id === id)

export function useWriting(draft: Draft | undefined, circle: Named | undefined) {
  const opened = draft && fromDraft(draft)
  const start: { circle?: Named; topic?: Named } = { circle, topic: draft && placeOf(draft).topic }
  const { form, forget } = useDraft(`writing ${draft?.id ?? ''}`, {
    title: opened?.title ?? '',
    content: opened?.content ?? '',
    isVideo: Boolean(opened?.isVideo),
    urls: opened?.urls ?? [],
    /** The draft, as it was opened. */
    opened,
    place: {} as typeof start,
    /** The circle that he came from: another one counts for itself. */
    from: '' as Id,
  })
  const place = postPlace.use()
  const isWritten = form.title || form.content || form.urls.length
  const isKept = isWritten && form.place.circle && (!circle || circle.id === form.from)
  if (!place.value.circle) place.value = isKept ? form.place : start
  // With the words goes the circle for which they were written. Once the page has gone, there's none.
  watch([place, () => form.title, () => form.content, () => form.urls.length], () => {
    if (place.value.circle) Object.assign(form, { place: place.value, from: circle?.id ?? '' })
  })
  const media = useMedia(form)
  for (const field of ['title', 'content'] as const)
    watch(
      () => form[field],
      (text) => {
        if (/^ +$/.test(text)) form[field] = ''
      },
      { flush: 'post' },
    )

  const writing = computed((): Writing => ({
    id: form.opened?.id,
    title: form.title,
    content: form.content,
    circleId: place.value.circle?.id ?? '',
    topicId: place.value.topic?.id ?? '',
    isVideo: form.isVideo,
    urls: form.urls,
  }))

  /** Before a draft goes: what was written here comes over what stands by now. False: there's something to look at first. */
  async function renew({ publishes = false } = {}) {
    if (!form.opened) return true
    const { id } = form.opened
    let now: Draft | undefined
    let isGone = false
    const ended = await saveChanges({ opened: form.opened }, writing.value, {
      async read() {
        now = await findDraft(id!)
        return now && fromDraft(now)
      },
      add: async () => void (isGone = true),
      anew: publishes ? TWICE : undefined,
      names: { title: '标题：', circleId: '圈子', topicId: '话题', urls: '图片或视频' },
      together: [
        ['isVideo', 'urls'],
        ['circleId', 'topicId'],
      ],
      notes: ['content'],
    })
    const { title, content, circleId, topicId, isVideo, urls } = ended.draft
    const stands = now && placeOf(now)
    Object.assign(form, { title, content, isVideo, opened: isGone ? undefined : ended.opened })
    place.value = {
      circle: named(circleId, place.value.circle, stands?.circle),
      topic: named(topicId, place.value.topic, stands?.topic),
    }
    if (!same(urls, form.urls)) media.start(urls)
    return ended.saved
  }

  return {
    form,
    forget,
    place,
    media,
    writing,
    renew,
    nothingToKeep: () => !media.unfinished.value && (isEmptyWriting(writing.value) || same(writing.value, form.opened)),
  }
}
