/*
 * Builds the addresses of the kit's pages, takes over the referee of a shared link, and puts
 * sharing on the title button. Sharing asks for the card only when the button is used, and whoever
 * isn't logged in gets the login instead.
 */
import { pageUrl, type PageIn, type Values } from '@/common/pageUrl'
import { popUpShare, type LinkShare } from '@/features/share/popUpShare'
import { onTitleButton } from '@/platform/pages'
import { loginModel } from '@/session/login'
import { hasLogin, isRefereeId, SET_REBRANDID } from '@/session/user'

export const kitPage = (name: PageIn<'stemCellsCloud/tessam'>, values?: Values) =>
  pageUrl(`stemCellsCloud/tessam/${name}`, values)

/** Only a link that was really shared carries its `time`. */
export function rememberReferee({ time, refereeId: id }: Record<string, string>) {
  if (time && isRefereeId(id)) SET_REBRANDID(id)
}

/** The title button shares that page, in the user's name. */
export const sharesPage = (
  name: PageIn<'stemCellsCloud/tessam'>,
  card: () => Pick<LinkShare, 'title' | 'summary' | 'imageUrl'>,
) =>
  onTitleButton(() =>
    hasLogin.value ? popUpShare.open({ type: 2, isUrl: true, href: kitPage(name), ...card() }) : loginModel(),
  )

/**
 * Whichever page calls this, the shared link leads to tessamAgreement.
 */
export const sharesActivation = (title: string) =>
  sharesPage('tessamAgreement', () => ({
    title,
    summary: '点击进入取样激活',
    imageUrl: '/static/images/new_expert_icon_logo.png',
  }))
