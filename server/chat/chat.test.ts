/*
 * Checks that a mute outlasts leaving: joining again succeeds with code 0, yet the text sent right
 * after it is answered with 30008.
 */
import { expect, test } from 'vitest'
import { shop } from '../testShop'

test('a mute is not shaken off by leaving and joining again', async () => {
  const muted = await (await shop())('person27')
  await muted('GET /api/chat/chat/chat-group-user/exitChatGroup?chatGroupId=100012')
  expect((await muted('GET /api/chat/app/chat/joinGroup?chatGroupId=100012')).data.code).toBe('0')
  const { data } = await muted('POST /api/chat/app/chat/userSendMsg', {
    receiveUserId: 100012,
    sendMsgType: 0,
    showContext: '我回来了',
  })
  expect(data.code).toBe('30008')
})
