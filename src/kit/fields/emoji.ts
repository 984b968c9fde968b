/** The panel's pages. */
export const emojiPages = [
  '😀 😁 😂 🤣 😃 😄 😅 😆 😉 😊 😋 😎 😍 😘 😗 😙 😚 \u263A\uFE0F 🤗 🤔 😐 😑 😶 🙄',
  '😏 😣 😮 🤐 😪 😫 😴 😌 😛 😜 🤤 😓 😔 🙃 🤑 😲 \u2639 😖 😞 😟 😤 😢 😭 😦',
  '😧 😨 😡 😠 😷 🤒 🤢 🤠 🤡 😈',
].map((page) => page.split(' '))

/** The text with the emoji behind it, where that still fits. */
export const withEmoji = (text: string, emoji: string, most = Infinity) =>
  text.length + emoji.length <= most ? text + emoji : text
