// What several pages of signing do alike.
import { brandsInfo } from '@/api/brand'
import { deleteSign } from '@/api/signing'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { toQuery } from '@/common/pageUrl'
import { isFailure, type Failure } from '@/common/request'
import { asOwnWork, currentPages, nav, top } from '@/platform/pages'
import { isRefused } from '@/platform/refusal'
import { askLogin } from '@/session/login'
import { hasLogin } from '@/session/user'

const MY_SIGNED = '/pages/cleanser/signed/mySigned'
export const needsLogin = () => askLogin('需要登录以使用更多功能')
export const toMyTab = () => nav.switchTab('/pages/tabBar/my')

/** Back to the list where it lies open below, else in place of this page. */
export function toMySigned() {
  const above = currentPages()
    .toReversed()
    .findIndex(({ route }) => `/${route}` === MY_SIGNED)
  return above > 0 ? nav.back(above) : nav.replace(MY_SIGNED)
}

/** True when it is gone. */
export async function askAndDelete(remove: () => Promise<unknown>, about?: string) {
  if (!(await msg.showModal({ about, content: '确定删除签约记录吗？', confirmText: '确定' })).confirm) return false
  await remove()
  msg.toast('删除成功')
  return true
}
export const removeSign = (signId: Id, about?: string) => askAndDelete(() => deleteSign({ signId }), about)

export const isAgentAlready = () =>
  msg.notice('您已是代理商身份，无需提交加盟申请', { title: '代理商无需申请', confirmText: '知道了' })

/** For a quiet call: the server's no comes back, and every other failure is told and goes on. */
export function signingRefusal(failure: unknown): Failure {
  if (isFailure(failure) && isRefused(failure)) return failure
  if (isFailure(failure)) msg.toast(failure.msg)
  throw failure
}

/** Shares the page on top, in the name of its brand. */
export async function shareBrandPage(brandsId: Id, what: string) {
  if (!hasLogin.value) return needsLogin()
  const fullPath = `${top.value!.route}?${toQuery({ brandsId })}`
  const [{ data }, { landShare }] = await asOwnWork(
    Promise.all([brandsInfo({ brandsId }), import('@/features/share/landShare')]),
  )
  await landShare.open({
    shareTitle: data.brandsName + what,
    shareContent: data.remark,
    imgUrlS: data.brandsLogo,
    fullPath,
  })
}
