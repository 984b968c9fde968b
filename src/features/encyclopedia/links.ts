/*
 * Builds the link to a food group's page and the group's shown name, which gets 有机 in front for
 * organic foods.
 */
import { FOOD_KIND } from '@/api/organic'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'

export const groupPage = ({ id, name }: { id: Id; name: string }, onename: string) =>
  pageUrl('organicEncyclopedia/twoClassification', { title: name, secondGroupId: id, onename })

export const groupName = (name: string, kind: Id) => (Number(kind) === FOOD_KIND.organic ? `有机${name ?? ''}` : name)
