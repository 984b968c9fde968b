import { look, named, newPhone, slowPage, timeTap } from './phone.mjs'

/** Its banner has come, and the ways into the shop stand. */
function hubPainted(page) {
  const banner = page.querySelector('.hub-banner img')
  return banner?.complete && banner.naturalWidth > 0 && page.textContent.includes('门店下单')
}
const slotsShown = (page) => page.querySelector('.slots button')

/** A member goes from the my tab to the store's hub, and books with a card. */
export async function booking(bench) {
  const { url, note } = bench
  const page = await slowPage((await newPhone(bench, { user: 'member' })).context)
  await page.goto(`${url}/pages/tabBar/my`)
  note('hub painted', await timeTap(page.getByRole('button', { name: '门店服务' }), hubPainted), 200)
  for (const way of ['门店', '本店卡片']) {
    await look(page)
    await named(page, way).tap()
  }
  // This card has one service, so nothing is asked on the way.
  const book = page.getByRole('article', { name: 'NO.650002' }).getByRole('button', { name: '预约' })
  note('a day of slots shown', await timeTap(book, slotsShown), 200)
  await named(page, '后天').tap()
  await look(page)
  await named(page, '10:00').tap()
  await named(page, '下一步').tap()
  await page.getByPlaceholder('请输入预约人姓名').fill('周玉兰')
  note('提交预约, until it is booked', await timeTap(named(page, '提交预约'), '预约成功'), 250)
}
