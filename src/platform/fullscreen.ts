/** Fills the whole screen with the app, or with one element of it; false where the phone can't. */
export async function enterFullScreen(element: Element = document.documentElement) {
  try {
    await element.requestFullscreen({ navigationUI: 'hide' })
    return true
  } catch {
    return false
  }
}

export const leaveFullScreen = async () => {
  if (document.fullscreenElement) await document.exitFullscreen()
}
