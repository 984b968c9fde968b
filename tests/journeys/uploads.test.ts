/*
 * Follows pictures from the file chooser to the server, on the component page and in forms that
 * must wait for them. The files are built in memory, from a small PNG, by sharp or from plain
 * text, and set on the chooser. A failure is put in place through a route or app.fail before the
 * pick or retry that is to meet it. The tests then read the tiles, the messages and the recorded
 * requests, to see what was sent and what held a form back.
 */
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { openApp } from './phone'

const DOT = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
/**
 * The bytes and the type are the same whatever the name says, so the endings serve to tell the
 * pictures apart in the list.
 */
const pictures = (...names: string[]) =>
  names.map((name) => ({ name, mimeType: 'image/png', buffer: Buffer.from(DOT, 'base64') }))

/** 6 MB, more than may be sent, and nothing but transparent. */
const photo = async () => ({
  name: 'photo.png',
  mimeType: 'image/png',
  buffer: await sharp({ create: { width: 1500, height: 1000, channels: 4, background: '#0000' } })
    .png({ compressionLevel: 0 })
    .toBuffer(),
})

test('of three pictures one fails: it keeps its place and can be sent again; so does a refused one, and one too large is made smaller', async () => {
  const app = await openApp({ path: '/pages/ui/ui', user: 'member' })
  const pick = async (...files: ReturnType<typeof pictures>) => {
    // The wait for the chooser starts together with the tap. Begun after it, the wait could miss
    // the event.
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
    // The turn is taken before the delay, so it counts requests as they arrive and not as they
    // finish.
    const turn = ++sent
    // The first one takes longest.
    if (turn === 1) await new Promise((done) => setTimeout(done, 500))
    // The second request gets a 502 with a body that is no JSON. The retry is a later turn and
    // goes through.
    await (turn === 2 ? route.fulfill({ status: 502, body: '<html>' }) : route.continue())
  })
  // notes.png has a picture's name and type but plain text for its bytes, so the content has to be
  // looked at to turn it away.
  await pick(...pictures('a.png', 'b.jpg', 'c.webp'), { ...pictures('notes.png')[0]!, buffer: Buffer.from('none') })
  await app.see('有1张图片格式不支持，未添加')
  await app.see('ImageUpload：2张')
  await app.tap('点此重试')
  await app.see('ImageUpload：3张')
  // The order is that of the pick, although the first upload ended late and another was sent
  // twice.
  expect(await listed()).toEqual(['png', 'jpg', 'webp'])

  await app.fail('POST /user/upload', { body: { code: 1, msg: '图片内容不合规' }, times: 1 })
  await pick(...pictures('d.gif'))
  await app.see('图片内容不合规')
  await app.see('点此重试')
  await app.see('ImageUpload：3张')
  // A success code without an address counts as a failure too, so the count stays at three.
  await app.fail('POST /user/upload', { body: { code: 0, msg: 'success', data: '' }, times: 1 })
  await app.tap('点此重试')
  await app.see('上传失败')
  await app.see('ImageUpload：3张')
  // Counted from 0, this is the fourth tile, the one that failed. The three before it must remain.
  await app.tap(app.screen.getByRole('button', { name: '删除' }).nth(3))
  expect(await listed()).toEqual(['png', 'jpg', 'webp'])

  // 1500 × 1000 pixels of 4 bytes, stored without compression, make the 6,000,000 bytes.
  await pick(await photo())
  await app.see('ImageUpload：4张')
  // photo.png comes back as a jpg, since making it smaller encodes it anew.
  expect(await listed()).toEqual(['png', 'jpg', 'webp', 'jpg'])
  const smaller = app.page.locator('.upload-tiles').first().locator('img').last()
  const colour = await smaller.evaluate(async (picture: HTMLImageElement) => {
    await picture.decode()
    const context = document.createElement('canvas').getContext('2d')!
    context.drawImage(picture, 0, 0)
    return [...context.getImageData(0, 0, 1, 1).data]
  })
  // JPEG has no transparency, so the clear pixels must have been laid on white. Without a ground
  // they would turn black.
  expect(colour).toEqual([255, 255, 255, 255])
})

