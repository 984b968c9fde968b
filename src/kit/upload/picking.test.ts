import { expect, test } from 'vitest'
import { objection } from './picking'

const MB = 1048576
const file = (size: number, name = 'a.jpg') => ({ path: 'blob:1', name, size })

test.each([
  ['pictures within the limit', 'img', [file(10 * MB), file(1)], {}, ''],
  ['one of several too large', 'img', [file(1), file(10 * MB + 1)], {}, '请选择大小不超过10M的图片~'],
  ['a limit as text', 'file', [file(51 * MB)], { imageSize: '52428800' }, '请选择大小不超过50M的文件~'],
  ['documents without a limit of their own', 'file', [file(21 * MB)], {}, '请选择大小不超过20M的文件~'],
  ['a video keeps its own limit', 'video', [file(51 * MB)], { imageSize: 99 * MB }, '请选择大小不超过50M的视频~'],
  ['capital letters in the name', 'img', [file(1, 'a.b.JPG')], { imageExtension: ['jpg'] }, ''],
  [
    'a kind that is not wanted',
    'img',
    [file(1), file(1, 'a.gif')],
    { imageExtension: ['jpg', 'png'] },
    '文件格式不支持',
  ],
] as const)('what may be sent: %s', (_, kind, files, limits, problem) => {
  expect(objection(kind, files, limits)).toBe(problem)
})
