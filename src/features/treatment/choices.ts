// Who is to be treated, with which card, and how often: by ids, since a registrant's record names his document.
import { orderUserDetailApi, type CardBinding } from '@/api/registrants'
import { exeCardDetailApi, type BookedProject, type BookingCard, type Project } from '@/api/treatment'
import type { Id } from '@/common/endpoint'
import { only } from '@/common/only'
import { pageValue } from '@/platform/pages'
import type { PickUpPlace } from './PickUp.vue'

/** What the second page asks for. */
export interface VisitChoices {
  departmentId: Id
  day: string
  pickUp?: PickUpPlace
  remark: string
}
/** `cardNo`, `personId`: "" when there is none. */
export interface Choices {
  cardNo: Id
  personId: Id
  /** By `choiceOf`. */
  counts: Record<string, number>
  visit?: VisitChoices
}
export const treatment = pageValue<Choices | undefined>('treatment', undefined)

/** A project comes in several sizes, and each is booked by itself. */
export const choiceOf = ({ projectId, specValue }: Pick<Project, 'projectId' | 'specValue'>) =>
  `${projectId} ${specValue}`
export const bookedProjects = (
  card: Pick<BookingCard, 'cardProjectSpecVOList'> | undefined,
  counts: Record<string, number> = {},
): BookedProject[] =>
  (card?.cardProjectSpecVOList ?? [])
    .map(({ projectId, projectName, specValue, discountPrice, price }) => ({
      projectId,
      projectName,
      specValue,
      discountPrice,
      price,
      count: counts[choiceOf({ projectId, specValue })] ?? 0,
    }))
    .filter(({ count }) => count)
/** By what an appointment for them names the card. */
export const bookedBy = (card: BookingCard, counts: Record<string, number>) =>
  card.cardProjectSpecVOList.find((one) => counts[choiceOf(one)])?.userCardId || card.cardNo
/** The only project is booked once, if the card has a use left. */
export function usualCounts(card?: Pick<BookingCard, 'cardProjectSpecVOList' | 'lastAmount'>): Choices['counts'] {
  const project = only(card?.cardProjectSpecVOList ?? [])
  return project && card!.lastAmount > 0 ? { [choiceOf(project)]: 1 } : {}
}
export const timesIn = (projects: readonly BookedProject[]) =>
  projects.reduce((sum, { count }) => sum + (count ?? 0), 0)

interface Bound {
  reinfusionPersonsCardList?: CardBinding[] | null
}
export const bindingsOf = (one?: Bound) => one?.reinfusionPersonsCardList ?? []
export const hasCard = (person: Bound, cardNo?: Id) =>
  bindingsOf(person).some(({ userCardId }) => String(userCardId) === String(cardNo))
export const hasPerson = (card: Bound, id?: Id) =>
  bindingsOf(card).some(({ personsId }) => String(personsId) === String(id))

// What can't be read is left to be chosen.
export const readCard = (cardNo?: Id) =>
  cardNo
    ? exeCardDetailApi({ userCardId: cardNo }).then(
        ({ data }) => data,
        () => undefined,
      )
    : undefined
export const readPerson = (personId?: Id) =>
  personId
    ? orderUserDetailApi({ personId }).then(
        ({ data }) => data,
        () => undefined,
      )
    : undefined

/** What is named wins; a single binding only fills what isn't there. */
export async function loadChoices(cardNo?: Id, personId?: Id) {
  const [card, person] = await Promise.all([readCard(cardNo), readPerson(personId)])
  return {
    card: card ?? (await readCard(only(bindingsOf(person))?.userCardId)),
    person: person ?? (await readPerson(only(bindingsOf(card))?.personsId)),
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
