import type { Declaration } from './endpoint'
import { clientCredential } from './project'

interface Sender {
  flowId: string | number
  clientId: string
  token: string
}

/** Says to the server who is calling: the user, or only the app when nobody is logged in. */
export const identityHeaders = (
  { flowId, clientId, token }: Sender,
  auth?: Declaration['auth'],
): Record<string, string> => ({
  'x-flow-id': String(flowId),
  'x-client-id': clientId,
  ...(auth === 'none'
    ? {}
    : { Authorization: token && auth !== 'basic' ? `Bearer ${token}` : `Basic ${clientCredential}` }),
})
