/*
 * Lists message, chat and help pages with the text expected on them. Two entries carry just
 * `journey`, a name in place of query and text. Ticket 82002 links three entries: two lists are to
 * show its number, and feedBackDetails opens it through `ticketId`, so a new number has to go into
 * all three.
 */
import type { Examples } from '../examples'

/**
 * Shared by systemMessage's chatToOther and by chatSet, so both concern the same partner; the
 * chatToOther under ecologyCircle has 600010003 instead.
 */
const AGENT = 'fromUserId=600010004'

/**
 * `satisfies` checks the object against Examples without widening it, so the export still knows
 * its own keys.
 */
export default {
  'systemMessage/index': { sees: '订单物流' },
  'systemMessage/search': { sees: '搜索' },
  'systemMessage/systemNotice': { sees: '会员日来了' },
  'systemMessage/feedback': { sees: '收到的精华外盒有压痕' },
  'systemMessage/teamNews': { user: 'agent', sees: '新客户加入' },
  'systemMessage/assetMessage': { sees: '储值充值成功' },
  'systemMessage/orderLogistics': { sees: '订单已发货' },
  'systemMessage/cardOpeningAppointment': { sees: '预约成功' },
  'systemMessage/operationMessage': { sees: '客服通知' },
  'systemMessage/messageSettings': { sees: '新消息系统通知' },
  'systemMessage/interactiveMessage': { sees: /赞了这条/ },
  'systemMessage/chatToOther': { query: AGENT, sees: /护肤沙龙/ },
  'ecologyCircle/chat/chatToOther/chatToOther': { query: 'fromUserId=600010003', sees: /寿眉/ },
  'ecologyCircle/chat/chatSet/chatSet': { query: AGENT, sees: '加入黑名单' },
  'ecologyCircle/messageNotice/messageNotice': { sees: '系统通知' },
  'ecologyCircle/messageNotice/feedback': { sees: '收到的精华外盒有压痕' },
  'ecologyCircle/messageNotice/replyMe/replyMe': { sees: /回复我：/ },
  'ecologyCircle/messageNotice/systemNotice/systemNotice': { sees: '我要申诉' },
  'ecologyCircle/messageNotice/systemNotice/appeal': { journey: 'messages' },
  'ecologyCircle/helpFeedback/index': { user: '', sees: '支持哪些支付方式？' },
  'ecologyCircle/helpFeedback/search': { user: '', sees: '其他人还搜了' },
  'ecologyCircle/helpFeedback/helpDocument': { user: '', query: 'id=100021', sees: '相关链接' },
  'ecologyCircle/helpFeedback/myWorksheet': { sees: '工单号：82002' },
  'ecologyCircle/helpFeedback/myhistorySheet': { sees: '客服答复' },
  'news/feedBackList': { sees: '工单号：82002' },
  'news/feedBackDetails': { query: 'ticketId=82002', sees: '封膜是完好的。' },
  'news/outdatedFeedBackDetails': { query: 'id=31002', sees: /是否被手机拦截/ },
  'news/linksDetail': { journey: 'feedback' },
} satisfies Examples
