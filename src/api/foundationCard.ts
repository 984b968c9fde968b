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
  /** How many pieces the card gives: one number. */
  goodsAmountList: string
  /** How many of them are left. */
  goodsAmountLeftList: string
  leftAmount: number | null
  /** 0 unlimited, 1 as many as `leftAmount` says, else not for sale. */
  limitFlag: number
  /** 1: this user may not buy it. */
  canBuy: number
  /** 1: still issued. With any other nobody can buy it. */
  cardDefinitionStatus: number
  /** The `GRADE` of `user` that alone may buy it. */
  userType: number
  price: string
  /** In days. */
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
  /** `MALL_ORDER` of `orders`. In 4 and 5 the pieces have come back: the app adds `usedAmount` to `leftAmount`. */
  status: number
  orderGoods: (Pick<OrderGoods, 'name' | 'thumPic' | 'price' | 'presellOn' | 'isOneBuyGoods'> & {
    orderId: Id
    /** JSON text [{`value`}]. */
    properties: string
  })[]
  cardsGoods: { usedGoods: { usedAmount: number; leftAmount: number }[] }
}

type CardKind = {
  id: Id
  /** 1: `id` is the definition's; 2: the held card's. */
  type: 1 | 2
}

export const cardLists = endpoint<void, FoundationCard[]>('GET /order/user_foundation_cards/list')
export const cardDetails = endpoint<CardKind, FoundationCard>('GET /order/user_foundation_cards/:id/:type')
export const cardDetailsV2 = endpoint<CardKind, FoundationCard>('GET /order/user_foundation_cards/v2/:id/:type')
export const recordHistory = endpoint<{ id: Id }, CardUse[]>('GET /order/user_foundation_cards/:id')
export const showCardsStatus = endpoint<void, unknown>('GET /order/user_foundation_cards/toDisplay')
export const showCardsStatusV2 = endpoint<void, unknown>('GET /order/user_foundation_cards/v2/toDisplay')
