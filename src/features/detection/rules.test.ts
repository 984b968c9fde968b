// @vitest-environment happy-dom
import { describe, expect, test, vi } from 'vitest'
import { aiTongueRecords, getAsyncJobResult, imageTransformVideo } from '@/api/detectionApi'
import { notice } from '@/platform/messages'
import { albumProblem } from './camera/photos'
import { pollDetectionRecord } from './poll'
import { carryOver, checkCount, purchaseTotals } from './purchase'
import { colorText, namedPairs, textLines, faceItems, parsedList, tongueItems } from './report/findings'
import { finishedVideo, reportFrameCapture } from './report/video'
import { uploadPicture } from './upload'

// The constants stay real, since the poll compares with them; only the three calls to the server
// are replaced.
vi.mock('@/api/detectionApi', async (original) => ({
  ...(await original<object>()),
  aiTongueRecords: vi.fn(),
  getAsyncJobResult: vi.fn(),
  imageTransformVideo: vi.fn(),
}))
// A block's picture is its id, so the video tests can tell the frames apart by letter.
vi.mock('@/platform/capture', () => ({ toPicture: async ({ id }: Element) => id }))
vi.mock('./upload')

/**
 * Stands in for the pause, so that thirty reads don't take a minute.
 */
const atOnce = async () => {}
/** The call answers these in turn, and the last one from then on; nothing stands for a failure. */
function answering(call: (input: never) => Promise<unknown>, answers: unknown[]) {
  // Counts the calls: [0, 2] answers 0, then 2, and 2 again for each later call. The reset below
  // also clears the calls of the case before, which the counts of reads depend on.
  let asked = 0
  return vi
    .mocked(call)
    .mockReset()
    .mockImplementation(async () => ({
      data: answers[Math.min(asked++, answers.length - 1)] ?? (await Promise.reject(new Error('lost'))),
    }))
}

// The columns are the states answered, whether questions end the poll, the reads expected and the
// status returned. The last row never reaches an end, so the poll returns its own failed status
// after its thirty tries.
test.each([
  ['ends at once on a finished record', [1], false, 1, 1],
  ['reads on past an inquiry', [2, 2, 1], false, 3, 1],
  ['ends on an inquiry where that is waited for', [0, 2], true, 2, 2],
  ['counts a lost answer as a try', [undefined, 3], false, 2, 3],
  ['gives up after 30 reads', [0], false, 30, 3],
])('the poll %s', async (_, states, inquiry, reads, status) => {
  // A lost answer stays a bare undefined, since `{ status: undefined }` would count as a reply and
  // not reject.
  const call = answering(
    aiTongueRecords,
    states.map((one) => (one === undefined ? one : { status: one })),
  )
  // The answered records carry no message of their own, so the poll's default is expected even for
  // a finished one.
  expect(await pollDetectionRecord('a', atOnce, { inquiry })).toMatchObject({
    status,
    errorMsg: '图片识别失败，请重试',
  })
  expect(call).toHaveBeenCalledTimes(reads)
})

// The limit is 10 × 1024 × 1024 bytes and is itself allowed. The name's ending decides when the
// type is empty, and a type that is given outweighs it: `image/heic` is refused despite .jpg.
test.each([
  [10485760, 'image/jpeg', 'a', ''],
  [10485761, 'image/jpeg', 'a', '上传图片大小不能超过10MB'],
  [1, '', 'a.JPG', ''],
  [1, '', 'a.Png', '请上传png,jpg,jpeg格式图片'],
  [1, 'image/heic', 'a.jpg', '请上传png,jpg,jpeg格式图片'],
])('%s bytes of "%s" named %s: "%s"', (size, type, name, problem) =>
  expect(albumProblem({ size, type, name })).toBe(problem),
)

