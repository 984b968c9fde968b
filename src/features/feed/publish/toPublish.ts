import { circleAllowUserRelation } from '@/api/topics'
import type { Id } from '@/common/endpoint'
import { msg } from '@/common/msg'
import { nav } from '@/platform/pages'
import { askLogin } from '@/session/login'
import { hasLogin } from '@/session/user'
import { publishUrl } from '../links'

/** Leads to the form for a post; in a circle only who may post there. */
export async function toPublish(circleId?: Id, to = publishUrl()) {
  if (!hasLogin.value) return askLogin('登录后即可发布动态')
  if (circleId && String((await circleAllowUserRelation({ id: circleId })).data) !== '1')
    return msg.toast('您没有发布动态的权限')
  await nav.push(to)
}
