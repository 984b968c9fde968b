/*
 * A member browses the food groups to 红薯, likes it, and meets it again through a search, where the
 * like still counts: 50 has become 51.
 */
import { test } from 'vitest'
import { openApp } from './phone'

test('a food is found by its groups and by a word, and keeps its like', async () => {
  const app = await openApp({ user: 'member', path: '/pages/organicEncyclopedia/index' })
  await app.tap('有机食品')
  await app.tap('有机根茎类')
  await app.see('土豆')
  await app.tap('有机食品')
  await app.miss('土豆')
  await app.tap('红薯')
  await app.tap('点赞 50')
  await app.see('51')
  await app.tap('返回')
  await app.tap('请输入搜索关键词')
  await app.tap('番茄')
  // The search stays inside 新鲜蔬菜-根茎类, so 番茄 has no match here.
  await app.see('抱歉，没有找到与“番茄”有关的食品')
  await app.type('在“新鲜蔬菜-根茎类”中搜索', '薯')
  await app.tap('搜索')
  await app.tap('红薯')
  await app.screen.getByRole('button', { name: '点赞 51', pressed: true }).waitFor()
})
