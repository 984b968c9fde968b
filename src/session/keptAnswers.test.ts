// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { effectScope } from 'vue'
import { useKept } from './keptAnswers'

test('a list that its page has emptied comes back, though the server says the same again', async () => {
  const ask = async () => ({ code: 0, msg: '', data: ['碧泠', '赤岩'] })
  const { answer, load } = effectScope().run(() => useKept('test', ask, (names) => names, [] as string[]))!
  await load()
  answer.value = []
  // The second reply equals the kept one as JSON, so nothing is stored again, and the list must
  // come back from the kept copy.
  await load()
  expect(answer.value).toEqual(['碧泠', '赤岩'])
})
