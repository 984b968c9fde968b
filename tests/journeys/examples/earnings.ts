/*
 * Opens the pages on commission, withdrawals and sales, mostly as one agent with seeded earnings.
 * The regional pages need a district manager instead, and four pages are reached only by the
 * earnings journey.
 */
import { orderNumber, type Examples } from '../examples'

const user = 'agent'
/**
 * Account and district belong together, so they are spread as one; agentSearch takes them as they
 * are, with no text to wait for.
 */
const zhejiang = { user: 'districtManager', query: 'brandsId=10035&districtId=110&districtName=华东大区-浙江' }

/**
 * Order 1005 was placed 4 * 24 * 60 = 5760 minutes ago. Its number is that day as six digits
 * followed by 1005, so it is worked out anew on each run. The balance reads 2,680.50 on one page
 * and 2680.50 on another, so the texts can't be swapped.
 */
export default {
  'commission/commission': { user, sees: '2,680.50' },
  'commission/cashApply': { user, sees: '本地测试银行' },
  'commission/rechargeComm': { user, sees: '2680.50' },
  'commission/rechargeCommSure': { user, query: 'money=50', sees: '￥50.00' },
  'commission/withdrawalRecord': { user, sees: '提现审批拒绝' },
  'commission/billDetails': { user, query: 'id=730003', sees: '已退款' },
  'commission/commissionList': { user, sees: '提现待处理' },
  'commission/commissionDetail': { user, query: 'id=810024', sees: '拒绝理由' },
  'commission-1.5/withdraw': { user, sees: '****' },
  'commission-1.5/withdrawDetail': { user, query: 'id=730003&type=1', sees: '提现审批拒绝' },
  'commission-1.5/immediately': { user, sees: '预估收益' },
  'commission-1.5/accumulate': { journey: 'earnings' },
  'commission-1.5/dataSummary': { user, sees: '我代理的品牌' },
  'check/check': { user, sees: '收入 ¥' },
  'check/billDetails': { user, query: 'id=810025&type=7', sees: '提现审核未通过' },
  'check/checkDownload': { user, sees: '下一步' },
  'check/checkSend': { journey: 'earnings' },
  'check/checkSubmit': { journey: 'earnings' },
  'check/revenue': { user, sees: '订单分佣' },
  'check/revenueSearch': { user, query: `id=${orderNumber(1005, 4 * 24 * 60)}`, sees: '订单分佣' },
  'check/revenueDetail': {
    user,
    query: `id=${orderNumber(1005, 4 * 24 * 60)}&userId=600010004&type=1`,
    sees: '待收货',
  },
  'check/revenueStoreCardDetail': { journey: 'earnings' },
  'cleanser/revenue': { ...zhejiang, sees: '杭州' },
  'cleanser/sales': { user, query: 'brandsId=10001&saleType=1', sees: '累计(元)' },
  'cleanser/areasales': { ...zhejiang, sees: '归属区域' },
  'cleanser/saledetail': { sees: '净营业额' },
  'cleanser/agentList': { ...zhejiang, sees: '代理区域' },
  'cleanser/agentSearch': zhejiang,
} satisfies Examples
