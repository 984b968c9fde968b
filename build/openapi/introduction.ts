// What a back-end team reads first.
export const INTRODUCTION = `
Every call that the app makes; under \`besides\` the pages and the stream that it opens. Which calls to begin with, and what browsers want of a host, stands in the README.

**Hosts.** Paths below \`/api\` belong to the business API, those below \`/acc\` to the account-and-configuration service. A host of your own takes the place of that first piece: with \`VITE_VELMORA_API_HOST=https://shop.example\` the app asks \`https://shop.example/order/…\`; for the other service it's \`VITE_VELMORA_ACC_HOST\`. Addresses marked \`x-own-address\` are the app's own choice: \`src/api/\` can name others.

**Codes.** What a number means stands at its field or call, or in the description of a tag: \`serviceType\` in \`services\`, \`appointStatus\` in \`appointments\`, \`newStatus\`, \`subStatus\` and \`deliveryWay\` in \`orders\`, \`saleChannel\`, \`saleType\`, \`goodsStatus\`, \`purchaseLimitType\`, \`deliveryTimeType\` and \`spotDeliveryTimeType\` in \`goods\`. Unless they say otherwise:

- a flag is 1 for yes, 0 for no; where a call answers a mere \`true\` or \`false\`, \`true\` says that it's done, or allowed
- \`grade\`, \`userGrade\`, \`userGradeSnapshot\`, \`ownerGrade\` and a customer's \`gradeId\` are a \`GRADE\` of \`user\`, and prices go by them; \`vipGrade\` counts with grade 2 alone
- lists of grades (\`purchaseUserLevels\`, \`grade\` in \`userScope\`) are joined by ",". 20 is grade 2 with \`vipGrade\` 0, 21 with 1: only \`userScope\`, where 2 means 21, and goods that brand 10001 sells for money know them
- \`master\` is the rank of a general agent: 0 plain, 1 and 2 the first and the second; in brand 10035, 1 manages a district. An empty \`purchaseMasterLevels\` admits every rank, an empty \`mentor\` in \`userScope\` only the plain one
- \`superior…\` and \`counselor…\` are the nearest above somebody, his referrer or further up, with grade 1 or 2

The app knows three brands: 10001 its first, 10035 whose agents have districts, 10046 the store chain. In any other somebody counts as what he is in 10001. A \`skuCode\` is unique in the whole shop.

**Who asks.** The token that \`/auth/…/token\` has given says it alone. Guests send the app's own credential, \`VITE_CLIENT_CREDENTIAL\`, which proves nothing; \`x-flow-id\` tells one phone from another, and so which has proved a number. Ids and prices in a request are what a phone claims: the server knows itself what somebody may see and change, and what is to be paid. Only the payment provider tells it that money has come, never the app.

Addresses, orders, cards, visits, examinations and reports are for their owner, whoever made them for him, everybody above him in any brand, and a store where he himself has bought, was served, or told a code. A customer who has only opened their link, or whom a store's staff have only entered, is a stranger to them: they may order and book for him, and see no more than that takes. A phone number is whole for whoever may see these or order for its owner, for those whom he leads, and for whoever has searched by that very number. All others, guests too, get \`138****0001\`, and a legal name only of agents, or where \`privacyType\` is "1".

Guests see the shop, too. So never refuse with 401, which would cover the page, what isn't about the caller himself, whatever its tag, nor \`user_getPersonCenterButtonAuthorization\`. Where these have nothing for them, answer with \`data\` null.

Guests also write to the founder (\`signing_founderEmailSubmit\`), have a scheme drawn up (\`schemes_submitScheme\`), and order and pay: in a store by its link or code (\`payLinks\`), and a device's run (\`devices_submitGrapheneOrder\`). So \`payment\` needs no login either, except for stored value.

**Ids of what is paid.** Yet by its id alone a link opens what is to be paid, a receipt, or a card that waits for its owner, without a login. So make these ids of twelve random characters or more, small letters and digits, and give none of them twice, whatever it's for.

**Logins.** Any text that nobody can guess or make up can be a token. The app renews one that is older than the setting \`tokenValidityPeriod\` of \`/acc/app-configs\` says, but only when it starts, while other calls still carry it. So each token, also one from a renewal, and its \`refresh_token\` hold as long as a member may stay away, such as 90 days. A logout ends every token of that login; a new login password or phone number ends all other logins of the account, not the one that asks.

**Answers** are records of \`code\`, \`msg\` and \`data\`. \`code\` 0 is success. Any other code is a refusal, and the user reads \`msg\`; some calls take further codes for an answer, and say so. Some answer bare data, but refuse with \`code\` and \`msg\`, too.

| status of a refusal | what the app does |
| --- | --- |
| 200, 400, 422, 428 | takes it as final. So refuse with these what is gone, or isn't the user's: any other 4xx, such as 404, offers another try |
| 401 | ends the login at once, or asks a guest to log in, in its own words. Without a \`code\` in it the login stays, and nothing works. The event stream ends none |
| 500 and above, or no answer within 60 seconds | offers another try. An order, a booking or a payment may have been made all the same: the app looks for it in the user's list, where a new one stands at once, the newest first |

**Words that count.** Where a refusal has no \`msg\`, or one with 稍后, 稍候, 稍等, 繁忙, 重试, 再试, 刷新, 失败 or 异常, the app offers another try after all. Where something can't be deleted since it's gone, 不存在, 已删除 or 已移除 tells the app that all is well. 支付密码错误 stands for a wrong payment password alone: by it the app knows that nothing was paid.

**Twice the same.** When a line breaks, a browser may send a request again by itself, within a second, and a POST too. Where the first makes an order, a booking or a payment, or writes off uses of a card, the second changes nothing, and gets its answer.

**Money.** An order, a booking or a card that costs nothing counts as paid at once. What ends unpaid, or is cancelled, gives back all that it held: stock, coupons, points, uses of cards. A refund goes to whoever has paid, a friend too, the way the money came; so does money that comes when nothing is due any more, or another sum than may be paid.

**What may be missing.** An empty text, list or record may be left out, or be null, though it's required; so it is in what the app sends, too. The app reads an id whether it comes as a text or as a number; one of more than 15 digits comes as a text, also inside JSON texts, or the phone rounds it. A list may come as a page does, in \`records\`. In a query, an empty value says as much as none.

**Times** are texts in China's time, with their seconds: \`2026-12-28 17:05:00\`; days are \`2026-12-28\`. How long it is until then the app reckons by the \`Date\` header of your answers.

**Files** are named by whole addresses, with \`https\` and without a comma, since lists of them are joined by commas. The app fetches them without a login, so nobody may be able to guess the address of what somebody has uploaded, or what is about him. Where they lie on another host than the app, that host allows the app's origin (CORS): posters, reports and documents are read, not only shown. A video's address has no query of its own: with \`?x-oss-process=video/snapshot,…\` behind it, it answers the first frame.

What people have uploaded could read the app's logins, were it a web page or an SVG on the app's origin. So it comes with \`X-Content-Type-Options: nosniff\`, and, on the app's origin, all but PNG, JPEG, GIF, WebP, AVIF, BMP, HEIC, sound and video with \`Content-Disposition: attachment\`.

**Secrets.** \`passwd\` of a login, filled up with zero bytes, is enciphered by AES-128-CBC, with \`VITE_SIGNING_KEY\` as key and as start value, in Base64. So are \`sign\` and \`sourceCode\`, which repeat other parameters as a query: anybody can read that key in the app, so they prove nothing. Codes, payment passwords (six digits) and \`passwd\` travel as good as plain, sometimes in the address: keep those addresses out of your logs.

Limit how often a code is sent, how often a code or any password is tried, and to some 300 a day how many people, orders and parcels a login or a guest looks up by number, id or phone; guests of one mobile network share an address. A code's message says what it is for, and with \`login\`, \`register\`, \`LOGIN\`, \`login_pwd\`, \`pay\`, \`phone\` and \`bind_bank\` to tell it nobody, not even a store's staff.
`.trim()
