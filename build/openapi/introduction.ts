// What a back-end team reads first.
export const INTRODUCTION = `
Every call that the app makes, written from its declarations in \`src/api/\`.

**Hosts.** Paths below \`/api\` belong to the business API, those below \`/acc\` to the account-and-configuration service. A host that is set in \`.env.local\` takes the place of that first piece: with \`VITE_VELMORA_API_HOST=https://shop.example\` the app asks \`https://shop.example/order/…\`.

**Answers** are records of \`code\`, \`msg\` and \`data\`. \`code\` 0 is success. Any other code is a refusal, and the user reads \`msg\`; some calls take further codes for an answer, and say so. Status 401 ends the user's login. What can be tried again has a status of 500 or above.

**What may be missing.** A field that isn't required may be missing. A text, a list or a record without content may be left out, too, or be null; so it is in what the app sends. The app reads an id whether it comes as a text or as a number; a list may come as a page of it.

In a query, an empty value says as much as none.

**Times** are texts in China's time, as \`2026-12-28 17:05:00\`.

**Logins.** Any text can be a token. It must hold for longer than the setting \`tokenValidityPeriod\` of \`/acc/app-configs\` says (in ms): the app renews an older one when it starts. A 401 ends the login at once.

**Ciphers.** \`passwd\` of a login and each \`sign\` and \`sourceCode\` are enciphered by AES-128-CBC, with \`VITE_SIGNING_KEY\` as key and as start value, filled up with zero bytes, in Base64. A payment password (\`payPwd\`, \`pwd\`) travels as it is, sometimes in the address: keep those addresses out of your logs.

**Who calls.** With a login the app sends the token that \`/auth/token/…\` has given, without one its own credential, \`VITE_CLIENT_CREDENTIAL\`.
`.trim()
