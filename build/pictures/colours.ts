// The colours of src/styles.css, and hues of the same strength for tiles that stand side by side.
export const green = '#33C2B4'
export const onGreen = '#06332E'
export const greenDeep = '#1B9E91'
export const pale = '#E8F8F6'
export const ink = '#1F2329'
export const soft = '#5C6370'
export const faint = '#979DA6'
export const line = '#DDE1E6'
export const ground = '#F5F6F8'
export const white = '#FFFFFF'
export const gold = '#C9A063'
export const red = '#F0483E'
export const orange = '#FF9548'
export const yellow = '#F5B73B'
export const blue = '#4FA3EC'
export const violet = '#8B8CE6'
export const pink = '#F0829B'
export const grey = '#B4BAC3'

/** As src/styles.css writes words of these colours on white. */
export const forWords: Record<string, string> = {
  [green]: '#117D73',
  [orange]: '#B5520F',
  [red]: '#D33029',
  [faint]: '#69707B',
}

/** "#33C2B4" nearer to white, or with a negative share nearer to black. */
export function lighter(colour: string, share: number) {
  const goal = share < 0 ? 0 : 255
  const channels = [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16))
  return `#${channels
    .map((c) =>
      Math.round(c + (goal - c) * Math.abs(share))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`
}
