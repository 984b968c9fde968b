import { onMounted, ref, shallowRef } from 'vue'
import { DETECTION, DETECTION_STATUS as AT, NO_COUNT_LEFT, tongueSubmit } from '@/api/detectionApi'
import type { Id, Reply } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { isFailure } from '@/common/request'
import { serverNow } from '@/platform/clock'
import { nav, onReturn, pageRef, top, useHold, usePage, type Query } from '@/platform/pages'
import { isRefused } from '@/platform/refusal'
import { removeStorage, setStorage } from '@/platform/smallStorage'
import { readAgain } from '@/platform/work'
import { saved } from '@/session/saved'
import { sendOnce, withId } from '@/session/sendOnce'
import { CONSTITUTION_ID, forgetInquiry, keepInquiry, ownDetection } from '../inquiry'
import { isChat } from '../kinds'
import { goResults, offerPurchase, recordsPage } from '../links'
import { pollDetectionRecord, usePause } from '../poll'
import { uploadPicture } from '../upload'

type Sent = Parameters<typeof tongueSubmit>[0]
/** Each takes a count, other photos after a lost answer too. */
const once = sendOnce('detection', {
  asks: true,
  about: ({ type }: Sent) => type,
  list: ({ type }) =>
    type === DETECTION.dialectical ? { name: '可用次数' } : { name: '检测记录', url: recordsPage(type) },
})

/** An inquiry's photos without an answer. It stands in no list, and may have taken the last count: only the same photos lead to it. */
const unheard = saved<{ personId?: Id; photos: string[]; at: number }[]>('inquiryPhotos', [])
const DAY = 86_400_000
export const awaited = (type: number, personId?: Id) =>
  type === DETECTION.dialectical
    ? unheard.value.find((one) => (!personId || one.personId === personId) && serverNow() - one.at < DAY)?.photos
    : undefined

const tell = (content: string) => void msg.notice(content, { title: '提示' })

/** The photos of one detection, from the shutter to where its result leads. `ended`: the counts may have changed. */
export function usePictureSubmission(type: number, { personId, age, sex }: Query, ended: () => unknown) {
  const inquiry = type === DETECTION.dialectical
  /** The photos' addresses, and the number that the server has given the detection. */
  const sent = pageRef('sent', { photos: awaited(type, personId) ?? [], id: '' })
  const picture = shallowRef<string[]>(sent.value.photos)
  const uploaded = new Map(picture.value.map((address) => [address, address]))
  const loading = ref(false)
  const pause = usePause()
  const page = usePage()
  /** The result has come while he was reading something else: it waits for him. */
  let missed = false

  async function uploadPictureLoop() {
    for (const path of picture.value) {
      const address = uploaded.get(path) ?? (await uploadPicture(path))
      if (!address) return
      uploaded.set(path, address)
    }
    return picture.value.map((path) => uploaded.get(path)!)
  }

  /** An inquiry's are there at the next start too, until they have their number. */
  function note(photos: string[], id = '') {
    sent.value = { photos, id }
    if (!inquiry) return
    const others = unheard.value.filter((one) => personId && one.personId !== personId)
    unheard.value = photos.length && !id ? [...others, { personId, photos, at: serverNow() }] : others
  }
  function closeLoading() {
    picture.value = []
    note([])
    void ended()
  }

  /** The detection's number; none when it hasn't begun, and he has been told why. */
  async function begin() {
    const photos = await uploadPictureLoop()
    await pause(0)
    if (!photos) return tell('照片上传失败，请重新提交')
    sent.value = { photos, id: '' }
    return begun(
      await once({ type, file: photos.join(), personId, age, sex }, (leaving) => {
        note(photos)
        return withId(tongueSubmit(leaving))
      }),
    )
  }
  function begun(reply: Reply<Id>) {
    if (reply.code === NO_COUNT_LEFT) {
      closeLoading()
      return void offerPurchase(type, '提示', reply.msg)
    }
    const id = String(reply.data)
    note(sent.value.photos, id)
    if (!isChat(type)) return id
    // The count is taken: the chat must find this detection, also when it's on top by now, since the wait was cut short.
    const isTaken = ownDetection.give(id)
    if (inquiry) keepInquiry({ id, personId, questions: [] })
    else if (!isTaken) setStorage(CONSTITUTION_ID, id)
    if (!isTaken) readAgain()
    return id
  }

  async function detect() {
    const id = sent.value.id || (await begin())
    if (!id) return
    const { errorMsg, record } = await pollDetectionRecord(id, pause, { inquiry })
    missed = top.value !== page
    if (missed) return
    if (record?.status === AT.failed) {
      if (isChat(type)) {
        if (inquiry) forgetInquiry(id)
        else removeStorage(CONSTITUTION_ID)
        ownDetection.give('')
      }
      tell(errorMsg)
    } else if (isChat(type)) await nav.back()
    // It may still be at work: the next try reads on.
    else if (!record) return tell(errorMsg)
    else await nav.push(goResults({ id, type }))
    closeLoading()
  }

  async function submit() {
    if (loading.value) return
    loading.value = true
    try {
      await detect()
    } catch (failure) {
      if (!isFailure(failure)) throw failure
      if (!failure.told) tell(failure.msg)
      // Only a refusal is about the photos: without an answer they can be sent again.
      if (isRefused(failure)) closeLoading()
      else void ended()
    } finally {
      loading.value = false
    }
  }
  onMounted(async () => {
    if (sent.value.id) await submit()
  })
  onReturn(() => missed && submit())
  return { picture, loading, submit, closeLoading, isHeld: useHold().lasts }
}
