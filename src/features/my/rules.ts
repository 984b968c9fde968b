// What the my tab writes for what the server says.
import { FORMER, type ExpireWarning } from '@/api/user'
import type { Id } from '@/common/endpoint'
import type { ExpiryTip } from '@/features/home/TipsSwiper.vue'

/** A figure that its owner may hide. */
export const hideable = (value: string | number, shown: boolean, hasLogin: boolean) =>
  hasLogin ? (shown ? value : '****') : '-'

export const warehouseCount = (count: number | null | undefined) => (Number(count) > 999 ? '999+' : count || 0)

/** How an agent does something for customers of these brands: 1 chooses one first, 2 has only one, 0 may not. */
export const proxyKind = (brandIds: string | undefined) => (!brandIds ? 0 : brandIds.includes(',') ? 1 : 2)

const ENDS: Record<number, string | undefined> = {
  [FORMER.agent]: '总代',
  [FORMER.prospect]: '预备总代',
  [FORMER.vip]: 'VIP',
}

function ending({ oldGrade, showExpireWarn, expireDate }: ExpireWarning) {
  if (showExpireWarn === 3) return ' ·VIP身份】已过期，降级为普通会员'
  const grade = ENDS[oldGrade]
  if (grade && (showExpireWarn === 1 || showExpireWarn === 2)) return ` ·${grade}身份】将于${expireDate}到期`
  if (grade && showExpireWarn === 4 && oldGrade !== FORMER.vip) return ` ·${grade}身份】已到期`
}

/** One sentence for all brands that warn of the same, with the first one's date. */
export function expiryTips(warnings: readonly ExpireWarning[] = [], agentUpgradeConfigId: Id = ''): ExpiryTip[] {
  const taken: ExpireWarning[] = []
  for (const warning of warnings) {
    if (!warning.showExpireWarn) continue
    const same = taken.find(
      ({ oldGrade, showExpireWarn }) => oldGrade === warning.oldGrade && showExpireWarn === warning.showExpireWarn,
    )
    if (same) same.brandName += `、${warning.brandName}`
    else taken.push({ ...warning })
  }
  return taken.map((warning) => {
    const end = ending(warning)
    return {
      oldGrade: warning.oldGrade,
      showExpireWarn: warning.showExpireWarn,
      agentUpgradeConfigId,
      tips: end ? `您在【${warning.brandName}${end}` : '',
    }
  })
}
