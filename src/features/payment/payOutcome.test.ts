import { expect, test } from 'vitest'
import { mallOrderState } from './payOutcome'

test.each([
  ['unpaid', [0]],
  // Also when it has been sent or received since.
  ['paid', [1, 2, 3, 7]],
  ['closed', [4, 5, 6]],
])('an order that is %s: status %o', (state, codes) => {
  expect(codes.map(mallOrderState)).toEqual(codes.map(() => state))
})
