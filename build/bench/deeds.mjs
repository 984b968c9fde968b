/*
 * Plays two deeds that the server has to confirm: a payment, and the use of a card. Only taps that
 * submit something are timed, each until the text of the next state shows; the steps between just
 * lead there.
 */
import { look, named, newPhone, slowPage, timeTap } from './phone.mjs'

const PASSWORD = '123456'

/** Goods are bought at once, and paid by stored value. */
export async function purchase(bench) {
  const { url, note } = bench
  const page = await slowPage((await newPhone(bench, { user: 'vip' })).context)
  await page.goto(`${url}/pages/product/proDetails?goodsId=501`)
  await look(page)
  await named(page, '立即购买').tap()
  await page.getByRole('dialog').getByRole('button', { name: '立即购买' }).tap()
  note('提交订单, until the cashier stands', await timeTap(named(page, '提交订单'), '支付方式'), 250)
  await page.getByRole('radio', { name: /^储值支付/ }).tap()
  await named(page, '确认支付').tap()
  await look(page)
  // `named` wants the exact text, so a digit finds its key and not a price that contains it.
  for (const digit of PASSWORD) await named(page, digit).tap()
  note('确认支付, until the result', await timeTap(named(page, '确定'), '支付成功'), 250)
}

/** Staff type the code of a customer's card, and spend one of its uses. */
export async function writeOff(bench) {
  const { url, note } = bench
  // This phone opens no page: it fetches the code as the customer, and the staff's phone then
  // joins its shop, as a new one would be another world.
  const customer = await newPhone(bench, { user: 'person1301' })
  const { data: code } = await customer.ask('/api/user/cardVerificationCodeV2?userCardId=651301&oldCode=')
  const page = await slowPage((await newPhone(bench, { user: 'staff', world: customer.world })).context)
  await page.goto(`${url}/pages/stemCellsCloud/verification/manualVerification`)
  await page.getByPlaceholder('输入到店码').fill(code)
  await named(page, '确定').tap()
  await page.getByRole('listitem', { name: '微压氧舱' }).first().getByRole('checkbox').tap()
  await named(page, '去核销').tap()
  note('确认核销, until it is done', await timeTap(named(page, '确认核销'), '核销成功'), 250)
}
