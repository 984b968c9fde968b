/*
 * Pins down the rules by which a circle's history, its message rows and its labels are worked out,
 * without a server, storage or a mounted page. Messages are built by `said` and `echo`, which run
 * through `changeData` as real server records do, and are then folded through the history
 * functions, each taking a history and returning one. Most cases sit exactly on a limit, so
 * changing `<` to `<=` in the tested code shows up here. Where age matters, the present moment is
 * passed in.
 */
import { describe, expect, test } from 'vitest'
import { KIND, type ServerMessage } from '@/api/chat'
import { timeStamp } from '@/common/dates'
import { bytesToSize, getFileType, recordSize } from './files'
import {
  amended,
  answered,
  fetched,
  historyWith,
  joined,
  NO_HISTORY,
  restored,
  sinceJoining,
  withEcho,
  without,
  withRecall,
  type History,
} from './history'
import { actionsOf, changeData, linkIn, setChatCount, showsTime, type ChatMessage } from './message'
import { formatTime, timeChange, timeOfMessage } from './time'

const ME = 7
/**
 * Clocks need their leading zeros: `inOrder` and `fetched` compare `sendTime` as plain strings.
 */
const at = (clock: string) => `2024-03-05 ${clock}`
/**
 * The sender is 8, not `ME`, so `own` comes out false unless `more` overrides `pushUserId`.
 */
const said = (id: number, clock: string, more: Partial<ServerMessage> = {}) =>
  changeData(
    {
      id,
      receiveUserId: 1,
      sendMsgType: KIND.TEXT,
      msgPropertyType: 'txt',
      showContext: `第${id}条`,
      sendType: 0,
      receiveType: 0,
      sendTime: at(clock),
      pushUserId: 8,
      pushUserName: '小林',
      avatar: '',
      ...more,
    },
    ME,
  )
/**
 * `id`, `key` and `loading` are set after the spread because `changeData` fills them with 0, '0'
 * and false. Having no `id` is what makes it an echo to the history functions.
 */
const echo = (key: string, clock: string, more: Partial<ServerMessage> = {}): ChatMessage => ({
  ...said(0, clock, { pushUserId: ME, showContext: '我说', ...more }),
  id: undefined,
  key,
  loading: true,
})
const ids = ({ list }: History) => list.map(({ id, key }) => id ?? key)

