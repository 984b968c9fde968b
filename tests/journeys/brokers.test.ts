/*
 * Opens the promotion page as three accounts, which get the page itself or one of two refusals,
 * and follows a shared case to its broker.
 */
import { test } from 'vitest'
import { openApp } from './phone'

test('only a broker has a page to promote', async () => {
  const path = '/pages/stemCells/physicianBrokerPromotion?flag=1'
  const clerk = await openApp({ user: 'clerk', path })
  await clerk.page.frameLocator('iframe').getByText('预约诊疗的人数').waitFor()
  await clerk.tap('专属推广页')
  await clerk.see('医生经纪人 “滨江旗舰店” 为您服务')
  await clerk.miss('添加经纪人')
  await (await clerk.another({ user: 'otherStaff', path })).see('您的门店未开通推广权限')
  await (await clerk.another({ user: 'member', path })).see('很遗憾，您当前还未开通推广权限')
})

test('a shared case leads a guest to the broker who shared it', async () => {
  // No user is given, so just `refereeId` in the link can tell who shared the case.
  const app = await openApp({ path: '/pages/vesperSea/caseStudyDetail?id=7601&refereeId=600010004' })
  await app.tap('立即预约')
  await app.tap('下一步')
  await app.see('请选择需要解决的问题')
  await app.tap('皮肤科')
  await app.tap('下一步')
  await app.tap('立即添加')
  await app.see('我将一对一全程为您服务')
})
