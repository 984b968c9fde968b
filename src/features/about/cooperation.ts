// Whether the company looks for partners and for staff at the moment.
import { getCooperationConfig, getJoinUsConfig, type CentreTexts } from '@/api/brand'
import { saved } from '@/session/saved'

export const cooperationConfig = saved<CentreTexts & { cooperateSwitch?: number | string }>('cooperationConfig', {})
export const joinUsConfig = saved<CentreTexts & { recruitSwitch?: number | string }>('joinUsConfig', {})

export const saveCooperationConfig = async () => {
  cooperationConfig.value = (await getCooperationConfig()).data ?? cooperationConfig.value
}
export const saveJoinUsConfig = async () => {
  joinUsConfig.value = (await getJoinUsConfig()).data ?? joinUsConfig.value
}