test('a photo leaves the phone without its place and upright, and what is no picture never does', async () => {
  const app = await openApp({ path: '/pages/ui/ui', user: 'member' })
  await app.tap('Pictures')
  const tiles = app.screen.locator('.upload-tiles').first()
  const pick = async (name: string, buffer: Buffer) => {
    const [window] = await Promise.all([
      app.page.waitForEvent('filechooser'),
      tiles.getByRole('button', { name: '添加' }).tap(),
    ])
    await window.setFiles({ name, mimeType: 'image/jpeg', buffer })
  }
  await pick('notes.jpg', Buffer.from('no picture'))
  await app.see('文件格式不支持')
  /** The second one is more than may be sent. */
  for (const [at, width] of [600, 6000].entries()) {
    // Noise hardly compresses, so the picture 6000 wide stays large as a JPEG. A plain colour
    // would shrink to almost nothing.
    const noise = { type: 'gaussian', mean: 128, sigma: 40 } as const
    const photo = sharp({ create: { width, height: width / 2, channels: 3, background: '#000', noise } })
    const notes = { IFD0: { Make: 'Phone' }, IFD3: { GPSLatitude: '30/1 15/1 0/1', GPSLatitudeRef: 'N' } }
    // Orientation 6 asks for a quarter turn: 600 × 300 as stored is 300 × 600 when shown, which is
    // why the height is twice the width below.
    await pick('photo.jpg', await photo.withMetadata({ orientation: 6, exif: notes }).jpeg({ quality: 90 }).toBuffer())
    await app.see(`ImageUpload：${at + 1}张`)
    const address = await tiles
      .locator('img')
      .nth(at)
      .evaluate((picture: HTMLImageElement) => picture.src)
    const sent = Buffer.from(await (await app.page.request.get(address)).body())
    const { autoOrient, exif } = await sharp(sent).metadata()
    expect(autoOrient.height).toBe(2 * autoOrient.width)
    // An orientation alone fits in fewer than 40 bytes of EXIF. The maker's name and the position
    // don't.
    expect(exif?.length ?? 0).toBeLessThan(40)
  }
  // Three files were picked and two requests went out, so the text file was stopped on the phone.
  expect(await app.requests('/user/upload')).toHaveLength(2)
})

test('a picture that has failed stays when the next one comes, and the form waits for it', async () => {
  const app = await openApp({ path: '/pages/news/feedBack', user: 'member' })
  const pick = async (name: string) => {
    const [window] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('添加')])
    await window.setFiles(pictures(name))
  }
  await app.tap(/^反馈类型/)
  await app.tap('确定')
  await app.type(/请详细描述/, '收到的包装破了')
  // The failure is used up by a.png. Both b.png and the later retry get through.
  await app.fail('POST /user/work-order/upload', { status: 502, times: 1 })
  await pick('a.png')
  await app.see('点此重试')
  await pick('b.png')
  await expect.poll(() => app.screen.locator('.upload-tiles li:not(.waiting) img').count()).toBe(1)
  await app.settled()
  await app.tap('提交')
  await app.see('有图片没有上传成功，请重试或删除')
  await app.tap('点此重试')
  await expect.poll(() => app.screen.locator('.upload-tiles li:not(.waiting) img').count()).toBe(2)
  await app.settled()
  await app.tap('提交')
  await app.see('提交成功')
  const filed = (await app.requests('/user/new-work-order')).filter(({ method }) => method === 'POST')
  // One entry shows that the refused first submit filed nothing, and 2 counts the addresses joined
  // by a comma in it.
  expect(filed.map(({ body }) => (body as { url: string }).url.split(',').length)).toEqual([2])
})

test('where the only picture has failed, nobody reads that none was chosen', async () => {
  const app = await openApp({
    user: 'member',
    path: '/pages/stemCellsCloud/uploadBargainInfoOfCard?id=913',
    failing: { 'POST /mall/halden/card-order/upload': { status: 502 } },
  })
  await app.type('请输入打款银行账号', '6200000011112222')
  await app.tap(/^打款时间/)
  await app.tap('确定')
  const [window] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('添加')])
  await window.setFiles(pictures('a.png'))
  await app.see('点此重试')
  await app.settled()
  await app.tap('提交')
  await app.see('有图片没有上传成功，请重试或删除')
})

test.each([
  [
    'a proof of payment',
    { user: 'member', path: '/pages/stemCellsCloud/uploadBargainInfoOfCard?id=46000102&isModification=1' },
    ['/mall/halden/card-order/upload', '提交', '/mall/halden/card-order/uploadPayImgs'],
  ],
  [
    'a note',
    { user: 'agent', path: '/pages/myTeam/addRemarks?subUserId=140000603&edit=true' },
    ['/user/upload', '保存', '/user/remarks'],
  ],
])('%s is not sent without the picture that has failed, until it is taken away', async (_, opening, calls) => {
  const app = await openApp(opening)
  const [upload, send, sent] = calls as [string, string, string]
  // No number of times is given, so the upload goes on failing and taking the picture away is the
  // way out.
  await app.fail(`POST ${upload}`, { status: 502 })
  const [window] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('添加')])
  await window.setFiles(pictures('a.png'))
  await app.see('点此重试')
  await app.settled()
  await app.tap(send)
  await app.see('有图片没有上传成功，请重试或删除')
  expect(await app.requests(sent)).toEqual([])
  await app.tap('删除')
  await app.miss('点此重试')
  await app.tap(send)
  await expect.poll(() => app.requests(sent)).toHaveLength(1)
})
