/*
 * Drives the counter's write-off endpoints, and the member code that opens a customer's cards to
 * another store, through a test shop where requests are sent under a named role. The counter
 * helper signs in staff and hands back shorthands for the calls. An entry has to start from
 * prepare, because the server accepts an entry only for a choice submitted before, and the entry
 * repeats the price and SKU records that came back. The tests then watch reply codes, check
 * statuses and the uses left on card 651302, which start at 10.
 */
import { expect, test } from 'vitest'
import type { PreparedCard } from '@/api/writeOff'
import { shop } from '../testShop'

const CARDS = '/api/mall/halden/card-order'
const OXYGEN = { id: 65130201, userCardId: 651302, serviceType: 1, skuId: '' }

async function counter() {
  const as = await shop()
  const staff = await as('staff')
  // Submits a choice and returns a builder for its entry. The builder sends nothing, so one
  // pre-submission can be entered, altered or repeated at will. The first argument overrides
  // fields of the card info, the second fields of the whole entry.
  async function prepare(submitNum: number, line = OXYGEN) {
    const sent = { storeId: 3001, userId: '140001301', submitInfoList: [{ ...line, submitNum }] }
    const [card]: PreparedCard[] = (await staff(`POST ${CARDS}/writeOffSubmit`, sent)).data.data
    const { price, haldenServiceSkuDTOS } = card!.submitWriteOffReturnSonDtos[0]!
    return (person = {}, more = {}) => ({
      storeId: 3001,
      userId: '140001301',
      writerType: '0',
      payMoney: Number(price) * submitNum,
      cardInfos: [
        {
          personsId: 0,
          userName: '客人',
          userCardId: line.userCardId,
          remark: '',
          applyPhone: '13700001301',
          countryCode: 86,
          submitInfoList: [{ ...line, submitNum, haldenServiceSkuDTOS }],
          ...person,
        },
      ],
      ...more,
    })
  }
  return {
    as,
    staff,
    prepare,
    check: async (entry: object, by = staff) =>
      (await by(`POST ${CARDS}/enterWriteOffCheck`, { enterWriteOffDto: entry })).data.status,
    enter: (entry: object) => staff(`POST ${CARDS}/enterWriteOff`, entry),
    enterTwice: (entry: object) => staff.twice(`POST ${CARDS}/enterWriteOff`, entry),
    // Gives undefined once the service has no uses left, because it then drops out of the list.
    left: async () =>
      (await staff(`GET ${CARDS}/getCardWriteOffInfo/651302/3001`)).data.bookingUserHaldenCardServiceVOS1[0]
        ?.lastAmount,
  }
}

test('an entry takes its uses once, for the exact amount; only a new choice takes more', async () => {
  const { prepare, enter, enterTwice, left } = await counter()
  const entry = await prepare(2)
  // The wrong amount is refused without spending the ticket, so the right entry still passes after
  // it.
  expect((await enter(entry({}, { payMoney: 1 }))).code).toBe(1)
  // Two ids stand for the two uses of one entry; a second write-off would leave 6 uses instead of
  // the 8 expected below.
  expect((await enterTwice(entry())).data).toHaveLength(2)
  expect((await enter(entry())).code).toBe(1)
  expect(await left()).toBe(8)
  await enter((await prepare(2))())
  expect(await left()).toBe(6)
})

test('the check names each hindrance, and the entry refuses it too', async () => {
  const { as, staff, prepare, check, enter, left } = await counter()
  // Prepared while 10 uses are left and entered when 2 remain, so the shortage has to be noticed
  // after the pre-submission.
  const four = await prepare(4)
  expect(await check(four(), await as('otherStaff'))).toBe(1)
  expect(await check(four({ applyPhone: '' }))).toBe(5)
  expect(await check(four({ userName: '' }))).toBe(6)
  // One entry takes at most 5 uses, hence two entries for eight: 10 - 5 - 3 leaves 2.
  await enter((await prepare(5))())
  await enter((await prepare(3))())
  expect(await check(four())).toBe(4)
  expect((await enter(four())).code).toBe(1)
  expect(await left()).toBe(2)

  // One use is within the 2 left, so the refusals after the refund come from the card's status and
  // not from its count.
  const one = await prepare(1)
  for (let step = 0; step < 2; step++) await staff('POST /dev/card-refund', { id: '46651302' })
  expect(await check(one())).toBe(2)
  expect((await enter(one())).code).toBe(1)
})

test('a service for one person stays with the first', async () => {
  const { prepare, enter } = await counter()
  const graphene = { ...OXYGEN, id: 65130103, userCardId: 651301, serviceType: 6 }
  expect((await enter((await prepare(1, graphene))({ personsId: 5132 }))).code).toBe(0)
  // The pre-submission still passes here, since the number of persons is looked at by the check
  // and the entry alone.
  expect((await enter((await prepare(1, graphene))({ personsId: 5131 }))).msg).toBe('该服务最多可供1人使用')
})

test("another store reaches a customer's cards only by a fresh code, and never what is bound to the card's store", async () => {
  const as = await shop()
  const [other, holder] = [await as('otherStaff'), await as('person1301')]
  const cards = () => other(`GET ${CARDS}/getVIPWriteOffInfo/140001301/3004`)
  const newCode = async () => (await holder('GET /api/user/memberCodeGenerateV2/0')).data
  expect((await cards()).code).toBe(1)
  expect((await other(`GET ${CARDS}/getCardWriteOffInfo/651301/3004`)).code).toBe(1)

  const stale = await newCode()
  await other('POST /dev/clock', { minutes: 4 })
  expect((await other(`GET /api/user/checkCode/${stale}`)).msg).toBe('二维码已过期')
  const code = await newCode()
  // The holder can't check the code in the staff's place, and the failed try leaves it usable for
  // the next line.
  expect((await holder(`GET /api/user/checkCode/${code}`)).code).toBe(1)
  await other(`GET /api/user/checkCode/${code}`)
  const { data } = await cards()
  expect(data.map((card: { userCardId: number }) => card.userCardId)).toEqual(['651301', '651302'])
  // An array in toMatchObject must match in length too, so this also proves that no second service
  // is listed in the group.
  expect(data[0].bookingUserHaldenCardServiceVOS1).toMatchObject([{ id: '65130101' }])
})
