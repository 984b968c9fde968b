/*
 * Checks the health profile from filling to sending. A full record is laid into an empty form, a
 * draft is laid over it, and the result is then tested for missing answers and for what would be
 * sent. The cases dwell on code 0, empty values and switches, where an answer is easily taken for
 * no answer.
 */
import { expect, test } from 'vitest'
import type { KeptProfile } from '@/api/registrants'
import { emptyForm, fill, HABITS, missingIn, profileOf, type ProfileForm } from './profile'

/**
 * All habits hold the numeric code 0, so a test for mere truthiness in fill would lose them.
 */
const record: KeptProfile = {
  ...Object.fromEntries(HABITS.map(({ field }) => [field, 0])),
  sex: 1,
  age: 34,
  occupation: 0,
  ownConstitution: 0,
  physicalHealthThreeMonths: '良好',
  ownAllergy: 1,
  ownAllergyDesc: '花粉',
  contactJson: '[{"name":"周玉兰","phone":"13600000103","relation":0}]',
  questionsIds: [11],
}
/**
 * Filling twice matters: the second pass meets a form that already has answers, which shows what a
 * draft overwrites and what it leaves alone.
 */
const filled = (more: KeptProfile = {}) => fill(fill(emptyForm(), record), { ...record, ...more })

test.each<[string, KeptProfile, Partial<ProfileForm>]>([
  ['a code 0 is an answer', { sex: 0 }, { sex: '0', occupation: '0', sleepQuality: '0', ownConstitution: '0' }],
  ['an empty age keeps the record’s', { age: '' }, { age: '34' }],
  ['an empty text empties it', { physicalHealthThreeMonths: '' }, { physicalHealthThreeMonths: '' }],
  ['an unknown occupation is passed over', { occupation: 99, email: 'a@b.c' }, { occupation: '0', email: 'a@b.c' }],
  ['a switch goes off', { ownAllergy: 0, ownAllergyDesc: null }, { ownAllergy: false, ownAllergyDesc: '' }],
  [
    'broken contacts are passed over',
    { contactJson: '{' },
    { contacts: [{ name: '周玉兰', phone: '13600000103', relation: '0' }] },
  ],
  ['intents come back', { questionsIds: [12, 21] }, { questionsIds: ['12', '21'] }],
])('a draft over a record: %s', (_, draft, expected) => expect(filled(draft)).toMatchObject(expected))

// The expected names stand in the order in which missingIn gathers them, since toEqual compares
// order too. A treatment type of '0' counts as answered, so only the factory and the description
// are still asked for.
test.each<[Partial<ProfileForm>, string[], string[]]>([
  [{}, [], []],
  [{ age: '234' }, ['age'], []],
  [
    { sex: emptyForm().sex, age: '', exerciseTime: '', physicalHealthThreeMonths: ' ' },
    ['sex', 'age', 'exerciseTime', 'physicalHealthThreeMonths'],
    [],
  ],
  [
    { drugAllergy: true, isStemCellHistory: true, stemCellHistoryType: '0' },
    ['drugAllergyDesc'],
    ['stemCellHistoryFactory', 'stemCellHistoryDesc'],
  ],
  [{ contacts: [{ name: '周', phone: '1', relation: '' }], questionsIds: [] }, ['contacts'], ['questionsIds']],
])('%j still lacks %j and %j', (change, health, intent) => {
  const form = { ...filled(), ...change }
  expect([missingIn(form, 'health'), missingIn(form, 'intent')]).toEqual([health, intent])
})

// The record turns ownAllergy on and leaves the other two switches off, so only the allergy text
// survives.
test('what was written under a switch that is off again is not sent', () => {
  expect(
    profileOf({ ...filled(), drugAllergyDesc: '青霉素', stemCellHistoryType: '1', imgList: ['a', 'b'] }),
  ).toMatchObject({
    ownAllergy: '1',
    ownAllergyDesc: '花粉',
    drugAllergy: '0',
    drugAllergyDesc: '',
    stemCellHistoryType: '',
    ownMedicalHistoryImgs: 'a,b',
  })
})
