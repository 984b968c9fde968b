/*
 * Describes the pages on which a store looks after its customers, wins new ones, takes payments
 * and hands out cards. Most run as `staff`; five set an empty user instead, among them the
 * invitation and the claiming of coupons. Card 8221 runs through the three staff pages on details
 * and distribution, while claiming uses 8222.
 */
import type { Examples } from '../examples'

/**
 * The shorthand `user` below means this account; an entry that needs another one writes `user`
 * out.
 */
const user = 'staff'
/**
 * Becomes part of computed keys: `${MANAGE}/storeEnroll` turns into
 * stemCellsCloud/storeManage/storeEnroll. The workbench examples spell out three more pages under
 * this path, so renaming it here doesn't reach them.
 */
const MANAGE = 'stemCellsCloud/storeManage'
const CARDS = 'stemCellsCloud/expandCustomerCards'

/**
 * To TypeScript a key built from a template is a plain string. Two such keys that come out equal
 * raise no error, and the later entry replaces the earlier one.
 */
export default {
  [`${MANAGE}/manageCustomer`]: { user, sees: '普通会员 |' },
  [`${MANAGE}/customerSearch`]: { user },
  [`${MANAGE}/detailCustomer`]: { user, query: 'userId=600010001', sees: '累计开卡数' },
  'stemCellsCloud/storeCustomerTeam/userDetails': { user, query: 'userId=140001501', sees: '成为总代时间' },
  'stemCellsCloud/storeCustomerTeam/editCustomerRemark': {
    user,
    query: 'userId=140001501&id=8802&remark=null',
    sees: '0/200',
  },

  [`${MANAGE}/promotion`]: { user, sees: '保存二维码' },
  [`${MANAGE}/storeExtend`]: { user, sees: '保存二维码' },
  [`${MANAGE}/storeEnroll`]: { user, query: 'storeId=3001', sees: '先查询，再登记' },
  [`${MANAGE}/customerReg/regSuccess`]: {
    user,
    query: 'storeId=3001&keyWord=140001503&isCustomer=0',
    sees: '体验情况',
  },
  [`${MANAGE}/newCustomerEnroll`]: { user: '', query: 'storeId=3001', sees: '登记说明' },
  [`${MANAGE}/newCustomerEnrollSuc`]: { query: 'storeId=3001', sees: '诚邀新客体验以下服务' },
  [`${MANAGE}/customerReg/inviteNewGuests`]: { user: '', query: 'storeId=3001', sees: '邀您新客体验' },
  [`${MANAGE}/newCustomerPolymerize`]: { user, sees: '新客体验服务' },

  [`${MANAGE}/customerReg/storePayCode`]: { user, sees: '保存二维码' },
  [`${MANAGE}/customerReg/payment`]: { user: '', query: 'storeId=3001&source=halden', sees: '消费金额' },
  [`${MANAGE}/customerReg/haldenPayment`]: {
    user,
    query: 'orderId=47000031&payBusinessType=16&source=storemall',
    sees: '需支付',
  },
  [`${MANAGE}/customerReg/haldenPayOrder`]: {
    user: '',
    query: 'orderId=47000031&payBusinessType=16&source=storemall',
    sees: '剩余支付时间',
  },
  [`${MANAGE}/customerReg/paymentSuccesed`]: { journey: 'payLinks' },

  [`${CARDS}/index`]: { user, query: 'storeId=3001', sees: '新客八折卡' },
  [`${CARDS}/tuokeCardDetails`]: { user, query: 'id=8221&storeId=3001', sees: '总可推广张数' },
  [`${CARDS}/designatedPromotion/index`]: { user, query: 'concessionCardId=8221&brandsId=10001', sees: '选TA' },
  [`${CARDS}/designatedPromotion/distributeCards`]: {
    user,
    query: 'concessionCardId=8221&userId=140001501',
    sees: '发放张数',
  },
  [`${CARDS}/designatedPromotion/successfullyDistributed`]: {
    user,
    query: 'userId=140001501&brandsId=10001&amount=2&publishWay=1',
    sees: '通知TA',
  },
  [`${CARDS}/designatedPromotion/claimCoupons`]: {
    user: '',
    query: 'type=1&concessionCardId=8222&originUserId=600010004',
    sees: '立即领取',
  },
} satisfies Examples
