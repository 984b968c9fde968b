/** How far to scroll until a part of the page stands right below the bar that the page draws itself. */
export function getScrollDistance(recruit?: Element | null, titleBar?: Element | null) {
  const titleHeight = titleBar?.getBoundingClientRect().height ?? 0
  return { distance: (recruit?.getBoundingClientRect().top ?? 0) - titleHeight, titleHeight }
}
