import { inject, onBeforeMount, onMounted, onUnmounted, ref, type InjectionKey, type Ref } from 'vue'
import { callsUnderWay } from './http'
import { whenIdle } from './idle'
import { handedTo } from './kept'
import { isHeld, type HookName, type Page, type Query } from './openPages'
import { preload } from './stack'

export const PAGE: InjectionKey<Page> = Symbol('page')

/** The page that a component stands in. */
export function usePage(): Page {
  const page = inject(PAGE)
  if (!page) throw new Error('usePage() was called outside a page')
  return page
}

const hook =
  <A = void>(name: HookName) =>
  (run: (argument: A) => unknown) => {
    const page = usePage()
    const own = (page.hooks[name] ??= new Set())
    own.add(run)
    onUnmounted(() => own.delete(run))
  }

export const LOADING: InjectionKey<(load: () => unknown) => void> = Symbol('loading')
/**
 * Called with the page's query after setup, before the first render. When it returns a promise, the frame shows
 * that the page is waiting, and offers to try again when it fails.
 */
export function onLoad(run: (query: Query) => unknown) {
  const page = usePage()
  const watchOver = inject(LOADING, (load) => {
    load()
  })
  onBeforeMount(() => watchOver(() => run(page.query)))
}
export const ARRIVED: InjectionKey<Ref<boolean>> = Symbol('arrived')
/** False while the page's first `onLoad` is at work. What that brings mostly stands above a list and would push its rows down, so they wait for it. */
export const useArrived = () => inject(ARRIVED, () => ref(true), true)
/** Runs once the phone is idle and no call is under way. It looks five times more for that, and then waits no longer. */
const whenCalm = (run: () => void, looks = 5): unknown =>
  whenIdle(() => (callsUnderWay && looks ? setTimeout(whenCalm, 150, run, looks - 1) : run()))
/** A button of this page leads there: its code is fetched before the tap, as for a link that is seen. */
export const leadsTo = (url: string) => onMounted(() => whenCalm(() => preload(url)))
export const onShow = hook('show')
export const onHide = hook('hide')
const onChanged = hook('changed')
/** The page is seen again, after another page or another app; or what was changed there has arrived only now. */
export function onReturn(run: () => unknown) {
  let away = false
  onHide(() => {
    away = true
  })
  onShow(() => {
    if (away) void run()
    away = false
  })
  onChanged(run)
}
export const onUnload = hook('unload')
/** Whether the user has left the page. Where a result page would tell what has arrived, a toast tells him. */
export function useLeft() {
  let left = false
  onUnload(() => {
    left = true
  })
  return () => left
}
/** The indicator stays until the promise settles. */
export const onPullDownRefresh = hook('pullDownRefresh')
export const onReachBottom = hook('reachBottom')
export const onPageScroll = hook<{ scrollTop: number }>('pageScroll')
/** Return true to stay: the page took the back press itself. */
export const onBackPress = hook('backPress')
/** Back does this and nothing else. */
export function wayBack<Way extends () => unknown>(way: Way) {
  onBackPress(() => {
    void way()
    return true
  })
  return way
}
const LONGEST_HOLD = 10_000
/** Holds the user on the page while something is on its way that he would send again if he left; after ten seconds he may go all the same. */
export function holdOn(page: Page | undefined, isHeld: boolean) {
  if (page) page.heldUntil = isHeld ? performance.now() + LONGEST_HOLD : 0
}
export function useHold() {
  const page = usePage()
  return Object.assign((isHeld: boolean) => holdOn(page, isHeld), { lasts: () => isHeld(page) })
}
/** A button of the title bar, counted from 0. */
export const onTitleButton = hook<number>('titleButton')

/** What the opener gave with `hand`, after a reload too; nothing from outside. */
export const takeOver = <T>() => handedTo(usePage().id) as T | undefined
/** What the opener gave with `secret`; nothing after a reload. */
export const takeSecret = <T>() => usePage().secret as T | undefined