describe('the purchase', () => {
  // Too many is cut to 200 and said so, while too few or a fraction gives no count. `typed`
  // changes only the words of a refusal.
  test.each([
    [0, false, undefined, '不能再减少啦~'],
    [201, false, 200, '单次最多可购买200次'],
    [200, true, 200, ''],
    [1.5, true, undefined, '请输入正确的数量'],
    [NaN, true, undefined, '请输入正确的数量'],
  ])('%s (typed: %s) gives %s', (wanted, typed, count, says) =>
    expect(checkCount(wanted, typed)).toEqual({ count, says }),
  )

  test('new prices keep the choice, count to the cent, and a new offer is not chosen', () => {
    const offer = (id: number) => ({
      id,
      type: id,
      detectService: id,
      name: '',
      icon: '',
      residueTotal: 0,
      identityPrice: 0.1,
    })
    // The third offer has no earlier choice and falls back to one piece, not chosen. The second
    // keeps its 9 but isn't selected, so it mustn't show in the totals.
    const choices = carryOver([1, 2, 3].map(offer), [
      { id: 1, goodsNum: 3, isSelect: true },
      { id: 2, goodsNum: 9, isSelect: false },
    ])
    // Plain floating point makes 0.1 × 3 come to 0.30000000000000004, so this holds only while the
    // sums go through `mul` and `add`.
    expect(purchaseTotals(choices)).toEqual({
      goodsAllNum: 3,
      goodsAllMoney: 0.3,
      orderGoodDTOS: [{ detectService: 1, goodsId: 1, price: 0.1, count: 3 }],
    })
  })
})

describe('a report', () => {
  test('lists only what was found, in its own order', () => {
    // The shape is given first but comes out last, so the order is that of `TONGUE`, not of the
    // findings.
    expect(
      tongueItems({ shapeOfTongueNames: '胖', bodyfluidNames: '', colorOfMossNames: '黄苔' }).map(({ name }) => name),
    ).toEqual(['苔色', '舌形'])
    expect(
      faceItems({ mianbuPiSun: [{ name: '痤疮', description: '' }], processImage: { mainMosaic: 'a.png' } }),
    ).toEqual([{ name: '面部皮损', value: '痤疮', list: '', img: 'a.png' }])
    expect(faceItems({ mianbuPiSun: [] })).toEqual([])
  })
  // An unknown name is at -1 in both rows, and the 0 in `Math.max` lifts it to the first step.
  test.each([
    ['绛舌', 4],
    ['焦黑苔', 5],
    ['花剥', 0],
  ])('puts %s at step %s', (name, step) => expect(colorText(name)).toBe(step))
  test('reads its describing texts', () => {
    // Slashes beside the brackets go with them; the one in the line break isn't beside a bracket,
    // so the split still finds it.
    expect(textLines('/【舌色】/淡红</br>气血调和')).toEqual(['舌色: 淡红', '气血调和'])
    expect(namedPairs('【表现】 偏黄。<br/>【提示】脾虚')).toEqual([
      { name: '表现', value: '偏黄' },
      { name: '提示', value: '脾虚' },
    ])
    expect(namedPairs('没有括号')).toEqual([])
  })
  // The four ways to have no list: nothing to parse, a null, an object and broken text.
  test.each(['', 'null', '{}', '[broken'])('has no plan in "%s"', (text) => expect(parsedList(text)).toEqual([]))
})

describe('the video', () => {
  // Two frames are wanted of four blocks, and three blocks are tried. With a lost, c fills the
  // gap; with a and b lost, c alone is too few and no job starts.
  test.each([
    ['', ['a', 'b']],
    ['a', ['b', 'c']],
    ['ab', undefined],
  ])('with the frames "%s" lost is made of %s', async (lost, frames) => {
    const job = answering(imageTransformVideo, ['job'])
    vi.mocked(uploadPicture).mockImplementation(async (frame) => (lost.includes(frame) ? undefined : frame))
    await reportFrameCapture(
      [...'abcd'].map((id) => Object.assign(document.createElement('div'), { id })),
      2,
    )
    expect(job.mock.lastCall?.[0]).toEqual(frames)
  })
  test.each([
    ['QUEUING', '任务排队中,请稍后重试'],
    ['SOMETHING_NEW', '视频生成失败，请稍后重试'],
  ])('ends in words on %s', async (status, words) => {
    // The first answer sends the loop round once more, so the closing status is met on the second
    // read.
    answering(getAsyncJobResult, [{ status: 'PROCESSING' }, { status }])
    expect(await finishedVideo('job', atOnce, () => true)).toBeUndefined()
    expect(notice.value?.text).toBe(words)
  })
  test('is asked for no more once its pop-up is closed', async () => {
    const call = answering(getAsyncJobResult, [{ status: 'PROCESSING' }])
    // The check passes at 0 and 1 calls and fails at 2, which ends the loop before a third read.
    await finishedVideo('job', atOnce, () => call.mock.calls.length < 2)
    expect(call).toHaveBeenCalledTimes(2)
  })
})
