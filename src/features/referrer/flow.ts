// What the pages of both ways to change a referrer do alike.
import { checkModifyReferer, delRecord, type Eligibility } from '@/api/referrer'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { isFailure } from '@/common/request'
import { pickReferrer } from '@/features/brand/pickReferrer'
import { currentPages, nav } from '@/platform/pages'

/** Shows why the server has refused, and answers its words; a fault goes on. */
export async function showRefusal(failure: unknown, title = '') {
  if (!isFailure(failure) || failure.told) throw failure
  await msg.notice(failure.msg, { title })
  return failure.msg
}

/** A refused new referrer; one who may not refer leads on to another choice. */
export async function showReferrerRefusal(failure: unknown, brandId: Id) {
  if ((await showRefusal(failure, '温馨提示')).includes('暂无推荐权限')) await pickReferrer(brandId, { change: true })
}

/** Opens `url` in place of the form pages on top of the stack, so that no way back finds a form that was sent. */
export function leaveForms(forms: RegExp, url: string) {
  const count = currentPages().length - 1 - currentPages().findLastIndex(({ route }) => !forms.test(route))
  return nav.replace(url, { pages: Math.max(1, count) })
}

export async function deleteRecord(applyId: Id, question = { title: '友情提示', content: '确定要删除此申请记录吗？' }) {
  if (!(await msg.showModal({ about: `修改编号：${applyId}`, ...question })).confirm) return false
  await delRecord({ applyId })
  msg.toast('删除成功')
  return true
}

const hindrance = ({ status, limitStr }: Eligibility) =>
  [
    '',
    `该客户已是【${limitStr}】,无法修改品牌推荐人`,
    '代客改品牌推荐人功能已关闭，当前暂不能使用',
    '该客户已有审核中的推荐人修改申请，暂不能代TA改品牌推荐人',
    `代客改推荐人功能目前暂未对${limitStr}开放，不能使用该功能`,
    '该客户上次修改推荐人的时间距离现在尚未超过一年，无法再修改',
  ][status]

/** Whether the agent may become this customer's referrer; if not, he has been told why. */
export async function mayTakeOver(customer: { brandId: Id; userId: Id }) {
  const { data } = await checkModifyReferer({ brandId: customer.brandId, userId: customer.userId })
  await msg.notice(hindrance(data) ?? '', { confirmText: '知道了' })
  return data.status === 0
}
