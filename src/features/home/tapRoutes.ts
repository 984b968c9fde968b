// Where the server's pictures and icon menus lead: it names the kind of target and which one.
import type { Id } from '@/common/endpoint'
import { asOwnWork, nav } from '@/platform/pages'
import { hasLogin } from '@/session/user'

/** The address that the target's id makes. */
export type To = string | ((id: Id) => string)
type Door = To | { to: To; how?: 'switchTab' | 'relaunch'; needLogin?: boolean }
export type Doors = Record<string, Door | undefined>

export async function open(door: Door | undefined, id: Id = '') {
  if (!door) return
  const { to, how = 'push', needLogin } = typeof door === 'object' ? door : { to: door }
  if (needLogin && !hasLogin.value) return (await asOwnWork(import('@/session/login'))).loginModel('提示')
  await nav[how](typeof to === 'string' ? to : to(id))
}

/** The table of all targets comes after the first screen: `launch` has it fetched. */
const doors = () => asOwnWork(import('./doors'))

/** A picture of the common contents, as carousels show it. */
export interface Banner {
  picUrl: string
  type: Id
  id: string
}
export const toBanner = ({ pic, taptype, tapto }: { pic: string; taptype: Id; tapto: string }): Banner => ({
  picUrl: pic,
  type: taptype,
  id: tapto,
})

/** Opens what a picture leads to; `instead` names the doors that are others for this caller. */
export const openPicture = async ({ type, id }: Omit<Banner, 'picUrl'>, instead: Doors = {}) =>
  open({ ...(await doors()).pictureDoors, ...instead }[type], id)

export interface MenuTarget {
  jumpType?: string
  value?: Id
}
/** Opens what an entry of an icon menu leads to. */
export const openMenuEntry = async ({ jumpType = '', value = '' }: MenuTarget, instead: Doors = {}) =>
  open({ ...(await doors()).menuDoors, ...instead }[jumpType === 'module' ? `module ${value}` : jumpType], value)
