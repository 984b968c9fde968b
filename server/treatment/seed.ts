/*
 * Fills the shop with example cards and treatments of one member, in a range of states. Times are
 * counted back or forward from the shop's clock. The treatments hang on card 2601 by its number
 * and are written straight into the records, without `move`: no news is sent, no uses are taken
 * from the card, and `reviewAt` stays empty, so a seeded review waits for a verdict from the
 * control call.
 */
import { APPOINT, CARD_STATUS, PROGRESS } from '@/api/treatment'
import { USER } from '../account/users'
import { DAY, dayText, HOUR } from '../units'
import { experienceCards, numberOf, TYPES, type ExperienceCard } from './cards'
import { TIME_TO_PAY, treatments, type Step } from './treatments'

experienceCards.alsoSeed('treatment', (cards, world) => {
  function card(id: string, type: ExperienceCard['type'], daysAgo: number, more: Partial<ExperienceCard> = {}) {
    const at = world.now() - daysAgo * DAY
    cards.push({
      id,
      cardNo: numberOf(id),
      type,
      ownerId: USER.member,
      openerId: USER.member,
      orderedAt: at,
      paidAt: at,
      left: type.uses,
      personIds: [],
      ...more,
    })
  }
  // An explicit undefined in `more` still overwrites the default, which is what leaves this order
  // unpaid.
  card('908', TYPES.trial, 0, { cardNo: '', paidAt: undefined })
  card('2601', TYPES.family, 80, { openerId: USER.agent, personIds: [5101, 5102], left: 12 })
  card('2602', TYPES.immune, 20)
  card('2603', TYPES.trial, 200, { left: 0, ended: CARD_STATUS.usedUp })
  card('2604', TYPES.trial, 500)
  card('2605', TYPES.immune, 150, { ended: CARD_STATUS.refunded })
  card('2606', TYPES.trial, 300, { ended: CARD_STATUS.void })
})

treatments.alsoSeed('treatment', (all, world) => {
  type Move = Omit<Step, 'at'>
  const step = (status: number, progress: number, more: Partial<Step> = {}): Move => ({ status, progress, ...more })
  const dayIn = (days: number) => dayText(world.now() + days * DAY)
  // Each list from here to `confirmed` repeats the one before it and adds a step, the oldest
  // first.
  const submitted = [step(APPOINT.toPay, PROGRESS.submitted)]
  const proven = [
    ...submitted,
    step(APPOINT.inReview, PROGRESS.proof, {
      moneyAccount: '0000987654321098',
      remark: '',
      img: '/static/images/stemCells/demo.jpg',
    }),
  ]
  const accepted = [...proven, step(APPOINT.toConfirm, PROGRESS.proofAccepted)]
  const confirmed = [...accepted, step(APPOINT.toComplete, PROGRESS.confirmed, { remark: '请按预约时间到诊' })]
  // The position gives the id: the fourth row becomes 26000004. The tests name treatments by id,
  // so the rows must keep their places.
  const ways: [inDays: number, moves: Move[]][] = [
    [6, submitted],
    [9, proven],
    [12, accepted],
    [15, confirmed],
    [0, confirmed],
    [18, [...confirmed, step(APPOINT.timeInReview, PROGRESS.newTime, { day: dayIn(18) })]],
    [24, [...proven, step(APPOINT.toPayAgain, PROGRESS.proofRefused, { remark: '截图不清晰，请重新上传' })]],
    [-20, [...confirmed, step(APPOINT.completed, PROGRESS.completed)]],
    [-30, [...submitted, step(APPOINT.cancelled, PROGRESS.cancelled)]],
    [-40, [...accepted, step(APPOINT.failed, PROGRESS.failed, { remark: '当日医生停诊，款项已原路退回' })]],
  ]
  for (const [i, [inDays, moves]] of ways.entries()) {
    const { status } = moves.at(-1)!
    // Past treatments ended around their day, the others within hours of now. The first row gives
    // two hours ago, the eighth 20 days and 16 hours ago, and these falling times keep the records
    // newest first.
    const last = world.now() + Math.min(inDays, 0) * DAY - (i + 1) * 2 * HOUR
    // Four moves or more mean that a day was confirmed, except for the failed one, which has four
    // without a confirmation. The new day in review, 18 days ahead, keeps its confirmed one at 16.
    all.push({
      id: String(26000001 + i),
      ownerId: USER.member,
      cardNo: numberOf('2601'),
      personId: 5101,
      lines: [{ project: TYPES.family.projects[i % 3]!, count: 1 }],
      pickUp: i ? undefined : { place: '机场 T2 到达厅', cost: 20000 },
      clinicId: 3101,
      day: dayIn(inDays),
      confirmedDay:
        moves.length >= confirmed.length && status !== APPOINT.failed
          ? dayIn(status === APPOINT.timeInReview ? inDays - 2 : inDays)
          : undefined,
      status,
      deadline: last + TIME_TO_PAY,
      steps: moves.toReversed().map((move, k) => {
        const at = last - k * 3.3 * HOUR
        return { ...move, at, moneyTime: move.img && dayText(at) }
      }),
    })
  }
})
