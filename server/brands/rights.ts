/** The rights of a brand's members, in the order shown; `from` is the lowest grade that has one. */
export const brandRights = [
  { id: 201, showName: '积分回馈', icon: 'points', from: 3, content: '每笔订单完成后获得积分，可在积分商城兑换好物。' },
  { id: 202, showName: '生日礼遇', icon: 'birthday', from: 3, content: '生日当天下单，所得积分翻倍。' },
  { id: 203, showName: '专属顾问', icon: 'adviser', from: 3, content: '由您的品牌顾问一对一解答选购和使用问题。' },
  { id: 204, showName: '会员折扣', icon: 'discount', from: 2, content: '本品牌商品享受七折会员价。' },
  { id: 205, showName: '代客下单', icon: 'valet', from: 2, content: '可以为自己的客户注册账号、挑选商品并下单。' },
  { id: 206, showName: '销售收益', icon: 'income', from: 2, content: '团队客户的订单完成后，收益计入您的业绩。' },
  { id: 207, showName: '品牌授权', icon: 'licence', from: 1, content: '获得品牌授权证书，可通过授权查询验证。' },
  { id: 208, showName: '区域经营', icon: 'district', from: 1, content: '拥有代理区域，可查看区域营业额。' },
].map((right) => ({ ...right, icon: `/static/images/brand/rights/${right.icon}.png` }))
