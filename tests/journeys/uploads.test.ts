import { expect, test } from 'vitest'
import { openApp } from './phone'

const DOT = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
const pictures = (...names: string[]) =>
  names.map((name) => ({ name, mimeType: 'image/png', buffer: Buffer.from(DOT, 'base64') }))

/** 5.8 MB, as a phone's camera makes them: more than may be sent. */
function photo() {
  const [width, height] = [1920, 1000]
  const buffer = Buffer.alloc(54 + 3 * width * height)
  buffer.write('BM')
  buffer.writeUInt32LE(54, 10)
  buffer.writeUInt32LE(40, 14)
  buffer.writeInt32LE(width, 18)
  buffer.writeInt32LE(height, 22)
  buffer.writeUInt16LE(1, 26)
  buffer.writeUInt16LE(24, 28)
  return { name: 'photo.bmp', mimeType: 'image/bmp', buffer }
}

test('of three pictures one fails: it keeps its place and can be sent again; a refused one is never listed, and one too large is made smaller', async () => {
  const app = await openApp({ path: '/pages/ui/ui', user: 'member' })
  const pick = async (...files: ReturnType<typeof pictures>) => {
    const [window] = await Promise.all([
      app.page.waitForEvent('filechooser'),
      app.page.getByRole('button', { name: '添加' }).first().tap(),
    ])
    await window.setFiles(files)
  }
  /** The server keeps the names' endings. */
  const listed = () =>
    app.page
      .locator('.upload-tiles')
      .first()
      .locator('img')
      .evaluateAll((all) => all.map((one) => (one as HTMLImageElement).src.split('.').pop()))

  await app.tap('Pictures')
  let sent = 0
  await app.page.route('**/api/user/upload', async (route) => {
    const turn = ++sent
    // The first one takes longest.
    if (turn === 1) await new Promise((done) => setTimeout(done, 500))
    await (turn === 2 ? route.fulfill({ status: 502, body: '<html>' }) : route.continue())
  })
  await pick(...pictures('a.png', 'b.jpg', 'c.webp'))
  await app.see('ImageUpload：2张')
  await app.tap('重新上传')
  await app.see('ImageUpload：3张')
  expect(await listed()).toEqual(['png', 'jpg', 'webp'])

  await app.fail('POST /user/upload', { body: { code: 1, msg: '图片内容不合规' }, times: 1 })
  await pick(...pictures('d.gif'))
  await app.see('图片内容不合规')
  expect(await listed()).toEqual(['png', 'jpg', 'webp'])

  await pick(photo())
  await app.see('ImageUpload：4张')
  expect(await listed()).toEqual(['png', 'jpg', 'webp', 'jpg'])
})
