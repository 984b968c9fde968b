/*
 * Answers questions about set meals, leaving prices, stock and limits to setMeals. What matters is
 * whose world is passed on: with a user id, the lists and checks are made in that customer's view,
 * so prices and earlier purchases are the customer's.
 */
import * as api from '@/api/setMeal'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { isAgentOf, mayOrderAt, shelvesFor, viewFor } from '../valet/rights'
import type { World } from '../world'
import { goodById } from './goods'
import { allSetMeals, hindrance, limits, setMealRecord } from './setMeals'

const record = (world: World, id: string | number) =>
  setMealRecord(world, allSetMeals(world).find((meal) => meal.id === Number(id)) ?? refuse('套餐不存在'))

answer(api.getMealListApi, ({ goodsId, page, limit, userId }, caller) => {
  const world = userId ? shelvesFor(caller, userId) : caller
  // Undefined means no filter, while a list of codes keeps the sets that contain at least one sku
  // of the good.
  const codes = goodsId ? goodById(world, goodsId).skus.map(({ code }) => code) : undefined
  const found = allSetMeals(world).filter(({ parts }) => !codes || parts.some(({ skuCode }) => codes.includes(skuCode)))
  return paged(
    found.map((meal) => setMealRecord(world, meal)),
    page,
    limit,
  )
})
answer(api.getMealListBouncedApi, ({ id, userId }, world) => record(viewFor(world, userId), id))
answer(api.getSetMealInfo, ({ id }, world) => record(world, id))
answer(api.setMealBuySetMealCheck, ({ id, count, subUserId }, world) => {
  const view = viewFor(world, subUserId)
  const isForeign = ({ setMealGoodsId }: api.SetMealSku) =>
    !isAgentOf(world, view.user, goodById(world, setMealGoodsId).brandId)
  // A single part of a brand for which the caller isn't this customer's agent blocks the whole
  // set. Callers for whom mayOrderAt holds skip this test.
  const foreign = view !== world && !mayOrderAt(world) && record(view, id).setMealSkuList.some(isForeign)
  return {
    status: foreign ? api.SETS.notYourCustomer : hindrance(view, id, Number(count)),
    ...limits(view, id),
    setMealLimit: {},
  }
})
answer(api.saveOrUpdateSetMealPotential, () => {})
