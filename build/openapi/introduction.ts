// What a back-end team reads first.
export const INTRODUCTION = `
Every call that the app makes, written from its declarations in \`src/api/\`; under \`besides\` the pages and the stream that it opens. What some numbers stand for is said at the head of each area. Which calls to begin with, and what browsers want of a host, stands in the README.

**Hosts.** Paths below \`/api\` belong to the business API, those below \`/acc\` to the account-and-configuration service. A host that is set in \`.env.local\` takes the place of that first piece: with \`VITE_VELMORA_API_HOST=https://shop.example\` the app asks \`https://shop.example/order/…\`. Addresses marked \`x-own-address\` are the app’s own choice: where a server that you have already names another, put that into \`src/api/\`.

**Who asks.** With a login the app sends the token that \`/auth/…/token\` has given, without one its own credential, \`VITE_CLIENT_CREDENTIAL\`. The token alone says who asks. Ids and prices in a request are what a phone claims: the server knows itself what somebody may see and change, and what is to be paid. That a payment provider has taken the money it hears from him, never from the app.

Whoever hasn't logged in sees the shop all the same. So what anybody may see is never refused with 401, which would cover the page. Guests ask for it by \`config_appStartList\`, \`config_slideshow\`, \`home_getMenuList\`, \`home_noticeOfHome\`, \`home_recommandClassificationListOfHome\`, \`home_getProductListOfGroup\`, \`notices_newsOfHome\`, \`goods_agentUpgradeConfigList\`, \`goodsGroups_brandsGoods\`, \`promotion_oneBuyPromotion\`, \`brand_brandsList\`, \`brand_getCooperationConfig\`, \`brand_getJoinUsConfig\`, \`stores_stemCellsConfig\`, \`stores_stemCellsGetListConfig\`, \`stores_getStoreList\`, \`user_getPersonCenterButtonAuthorization\` and others. Where you have nothing for them, answer with \`data\` null.

Guests also write to the founder (\`signing_founderEmailSubmit\`), have a scheme drawn up (\`schemes_submitScheme\`), and order and pay: in a store by its link or code (\`payLinks\`), and a device's run (\`devices_submitGrapheneOrder\`). So what they ask of \`payment\` on the way needs no login either, such as \`payment_pay\`, \`payment_payStore\` and \`payment_wapPaymentResults\`.

**Logins.** Any text can be a token. The app renews one that is older than the setting \`tokenValidityPeriod\` of \`/acc/app-configs\` says, but only when it starts, and with that token still in use. So a token and its \`refresh_token\` must hold for as long as a member may stay away, such as 90 days: once either has expired, he has to log in again.

**Answers** are records of \`code\`, \`msg\` and \`data\`. \`code\` 0 is success. Any other code is a refusal, and the user reads \`msg\`; some calls take further codes for an answer, and say so. Some give a bare record; their refusals have \`code\` and \`msg\` all the same.

| status of a refusal | what the app does |
| --- | --- |
| 200, 400, 422, 428 | takes it for good. So refuse what is gone, or isn't the user's: after any other 4xx, such as 404, he is asked to try again |
| 401 | ends the login at once, or asks a guest to log in, in its own words. Without a \`code\` in it the login stays, and nothing works. The event stream ends none |
| 500 and above, or none within 60 seconds | offers another try. An order, a booking or a payment may have been made all the same: the app looks for it in the user's list, where a new one stands at once, the newest first |

**Words that count.** Where a refusal has no \`msg\`, or one with 稍后, 稍候, 稍等, 繁忙, 重试, 再试, 刷新, 失败 or 异常, the app offers another try after all. Where something can't be deleted since it's gone, 不存在, 已删除 or 已移除 tells the app that all is well. A wrong payment password is refused with 支付密码错误 alone: so the app knows that nothing was paid. Other such words stand at their calls.

**Twice the same.** When a line breaks, a browser may send a request again by itself, within a second, and a POST too. Where the first has made an order, a booking or a payment, or has written off uses of a card, the second is answered with that one.

**Money.** An order, a booking or a card that costs nothing counts as paid at once. What ends unpaid, or is cancelled, gives back all that it held: stock, coupons, points, uses of cards. A refund goes to whoever has paid, a friend too, the way the money came.

**What may be missing.** A field that isn't required may be missing. A text, a list or a record without content may be left out, too, or be null; so it is in what the app sends. The app reads an id whether it comes as a text or as a number; a list may come as a page of it. In a query, an empty value says as much as none.

**Times** are texts in China's time, with their seconds: \`2026-12-28 17:05:00\`. How long it is until then the app reckons by the \`Date\` header of your answers.

**Files** are named by whole addresses, with \`https\` and without a comma, since lists of them are joined by commas. The app fetches them without a login, so nobody may be able to guess the address of a report. Where they lie on another host than the app, that host allows the app's origin (CORS): posters, reports and documents are read, not only shown. A video's address has no query of its own: with \`?x-oss-process=video/snapshot,…\` behind it, it answers the first frame.

What people have uploaded could read the app's logins, were it a web page or an SVG on the app's origin. So it comes with \`X-Content-Type-Options: nosniff\`, and from another origin or, unless it is PNG, JPEG, GIF, WebP, AVIF, BMP, HEIC, sound or video, with \`Content-Disposition: attachment\`.

**Ciphers.** \`passwd\` of a login and each \`sign\` and \`sourceCode\` are enciphered by AES-128-CBC, with \`VITE_SIGNING_KEY\` as key and as start value, filled up with zero bytes, in Base64. In the latter two stand other parameters of the call, as a query. That key stands in the app, where anybody can read it, so they prove nothing: limit yourself how often a code is sent, and tried. A payment password (\`payPwd\`, \`pwd\`) has six digits: limit how often one is tried, too. It travels as it is, sometimes in the address: keep those addresses out of your logs.
`.trim()
