/*
 * Answers requests for a named setting with fixed rule texts, one paragraph per line; an unknown
 * name gets an empty string.
 */
import { getBackendConfigs } from '@/api/config'
import { answer } from '../answer'

const texts: Record<string, string[]> = {
  'velmora.halden.popularize.rule': [
    '<b>一、推广资格</b>',
    '泓屿总代与预备总代可以为客户代开卡、代预约，并按客户实付金额获得收益。',
    '<b>二、收益结算</b>',
    '订单完成后计入收益；客户退卡时，相应收益一并退回。',
    '<b>三、升级与申诉</b>',
    '在升级专区购买满额即可升级。对结果有疑问，请提交工单，我们会在两个工作日内答复。',
  ],
}
answer(getBackendConfigs, ({ name }) => ({ value: (texts[name] ?? []).map((text) => `<p>${text}</p>`).join('') }))
