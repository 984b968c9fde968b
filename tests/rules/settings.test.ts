import { expect, test } from 'vitest'
import { forUsers, isLocal, projectOf, settingsOf } from '../../build/settings'

const env = {
  VITE_VELMORA_API_HOST: 'https://one.example/',
  VITE_VELMORA_WEB_HOST: '',
  VITE_QUILLO_COMPANY: '第二品牌公司',
  VITE_SERVICE_PHONE: '400-1',
}
test.each([
  ['shopping', { API_HOST: 'https://one.example', SERVICE_PHONE: '400-1' }],
  ['halden', { COMPANY: '第二品牌公司', SERVICE_PHONE: '400-1' }],
])('the build of %s for users carries its own settings, and none of the local back end', (project, settings) => {
  expect(settingsOf(project, env, false)).toEqual(settings)
})

test.each([
  ['before the command', { PROJECT: 'Halden' }, { PROJECT: 'Halden' }],
  ['in .env.local only', {}, { PROJECT: 'halden' }],
])('no brand is built by a PROJECT that would give another one: %s', (_, given, found) => {
  expect(() => projectOf(given, found)).toThrow('one of shopping, quillo, halden')
})

test.each([
  ['VITE_CLIENT_CREDENTIAL', { CLIENT_CREDENTIAL: 'client:password' }],
  ['VITE_CLIENT_CREDENTIAL', { CLIENT_CREDENTIAL: 'password' }],
  ['VITE_CLIENT_CREDENTIAL', { CLIENT_CREDENTIAL: btoa('client:password\n') }],
  [/VITE_(VELMORA|QUILLO)_API_HOST/, { API_HOST: 'http://one.example' }],
])('a build for users names what it cannot go by as it is written: %s, %o', (name, wrong) => {
  const sound = {
    CLIENT_CREDENTIAL: btoa('client:password'),
    SIGNING_KEY: 'sixteen-letters!',
    FALLBACK_REFEREE_ID: '2',
  }
  const start = (settings: Record<string, string>) =>
    (forUsers(settings).buildStart as () => void).call({
      error(message: string) {
        throw new Error(message)
      },
    })
  start(sound)
  expect(() => start({ ...sound, ...wrong })).toThrow(name)
})

test('the local app talks to its own host, whatever else is set', () => {
  const settings = settingsOf('shopping', env, true)
  expect(settings).toMatchObject({ SERVICE_PHONE: '400-1', PUSH_PATH: '/push/stream' })
  expect(settings).not.toHaveProperty('API_HOST')
})

test.each([
  ['serve', 'development', true],
  ['build', 'journeys', true],
  ['build', 'production', false],
  ['build', 'staging', false],
] as const)('%s in mode %s: local is %s', (command, mode, local) => {
  expect(isLocal({ command, mode })).toBe(local)
})
