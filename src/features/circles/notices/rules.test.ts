/*
 * Checks `problemsOf` on platform notices: each row alters a sound notice and names the hints and
 * the toast expected at the fixed time `NOW`.
 */
import { expect, test } from 'vitest'
import { AT_ONCE, SCHEDULED } from '@/api/chatPlatform'
import { problemsOf } from './rules'

const NOW = '2024-03-05 10:00:00'
const sound = {
  noticeTitle: '标题',
  noticeContext: '<p>内容</p>',
  publishType: SCHEDULED,
  showBeginTime: '2024-03-06 10:00:00',
  showEndTime: '2024-03-06 10:00:00',
}

// Missing fields give hints, wrong times a toast. The last row keeps the start of 2024-03-06,
// later than its end, yet expects the toast about the current time: at once, the start doesn't
// count.
test.each([
  ['equal times', {}, [], ''],
  ['a picture alone', { noticeContext: '<p><img src="a.png"></p>' }, [], ''],
  ['empty paragraphs', { noticeContext: '<p><br></p><p>&nbsp;</p>' }, ['content'], ''],
  ['a title of blanks', { noticeTitle: ' ' }, ['title'], ''],
  ['no times', { showBeginTime: '', showEndTime: '' }, ['start', 'end'], ''],
  ['an end before its start', { showEndTime: '2024-03-06 09:59:00' }, [], '开始时间不能大于结束时间'],
  ['at once, ending now', { publishType: AT_ONCE, showBeginTime: '', showEndTime: NOW }, [], ''],
  [
    'at once, ended already',
    { publishType: AT_ONCE, showEndTime: '2024-03-05 09:59:59' },
    [],
    '结束时间不能小于当前时间',
  ],
])('a platform notice with %s', (_, change, hints, toast) => {
  expect(problemsOf({ ...sound, ...change }, NOW)).toEqual({ hints, toast })
})
