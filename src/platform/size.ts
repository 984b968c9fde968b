/** 750rpx are the width of the phone's screen. For sizes that are computed; styles and templates write "20rpx". */
export const rpx = (n: number) => `calc(${n} * var(--rpx))`
export const frameWidth = () => Math.min(innerWidth, 480)
export const rpxToPx = (n: number) => (n * frameWidth()) / 750
export const windowHeight = () => innerHeight
/** The user has asked the phone for less movement. */
export const calm = () => matchMedia('(prefers-reduced-motion: reduce)').matches
