/*
 * Flips a food's like on the server and, once the answer is there, writes the new state and count
 * into the passed object.
 */
import { dislike, like, type Food } from '@/api/organic'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'

/** For all foods together. */
let lastTap = 0

export async function toggleLike(foodId: Id, food: Food) {
  if (Date.now() - lastTap <= 1000) return msg.toast('请勿频繁点赞')
  lastTap = Date.now()
  const hasLike = !food.hasLike
  const { data } = await (hasLike ? like : dislike)({ foodId })
  // A rejected request throws before this, so the food keeps its old state.
  Object.assign(food, { hasLike, likeNum: data.count })
}
