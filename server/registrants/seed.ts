/*
 * Gives the seeded registrants a medical history that fits their status. It reads the registrants'
 * store, takes as many steps as each has reached from one fixed course, and stores them as
 * dossiers keyed by registrant id.
 */
import { EVENT, REGISTRANT, type KeptProfile } from '@/api/registrants'
import { DAY } from '../units'
import { BOOKING_ADVICE, dossiers, EXAMINATION_ADVICE, type Step } from './dossiers'
import { registrants } from './registrants'

const REPORT = [1, 2].map((page) => `/static/images/stemCells/report-${page}.png`)
/**
 * Sex, age and occupation follow from the card number: 990101196403020018 has 1 as its 17th digit
 * and 1964 as the year, which gives sex 1 and occupation 12.
 */
const profile = (idCard: string): KeptProfile => ({
  sex: Number(idCard[16]) % 2,
  age: new Date().getFullYear() - Number(idCard.slice(6, 10)),
  email: '',
  occupation: idCard[8] === '6' ? 12 : 5,
  psychologicalPressure: 1,
  sleepQuality: 1,
  eatingHabits: 2,
  drinkingHabits: 0,
  smokingHistory: 0,
  exerciseHabit: 0,
  exerciseTime: 1,
  ownConstitution: 1,
  physicalHealthThreeMonths: '容易疲劳，入睡较慢，换季时感冒过一次。',
  ownMedicalHistory: '轻度过敏性鼻炎',
  familyMedicalHistory: '',
  ownAllergy: '1',
  ownAllergyDesc: '花粉',
  drugAllergy: '0',
  isStemCellHistory: '0',
  contactJson: JSON.stringify([{ name: '周玉兰', phone: '13600000103', relation: '0' }]),
  questionsIds: [11, 12, 21],
})

// Each has come as far as its status says; a step's id is the registrant's and the step's kind.
dossiers.alsoSeed('registrants', (all, world) => {
  for (const { id, userIds, idCard, phone, status } of registrants(world)) {
    const userId = userIds[0]
    const way: Partial<Step>[] = [
      { userId },
      { userId, snapshot: { ...profile(idCard), phone } },
      EXAMINATION_ADVICE,
      { userId, pictures: REPORT },
      BOOKING_ADVICE,
    ]
    // Unless it is `advised`, a status of 2 keeps the first three entries. For 5105 these get the
    // ids 51050 to 51052 and lie 90, 85.9 and 81.8 days back.
    const steps = way
      .slice(0, (status === REGISTRANT.advised ? EVENT.bookingAdvice : status) + 1)
      .map((step, kind) => ({ ...step, id: id * 10 + kind, kind, at: world.now() - (90 - kind * 4.1) * DAY }))
    // The course is written oldest first but dossiers need the newest first, hence `reverse`. No
    // `answerAt` is set, so time alone brings no answer here.
    all.set(id, {
      steps: steps.reverse(),
      boundAt: Object.fromEntries(userIds.map((user, i) => [user, world.now() - (90 - i * 30) * DAY])),
    })
  }
})
