/** Another page shows this one. */
export const isFramed = parent !== window
/** Tells the page that shows this one in a frame. Anybody may frame it: say nothing that isn't public. */
export const tellFrame = (message: object) => parent.postMessage(JSON.stringify(message), '*')