describe('a history', () => {
  test('has no gap and no double, in whatever order reply, push and fetch come', () => {
    const asSent = { pushUserId: ME, showContext: '我说', loading: true }
    // `loading: true` plays a server that returns the message as it was sent; `changeData` has to
    // reset it, or the message would sort behind 3.
    const own = said(2, '10:00:01', asSent)
    const [first, third] = [said(1, '10:00:01'), said(3, '10:00:01')]
    const steps = {
      r: (h: History) => answered(h, '_a', own),
      p: (h: History) => historyWith(h, [third]),
      f: (h: History) => fetched(h, [first, own, third]),
    }
    // All six orders. Where the fetch precedes the reply, the echo is matched by its text and
    // second, and `answered` then finds id 2 known. All three messages share one second, so the
    // ids alone order them.
    for (const order of ['rpf', 'rfp', 'prf', 'pfr', 'frp', 'fpr']) {
      const history = [...order].reduce(
        (h, step) => steps[step as 'r'](h),
        withEcho(NO_HISTORY, echo('_a', '10:00:01')),
      )
      expect(ids(history), order).toEqual([1, 2, 3])
      // The confirmed message keeps the echo's key, so it remains the same item on the phone.
      expect(history.list[1]).toMatchObject({ key: '_a', loading: false })
    }
  })
  test('is asked for from the last fetch, whatever was pushed since', () => {
    expect(historyWith(fetched(NO_HISTORY, [said(1, '10:00:00')]), [said(5, '11:00:00')]).fetchedUpTo).toBe(
      at('10:00:00'),
    )
  })
  test("gives an echo to nobody else's message, and doesn't fail one that has arrived", () => {
    const file = { showContext: 'a.png', uploadUUID: 'a.png_1' }
    const waiting = withEcho(NO_HISTORY, echo('_a', '10:00:00', file))
    // Same `uploadUUID`, but from user 8: only an own message may replace an echo.
    expect(ids(historyWith(waiting, [said(1, '10:00:00', file)]))).toEqual([1, '_a'])
    // Time and name differ from the echo's, so only the `uploadUUID` can match them.
    const arrived = historyWith(waiting, [said(1, '10:00:20', { ...file, showContext: 'b.png', pushUserId: ME })])
    // The message still has the key '_a', but it has an id now, and `amended` leaves such messages
    // alone.
    expect(amended(arrived, '_a', { errorMsg: 'error' }).list[0]!.errorMsg).toBeUndefined()
  })
  test('brings back neither what was recalled nor what was read once', () => {
    const batch = [said(1, '10:00:00'), said(2, '10:00:01', { sendMsgType: KIND.READDEL })]
    // The second fetch brings both again: 1 is held as INFORM, which a stored text can't replace,
    // and 2 is listed in `destroyed`.
    const history = fetched(without(withRecall(fetched(NO_HISTORY, batch), 1), batch[1]!), batch)
    expect(history.list.map(({ content }) => content)).toEqual(["'小林'已经撤回一条消息"])
    // Looks through every field, since the old text would otherwise survive in `showContext` as
    // well as in `content`.
    expect(JSON.stringify(history)).not.toContain('第')
  })
  test('keeps 7 days, and what was on its way has failed after a restart', () => {
    const stored = withEcho(historyWith(NO_HISTORY, [said(1, '12:00:00'), said(2, '12:00:01')]), echo('_a', '12:00:02'))
    // Message 1 is exactly 7 days old and goes; message 2 is one second younger and stays.
    expect(restored(stored, timeStamp('2024-03-12 12:00:00')).list).toMatchObject([
      { id: 2 },
      { key: '_a', loading: false, errorMsg: 'error' },
    ])
    // After a reload its call may still be alive.
    expect(restored(stored, timeStamp(at('12:00:30'))).list.at(-1)).toMatchObject({ key: '_a', loading: true })
    // A message from the very second of joining is dropped: the comparison is strict.
    expect(
      ids(sinceJoining(historyWith(NO_HISTORY, [said(1, '10:00:00'), said(2, '10:00:01')]), at('10:00:00'))),
    ).toEqual([2])
  })
  test('has a text that failed before what was said since, and one that is on its way behind it', () => {
    const sent = withEcho(NO_HISTORY, echo('_a', '10:00:00'))
    const later = [said(1, '10:00:00'), said(2, '10:00:01')]
    expect(ids(historyWith(sent, later))).toEqual([1, 2, '_a'])
    // Once failed, the echo sorts by time. It shares its second with 1 and, lacking an id, counts
    // as Infinity, so it lands between 1 and 2.
    expect(ids(historyWith(amended(sent, '_a', { loading: false, errorMsg: 'error' }), later))).toEqual([1, '_a', 2])
  })
  test('knows in every window that a text has failed, and that it is tried again', () => {
    const sent = withEcho(NO_HISTORY, echo('_a', '10:00:00'))
    const failed = amended(sent, '_a', { loading: false, errorMsg: 'error' })
    const again = withEcho(failed, echo('_a', '10:00:05'))
    const stages = [sent, failed, again]
    // All nine pairs, in both directions: the further stage must win whichever window does the
    // joining. A later `sendTime` beats an earlier one, and within one attempt the ended state
    // beats the loading one.
    for (const [i, own] of stages.entries())
      for (const [j, other] of stages.entries()) expect(joined(own, other).list).toEqual(stages[Math.max(i, j)]!.list)
  })
})

// At exactly five minutes the two kinds differ: a live message needs more than that, one from a
// stretch of history just that much.
test.each([
  ['10:04:59', false, false],
  ['10:05:00', false, true],
  ['10:05:00', true, false],
  ['10:05:01', true, true],
])('a message at %s (live: %s) after one at 10:00 shows its time: %s', (clock, live, shown) => {
  expect(showsTime({ ...said(2, clock), live }, said(1, '10:00:00'))).toBe(shown)
})

