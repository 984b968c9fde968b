// Whether the company looks for partners and for staff at the moment.
import { getCooperationConfig, getJoinUsConfig } from '@/api/brand'
import { saved } from '@/session/saved'

export const cooperationConfig = saved<{ cooperateSwitch?: number | string }>('cooperationConfig', {})
export const joinUsConfig = saved<{ recruitSwitch?: number | string }>('joinUsConfig', {})

export const saveCooperationConfig = async () => {
  cooperationConfig.value = (await getCooperationConfig()).data
}
export const saveJoinUsConfig = async () => {
  joinUsConfig.value = (await getJoinUsConfig()).data
}
