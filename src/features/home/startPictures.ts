// The pictures that a start of the app shows before the home page. The start before has fetched them.
import { appStartList } from '@/api/config'
import { splitList } from '@/common/util'
import { removeBig } from '@/platform/bigStorage'
import { openFile, storedFile, storeFile } from '@/platform/files'
import { getStorage, setStorage } from '@/platform/smallStorage'
import { download } from '@/platform/transfer'

/** Whatever is stored, the app must get past it at every start. */
const names = () => splitList(String(getStorage('adv')))
/** A logout leaves what is kept under such a key. */
const keyOf = (url: string) => `file ${url}`

/** Their paths. When one has got lost, all are fetched again. */
export async function startPictures() {
  const files = await Promise.all(names().map((url) => storedFile(keyOf(url))))
  if (files.includes(undefined)) setStorage('advImag', '')
  return files.filter((path) => path !== undefined)
}

/** Fetches them when the server names others than the last time. One that fails is left out, and tried again at the next start. */
export async function keepStartPictures() {
  const reply = await appStartList().catch(() => undefined)
  if (!reply) return
  const img = reply.data?.[0]?.img ?? ''
  if (img && img === getStorage('advImag')) return

  const old = names()
  const saved = new Set<string>()
  const wanted = splitList(img)
  await Promise.all(
    wanted.map(async (url) => {
      const file = await download({ url }).catch(() => undefined)
      if (file?.status !== 200) return
      await storeFile(keyOf(url), await openFile(file.path))
      saved.add(url)
      setStorage('adv', wanted.filter((name) => saved.has(name)).join(','))
    }),
  )
  if (!wanted.length) setStorage('adv', '')
  setStorage('advImag', saved.size === wanted.length ? img : '')
  for (const url of old) if (!names().includes(url)) void removeBig(keyOf(url))
}
