// Who may not register customers at the moment: the server's reasons 2 to 15, in this order.
const SHUT_FOR = [
  '总代',
  '大区负责人',
  '总代',
  '导师',
  '预备导师',
  'VIP客户',
  'VIP客户',
  '总代',
  '总代',
  '总代',
  '总代',
  'VIP客户',
  '总代',
  '预备总代',
]

export function registrationRefusal(reason: number) {
  if (reason === 1) return '代客注册功能已关闭，当前暂不能代客注册'
  const who = SHUT_FOR[reason - 2]
  return who ? `代客注册目前暂未对${who}开放，${reason < 10 ? '不能代客注册' : '不能代客户注册'}` : '当前暂不能代客注册'
}
