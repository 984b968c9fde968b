// Money leaves the earnings once: after the payment password, and whatever becomes of the answer.
import { computed, ref } from 'vue'
import { getUserFinance } from '@/api/finance'
import { toMinutes } from '@/common/dates'
import type { Id, Page, Reply } from '@/common/endpoint'
import { money } from '@/common/money'
import { msg } from '@/common/msg'
import { pageUrl } from '@/common/pageUrl'
import { isFailure, WRONG_PASSWORD } from '@/common/request'
import { useLater } from '@/kit/later'
import { useRecord } from '@/kit/useRecord'
import { nav, pageRef, useHold } from '@/platform/pages'
import { updateCache } from '@/session/common'
import { hasPaymentPassword } from '@/session/login'
import { isUnanswered, NEWEST, NOT_SENT, sendOnce } from '@/session/sendOnce'

const OVERDRAWN = '业绩不足或储值不足（储值大于等于零才可提现）'
const NOT_TRANSFERRED = '业绩转储值失败'

export const overdrawnText = (points = '') => `您当前账户储值余额(${points})为负数，不能发起提现，储值余额大于0才可提现`

export async function offerPassword(title: string, content: string) {
  const { confirm } = await msg.showModal({ title, content, confirmText: '去设置' })
  if (confirm) await nav.push(pageUrl('setting/payPassWord/set/validateMob', { confirmPayment: 'confirmPayment' }))
}

export interface Way {
  /** Besides an amount, all is there. */
  ready?(): boolean
  /** The bank card that it goes to. */
  card?(): Id
  /** Asks anew where it goes. When that has changed elsewhere, the user is told so. */
  isCurrent?(): Promise<boolean>
  /** What speaks against the amount; empty when nothing does. */
  problem(amount: number, available: string): string
  send(amount: number, payPwd: string): Promise<unknown>
  /** The records that `send` adds to, the newest first. */
  records(page: { page: number; limit: number }): Promise<Reply<Page<{ id: Id; amount: string; createTime: string }>>>
  /** Where the user finds them. */
  list: { name: string; url: string }
  /** What can't be done with too little, in the notice's words. */
  action: string
  done: string
}

export function useMoveMoney(way: Way) {
  const finance = useRecord(getUserFinance)
  const amount = pageRef('amount', '')
  const step = ref<'typing' | 'password' | 'sending' | 'done'>('typing')
  const entered = computed(() => step.value !== 'done' && Number(amount.value) > 0 && (way.ready?.() ?? true))
  const later = useLater()
  const once = sendOnce(`money ${way.action}`, {
    about: () => '',
    list: way.list,
    records: {
      read: async () => (await way.records(NEWEST)).data.records,
      isSame: (sent: { amount: number; card?: Id }, { amount: moved }) => sent.amount === Math.abs(Number(moved)),
      state: () => 'done',
      madeAt: ({ createTime }) => createTime,
      nameOf: ({ amount: moved, createTime }) => `¥${money(Math.abs(Number(moved)))} · ${toMinutes(createTime)}`,
      answer: () => undefined as unknown,
    },
  })

  /** The sheet is held, too. */
  const hold = useHold()
  /** What it sends. */
  let going: object | undefined

  async function submit() {
    if (!entered.value || step.value !== 'typing') return
    const problem = way.problem(Number(amount.value), finance.value!.performance)
    if (problem) return msg.toast(problem)
    if (way.isCurrent && !(await way.isCurrent())) return
    if (await hasPaymentPassword()) step.value = 'password'
    else await offerPassword('未设置密码', '为保证账户资金安全，转储值需验证支付密码，您当前还未设置密码，请先设置')
  }

  async function confirm(payPwd: string) {
    if (step.value !== 'password') return
    step.value = 'sending'
    hold(true)
    const asked = Number(amount.value)
    const sent = { amount: asked, card: way.card?.() }
    going = sent
    /** He has closed it and opened another one, which waits for the same word and tells it. */
    const isOthers = () => !!going && going !== sent
    try {
      // What hasn't left when he closes the sheet stays.
      await once(sent, async () => {
        if (going !== sent) throw NOT_SENT
        return way.send(asked, payPwd)
      })
    } catch (failure) {
      await finance.read().catch(() => {})
      if (isOthers()) return
      const isOpen = going === sent
      if (isOpen) step.value = 'password'
      if (!isFailure(failure) || isUnanswered(failure)) throw failure
      return explain(failure.msg, asked, isOpen ? close : () => {})
    } finally {
      if (!isOthers()) hold(false)
    }
    if (isOthers()) return
    going = undefined
    step.value = 'done'
    amount.value = ''
    updateCache({ key: 'userFinanceValidityPeriod', value: 0 })
    msg.toast(way.done)
    await Promise.all([finance.read().catch(() => {}), later(nav.back, 2000)])
  }

  async function explain(refusal: string, asked: number, shut: () => void) {
    const { performance, points } = finance.value!
    if (asked > Number(performance)) {
      shut()
      await msg.notice(`账户中可提现余额小于您申请的金额，不能${way.action}，请修改金额后重新提交`, {
        title: '余额不足',
        confirmText: '知道了',
      })
    } else if (refusal === OVERDRAWN) {
      shut()
      await msg.notice(overdrawnText(points), { title: '储值余额为负数', confirmText: '知道了' })
    } else if (refusal === WRONG_PASSWORD) {
      const answer = await msg.showModal({
        title: '密码错误',
        content: '支付密码输入错误，请重试',
        confirmText: '忘记密码',
        cancelText: '重试',
        wanted: 'cancel',
      })
      if (!answer.confirm) return
      shut()
      await nav.push('/pages/setting/payPassWord/modify/modifyIndex')
    } else if (refusal === NOT_TRANSFERRED) msg.toast(refusal)
  }

  function close() {
    if (step.value !== 'password' && (step.value !== 'sending' || hold.lasts())) return
    step.value = 'typing'
    going = undefined
  }
  function takeAll() {
    if (Number(finance.value?.performance) > 0) amount.value = finance.value!.performance
  }
  return { finance, amount, step, entered, submit, confirm, close, takeAll }
}
