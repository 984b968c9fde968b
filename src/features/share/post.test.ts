/*
 * Runs postCard over a table of posts, each row laid over one base post, and compares only the
 * fields that the row names. The base has a nickname, a circle and a logo but no title, content or
 * type, so the row that adds nothing reaches the title made from the nickname.
 */
import { expect, test } from 'vitest'
import { postCard } from './post'

const post = { fullPath: 'pages/a/b?id=1', userNickName: '小满', circleName: '早餐', circleLogoPic: 'logo.png' }
const standard = '小满在圈子「早餐」发布的内容'

test.each([
  [
    'text with markup',
    { title: '豆浆', content: '<p>现磨<br>&amp; 热</p>' },
    { title: '豆浆', summary: '现磨\n& 热', imageUrl: 'logo.png' },
  ],
  ['a test without a title', { poppetTest: true, content: '<p>开封</p><p>第一天</p>' }, { title: '开封 第一天' }],
  ['a title alone', { title: '豆浆' }, { title: '豆浆', summary: standard }],
  ['a kind whose text is not shown', { content: '现磨', type: 2 }, { summary: standard }],
  ['nothing written', {}, { title: '小满 发布的这篇动态还不错哦~，快来点开看看吧。', summary: '' }],
  [
    'a video shows its cover',
    { dynamicResourcesList: [{ url: 'a.mp4' }, { url: 'cover.jpg' }] },
    { imageUrl: 'cover.jpg' },
  ],
  ['one picture, not in a list', { dynamicResourcesList: { url: 'a.jpg' } }, { imageUrl: 'a.jpg' }],
])('the card of a post: %s', (_, more, card) => {
  expect(postCard({ ...post, ...more })).toMatchObject(card)
})
