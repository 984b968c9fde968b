/*
 * Sends calls to a shop as a signed-in role and checks the messages, remaining uses and taken
 * places that come back. The cases lean on the seeded records: card 2601 with its 12 uses and two
 * bound persons, and treatments named by id. Calls under `/dev` move the clock and give the
 * verdicts of a review. Each test asks for a shop of its own before it sends anything.
 */
import { expect, test } from 'vitest'
import { USER } from '../account/users'
import { shop } from '../testShop'
import { DAY, dayText } from '../units'

const AT = '/api/mall/stem-cells/stem-cells-appoint'
const STEPS = '/api/mall/stemCells/stem-cells-appoint-progress'
const PERSONS = '/api/mall/stem-cells/reinfusion-persons'
const dayIn = (days: number) => `${dayText(Date.now() + days * DAY)} 00:00:00`
/**
 * A valid booking: two uses at 680.00 make 1360.00, person 5102 is bound to the card, and on day 3
 * nobody from outside has taken a place.
 */
const booking = {
  userCardId: '880002601',
  personsId: 5102,
  departmentId: 3101,
  appointTime: dayIn(3),
  appointRemark: '',
  isPickAir: 0,
  totalMoney: '1360.00',
  appointProjectDTOList: [{ projectId: 1, specValue: '1 份', count: 2 }],
}
const proof = { moneyAccount: '1234', moneyTime: '2025-01-01', remark: '', imgUrls: 'a.png', type: 0 }

// Each row spoils the valid booking in one respect. 13 uses exceed the 12 that are left, clinic
// 3191 is full on its open days, and day 7 is the first paused one.
test.each([
  [{ personsId: 5103 }, '该预约人未绑定此体验卡'],
  [{ userCardId: '880002604' }, '体验卡已失效'],
  [{ appointProjectDTOList: [{ projectId: 1, specValue: '1 份', count: 13 }] }, '体验卡剩余预约次数不足'],
  [{ appointProjectDTOList: [{ projectId: 1, specValue: '1 份', count: -1 }] }, '预约次数有误'],
  [{ departmentId: 3191 }, '该日期已约满，请更换'],
  [{ appointTime: dayIn(7) }, '该日期未开放预约，请更换'],
  [{ isPickAir: 1, pickAirAddress: '机场 T2 到达厅', pickAirMoney: '1' }, '接机地点或费用已变更，请重新选择'],
  [{ totalMoney: '680.00' }, '预约金额有误'],
])('a booking with %j is refused', async (change, msg) => {
  const member = await (await shop())('member')
  expect(await member(`POST ${AT}/submit`, { ...booking, ...change })).toMatchObject({ code: 1, msg })
})

test.each(['cancelled', 'overdue', 'failed'])(
  'uses and the place are taken once, and come back when it is %s',
  async (end) => {
    const member = await (await shop())('member')
    // Index 2 is the third day from today, the day of `booking`.
    const held = async () => [
      (await member('GET /api/user/stemcells-cards/getUserStemcellsCards?userCardId=880002601')).data.lastAmount,
      (await member('GET /api/mall/stem-cells/appoint-rostering/getRosteringList?departmentId=3101')).data[2]
        .appointNum,
    ]
    await member.twice(`POST ${AT}/submit`, booking)
    const { id } = (await member(`GET ${AT}/page?page=1&limit=10`)).data.records[0]
    // Twelve uses less two, and one place, although the booking went through `twice`.
    expect(await held()).toEqual([10, 1])
    if (end === 'overdue') {
      // Three days outrun the two days to pay. The 14 is 10, plus 2 from this booking, plus 1 from
      // each of two seeded ones. The roster moves on with the clock, so index 2 is now another day
      // and is not checked.
      await member('POST /dev/clock', { minutes: 3 * 24 * 60 })
      // The two seeded ones that waited for a transfer have ended too.
      return expect((await held())[0]).toBe(14)
    }
    if (end === 'failed') {
      await member(`POST ${STEPS}/uploadPayImgs`, { ...proof, appointId: id })
      // The first verdict accepts the transfer; the second is the clinic's, and its no makes the
      // booking fail.
      for (const to of ['agreed', 'refused']) await member('POST /dev/treatment', { id, to })
    }
    // A second cancel, or either one after a failure, must not give the uses back again.
    for (const _ of [1, 2]) await member(`GET ${AT}/cancel/${id}`)
    expect(await held()).toEqual([12, 0])
  },
)

test.each([
  ['agreed', [1, 0]],
  ['refused', [0, 1]],
])('a new day in review holds both places, and one when it is %s', async (to, after) => {
  const member = await (await shop())('member')
  async function places() {
    const { data } = await member('GET /api/mall/stem-cells/appoint-rostering/getRosteringList?departmentId=3101')
    return [data[2].appointNum, data[14].appointNum]
  }
  // 26000004 is confirmed for day 15, which is index 14. Asking for day 3 must not free that place
  // before the verdict.
  await member(`POST ${AT}/updateReAppointTime`, { id: 26000004, reAppointTime: dayIn(3) })
  expect(await places()).toEqual([1, 1])
  await member('POST /dev/treatment', { id: 26000004, to })
  expect(await places()).toEqual(after)
})

// Two persons are bound already, so two more would make four. Person 5101 is the one in the seeded
// treatments.
test.each([
  [{ personIdList: [5103, 5105], bindType: 0 }, '此卡最多绑定3位挂号人'],
  [{ personIdList: [5104], bindType: 0 }, '预约人不存在'],
  [{ personIdList: [5101], bindType: 1 }, '该挂号人已有预约记录，不能解除绑定'],
])('binding %j is refused', async (sent, msg) => {
  const member = await (await shop())('member')
  expect((await member('PUT /api/mall/user/stemcells-cards/880002601/bind', sent)).msg).toBe(msg)
})

// The agent opened card 2601 for the member and still must not get at what was booked with it.
test.each(['agent', 'vip', 'staff'])('%s neither reads nor moves what is the member’s', async (role) => {
  const other = await (await shop())(role)
  const calls: [string, object?][] = [
    [`GET ${PERSONS}/5101`],
    [`GET ${PERSONS}/getAppointPerson?personId=5101`],
    [`GET ${PERSONS}-draft/5103`],
    [`GET ${PERSONS}-history/historyInfo/51011`],
    ['GET /api/mall/stem-cells/update-history/page?personsId=5101'],
    ['GET /api/mall/stem-cells/expert-opinion/page?personsId=5101'],
    [`GET ${AT}/26000002`],
    [`GET ${AT}/cancel/26000001`],
    [`GET ${STEPS}/getPayImgs?appointId=26000002`],
    [`GET ${STEPS}/queryProgress?appointId=26000002`],
    [`POST ${STEPS}/uploadPayImgs`, { ...proof, appointId: 26000001 }],
    [`POST ${AT}/submit`, booking],
    ['DELETE /api/mall/stemCells/order/908'],
  ]
  // The address goes along as the message, so a failure names its call.
  for (const [address, body] of calls) expect((await other(address, body)).msg, address).toMatch(/不存在|只有卡主/)
  expect(JSON.stringify(await other(`GET ${PERSONS}/page?userId=${USER.member}`))).not.toContain('林晓月')
})
