import { FOOD_KIND } from '@/api/organic'
import type { Id } from '@/common/endpoint'

export const encyclopediaPage = (page: string, values: Record<string, Id> = {}) =>
  `/pages/organicEncyclopedia/${page}?${Object.entries(values)
    .map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
    .join('&')}`

export const groupPage = ({ id, name }: { id: Id; name: string }, onename: string) =>
  encyclopediaPage('twoClassification', { title: name, secondGroupId: id, onename })

export const groupName = (name: string, kind: Id) => (Number(kind) === FOOD_KIND.organic ? `有机${name ?? ''}` : name)
