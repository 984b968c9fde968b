import { expect, test } from 'vitest'
import { endpointBases } from './project'

const hosts = {
  appId: 'live',
  testAppId: 'trial',
  test: 'https://test',
  preProduction: 'https://pre',
  api: 'https://api',
  acc: 'https://acc',
  web: 'https://web',
}
const production = { API_BASE: 'https://api', ACC_BASE: 'https://acc', URL_BASE: 'https://web/' }
const at = (host: string) => ({ API_BASE: `${host}/api`, ACC_BASE: `${host}/acc`, URL_BASE: `${host}/` })
const none = { appId: '', testAppId: '', test: '', preProduction: '', api: '', acc: '', web: '' }

test.each([
  ['production', hosts, false, production],
  ['pre-production', hosts, true, at('https://pre')],
  ['a test build, whatever was switched on', { ...hosts, appId: 'trial' }, true, at('https://test')],
  ['nothing configured', none, false, { ...at(''), URL_BASE: 'https://own/' }],
  ['nothing configured, switched on', none, true, { ...at(''), URL_BASE: 'https://own/' }],
])('%s', (_, given, isSim, bases) => {
  expect(endpointBases(given, isSim, 'https://own')).toEqual(bases)
})
