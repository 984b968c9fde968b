/*
 * Opens the chat pages in the three roles a circle has: ordinary member, owner and manager.
 * owner() and manager() supply the account and a usual query, which a line can replace. Most lines
 * turn on the seeded circle 100012, so its members, notices and messages have to keep the texts
 * named here.
 */
import type { Examples } from '../examples'

/** On the shop's clock. */
const THREE_DAYS_AGO = new Date(Date.now() - (3 * 24 - 8) * 3_600_000).toISOString().slice(0, 10)
/**
 * Without a second argument the page gets circle 100012. An empty string counts as an argument, so
 * circleMessage really opens without a query.
 */
const owner = (sees: string, query = 'id=100012') => ({ user: 'agent', query, sees })
/**
 * The manager's pages mostly need no circle, so here the query is empty unless given, as for
 * announcement 703.
 */
const manager = (sees: string, query = '') => ({ user: 'manager', query, sees })

/**
 * The same circle goes by id, chatGroupId or receiveUserId, depending on the page. THREE_DAYS_AGO
 * is both asked for and expected by findDateRecords. It goes back 64 hours, which is 72 less the
 * shop's 8 hours ahead of UTC: at 20:00 UTC on the 10th the shop has the 11th, and 64 hours
 * earlier UTC reads the 8th.
 */
export default {
  'pages_circle/myCircle/announcementDetail': {
    query: 'chatGroupId=100012&id=702&noticeType=0',
    sees: '谨防冒充客服的诈骗',
  },
  'pages_circle/myCircle/authorityCircle': manager('早起喝茶小分队'),
  'pages_circle/myCircle/chatWindow': { query: 'chatGroupId=100012', sees: '还剩最后三个名额' },
  'pages_circle/myCircle/downLoadFile': { journey: 'chat' },
  'pages_circle/myCircle/editAnnouncement': manager('下月 8 日会员日', `item=${encodeURIComponent('{"id":703}')}`),
  'pages_circle/myCircle/editReadRemove': manager('添加'),
  'pages_circle/myCircle/editViolateSpeech': manager('添加'),
  'pages_circle/myCircle/error': { sees: '网络无法连接' },
  'pages_circle/myCircle/index': { sees: '还剩最后三个名额' },
  'pages_circle/myCircle/managementCenter': manager('违禁词语设置'),
  'pages_circle/myCircle/ordinaryCircle': { sees: '碧泠同城好友' },
  'pages_circle/myCircle/publishAnnouncement': { journey: 'circles' },
  'pages_circle/myCircle/readRemove': manager('银行卡号'),
  'pages_circle/myCircle/systemAnnouncement': manager('会员日活动预告'),
  'pages_circle/myCircle/violateSpeech': manager('代开发票'),

  'pages_circle/circleManagement/addAdmin': owner('确认(1/3)'),
  'pages_circle/circleManagement/addGag': owner('刘欣怡'),
  'pages_circle/circleManagement/addMember': owner('已邀请，待用户处理'),
  'pages_circle/circleManagement/announce/index': owner('请友善交流', 'chatGroupId=100012&id=601&ind=1'),
  'pages_circle/circleManagement/announcement': owner('请友善交流'),
  'pages_circle/circleManagement/announcementDetail': owner('14:00 签到', 'id=602'),
  'pages_circle/circleManagement/audit': owner('申请时间', 'id=100352'),
  'pages_circle/circleManagement/change': owner('完成', 'id=100012&index=2'),
  'pages_circle/circleManagement/contraband': owner('加微信'),
  'pages_circle/circleManagement/edit': owner('碧泠同城好友'),
  'pages_circle/circleManagement/file': owner('报名统计.xlsx'),
  'pages_circle/circleManagement/findCalendar': owner('月'),
  'pages_circle/circleManagement/findDateRecords': owner(THREE_DAYS_AGO, `receiveUserId=100012&date=${THREE_DAYS_AGO}`),
  'pages_circle/circleManagement/findMember': owner('刘欣怡'),
  'pages_circle/circleManagement/findMemberRecords': owner('杨俊杰', 'receiveUserId=100012&pushUserId=140000002'),
  'pages_circle/circleManagement/gagList': owner('解禁'),
  'pages_circle/circleManagement/img': owner('月'),
  'pages_circle/circleManagement/joinClub': { user: '', query: 'id=100012&refereeId=600010004', sees: '碧泠同城好友' },
  'pages_circle/circleManagement/manageClub': owner('共2人'),
  'pages_circle/circleManagement/member': owner('刘欣怡'),
  'pages_circle/circleManagement/peopleFind': { sees: '12月01日 01:24' },
  'pages_circle/circleManagement/publish': { journey: 'circles' },
  'pages_circle/circleManagement/readDestory': owner('门禁密码'),
  'pages_circle/circleManagement/record': owner('快速查找聊天内容'),
  'pages_circle/circleManagement/saveContraband': owner('保存'),
  'pages_circle/circleManagement/saveReadDestroy': owner('保存'),
  'pages_circle/circleManagement/setAdmin': owner('管理员(1人)'),
  'pages_circle/circleManagement/setting': owner('共30人', 'chatGroupId=100012'),
  'pages_circle/circleManagement/stopTalk': owner('单个禁言'),
  'pages_circle/circleManagement/topMessage': owner('展开全部'),

  'systemMessage/circleMessage': owner('待处理(13)', ''),
  'systemMessage/circleMessageDetail': owner('我要入群', 'id=9004&handlerType=1'),
} satisfies Examples
