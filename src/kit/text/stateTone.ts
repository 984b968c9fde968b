/** Who has to act on something, read from the word for its state: so the same word has the same colour in every list. */
type StateTone = 'refused' | 'yours' | 'over' | 'running'

const TONES: [StateTone, RegExp][] = [
  ['refused', /失败|拒绝|驳回|冻结|未通过|^不/],
  ['yours', /^(待|等待重新)(付款|支付|打款|激活|补单|预约|提货|取餐|完成)|^请/],
  ['over', /^已(完成|成功|关闭|取消|退款|使用|入账|失效)|(完成|成功|关闭|已出|报告生成)$|^草稿$/],
]
export const toneOf = (state = ''): StateTone => TONES.find(([, words]) => words.test(state))?.[0] ?? 'running'
