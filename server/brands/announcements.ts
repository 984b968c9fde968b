/*
 * Answers the page of a brand's announcements from one fixed list, putting the brand's name into
 * each title and reckoning the dates back from the world's clock.
 */
import { getContentPage } from '@/api/brand'
import { answer } from '../answer'
import { paged } from '../paged'
import { DAY, dayText } from '../units'
import { brand } from './brands'

const announcements = [
  ['会员日活动预告', '每月18日为会员日，当天下单可获得双倍积分，欢迎告知您的客户。'],
  ['新品试用名额开放', '本季新品开放200个试用名额，已激活会员可联系品牌顾问报名。'],
  ['节假日发货安排', '法定节假日期间仓库暂停发货，节后按下单顺序依次发出。'],
  ['代理培训课程上线', '产品知识与客户服务系列课程已上线，请各位代理按时参加。'],
  ['关于规范宣传用语的通知', '分享商品时请使用官方素材，不得夸大功效或作出疗效承诺。'],
  ['包装升级说明', '部分商品陆续更换为可回收包装，新旧包装随机发货，品质不变。'],
  ['收益到账时间说明', '客户确认收货后，相应收益将自动计入您的可用业绩。'],
  ['授权证书查询功能上线', '消费者可通过授权查询核验代理身份，请确保您的资料准确。'],
  ['客服服务时间调整', '在线客服的服务时间延长为每天9:00至21:00。'],
  ['推荐人修改规则更新', '推荐人修改成功后一年内不能再次修改，请慎重提交申请。'],
  ['第三方检测报告公示', '在售商品的最新检测报告已更新，可在商品详情页查看。'],
  ['欢迎加入', '感谢您的信任，愿我们一起把好产品带给更多家庭。'],
] as const

// Dates fall 13 days apart, beginning two days ago: the first three are 2, 15 and 28 days old. The
// list must therefore stay newest first.
answer(getContentPage, ({ brandsId, page, limit }, world) =>
  paged(
    announcements.map(([title, content], i) => ({
      id: i + 1,
      title: `【${brand(brandsId).name}】${title}`,
      content,
      createTime: `${dayText(world.now() - (2 + i * 13) * DAY)} 10:00:00`,
    })),
    page,
    limit,
  ),
)
