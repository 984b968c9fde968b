import { expect, test } from 'vitest'
import { takeUpload, uploadPlaces } from '../files'
import '../main'
import { World } from '../world'

test.each([
  ['image/png', 1, true],
  ['image/png', 5 * 1024 * 1024 + 1, false],
  ['image/svg+xml', 1, false],
  ['application/zip', 1, false],
])('a guest adds %s of %i bytes to a letter: %s', (type, size, taken) => {
  const file = new File([new Uint8Array(size)], 'a', { type })
  const upload = () => takeUpload(uploadPlaces.get('/goods/sign/uploadImage')!, { file }, new World('test').visit(''))
  if (taken) expect(upload()).toContain('/dev/files/')
  else expect(upload).toThrow()
})
