import { endpoint, type Id } from '@/common/endpoint'
import type { OrderGoods } from './orders'

/** A card on offer (`buyStatus` 1) or one that the user holds (2). */
export interface FoundationCard {
  /** Only of a card that the user holds. */
  id: Id | null
  /** It's paid for under this number, as the `orderId`. */
  cardDefinitionId: Id
  cardDefinitionName: string
  buyStatus: number
  /** Of a held card: 0 valid, 1 expired, else used up. */
  status: number | null
  goodsAmountList: string
  goodsAmountLeftList: string
  leftAmount: number | null
  /** 0 unlimited, 1 as many as `leftAmount` says, else not for sale. */
  limitFlag: number
  /** 1: this user may not buy it. */
  canBuy: number
  cardDefinitionStatus: number
  userType: number
  price: string
  validTime: number
  activeTime: string | null
  endTime: string | null
  pic: string
  rightDesc: string
  userDesc: string
  goodsName: string
}

/** An order that took pieces from a card, or gave them back. */
export interface CardUse {
  id: Id
  createTime: string
  status: number
  orderGoods: (Pick<OrderGoods, 'name' | 'thumPic' | 'price' | 'presellOn' | 'isOneBuyGoods'> & {
    orderId: Id
    /** JSON text [{`value`}]. */
    properties: string
  })[]
  cardsGoods: { usedGoods: { usedAmount: number; leftAmount: number }[] }
}

/** `type` 1: `id` is the definition's; 2: the held card's. */
type CardKind = { id: Id; type: 1 | 2 }

export const cardLists = endpoint<void, FoundationCard[]>('GET /order/user_foundation_cards/list')
export const cardDetails = endpoint<CardKind, FoundationCard>('GET /order/user_foundation_cards/:id/:type')
export const cardDetailsV2 = endpoint<CardKind, FoundationCard>('GET /order/user_foundation_cards/v2/:id/:type')
export const recordHistory = endpoint<{ id: Id }, CardUse[]>('GET /order/user_foundation_cards/:id')
export const showCardsStatus = endpoint<void, unknown>('GET /order/user_foundation_cards/toDisplay')
export const showCardsStatusV2 = endpoint<void, unknown>('GET /order/user_foundation_cards/v2/toDisplay')
