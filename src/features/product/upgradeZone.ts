// What an upgrade offer says to the user.
import type { AgentUpgradeConfig } from '@/api/goods'

/** How the user stands to the offer. */
export function upgradeState({ upgradeFlag, type }: Pick<AgentUpgradeConfig, 'upgradeFlag' | 'type'>) {
  if (upgradeFlag === 1) return '您当前满足升级条件'
  if (upgradeFlag === 2) return '您当前满足续期条件'
  if (upgradeFlag === 3) return '您当前无需购买升级'
  return upgradeFlag === 0 && type === 0 ? '登录查看是否需要升级/续期' : '登录查看是否需要升级'
}

/** What reaching the amount brings. */
export function upgradeGain({
  type,
  targetUser,
  upgradeFlag,
}: Pick<AgentUpgradeConfig, 'type' | 'targetUser' | 'upgradeFlag'>) {
  const gain =
    type === 1
      ? `升级至${targetUser === 1 ? '赤岩预备总代' : '全平台预备总代'}`
      : upgradeFlag === 2
        ? '续期全平台VIP'
        : '升级至全平台VIP'
  return `一起结算下单，即可${gain}`
}
