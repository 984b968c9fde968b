import { look, newPhone, slowPage, timeTap } from './phone.mjs'

/** Name, price in points and the largest picture are on the screen. */
function goodsShown(page) {
  const picture = page.querySelector('img[src*="/goods/"]')
  return (
    page.ariaLabel === '商品详情' &&
    page.querySelector('h2')?.textContent &&
    page.querySelector('.points-price')?.textContent.includes('积分') &&
    picture?.complete &&
    picture.naturalWidth > 0
  )
}

/** A member opens goods of the points mall: the first tap brings the page's script, the second is the usual one. */
export async function points(bench) {
  const { url, note } = bench
  const page = await slowPage((await newPhone(bench, { user: 'collector' })).context)
  async function tapGoods(id) {
    const took = await timeTap(page.locator(`.page:not([inert]) .goods-tile a[href$="=${id}"]`).first(), goodsShown)
    await look(page)
    await page.goBack()
    await page.waitForFunction(() => document.querySelector('.page:not([inert])')?.ariaLabel !== '商品详情')
    return took
  }
  await page.goto(`${url}/pages/score/index`)
  await look(page)
  note('very first tap on points goods', await tapGoods(801), 280)
  note('a tap on points goods', await tapGoods(803), 120)
}
