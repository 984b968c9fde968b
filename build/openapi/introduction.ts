// What a back-end team reads first.
export const INTRODUCTION = `
Every call that the app makes; under \`besides\` the pages and the stream that it opens. Which calls to begin with, and what browsers want of a host, stands in the README.

**Hosts.** Paths below \`/api\` belong to the business API, those below \`/acc\` to the account-and-configuration service. A host of your own takes the place of that first piece: with \`VITE_VELMORA_API_HOST=https://shop.example\` the app asks \`https://shop.example/order/…\`. Addresses marked \`x-own-address\` are the app's own choice: a server that has another puts it into \`src/api/\`.

**Codes.** What a number means stands at its field or call, or at the head of an area, in a table that names the field. Unless such a word says otherwise:

- a flag is 1 for yes, 0 for no; a call that answers a mere \`true\` or \`false\` says by \`true\` that it's done, or may be
- \`grade\`, \`userGrade\`, \`userGradeSnapshot\`, \`ownerGrade\` and a customer's \`gradeId\` are a \`GRADE\` of \`user\`, and prices go by them; \`vipGrade\` counts with grade 2 alone
- lists of grades (\`purchaseUserLevels\`, \`grade\` in \`userScope\`) are joined by ",". 20 and 21 are VIPs whose \`vipGrade\` is 0 or 1; they stand only in \`userScope\`, where 2 leaves the former out, and for goods that brand 10001 sells for money
- \`master\` is the rank of a general agent: 0 plain, 1 and 2 the first and the second; in brand 10035, 1 manages a district. An empty \`purchaseMasterLevels\` admits every rank, \`mentor\` in \`userScope\` only those that it names
- \`superior…\` and \`counselor…\` are the nearest above somebody, his referrer or further up, with grade 1 or 2

The app knows three brands: 10001 its first, 10035 whose agents have districts, 10046 the store chain. In any other somebody counts as what he is in 10001, so answer for it likewise. A \`skuCode\` names one kind of one goods in the whole shop.

**Who asks.** With a login the app sends the token that \`/auth/…/token\` has given, without one its own credential, \`VITE_CLIENT_CREDENTIAL\`. The token alone says who asks. Ids and prices in a request are what a phone claims: the server knows itself what somebody may see and change, and what is to be paid. That a payment provider has taken the money it hears from him, never from the app.

Addresses, orders, cards, visits, examinations and reports are for their owner, for whoever leads him in a brand, and for a store where he has bought, was served, or has given a code. Whoever has only opened somebody's link, or was only entered by a store's staff, is a stranger to these: they may order and book for him, and see no more than that takes. A phone number is whole for those who may see or order for him, for those whom he leads, and for whoever has searched by that very number; all others, guests too, get \`138****0001\`, and no legal name but an agent's.

Whoever hasn't logged in sees the shop all the same. So what anybody may see is never refused with 401, which would cover the page. Guests ask for it by \`config_appStartList\`, \`config_slideshow\`, \`home_getMenuList\`, \`home_noticeOfHome\`, \`home_recommandClassificationListOfHome\`, \`home_getProductListOfGroup\`, \`notices_newsOfHome\`, \`goods_agentUpgradeConfigList\`, \`goodsGroups_brandsGoods\`, \`promotion_oneBuyPromotion\`, \`brand_brandsList\`, \`brand_getCooperationConfig\`, \`brand_getJoinUsConfig\`, \`stores_stemCellsConfig\`, \`stores_stemCellsGetListConfig\`, \`stores_getStoreList\`, \`user_getPersonCenterButtonAuthorization\` and others. Where you have nothing for them, answer with \`data\` null.

Guests also write to the founder (\`signing_founderEmailSubmit\`), have a scheme drawn up (\`schemes_submitScheme\`), and order and pay: in a store by its link or code (\`payLinks\`), and a device's run (\`devices_submitGrapheneOrder\`). So what they ask of \`payment\` on the way needs no login either.

**Numbers of orders and cards.** By its number alone a link opens an order, a card's order, or a card that waits for its owner, without a login. So nobody may be able to guess these numbers: seven small letters and digits or more. Whatever can be paid has one that nothing else has.

**Logins.** Any text that nobody can guess or make up can be a token. The app renews one that is older than the setting \`tokenValidityPeriod\` of \`/acc/app-configs\` says, but only when it starts, and with that token still in use. So a token and its \`refresh_token\` must hold for as long as a member may stay away, such as 90 days. A logout ends both; a new login password or phone number ends all other logins of the account, not the one that asks.

**Answers** are records of \`code\`, \`msg\` and \`data\`. \`code\` 0 is success. Any other code is a refusal, and the user reads \`msg\`; some calls take further codes for an answer, and say so. Some give a bare record; their refusals have both all the same.

| status of a refusal | what the app does |
| --- | --- |
| 200, 400, 422, 428 | takes it for good. So refuse what is gone, or isn't the user's: after any other 4xx, such as 404, he is asked to try again |
| 401 | ends the login at once, or asks a guest to log in, in its own words. Without a \`code\` in it the login stays, and nothing works. The event stream ends none |
| 500 and above, or none within 60 seconds | offers another try. An order, a booking or a payment may have been made all the same: the app looks for it in the user's list, where a new one stands at once, the newest first |

**Words that count.** Where a refusal has no \`msg\`, or one with 稍后, 稍候, 稍等, 繁忙, 重试, 再试, 刷新, 失败 or 异常, the app offers another try after all. Where something can't be deleted since it's gone, 不存在, 已删除 or 已移除 tells the app that all is well. A wrong payment password is refused with 支付密码错误 alone: so the app knows that nothing was paid. Other such words stand at their calls.

**Twice the same.** When a line breaks, a browser may send a request again by itself, within a second, and a POST too. Where the first has made an order, a booking or a payment, or has written off uses of a card, the second is answered with that one.

**Money.** An order, a booking or a card that costs nothing counts as paid at once. What ends unpaid, or is cancelled, gives back all that it held: stock, coupons, points, uses of cards. A refund goes to whoever has paid, a friend too, the way the money came; so does money that comes when nothing is due any more, or another sum than is due.

**What may be missing.** A field that isn't required may be missing. A text, a list or a record without content may be left out, too, or be null; so it is in what the app sends. The app reads an id whether it comes as a text or as a number; one of more than 15 digits comes as a text, also inside JSON texts, or the phone rounds it. A list may come as a page of it. In a query, an empty value says as much as none.

**Times** are texts in China's time, with their seconds: \`2026-12-28 17:05:00\`. How long it is until then the app reckons by the \`Date\` header of your answers.

**Files** are named by whole addresses, with \`https\` and without a comma, since lists of them are joined by commas. The app fetches them without a login, so nobody may be able to guess the address of what somebody has uploaded, or what is about him. Where they lie on another host than the app, that host allows the app's origin (CORS): posters, reports and documents are read, not only shown. A video's address has no query of its own: with \`?x-oss-process=video/snapshot,…\` behind it, it answers the first frame.

What people have uploaded could read the app's logins, were it a web page or an SVG on the app's origin. So it comes with \`X-Content-Type-Options: nosniff\`, and from another origin or, unless it is PNG, JPEG, GIF, WebP, AVIF, BMP, HEIC, sound or video, with \`Content-Disposition: attachment\`.

**Secrets.** \`passwd\` of a login and each \`sign\` and \`sourceCode\` are enciphered by AES-128-CBC, with \`VITE_SIGNING_KEY\` as key and as start value, filled up with zero bytes, in Base64. In the latter two stand other parameters of the call, as a query. That key stands in the app, where anybody can read it, so they prove nothing. Codes, payment passwords (six digits) and \`passwd\` travel as good as plain, sometimes in the address: keep those addresses out of your logs.

Limit how often a code is sent and tried, how often a payment password is tried, and how many people, orders and parcels one login looks up by number, id or phone, such as some hundred a day. A code's message says what it is for, and with \`login\`, \`register\`, \`LOGIN\`, \`login_pwd\`, \`pay\`, \`phone\` and \`bind_bank\` that nobody else may ask for it, a store's staff neither.
`.trim()
