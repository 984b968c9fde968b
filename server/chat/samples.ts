// The files that seeded messages point to: a hummed voice, and documents with one line.
import { Hono } from 'hono'
import { sendFile } from '../files'
import { sendPdf } from '../pdf'

const RATE = 8000

function hum(seconds: number) {
  const size = RATE * seconds
  const wave = Buffer.alloc(44 + size)
  wave.write('RIFF....WAVEfmt ')
  wave.write('data', 36)
  // Plain samples of one byte, one channel.
  for (const [at, value] of [
    [4, 36 + size],
    [16, 16],
    [20, 0x10001],
    [24, RATE],
    [28, RATE],
    [32, 0x80001],
    [40, size],
  ] as const)
    wave.writeUInt32LE(value, at)
  for (let i = 0; i < size; i++) wave[44 + i] = 128 + 24 * Math.sin(i / 4) * Math.sin(i / 900)
  return new Blob([wave], { type: 'audio/wav' })
}

const LINE = '本地示例文件'

export const routes = new Hono()
  .get('/dev/chat/voice/:seconds{\\d{1,2}}', (c) => sendFile(c, hum(Number(c.req.param('seconds')))))
  .get('/dev/chat/documents/:name', (c) =>
    c.req.param('name').endsWith('.pdf') ? sendPdf(c, LINE) : sendFile(c, new Blob([LINE])),
  )
