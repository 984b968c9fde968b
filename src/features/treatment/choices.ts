// Who is to be treated, with which card, and how often. In memory only, for as long as the booking page stands.
import { computed } from 'vue'
import { orderUserDetailApi, type CardBinding, type Registrant } from '@/api/registrants'
import { exeCardDetailApi, type BookedProject, type BookingCard } from '@/api/treatment'
import type { Id } from '@/common/endpoint'
import { personal } from '@/session/saved'

export const orderPersonInfo = personal<Registrant | undefined>(() => undefined)
/** `counts`: by project. */
export const exeCardInfo = personal<(BookingCard & { counts: Record<Id, number> }) | undefined>(() => undefined)

export const chooseCard = (card?: BookingCard) => void (exeCardInfo.value = card && { ...card, counts: {} })
export function clearChoices() {
  orderPersonInfo.value = undefined
  chooseCard()
}
export function setCount(projectId: Id, count: number) {
  const card = exeCardInfo.value!
  exeCardInfo.value = { ...card, counts: { ...card.counts, [projectId]: count } }
}

export const appointProjectDTOList = computed((): BookedProject[] => {
  const { cardProjectSpecVOList = [], counts = {} } = exeCardInfo.value ?? {}
  return cardProjectSpecVOList
    .map(({ projectId, projectName, specValue, discountPrice, price }) => ({
      projectId,
      projectName,
      specValue,
      discountPrice,
      price,
      count: counts[projectId] ?? 0,
    }))
    .filter(({ count }) => count)
})
export const totalNeedle = computed(() => appointProjectDTOList.value.reduce((sum, { count }) => sum + count, 0))

interface Bound {
  reinfusionPersonsCardList?: CardBinding[] | null
}
export const bindingsOf = (one?: Bound) => one?.reinfusionPersonsCardList ?? []
export const hasCard = (person: Bound, cardNo?: Id) =>
  bindingsOf(person).some(({ userCardId }) => String(userCardId) === String(cardNo))
export const hasPerson = (card: Bound, id?: Id) =>
  bindingsOf(card).some(({ personsId }) => String(personsId) === String(id))

/** What is named wins; a single binding only fills the other side. What can't be read is left to be chosen. */
export async function loadChoices(userCardId?: Id, personId?: Id) {
  const readCard = (id?: Id) =>
    id
      ? exeCardDetailApi({ userCardId: id }).then(
          ({ data }) => data,
          () => undefined,
        )
      : undefined
  const readPerson = (id?: Id) =>
    id
      ? orderUserDetailApi({ personId: id }).then(
          ({ data }) => data,
          () => undefined,
        )
      : undefined
  const only = (one?: Bound) => (bindingsOf(one).length === 1 ? bindingsOf(one)[0] : undefined)
  const [card, person] = await Promise.all([readCard(userCardId), readPerson(personId)])
  return {
    card: userCardId ? card : await readCard(only(person)?.userCardId),
    person: personId ? person : await readPerson(only(card)?.personsId),
  }
}

/** What is wrong with a typed count, where `room` uses are free for it. */
export function countProblem(typed: string, room: number) {
  const count = Number(typed)
  if (count === 0) return '次数只能为正整数哦~'
  if (typed.includes('.')) return '次数只能为整数'
  if (!(count > 0)) return '请输入正确的数量'
  return count > room ? `最多可输入${room}次` : ''
}
