// The lines of a profile that are written by hand, each on a page of its own.
import type { Profile, ProfileChange } from '@/api/user'
import { pageValue } from '@/platform/pages'

export interface Field {
  title: string
  placeholder: string
  most: number
  counted?: boolean
  long?: boolean
  hint?: string
}

export const fields = {
  nickName: { title: '修改昵称', placeholder: '输入昵称', most: 15, counted: true },
  summary: { title: '修改签名', placeholder: '填写签名，让别人更清楚的认识你', most: 150, counted: true, long: true },
  weixin: {
    title: '修改微信号',
    placeholder: '输入微信号',
    most: 20,
    counted: true,
    hint: '填写微信号，别人可以通过微信号找到你',
  },
  mail: { title: '修改电子邮箱', placeholder: '输入常用邮箱', most: 32 },
} satisfies Record<string, Field>
export type FieldName = keyof typeof fields
/** What has just been saved: the profile below shows it without waiting for the server. */
export const savedField = pageValue<ProfileChange>('savedField', {})

/** What is wrong with a new value, if anything. */
export function fieldProblem(name: FieldName, value: string) {
  if (name === 'nickName' && !value) return '请输入昵称'
  if (name === 'mail' && value && !/^\w{3,}(\.\w+)*@[A-z0-9]+(\.[A-z]{2,5}){1,2}$/.test(value))
    return '请输入正确格式邮箱!'
  return value.includes('&') ? '含有特殊字符&!' : ''
}

/** Whose profile a page shows: the user's own, or that of a customer whom he has registered. */
export interface ProfileOwner {
  read: () => Promise<Profile>
  save: (change: ProfileChange) => Promise<unknown>
}
