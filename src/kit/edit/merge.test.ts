/*
 * Merges what a user has typed with what others have saved meanwhile, both starting from the same
 * record. Each row lists just the fields that differ from that record. The rows go from changes
 * that don't touch each other to conflicts and to notes, which are put together.
 */
import { expect, test } from 'vitest'
import { merge } from './merge'

const was = {
  place: { name: '林晓', countryCode: '86', phone: '138', address: '文三路' },
  province: '浙江省',
  city: '杭州市',
  isAllergic: false,
  allergy: '',
  note: '怕冷，喜静',
}
type Form = typeof was
/**
 * The switch and its text count as one thing, so a conflict in either reports both. A note is put
 * together by where it was changed: one side swaps the second sign, the other adds words at the
 * end, and both survive.
 */
const rules = { together: [['isAllergic', 'allergy'] as ('isAllergic' | 'allergy')[]], notes: ['note' as const] }

// After the name: what the user typed, what others have saved, what must come out as `mine`, and
// the fields in conflict, none unless given.
test.each<[string, Partial<Form>, Partial<Form>, Partial<Form>, string[]?]>([
  ['what others have changed stays', { city: '宁波市' }, { isAllergic: true }, { city: '宁波市', isAllergic: true }],
  [
    'down to the fields of a field',
    { place: { ...was.place, phone: '139' } },
    { place: { ...was.place, address: '新家路' } },
    { place: { ...was.place, phone: '139', address: '新家路' } },
  ],
  [
    'nobody gets somebody else’s number',
    { place: { ...was.place, phone: '139' } },
    { place: { ...was.place, name: '周玉兰', phone: '137' } },
    { place: { ...was.place, phone: '139' } },
    ['name', 'countryCode', 'phone'],
  ],
  ['the same change twice is none', { city: '宁波市' }, { city: '宁波市' }, { city: '宁波市' }],
  [
    'a region isn’t put together from two',
    { city: '宁波市' },
    { province: '上海市', city: '上海市' },
    { province: '浙江省', city: '宁波市' },
    ['province', 'city'],
  ],
  [
    'nor a phone from two',
    { place: { ...was.place, countryCode: '852' } },
    { place: { ...was.place, phone: '139' } },
    { place: { ...was.place, countryCode: '852' } },
    ['name', 'countryCode', 'phone'],
  ],
  [
    'nor a switch from what it asks for',
    { isAllergic: false, allergy: '花粉' },
    { isAllergic: true, allergy: '虾' },
    { isAllergic: false, allergy: '花粉' },
    ['isAllergic', 'allergy'],
  ],
  [
    'a note has the changes of both',
    { note: '怕冷，喜静，要毛毯' },
    { note: '怕热，喜静' },
    { note: '怕热，喜静，要毛毯' },
  ],
  [
    'the others’ words come first',
    { note: '怕冷，喜静，要毛毯' },
    { note: '怕冷，喜静。对精油过敏' },
    { note: '怕冷，喜静。对精油过敏\n要毛毯' },
  ],
  ['also where it was written anew', { note: '带毛巾' }, { note: '对精油过敏' }, { note: '对精油过敏\n带毛巾' }],
])('%s', (_, typed, changed, expected, both = []) => {
  const merged = merge(was, { ...was, ...typed }, { ...was, ...changed }, rules)
  // Laid over the others' changes, so a row has to name a field of theirs just where the result
  // differs from it.
  expect(merged).toMatchObject({ mine: { ...was, ...changed, ...expected } })
  // `both` is flat: a conflict within `place` is listed as `name`, not under `place`. The keys
  // come in the order of the form's fields.
  expect(Object.keys(merged.both)).toEqual(both)
})
