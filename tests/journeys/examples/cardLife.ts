/*
 * Opens the pages of a card's life, from ordering and paying it to activating, renewing and
 * showing it. Since one account can't be in all these states at once, the lines switch between
 * accounts such as fresh, vip and person922.
 */
import type { Examples } from '../examples'

/**
 * cardVerificationCode gets its card as JSON in the query, encoded so that quotes, braces and
 * slashes survive; NO.650001 comes from its userCardId. Order 46000101 stands for a card paid in
 * parts: one page shows the ¥1480.00 still owed, the other the ￥500.00 paid. Package 4291 is
 * offered to fresh, while person922 chooses among cards already held.
 */
export default {
  'stemCellsCloud/cardManagement': { query: 'act=1', user: 'agent', sees: '代客预约' },
  'stemCellsCloud/cardDetails': { query: 'cardId=650001', sees: '此卡还可激活2次权益包' },
  'stemCellsCloud/storeCard': { user: 'staff', sees: '代客激活' },
  'stemCellsCloud/cardVerificationCode': {
    query: `params=${encodeURIComponent('{"userCardId":650001,"cardName":"臻享年卡","storeName":"西湖店","storePic":"/static/images/stemCells/defaultStorePic.png"}')}`,
    sees: 'NO.650001',
  },
  'stemCellsCloud/cardOrderDetail': { query: 'id=46000103', sees: '截图中的金额不清晰' },
  'stemCellsCloud/storeCardOrdersDetails': { query: 'id=46650012', user: 'staff', sees: '卡片已生成' },
  'stemCellsCloud/payTimesDetail': { query: 'orderId=46000101', sees: '还需支付 ¥1480.00' },
  'stemCellsCloud/renewalSucceededTimes': { query: 'orderId=46000101', sees: '成功付款￥500.00' },
  'stemCellsCloud/renewalSucceeded': { query: 'orderId=46650001', sees: '激活了以下权益' },
  'stemCellsCloud/renewalCard': { query: 'cardId=650001', sees: '还可购买2份' },
  'stemCellsCloud/uploadBargainInfoOfCard': { query: 'id=46000102&isModification=1', sees: '本地测试银行' },
  'stemCellsCloud/uploadBargainRecord': { query: 'id=46000102', sees: '上传打款信息' },
  'stemCells/uploadSuccessfully': { sees: '打款信息已提交成功' },
  'stemCellsCloud/appointmentDetailsCard': { query: 'orderId=46650010', sees: '立即激活' },
  'stemCellsCloud/cardDetails/index': { user: 'agent', sees: '输入开卡客户信息' },
  'stemCellsCloud/cardDetails/receipt': { query: 'orderId=46650006', user: 'vip', sees: '138****0001' },
  'stemCellsCloud/cardDetails/packageDetails': { query: 'id=4291', user: 'fresh', sees: '一键下单' },
  'stemCellsCloud/cardDetails/chooseCard': {
    query: 'extCardId=4291',
    user: 'person922',
    sees: '此卡还可激活2次权益包',
  },
  'stemCellsCloud/popularize': { query: 'name=velmora.halden.popularize.rule', sees: '推广资格' },
  'stemCellsCloud/concessionCard/myConcessionCard': { user: 'person923', sees: '护肤满减卡' },
  'stemCellsCloud/concessionCard/concessionCardDetails': { query: 'id=8321', user: 'person923', sees: '凑单小计' },
} satisfies Examples
