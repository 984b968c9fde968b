/*
 * Holds the post on show and swaps it for the next one of its list. A post handed over by the list
 * is there at once if its id fits the query, and a fresh answer then replaces it. The comments
 * take their source from the held post, or from the bare id while there is none. The id is read
 * from the page's query each time, so a step must change the held post and the query together.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { nextDynamic, type Post } from '@/api/posts'
import { msg } from '@/common/msg'
import { postLook } from '@/features/comments/looks'
import { commentsUnder } from '@/features/comments/source'
import { useThread } from '@/features/comments/thread'
import { painted } from '@/platform/idle'
import { keepQuery, onLoad, scrollTo, takeOver, usePage } from '@/platform/pages'
import { userInfo } from '@/session/user'
import { keepCurrent } from '../changes'
import { authorsOf, hearUsers } from '../follows'
import { nextQuery } from '../links'
import { postComments, refreshPost } from '../postActions'

/** The post of a post's page, its comments, and the step to the next one of its list. */
export function useShownPost() {
  const page = usePage()
  const id = () => page.query.id ?? ''
  const known = takeOver<Post>()
  const held = shallowRef(known?.id === id() ? [known] : [])
  keepCurrent(held)
  const post = computed(() => held.value.at(0))
  const loaded = ref(false)
  const thread = useThread(() => (post.value ? postComments(post.value) : commentsUnder({ id: id() })), postLook)

  async function getList() {
    // Remembered because `toNextPost` may change the query while the answer is on its way: an
    // answer for the post that was left is then dropped.
    const asked = id()
    const fresh = asked ? await refreshPost(asked) : undefined
    // Not reached if the request rejects, so a failure alone doesn't make `gone` true. Without an
    // id nothing is asked, and `gone` holds at once.
    loaded.value = true
    if (fresh && asked === id()) held.value = [fresh]
  }
  function load() {
    const refresh = () => {
      if (id()) void thread.load()
      return getList()
    }
    if (!post.value) return refresh()
    // There is a post to look at already, so its painting comes before the requests.
    void painted().then(refresh)
  }
  onLoad(load)
  watch(
    () => userInfo.value.id,
    () => Promise.all([getList(), thread.list.refresh()]),
  )

  const hasNext = ref(true)
  let firstStep = true
  async function toNextPost() {
    const { sourceType, activeIndex, goodsId } = page.query
    const query = nextQuery(post.value!, { sourceType, activeIndex, goodsId }, firstStep)
    const { data } = await hearUsers(nextDynamic(query), authorsOf)
    const next = data?.[0]
    if (!next) {
      hasNext.value = false
      return msg.toast('已经到底了')
    }
    // Given up only once a next post has come: a step that failed or found nothing asks with the
    // same filter again.
    firstStep = false
    held.value = [next]
    keepQuery(page, { id: String(next.id) })
    scrollTo(0)
    void thread.load()
  }

  return { post, gone: computed(() => loaded.value && !post.value), thread, hasNext, toNextPost }
}
