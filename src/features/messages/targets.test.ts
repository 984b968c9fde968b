/*
 * Checks which address a message or a tapped notification leads to, and what an appeal against a
 * notice contains. Each message case pairs one target function with a class number and the few
 * fields that matter, and a builder fills in the rest before the function runs. The results tell
 * three outcomes apart: an address, a reason under `gone`, and nothing. Notifications go through
 * pushTarget alone, as objects, as text and as text that can't be read.
 */
import { expect, test } from 'vitest'
import type { ClassMessage } from '@/api/messages'
import { appealedOf, appealOf, appealProblem } from './appeal'
import { pushTarget } from './pushTargets'
import {
  assetTarget,
  orderSource,
  orderTarget,
  projectTarget,
  storeServiceTarget,
  systemTarget,
  teamTarget,
  type Target,
} from './targets'

/**
 * `more` is spread last, so a case can replace any default. The class may be text or a number,
 * since the target functions convert it before they compare.
 */
const message = (secondClass: number | string, more: Partial<ClassMessage>) => ({
  id: 1,
  title: '',
  content: '',
  createTime: '',
  secondClass,
  ...more,
})
const system = (systemJsonVO: ClassMessage['systemJsonVO']) => ({ systemJsonVO })
/**
 * The ampersand in the brand name shows that query values are escaped: it has to come out as
 * A%26B.
 */
const team = { teamNewsVO: { id: 5, brandId: 10001, brandName: 'A&B', brandLogo: '' } }
/**
 * Without a payload, JSON.stringify(undefined) gives undefined, so the message has no jsonContent
 * and the target function works with an empty payload.
 */
const store = (cardOpenAppointmentVO: object, payload?: object) => ({
  cardOpenAppointmentVO,
  jsonContent: JSON.stringify(payload),
})

// Several cases fix the order of the checks. Class 6002 with both a project and a post opens the
// project, and with neither id leads nowhere. Redirect type 12 opens a store visit for 10005 but
// nothing for 10012. A deleted appointment stops 10009, yet 10010 still opens its card.
test.each<[(one: ClassMessage) => Target, number | string, Partial<ClassMessage>, Target]>([
  [systemTarget, '6011', system({ brandId: 7 }), '/pages/cleanser/member?brandsId=7&vip=3'],
  [systemTarget, 10028, system({ origin: 1, projectId: 3 }), undefined],
  [
    systemTarget,
    6002,
    system({ origin: '1', projectId: 3, dynamicId: 4 }),
    '/pages/poppetTest/index/DetailsOfTestItemd?projectId=3',
  ],
  [systemTarget, 6002, system({ origin: 1 }), undefined],
  [systemTarget, 10016, system({ origin: 2, dynamicId: 4, configId: 9 }), '/pages/poppetTest/index/detail?id=4'],
  [systemTarget, 10019, system({ origin: 3, configId: 9 }), '/pages/product/upgradeZone?id=9'],
  [
    systemTarget,
    6005,
    system({ origin: 0, dynamicId: 4 }),
    '/pages/ecologyCircle/dynamicDetail/index?id=4&sourceType=1&activeIndex=null',
  ],
  [assetTarget, 7003, {}, '/pages/land/manure/manure'],
  [assetTarget, 7001, {}, undefined],
  [teamTarget, 3010, team, '/pages/referer/examineDetail?applyId=5&cur=true'],
  [teamTarget, 3011, team, '/pages/referer/examineDetail?applyId=5'],
  [teamTarget, 3001, team, '/pages/teamCustomer/index?brandId=10001&brandsName=A%26B'],
  [projectTarget, 4001, { quilloJsonVO: { id: 2, deleteMark: 1 } }, { gone: '检测需求不存在' }],
  [
    orderTarget,
    5001,
    { orderId: 8, orderJsonVO: { origin: 2 } },
    '/pages/score/order/orderDetail?orderId=8&source=score',
  ],
  [orderSource, 5001, { orderJsonVO: { origin: 1 } }, '/pages/tabBar/entry'],
  [
    storeServiceTarget,
    10005,
    store({ id: 1, redirectType: 12 }),
    '/pages/stemCellsCloud/storeAppointmentDetail?id=1&source=0',
  ],
  [storeServiceTarget, 10012, store({ id: 1, redirectType: 12 }, { id: 2 }), undefined],
  [
    storeServiceTarget,
    10012,
    store({ id: 1, redirectType: 0 }, { id: 2 }),
    '/pages/stemCellsCloud/clinicAppointmentDetail?id=2',
  ],
  [storeServiceTarget, 10009, store({ delFlag: true }, { cardId: 3 }), { gone: '预约记录已删除或不存在' }],
  [storeServiceTarget, 10010, store({ delFlag: true }, { cardId: 3 }), '/pages/stemCellsCloud/cardDetails?cardId=3'],
  [
    storeServiceTarget,
    10008,
    store({}, { redirectType: 13, orderId: 4 }),
    '/pages/stemCellsCloud/cardOrderDetail?id=4',
  ],
  [storeServiceTarget, 10038, store({}, { cardId: 3 }), '/pages/stemCellsCloud/cardDetails?cardId=3&source=1'],
  [storeServiceTarget, 10038, store({}, { cardId: 3, redirectType: 22 }), '/pages/stemCellsCloud/cardDetails?cardId=3'],
  [
    storeServiceTarget,
    10045,
    store({}, { id: 6, type: 5, source: '2' }),
    '/pages/stemCells/storeOrders/storeCateringDetails?id=6&source=2',
  ],
  [storeServiceTarget, 10007, { jsonContent: '{broken' }, undefined],
  [storeServiceTarget, 10011, store({ id: 1 }), '/pages/stemCells/detailsOfAppointment?id=1'],
])('where a message leads: case %#', (targetOf, secondClass, more, expected) => {
  // toEqual compares by content, which the `gone` objects need, as each call builds a new one.
  expect(targetOf(message(secondClass, more))).toEqual(expected)
})

