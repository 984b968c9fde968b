/** The panel's pages. */
export const emojiPages = [
  '😀 😁 😂 🤣 😃 😄 😅 😆 😉 😊 😋 😎 😍 😘 😗 😙 😚 \u263A\uFE0F 🤗 🤔 😐 😑 😶 🙄',
  '😏 😣 😮 🤐 😪 😫 😴 😌 😛 😜 🤤 😓 😔 🙃 🤑 😲 \u2639 😖 😞 😟 😤 😢 😭 😦',
  '😧 😨 😡 😠 😷 🤒 🤢 🤠 🤡 😈',
].map((page) => page.split(' '))

/** At most so many code units, and no half of an emoji at the end. */
export const cutWhole = (text: string, most: number) =>
  text.length <= most ? text : text.slice(0, most).replace(/[\uD800-\uDBFF]$/u, '')

/** The text with the emoji behind it, where that still fits. */
export const withEmoji = (text: string, emoji: string, most = Infinity) =>
  text.length + emoji.length <= most ? text + emoji : text
