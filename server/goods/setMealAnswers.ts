import * as api from '@/api/setMeal'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { allSetMeals, hindrance, limits, setMealRecord } from './setMeals'
import type { World } from '../world'
import { goodById } from './goods'

const record = (world: World, id: string | number) =>
  setMealRecord(world, allSetMeals(world).find((meal) => meal.id === Number(id)) ?? refuse('套餐不存在'))

answer(api.getMealListApi, ({ goodsId, page, limit }, world) => {
  const codes = goodsId ? goodById(world, goodsId).skus.map(({ code }) => code) : undefined
  const found = allSetMeals(world).filter(({ parts }) => !codes || parts.some(({ skuCode }) => codes.includes(skuCode)))
  return paged(
    found.map((meal) => setMealRecord(world, meal)),
    page,
    limit,
  )
})
answer(api.getMealListBouncedApi, ({ id }, world) => record(world, id))
answer(api.getSetMealInfo, ({ id }, world) => record(world, id))
answer(api.goodsSetMeal, ({ id }, world) => record(world, id))
answer(api.setMealBuySetMealCheck, ({ id, count }, world) => ({
  status: hindrance(world, id, Number(count)),
  ...limits(world, id),
  setMealLimit: {},
}))
answer(api.saveOrUpdateSetMealPotential, () => {})