// Type 0 is a real kind, while an empty type parses to NaN and ends at the message list. The text
// with inner quotes must be parsed as it stands, because dropping its backslashes first would
// break it. Only the text that fails both ways gives undefined.
test.each([
  [{ redirectType: '15', receiveUserId: 9 }, '/pages/pages_circle/myCircle/chatWindow?chatGroupId=9&type=listItem'],
  [{ redirectType: 25, id: 1 }, '/pages/stemCells/storeOrders/storeProductDetails?id=1&source=0'],
  [{ redirectType: 0, id: 1 }, '/pages/stemCellsCloud/clinicAppointmentDetail?id=1'],
  [{ redirectType: '', id: 1 }, '/pages/systemMessage/index'],
  [undefined, '/pages/systemMessage/index'],
  [JSON.stringify({ redirectType: 6, id: 2, text: '他说"好"' }), '/pages/order/orderDetail?orderId=2'],
  [String.raw`{\"redirectType\":24,\"id\":3}`, '/pages/hotInfo/noticeDetail?id=3'],
  ['{broken', undefined],
])('a tapped notification with %j', (payload, expected) => expect(pushTarget(payload)).toBe(expected))

test('an appeal names its notice by where that came from', () => {
  // The origin goes in as text '0' and has to come out as the number 0, and the description keeps
  // its spaces.
  const fromCentre = appealedOf(message(6003, system({ origin: '0', dynamicId: 4, commentId: 5 })), 'me')
  expect(appealOf(fromCentre, ' why ')).toEqual({
    appealDescription: ' why ',
    commentId: 5,
    commentUserId: 'me',
    type: 2,
    origin: 0,
    originId: 4,
    appAllMessageId: 1,
  })
  // Here quilloOrigin 2 decides the origin although origin is 1, and the id goes into
  // appPushMessageId instead of appAllMessageId.
  expect(appealOf({ id: 7, origin: 1, quilloOrigin: 2, userId: 'me' }, 'why')).toMatchObject({
    origin: 2,
    originId: 7,
    appPushMessageId: 7,
  })
  // The limit is inclusive: 300 characters give an empty string, 301 give the sentence to show.
  expect([300, 301].map((length) => appealProblem('字'.repeat(length)))).toEqual(['', '输入框只能输入300个字'])
})
