// A registrant's health profile, filled in as its form asks.
import type { App } from './phone'

/** Whom to call for them: a relative. */
export async function nameContact(phone: App, age: string, name: string, mobile: string) {
  await phone.type('年龄', age)
  await phone.type('请输入姓名', name)
  await phone.type('联系电话', mobile)
  for (const [picker, choice] of [
    ['请选择职业', '确定'],
    [/^与挂号人关系\*/, '家人'],
  ] as const) {
    await phone.tap(picker)
    await phone.tap(choice)
    await phone.miss('取消')
  }
}

export async function tellHabits(phone: App) {
  for (const [question, answer] of Object.entries({
    '性别*': '女',
    心理压力: '大',
    睡眠情况: '差',
    饮食习惯: '素食者',
    饮酒习惯: '不饮',
    吸烟史: '不吸',
    运动习惯: '从没锻炼过',
    每次锻炼时间: '锻炼时间≤20分钟',
    本人体质: '平和质',
  })) {
    await phone.tap(question)
    await phone.tap(answer)
  }
}
