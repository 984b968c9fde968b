/*
 * Answers what the home screen and the goods groups ask for: the menu, notices, group headings,
 * and goods by group, by brand or by points activity. The goods lists start from `shelf`, are
 * narrowed by `ofGroup`, and are turned into the app's records only after that.
 */
import { brandsGoods, FOR_ALL, getGoodListGroupBrands } from '@/api/goodsGroups'
import * as api from '@/api/home'
import { menu } from '../../build/pictures/shop'
import { answer } from '../answer'
import { brand, brands } from '../brands/brands'
import { shelf } from '../goods/answers'
import { groups, type Good } from '../goods/goods'
import { brandGoods, goodsRecord } from '../goods/present'
import { notices } from '../news/content'
import { paged } from '../paged'
import { DAY, picture, timeText } from '../units'
import type { World } from '../world'

// In the order of the menu's pictures.
const targets: [jumpType: string, value: string][] = [
  ['module', 'getCouponCenter'],
  ['module', 'intergral'],
  ['module', 'halden'],
  ['module', 'circle'],
  ['module', 'zq'],
  ['module', 'upgrade'],
  ['brand', '10001'],
  ['brand', '10035'],
  ['oneYuan', '71'],
  ['module', 'organicfarm'],
]
// `targets` is matched to the menu by position, so it needs an entry for each picture. Icons are
// numbered before the filter, so an entry dropped because its brand isn't in `brands` doesn't
// shift the others' pictures.
answer(api.getMenuList, () =>
  menu
    .map(({ name }, i) => ({
      title: name,
      icon: picture('menu', i + 1),
      jumpType: targets[i]![0],
      value: targets[i]![1],
      isShow: 0,
    }))
    .filter(({ jumpType, value }) => jumpType !== 'brand' || brands.some(({ id }) => String(id) === value)),
)

answer(api.noticeOfHome, (_, world) => notices(world).map(({ id, title }) => ({ id, title })))
answer(api.orderProclamation, ({ type }) =>
  Number(type) === 0
    ? [{ content: '单个包裹满 99 元包邮，偏远地区除外' }, { content: '15 点前下单当天发货，节假日顺延' }]
    : [{ content: '请填写准确的收货信息，以免影响配送' }],
)

answer(api.recommandClassificationListOfHome, () =>
  groups.map(({ id, remark, showType, banner }) => ({
    groupId: id,
    goodsShowNum: 6,
    showType,
    goodsGroup: { advertisingMap: picture('banner', banner, '-plain'), classRemark: remark },
  })),
)

const ofGroup = (world: World, id: number) => shelf(world).filter((good) => good.groups.includes(id))
const grouped = (world: World, goods: Good[]) =>
  goods.map((good) => {
    // A good may be in several groups; the first in the order of `groups` names it. It must be in
    // at least one of them, as the next line reads the group's id.
    const group = groups.find(({ id }) => good.groups.includes(id))!
    return { ...goodsRecord(world, good), groupId: group.id, groupName: group.name }
  })
answer(api.getProductListOfGroup, ({ page, limit, groupId }, world) =>
  paged(grouped(world, ofGroup(world, Number(groupId))), page, limit),
)
// Groups in which the brand has no goods are left out, so the app gets no empty headings.
answer(brandsGoods, ({ brandsId }, world) =>
  groups
    .map(({ id, name }) => ({
      id,
      groupName: name,
      data: ofGroup(world, id)
        .filter((good) => good.brandId === brand(brandsId).id)
        .map((good) => brandGoods(world, good)),
    }))
    .filter(({ data }) => data.length),
)

/** Tea brings points on top, whoever sells it. */
answer(getGoodListGroupBrands, ({ scoresActivityId }, world) => {
  if (Number(scoresActivityId) !== 61) return { scoresActivityVO: null, brandsGoodsGroup: [] }
  // The two groups should share no good, as the lists are joined without removing doubles. The
  // activity's times move with the world's clock, so it's 3 days old with 12 to go at any moment.
  const goods = [...ofGroup(world, 12), ...ofGroup(world, 13)]
  return {
    scoresActivityVO: {
      appName: '春茶季双倍积分',
      startTimeStr: timeText(world.now() - 3 * DAY),
      endTimeStr: timeText(world.now() + 12 * DAY),
      status: 1,
      activityScope: FOR_ALL,
      brandsName: '',
      activityObject: '',
      shareDescription: '活动商品积分翻倍，喝茶也能攒积分',
    },
    brandsGoodsGroup: brands
      .map(({ id, name }) => ({
        groupBrandsId: id,
        groupBrandsName: name,
        data: goods.filter((good) => good.brandId === id).map((good) => goodsRecord(world, good)),
      }))
      .filter(({ data }) => data.length),
  }
})
