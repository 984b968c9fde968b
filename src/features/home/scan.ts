/*
 * Turns a scanned code into one of three pages and goes there. `scan` needs the camera permission
 * first, then hands the code to `scannedTarget`, which decides by kind, host and path; without a
 * target nothing opens.
 */
import { pageUrl } from '@/common/pageUrl'
import { codeHosts } from '@/common/project'
import { parseAddress } from '@/platform/addresses'
import { nav, parseQuery } from '@/platform/pages'
import { accredit } from '@/platform/permission'
import { scanCode, type ScannedCode } from '@/platform/scan'

const SAMPLING_KIT = '/pages/stemCellsCloud/tessam/tessamAgreement'
const SERVICE = '/pages/stemCells/serviceEntry'
const DEVICE = '/pages/device/graphene/payment'

/** Where a code leads; nothing for those that aren't ours. */
export function scannedTarget(
  { result, scanType }: ScannedCode,
  time: number,
): { how: 'push' | 'relaunch'; url: string } | undefined {
  // Nothing of the scanned text goes on from here: the address is made of the constant path and
  // the time.
  if (scanType !== 'QR_CODE' || result.includes(SAMPLING_KIT))
    return { how: 'push', url: pageUrl(SAMPLING_KIT, { time }) }
  const address = parseAddress(result)
  // The path counts only after the host has matched.
  if (!address || !codeHosts.includes(address.host)) return
  const { pathname, hash, search } = address
  const path = pathname + hash
  // An address like host/#/page?a=1 has an empty search, so a=1 is taken from the hash.
  const query = parseQuery(search || hash.split('?')[1] || '')
  // `time` stands last, so it replaces one that the code brought.
  if (path.includes(SERVICE)) return { how: 'relaunch', url: pageUrl(SERVICE, { ...query, time }) }
  if (path.includes(DEVICE)) return { how: 'push', url: pageUrl(DEVICE, query) }
}

export async function scan() {
  if ((await accredit('CAMERA')) !== 1) return
  const time = Date.now()
  const code = await scanCode({ onlyFromCamera: true })
  const target = code && scannedTarget(code, time)
  // Anybody can print a code.
  if (target) await nav[target.how](target.url, { outside: true })
}
