// What an upgrade offer says to the user.
import { IN_BRAND, TO_AGENT, UPGRADE, type AgentUpgradeConfig } from '@/api/goods'

/** How the user stands to the offer. */
export function upgradeState({ upgradeFlag, type }: Pick<AgentUpgradeConfig, 'upgradeFlag' | 'type'>) {
  if (upgradeFlag === UPGRADE.may) return '您当前满足升级条件'
  if (upgradeFlag === UPGRADE.mayRenew) return '您当前满足续期条件'
  if (upgradeFlag === UPGRADE.needless) return '您当前无需购买升级'
  return upgradeFlag === UPGRADE.unknown && type === 0 ? '登录查看是否需要升级/续期' : '登录查看是否需要升级'
}

/** What reaching the amount brings. */
export function upgradeGain({
  type,
  targetUser,
  upgradeFlag,
}: Pick<AgentUpgradeConfig, 'type' | 'targetUser' | 'upgradeFlag'>) {
  const gain =
    type === TO_AGENT
      ? `升级至${targetUser === IN_BRAND ? '赤岩预备总代' : '全平台预备总代'}`
      : upgradeFlag === UPGRADE.mayRenew
        ? '续期全平台VIP'
        : '升级至全平台VIP'
  return `一起结算下单，即可${gain}`
}
