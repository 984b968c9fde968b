import { expect, test } from 'vitest'
import { isLocal, settingsOf } from '../../build/settings'

const env = {
  VITE_VELMORA_API_HOST: 'https://one.example',
  VITE_VELMORA_WEB_HOST: '',
  VITE_QUILLO_COMPANY: '第二品牌公司',
  VITE_MAP_KEY: 'k',
}
test.each([
  ['shopping', { API_HOST: 'https://one.example', MAP_KEY: 'k' }, false],
  ['halden', { COMPANY: '第二品牌公司', MAP_KEY: 'k' }, true],
])('the build of %s carries its own settings', (project, settings, local) => {
  expect(settingsOf(project, env)).toEqual(settings)
  expect(isLocal(settings)).toBe(local)
})