// Seen at 10:05:00, a text of 10:00:01 is 299 seconds old and can be recalled; at 300 seconds it
// can't. The echo gets neither pin nor recall, even for an administrator, because it has no id
// yet.
test.each([
  ['an own text, just in time', said(1, '10:00:01', { pushUserId: ME }), false, ['复制', '撤回']],
  ['an own text of five minutes', said(1, '10:00:00', { pushUserId: ME }), false, ['复制']],
  ["a member's text to an administrator", said(1, '10:04:00'), true, ['复制', '置顶']],
  ['a pinned one', said(2, '10:04:00'), true, ['复制', '取消置顶']],
  ["a member's picture to an administrator", said(1, '10:04:00', { sendMsgType: KIND.IMAGE }), true, []],
  ['an own notice', said(1, '10:04:00', { pushUserId: ME, sendMsgType: KIND.NOTICE }), true, []],
  ['an echo', echo('_a', '10:04:00'), true, ['复制']],
])('a long press on %s', (_, message, master, actions) => {
  expect(actionsOf(message, { master, owner: false }, message.id === 2, timeStamp(at('10:05:00')))).toEqual(actions)
})

// A voice has no placeholder, so the row keeps its former text while its time and count still move
// on. A count of null starts from 0.
test.each([
  [KIND.TEXT, '第1条'],
  [KIND.READDEL, '小林 [阅后即焚]'],
  [KIND.IMAGE, '小林 [图片]'],
  [KIND.VOICE, '之前'],
])("kind %i in its circle's row reads %s", (sendMsgType, sendContext) => {
  const before = { notReadMsg: null, chatGroupChatMsgInfoResp: { sendContext: '之前', sendTime: '' } }
  expect(setChatCount(before, said(1, '10:00:00', { sendMsgType }))).toEqual({
    notReadMsg: 1,
    chatGroupChatMsgInfoResp: { sendContext, sendTime: at('10:00:00') },
  })
})

test('what the user has said on another phone is no news', () => {
  const before = { notReadMsg: 2, chatGroupChatMsgInfoResp: null }
  expect(setChatCount(before, { ...said(1, '10:00:00'), own: true }).notReadMsg).toBe(2)
})

// Each is seen at 23:00. 23:59 of the day before is only 23 hours and a minute back, yet reads as
// yesterday: the calendar day decides.
test.each([
  ['2024-03-07 10:59:00', '2024-03-07', '早上 10:59', '上午 10:59'],
  ['2024-03-07 12:30:00', '2024-03-07', '中午 12:30', '上午 12:30'],
  ['2024-03-06 23:59:00', '2024-03-07', '昨天 23:59', '昨天 下午 11:59'],
  ['2024-03-05 19:00:00', '2024-03-07', '03月05日晚上 19:00', '03月05日'],
  ['2024-02-29 08:15:00', '2024-03-01', '2024年02月29日 08:15', '昨天 上午 08:15'],
])('%s, seen on %s', (time, today, inChat, inList) => {
  expect([timeOfMessage(time, `${today} 23:00:00`), formatTime(time, `${today} 23:00:00`)]).toEqual([inChat, inList])
})
test("a notification's day has no leading zero", () => expect(timeChange('2024-03-05 10:00:00')).toBe('2024-03-5 '))

// The chat divides by 1000, the search by 1024: 1536 gives 1.536 and 1.5. In the search 1000 stays
// in bytes and is rounded, as `toPrecision(3)` would print 1.00e+3.
test.each([
  [0, '0 B', '0KB'],
  [1000, '1.00 KB', '1000B'],
  [1536, '1.54 KB', '1.50KB'],
  [1234567, '1.23 MB', '1.18MB'],
])('%i bytes', (bytes, inChat, inSearch) => {
  expect([bytesToSize(bytes), recordSize(bytes)]).toEqual([inChat, inSearch])
})
// A name without a dot is taken whole as its extension and ends up as 'other'; only an empty
// extension gives false.
test.each([
  ['a.PDF', 'pdf'],
  ['a.wmv', 'video'],
  ['readme', 'other'],
  ['a.', false],
])('the kind of %s', (name, kind) => expect(getFileType(name)).toBe(kind))

// The full-width comma isn't among the allowed characters, and a link can't end in a dot, so both
// stay outside. Without http or https `linkIn` gives null.
test.each([
  ['看https://a.cn/x?y=1，不错', 'https://a.cn/x?y=1'],
  ['at https://a.cn.', 'https://a.cn'],
  ['javascript:alert(1)', undefined],
])('the link in %s', (text, link) => expect(linkIn(text)?.link).toBe(link))
