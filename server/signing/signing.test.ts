/*
 * Uploads a picture for a letter without logging in: a small PNG is taken, while one byte over 5
 * MB, an SVG or a zip is refused with code 1 under HTTP status 200.
 */
import { expect, test } from 'vitest'
import { app } from '../main'

test.each([
  ['image/png', 1, 0],
  ['image/png', 5 * 1024 * 1024 + 1, 1],
  ['image/svg+xml', 1, 1],
  ['application/zip', 1, 1],
])('a guest adds %s of %i bytes to a letter, and reads why not: code %i', async (type, size, code) => {
  const body = new FormData()
  body.append('file', new File([new Uint8Array(size)], 'a', { type }))
  const reply = await app.request('/api/goods/sign/uploadImage', { method: 'POST', body })
  expect(reply.status).toBe(200)
  expect(await reply.json()).toMatchObject({ code, data: code ? null : expect.stringContaining('/dev/files/') })
})
