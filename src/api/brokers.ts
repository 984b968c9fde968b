// The partner clinic, and the brokers who bring people to it.
import { endpoint, type Id, type Page } from '@/common/endpoint'

export interface CaseStudy {
  id: Id
  title: string
  introduction: string
  releaseTime: string
}
export interface Broker {
  /** The picture of the code that books a treatment. */
  sceneUrl: string
  /** The picture of the broker's own WeChat code, if there is one. */
  wxCode: string
  wxAvatar: string
  wxNickName: string
  userInfo: { avatar: string; realName: string; nickName: string } | null
}

/** `medicelTeamTntroduce` is HTML, `sylfLogo` the therapy's banner. */
export const getConfiguration = endpoint<void, { medicelTeamTntroduce: string; sylfLogo: string }>(
  'GET /mall/halden/channel-information/getConfiguration',
)
/** Empty for whoever is no broker. */
export const getInfoByUserId = endpoint<{ userId: Id }, { data?: { h5Url: string } | null } | null>(
  'GET /mall/halden/channel-information/getInfoByUserId/:userId',
  { quiet: true },
)
export const getInfoHomeName = endpoint<
  { userId: Id },
  Record<'storeName' | 'storeAvatar' | 'userName' | 'userAvatar', string> | null
>('GET /mall/halden/channel-information/getInfoHomeName/:userId')
/** `id`: the broker's user id. */
export const channelInformationGetAgent = endpoint<{ id: Id }, Broker | null>(
  'GET /mall/halden/channel-information/getAgent/:id',
)
export const getProclamationList = endpoint<{ page: number; limit: number }, Page<CaseStudy>>(
  'GET /mall/halden/vsh-proclamation/page',
)
export const getProclamationDetail = endpoint<
  { id: Id },
  Pick<CaseStudy, 'title' | 'releaseTime'> & { content: string }
>('GET /mall/halden/vsh-proclamation/:id')
