/** The beginning of a notice (its first block, cut to two parts, or to one where none of them has text) and all its pictures. */
export function noticePreview(notice: string) {
  const { body } = new DOMParser().parseFromString(notice.trim(), 'text/html')
  const pictures = [...body.querySelectorAll('img')].map(({ src }) => src)
  const parts = [...(body.firstChild?.childNodes ?? [])]
  const kept = parts.some((part) => part.textContent?.trim()) ? 2 : 1
  for (const part of parts.slice(kept)) part.remove()
  body.replaceChildren(...[...body.childNodes].slice(0, 1))
  return { html: body.innerHTML, pictures }
}
