// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest'
import { saveAndTell } from './media'
import { notice } from './messages'

// The notice outlives a case: without this reset, the one that expects undefined would still read
// 保存成功 from the case before it.
afterEach(() => {
  vi.unstubAllGlobals()
  notice.value = undefined
})

const PICTURE = 'data:image/png;base64,AAAA'
const [IPHONE, ANDROID] = ['iPhone', 'Linux; Android 14']
/**
 * Rejects as navigator.share does when its window is closed; being a function, it makes no
 * rejected promise before it's called.
 */
const closing = () => Promise.reject(new DOMException('', 'AbortError'))
test.each<[string, string, (() => Promise<void>) | undefined, string | undefined]>([
  ['saved by the share window of an iPhone', IPHONE, () => Promise.resolve(), '保存成功'],
  ['not saved, since he has closed that window', IPHONE, closing, undefined],
  ['downloaded', ANDROID, undefined, '保存成功'],
  [
    'lost in WeChat, which downloads nothing',
    `${ANDROID} MicroMessenger`,
    undefined,
    '微信中无法保存，请在浏览器中打开',
  ],
  ['saved in WeChat by the share window', `${IPHONE} MicroMessenger`, () => Promise.resolve(), '保存成功'],
])('a picture is %s', async (_, userAgent, share, said) => {
  // Without `share`, `canShare` is undefined too, so sharing is missing as a whole.
  vi.stubGlobal('navigator', { userAgent, maxTouchPoints: 5, share, canShare: share && (() => true) })
  await saveAndTell(PICTURE)
  expect(notice.value?.text).toBe(said)
})

test('a picture that takes too long to come is no change of mind', async () => {
  // The same AbortError, now from fetch: here it must end in 保存失败, not in the silence that a
  // closed share window gets.
  vi.stubGlobal('fetch', closing)
  await saveAndTell('https://one.example/a.png')
  expect(notice.value?.text).toBe('保存失败')
})
