// Films the clips beside this file anew, from the shop's own pictures. With the app running:
//   node server/clips/record.mjs http://127.0.0.1:5173
import { writeFileSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { findChromium, quiet } from '../../build/chromium.mjs'

/**
 * The position in this list gives the file number: the first scene becomes 1.mp4 and 1.jpg. A
 * seventh scene would also need CLIPS and the route's [1-6] in clips.ts to grow.
 */
const scenes = [
  { picture: 'goods/01', words: '三步做好晒后修护', ground: ['#0f5c52', '#57C4A1'] },
  { picture: 'goods/16', words: '冷泡一壶陈皮白茶', ground: ['#5e3414', '#E08B45'] },
  { picture: 'meal/01', words: '五分钟轻食午餐', ground: ['#2f5420', '#A5CF7E'] },
  { picture: 'service/07', words: '睡前舒展十分钟', ground: ['#6b2f4a', '#F3A3BE'] },
  { picture: 'service/08', words: '走进检测实验室', ground: ['#1d4263', '#7CB8E2'] },
  { picture: 'store/01', words: '周末来门店坐坐', ground: ['#3a3470', '#8C8FDB'], wide: true },
]

/**
 * Runs inside the browser page, where evaluate sends it as source text, so it can use its argument
 * and the page's globals but no name from this module. What it returns must survive the way back
 * as plain data: base64 for the cover, an array of byte values for the video.
 */
async function film({ picture, words, ground, wide }) {
  const [width, height] = wide ? [640, 360] : [360, 640]
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const pen = canvas.getContext('2d')
  const image = Object.assign(new Image(), { src: `/static/images/shop/${picture}.png` })
  await image.decode()
  function draw(seconds) {
    const sky = pen.createLinearGradient(0, 0, 0, height)
    ;[ground[0], ground[1], ground[0]].forEach((colour, at) => sky.addColorStop(at / 2, colour))
    pen.fillStyle = sky
    pen.fillRect(0, 0, width, height)
    // Swings between 198 and 222 pixels, one full wave in five seconds, so the clip ends at the
    // size it began with.
    const side = 210 + 12 * Math.sin((seconds / 5) * 2 * Math.PI)
    const [x, y] = [width / 2, height / 2 - (wide ? 0 : 30)]
    pen.save()
    pen.beginPath()
    pen.roundRect(x - side / 2, y - side / 2, side, side, 28)
    pen.clip()
    // Keeps the picture's proportions: 400 by 300 drawn at a side of 210 is 280 wide, and the
    // clipped square hides 35 at either end.
    const long = (side * image.width) / image.height
    pen.drawImage(image, x - long / 2, y - side / 2, long, side)
    pen.restore()
    Object.assign(pen, { fillStyle: '#fff', textAlign: 'center', font: 'bold 26px sans-serif' })
    pen.fillText(words, x, y - 132)
    pen.font = '18px sans-serif'
    pen.fillText(`0:0${Math.floor(seconds)}`, x, y + 148)
  }
  // The cover is read from the canvas, so the first frame must be on it before.
  draw(0)
  const cover = canvas.toDataURL('image/jpeg', 0.7).split(',')[1]
  const recorder = new MediaRecorder(canvas.captureStream(15), {
    mimeType: 'video/mp4;codecs=avc1.42E01E',
    videoBitsPerSecond: 120_000,
  })
  // The handler is set before recording starts. As start() gets no time slice, the film arrives in
  // one piece after stop().
  const filmed = new Promise((done) => (recorder.ondataavailable = ({ data }) => done(data)))
  const start = performance.now()
  // Each frame takes its time from the clock, not from a count of frames, so late ticks don't slow
  // the movement.
  const timer = setInterval(() => draw((performance.now() - start) / 1000), 1000 / 15)
  recorder.start()
  await new Promise((done) => setTimeout(done, 5000))
  recorder.stop()
  clearInterval(timer)
  return { cover, video: [...new Uint8Array(await (await filmed).arrayBuffer())] }
}

const browser = await chromium.launch({ executablePath: findChromium(), args: quiet })
const page = await browser.newPage()
// Any page of the app's origin will do: a picture from elsewhere couldn't be filmed.
await page.goto(`${process.argv[2]}/dev/complaints`)
// One scene after another, each filmed in real time: six take at least half a minute.
for (const [at, scene] of scenes.entries()) {
  const { cover, video } = await page.evaluate(film, scene)
  writeFileSync(new URL(`${at + 1}.jpg`, import.meta.url), cover, 'base64')
  writeFileSync(new URL(`${at + 1}.mp4`, import.meta.url), Buffer.from(video))
}
await browser.close()
