// What the app opens on a server without calling it: the pages of a payment, and the stream of what is said unasked.
import { PUSH_TO } from '@/api/messageClasses'
import type { Schema } from './schemas.ts'

const id = (description: string) => ({ $ref: '#/components/schemas/Id', description })
const inPath = (name: string) => ({
  name,
  in: 'path',
  required: true,
  description:
    'What the payment request has answered as `data`: a text of your own, such as the number of the payment.',
  schema: { type: 'string' },
})
const page = (words: Schema): Schema => ({
  tags: ['besides'],
  security: [],
  responses: { 200: { description: 'A page.', content: { 'text/html': { schema: { type: 'string' } } } } },
  ...words,
})

const news: Schema = {
  type: 'object',
  description: 'Anything else: each new message of the message centre, unless the user has switched its class off.',
  properties: {
    redirectType: id(
      'The page that a tap on the notification opens, by `PUSH_TO` of `messageClasses`; else the centre.',
    ),
    id: id(
      'The record that it’s about. An open page that shows it reads again, as do lists of orders, visits and cards.',
    ),
    orderId: id('In place of `id` for `cardOrder`.'),
    cardId: id('In place of `id` for `card`.'),
    configId: id('In place of `id` for `upgradeOffer`.'),
    type: id('Of a `storeOrder`: 5 meals, 6 goods.'),
    source: id('Of a `storeOrder`: 1 to the store’s staff, 0 to the buyer.'),
    fromUserId: id('Of a private message: who has written it. An open chat with him asks at once.'),
  },
}
const said: Schema = {
  description:
    'What is said in a circle, to each member, also to who has said it: he may have other phones. Without it an open circle stands still.',
  allOf: [
    { $ref: '#/components/schemas/ServerMessage' },
    {
      type: 'object',
      properties: {
        redirectType: { const: PUSH_TO.chat },
        disturbFlag: id('0: with a notification. Anything else: the member wants none of this circle.'),
        recall: { type: 'boolean', description: 'The message has been taken back.' },
      },
      required: ['redirectType', 'disturbFlag'],
    },
  ],
}
const event = (name: string, description: string, data?: Schema): Schema => ({
  type: 'object',
  description,
  properties: {
    event: { const: name },
    data: { type: 'string', ...(data && { contentMediaType: 'application/json', contentSchema: data }) },
  },
  required: ['event', 'data'],
})

export const BESIDES: Record<string, Record<string, Schema>> = {
  '/api/finance/third-payment/wap/page/{payment}': {
    get: page({
      operationId: 'besides_alipayPage',
      summary: 'Leads a browser to Alipay.',
      description: `Leads a browser to Alipay, without a login, and once more where he opens it again unpaid. Where it has opened in the app’s place, it leads back to a page of the app afterwards, paid or not. How the payment was begun tells to which; the first line that fits counts:

- by \`payment_rechargePoints\`: \`/pages/pointCount/recharge\`
- with \`payBusinessType\` 22, a device’s run: \`/pages/device/graphene/graphenePaySuccess?orderId=…\`
- by \`payment_payStore\` with \`isNotPayForAnother\` 1, for an order of the mall and with a login: \`/pages/pay/pay?orderId=…\`, and \`&paySource=7\` for one of the points mall
- by the same with 1, or by \`payment_pay\` without a login, and so by a store’s link: \`/pages/stemCellsCloud/storeManage/customerReg/haldenPayOrder?orderId=…&payBusinessType=…\`

All else has opened in a second window, and says at the end that it may be closed: the app waits in the first one until he says that he has paid, and asks then how the order stands. All of this also holds for the pages whose whole address fused Alipay answers.`,
      parameters: [inPath('payment')],
    }),
  },
  '/api/finance/v2/payment/wap/llpay/{payment}': {
    get: page({
      operationId: 'besides_quickPayPage',
      summary: 'Leads a browser to the provider of quick pay.',
      description:
        'Leads a browser to the provider of quick pay. It opens in a window of its own, without a login, on the **web** host (`VITE_…_WEB_HOST`, or the app’s own), where `/api` stays in the address. The app waits in its own window until the user comes back, and asks how the order stands.',
      parameters: [
        inPath('payment'),
        { name: 'payType', in: 'query', required: true, schema: { enum: ['wap', 'app'] } },
      ],
    }),
  },
  '/api/push/stream': {
    get: {
      tags: ['besides'],
      operationId: 'besides_pushStream',
      summary: 'Says to an open app what is new.',
      description: `Says to an open app what is new for the user whose token it carries, as server-sent events. The address is yours: \`VITE_PUSH_PATH\` names it, without \`/api\`. Where it names none, an open circle asks every 5 seconds; where it names one that doesn’t answer, circles stand still.

Say something every 25 seconds, if only a line with a colon: the app leaves a stream that has been silent for 60. Nothing on the way may hold events back. Nothing need be repeated after a break: at each \`open\` the app asks for what it has missed.`,
      security: [{ user: [] }],
      parameters: ['phone', 'client'].map((name) => ({ $ref: `#/components/parameters/${name}` })),
      responses: {
        200: {
          description: 'One event after another, for as long as the app is open.',
          content: {
            'text/event-stream': {
              schema: {
                anyOf: [
                  event(
                    'open',
                    'The first one of each stream. Like all, it needs a line of `data`, whatever that says.',
                  ),
                  event('push', 'Something new.', {
                    type: 'object',
                    properties: {
                      title: { type: 'string', description: 'Of the notification.' },
                      content: {
                        type: 'string',
                        description: 'Shown as it is: never the text of a `READDEL`, nor what was recalled.',
                      },
                      payload: { anyOf: [said, news] },
                    },
                    required: ['title', 'content'],
                  }),
                ],
              },
            },
          },
        },
        default: { $ref: '#/components/responses/Refused' },
      },
    },
  },
}
