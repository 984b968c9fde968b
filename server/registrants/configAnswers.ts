/*
 * Answers the settings calls of registration from constants and the `clinics` store, and changes
 * nothing. The intent questions become a numbered tree, while each clinic supplies a row in the
 * region list and, looked up by its id, a detail page. Both region answers share the small HTML
 * builders, so their pictures and headings look alike.
 */
import * as api from '@/api/registrants'
import { answer, refuse } from '../answer'
import { clinics } from '../stores/stores'

const intents = [
  ['您希望改善哪些方面？', '睡眠质量', '容易疲劳', '免疫力', '关节不适', '皮肤状态'],
  ['您计划什么时候到诊？', '一个月内', '三个月内', '先听听专家意见'],
]
// Ids are the question's number times ten plus the option's: the third option of the second
// question is 23. An eleventh option of the first question would get 21, the id that the second
// question's first option has.
answer(api.intentList, () =>
  intents.map(([content, ...options], i) => ({
    content: content!,
    child: options.map((content, k) => ({ id: (i + 1) * 10 + k + 1, content })),
  })),
)

const heading = (text: string) => `<h3 style="margin:14px 0 6px;font-size:17px;font-weight:600">${text}</h3>`
const pictureOf = (src: string) => `<p><img src="${src}" alt="" style="width:100%"></p>`
answer(api.stemCellsPhysicalsRegionConfig, () => ({
  total: clinics.length,
  records: clinics.map(({ id, city, name, storePic }, i) => ({
    id,
    isDescription: Number(i === 0),
    regionIntroduce: `${pictureOf(storePic)}${heading(city)}<p>${name}：填写健康资料，免费获得专家的体检和预约建议。</p>`,
  })),
}))
answer(api.stemCellsPhysicalsRegionConfigId, ({ id }) => {
  // The id may come as text, hence `Number`.
  const { city, area, address, name, storePic } = clinics.find((one) => one.id === Number(id)) ?? refuse('区域不存在')
  const steps = [
    '添加挂号人，完善健康资料',
    '专家阅读资料，给出体检建议',
    '体检后上传报告',
    '专家给出预约建议，即可预约门诊',
  ]
  return {
    title: `${city}免费挂号`,
    regionDescription: `${pictureOf(storePic)}${heading(name)}<p>${city}${area}${address}</p>${heading('挂号流程')}${steps.map((step, i) => `<p>${i + 1}. ${step}</p>`).join('')}`,
  }
})
answer(api.getRegisterIntroduceConfig, () => ({
  'velmora.stem-cells.config.register.title': '免费挂号，听听专家怎么说',
  'velmora.stem-cells.config.register.description': '填写健康资料，免费获得专家意见',
  'velmora.stem-cells.config.register.image': '/static/images/stemCells/defaultStorePic.png',
}))
