/**
 * Lists the four steps of signing in order and numbers their pictures by position, from sign01.png
 * to sign04.png.
 */
export const SIGNING_STAGES = [
  { short: '累积积分', title: '累积积分', text: '达到累积积分升级条件' },
  { short: '提交签约', title: '提交签约表', text: '提交签约信息' },
  { short: '签约审核', title: '签约审核', text: '我们会在1~2个工作日内审核，请留意最新通知' },
  { short: '开通身份', title: '开通身份', text: '审核通过后即签约成功，开通身份' },
].map((stage, i) => ({ ...stage, picture: `/static/images/sign/sign0${i + 1}.png` }))
