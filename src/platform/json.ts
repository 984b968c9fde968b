/** They turn the direction of writing, so that a name could say something else than it holds. */
const TURNING = /[\u202a-\u202e\u2066-\u2069]/g
const MAY_TURN = /[\u202a-\u202e\u2066-\u2069]|\\u20[26]/i

/** What the server has sent. */
export const readJson = (text: string): unknown =>
  JSON.parse(
    text,
    MAY_TURN.test(text) ? (_, value) => (typeof value === 'string' ? value.replace(TURNING, '') : value) : undefined,
  )
