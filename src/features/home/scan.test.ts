/*
 * Runs scannedTarget over a table of scans and compares only the url that comes back, so whether a
 * page is pushed or relaunched isn't covered. The moment is fixed at 9, which makes the addresses
 * that carry a time predictable.
 */
import { expect, test } from 'vitest'
import { codeHosts } from '@/common/project'
import { scannedTarget } from './scan'

const own = `https://${codeHosts[0]}`
/**
 * The kit's own query, a=1 in the second row, is expected to be dropped.
 */
const KIT = '/pages/stemCellsCloud/tessam/tessamAgreement?time=9'

// An encoded & has to come out encoded: otherwise the device's a%26b would end at a, and b would
// become a parameter of its own.
test.each([
  ['a bar code', 'EAN_13', '6901234567892', KIT],
  ['the code of a sampling kit', 'QR_CODE', `${own}/pages/stemCellsCloud/tessam/tessamAgreement?a=1`, KIT],
  [
    "a store's code",
    'QR_CODE',
    `${own}/pages/stemCells/serviceEntry?refereeId=600010001&storeId=12&isReplace=true`,
    '/pages/stemCells/serviceEntry?refereeId=600010001&storeId=12&isReplace=true&time=9',
  ],
  [
    "a device's code",
    'QR_CODE',
    `${own}/pages/device/graphene/payment?type=1&deviceId=a%26b&deviceNo=3&mchId=4`,
    '/pages/device/graphene/payment?type=1&deviceId=a%26b&deviceNo=3&mchId=4',
  ],
  [
    "a stranger's code that names our page",
    'QR_CODE',
    'https://evil.example/pages/device/graphene/payment?mchId=666',
    undefined,
  ],
  ['any other text', 'QR_CODE', '你好', undefined],
])('%s', (_, scanType, result, url) => {
  expect(scannedTarget({ result, scanType }, 9)?.url).toBe(url)
})
