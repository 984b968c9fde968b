// The proof of a bank transfer.
import type { TransferAccount } from '@/api/cardOrders'

export interface ProofForm {
  paymentAccount: string
  paymentTime: string
  paymentRemark: string
  imageList: string[]
}

/**
 * Answers the first problem in the order of these checks, or '' for a complete proof. The account
 * may hold digits only, so one grouped by formatBankAccount would be refused.
 */
export function proofProblem({ paymentAccount, paymentTime, imageList }: ProofForm, noDay = '请选择打款时间') {
  if (!paymentAccount) return '请填写打款帐号'
  if (/\D/.test(paymentAccount)) return '请正确输入打款账号'
  if (!paymentTime) return noDay
  return imageList.length ? '' : '请上传打款截图'
}

/**
 * Old blanks go first; a new one follows four digits only if another digit comes, so '12345678'
 * ends without a blank.
 */
export const formatBankAccount = (number?: string) =>
  String(number ?? '')
    .replace(/\s/g, '')
    .replace(/(\d{4})(?=\d)/g, '$1 ')
export type Payee = Pick<TransferAccount, 'account' | 'accountNumber' | 'bank' | 'remarks'> & Partial<TransferAccount>
export const bankInfoText = ({ transferMoney, account, accountNumber, bank, remarks }: Payee, between = '\n') =>
  [
    ...(transferMoney ? [`转账金额：¥${transferMoney}`] : []),
    `收款账户：${account}`,
    `收款账号：${accountNumber}`,
    `收款银行：${bank}`,
    `转款备注：${remarks}`,
  ].join(between)
