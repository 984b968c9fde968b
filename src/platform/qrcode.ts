import { encode } from 'uqr'
import { loadPicture } from './media'

interface CodeLook {
  size?: number
  color?: string
  icon?: string
  border?: number
}

/** A QR code as a picture (data URL) of `size` px, with a small icon in the middle if one is given. */
export async function qrCode(text: string, { size = 480, color = '#000', icon, border = 1 }: CodeLook = {}) {
  // The icon covers a part of the code, which the strongest correction makes up for.
  const { data, size: cells } = encode(text, { border, ecc: icon ? 'H' : 'M' })
  const cell = Math.max(1, Math.round(size / cells))
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = cell * cells
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, canvas.width, canvas.width)
  pen.fillStyle = color
  data.forEach((row, y) =>
    row.forEach((dark, x) => {
      if (dark) pen.fillRect(x * cell, y * cell, cell, cell)
    }),
  )

  const picture = icon && (await loadPicture(icon).catch(() => undefined))
  if (picture) {
    const side = canvas.width * 0.2
    const edge = (canvas.width - side) / 2
    pen.fillStyle = '#fff'
    pen.beginPath()
    pen.roundRect(edge - side * 0.1, edge - side * 0.1, side * 1.2, side * 1.2, side * 0.2)
    pen.fill()
    pen.drawImage(picture, edge, edge, side, side)
  }
  return canvas.toDataURL()
}
