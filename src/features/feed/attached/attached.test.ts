/*
 * Checks how attachments are shown: size texts, file kinds, numbered links and a web link's
 * address.
 */
import { expect, test } from 'vitest'
import { sizeText, fileKind, linkLabels, linkUrl } from './attached'

// 102.4 is a tenth of 1024, so it already reads in MB, while 100 stays in K. An ending of .00 is
// cut.
test.each([
  [0, ''],
  [0.5, '0.50K'],
  [100, '100K'],
  [102.4, '0.10MB'],
  [1024, '1MB'],
  [1536, '1.50MB'],
  [104857.6, '0.10GB'],
  [1048576, '1GB'],
  [1073741824, '1TB'],
])('%s kilobytes read "%s"', (size, text) => expect(sizeText(size)).toBe(text))

// The mp4 key is matched by case, picture formats are not.
test.each([
  [{ format: 'PDF' }, 'pdf'],
  [{ format: 'docx' }, 'doc'],
  [{ format: 'MP4' }, 'other'],
  [{ format: 'mp4' }, 'video'],
  [{ format: 'png', Img: true, type: 1 }, 'picture'],
  [{ format: 'JPG' }, 'picture'],
  [{ format: 'png', Img: true, type: 2 }, undefined],
])('%j is listed as %s', (file, kind) => expect(fileKind({ url: '', fileName: '', fileSize: 1, ...file })).toBe(kind))

test('links without a name are numbered by their kind', () => {
  const links = [1, 2, 1, 1].map((type, at) => ({ type, linkName: at === 2 ? '官网' : '' }))
  // The named link uses up no number, so the last one is 2.
  expect(linkLabels(links)).toEqual(['网页链接1', '动态链接1', '官网', '网页链接2'])
})

test("a web link's own query arrives whole", () => {
  const url = 'https://example.com/?a=1&b=2#c'
  expect(new URLSearchParams(linkUrl({ type: 1, url, linkName: '' }).split('?')[1]).get('url')).toBe(url)
})
