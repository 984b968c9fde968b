// Rules of the older pages of a team.
import type { TeamList, TeamMember } from '@/api/team'
import type { Id } from '@/common/endpoint'
import { pageUrl } from '@/common/pageUrl'

export const memberUrl = (userId: Id, isProspective?: true) => pageUrl('myTeam/myTeamInfo', { userId, isProspective })
export const teamUrl = (userId: Id) => pageUrl('myTeam/childList', { userId })

type Groups = TeamList['userTeamVOList']
/** One alphabet of several; "#" stands last. */
export function joinGroups(...lists: Groups[]): Groups {
  const letters = new Map<string, TeamMember[]>()
  for (const { initials, userTeamVOList } of lists.flat())
    letters.set(initials, [...(letters.get(initials) ?? []), ...userTeamVOList])
  return [...letters]
    .sort(([a], [b]) => Number(a === '#') - Number(b === '#') || a.localeCompare(b))
    .map(([initials, userTeamVOList]) => ({ initials, userTeamVOList }))
}

type Named = { realName?: string; nickName?: string; phone?: string }
export const displayName = ({ realName, nickName, phone }: Named) => realName || nickName || phone || ''

/** Whether a note takes more than four lines of a screen that wide, in px. */
export function isLongNote(note: string, width: number) {
  const breaks = note.match(/[\r\n]{1,2}/g)?.length ?? 0
  const wide = note.match(/[\u4e00-\u9fa5]/g)?.length ?? 0
  return 4 * width - 2 * width * breaks - (13 * (note.length - wide) + 26 * wide) < 0
}
