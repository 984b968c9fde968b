import { Validator } from '@seriousme/openapi-schema-validator'
import { expect, test } from 'vitest'
import { contractOf } from '../../build/openapi/write'

test('the contract for back-end teams is sound by the rules of its own format, and says how an order is read', async () => {
  const document = await contractOf('shopping')
  expect(await new Validator().validate(document)).toEqual({ valid: true })
  const operation = document.paths['/api/mall/order/new/{orderId}']!.get as { responses: object }
  expect(JSON.stringify(operation.responses)).toContain('#/components/schemas/OrderDetail')
})
