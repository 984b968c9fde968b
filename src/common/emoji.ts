const EMOJI =
  /[\u{1F000}-\u{1FBFF}\u{2122}-\u{2B55}\u{303D}\u{3030}©®](?:\u{200D}|\u{FE0F})*|[\d#*]\u{FE0F}?\u{20E3}|[\u{203C}-\u{3299}]\u{FE0F}\u{200D}?/u

/** The server keeps no emoji. */
export const hasEmoji = (text: string) => EMOJI.test(text)
export const withoutEmoji = (text: string) => text.replace(new RegExp(EMOJI, 'gu'), '')

/** At most so many code units, and no half of an emoji at the end. */
export const cutWhole = (text: string, most: number) =>
  text.length <= most ? text : text.slice(0, most).replace(/[\uD800-\uDBFF]$/u, '')
