// What the partner clinic publishes. The people and their stories are invented.
import { getConfiguration, getProclamationDetail, getProclamationList } from '@/api/brokers'
import { answer, refuse } from '../answer'
import { paged } from '../paged'
import { DAY, picture, timeText } from '../units'
import type { World } from '../world'

/**
 * The position makes the id: the first is 7601, the twelfth 7612. Inserting a case anywhere but at
 * the end shifts the ids and dates of those after it.
 */
const CASES = [
  ['睡不好的第三年，她先改了晚饭', '四十二岁的会计，入睡困难，凌晨易醒。'],
  ['久坐程序员的肩颈调理记录', '每天伏案十小时，颈肩僵硬伴手麻。'],
  ['反复胃胀，从一本饮食日记开始', '饭后腹胀两年，检查未见器质性问题。'],
  ['体检发现尿酸偏高之后', '三十五岁，应酬多，饮水少。'],
  ['换季就咳的退休教师', '每到秋冬咳嗽痰多，持续一个多月。'],
  ['产后半年，总是觉得累', '乏力怕冷，情绪低落，睡眠零碎。'],
  ['湿疹反复，医生先问了作息', '双手湿疹三年，熬夜后加重。'],
  ['轻度脂肪肝的半年随访', '体重超标，几乎不运动。'],
  ['腰痛的货车司机', '长途驾驶后腰部酸痛，晨起明显。'],
  ['考前焦虑的大四学生', '心慌、注意力难以集中，食欲下降。'],
  ['夜里起三次的老先生', '夜尿频多，白天精神不振。'],
  ['血压临界，先从少盐做起', '五十岁，有家族史，口味偏重。'],
] as const

/**
 * Each case is nine days older than the one before: the first came out 3 days before the world
 * began, the last 3 + 11 × 9 = 102 days, so the list runs from new to old.
 */
const caseRecord = (world: World, i: number) => ({
  id: 7601 + i,
  title: CASES[i]![0],
  introduction: `${CASES[i]![1]}医生从体质、情志和生活习惯三方面入手，陪同调理了三个月。`,
  releaseTime: timeText(world.asItBegan().now() - (3 + i * 9) * DAY),
})
answer(getProclamationList, ({ page, limit }, world) =>
  paged(
    CASES.map((_, i) => caseRecord(world, i)),
    page,
    limit,
  ),
)
answer(getProclamationDetail, ({ id }, world) => {
  // Turns the id back into a position. 7613 gives 12, which is past the end, and text that is no
  // number gives NaN; both find nothing and are refused before `caseRecord` relies on the entry.
  // The pictures repeat after eight, so position 8 shows picture 1 again.
  const i = Number(id) - 7601
  const [, complaint] = CASES[i] ?? refuse('案例不存在')
  return {
    ...caseRecord(world, i),
    content: `<h3>初诊</h3><p>${complaint}医生详细询问了饮食、睡眠和情绪，并查看了既往的检查报告。</p><img src="${picture('service', (i % 8) + 1)}"><h3>调理经过</h3><p>前四周以调整作息和饮食为主，每两周线上复诊一次，根据反馈修改方案。</p><h3>医生的话</h3><p>每个人的情况不同，请勿照搬他人的方案。本文为本地示例，人物均为虚构。</p>`,
  }
})

const DOCTORS = [
  ['沈知衡', '主任医师', '从医三十年，擅长消化系统与内分泌疾病的调理。'],
  ['顾晚晴', '副主任医师', '专注妇科与产后调养，重视情志对身体的影响。'],
  ['陆景行', '主治医师', '擅长颈肩腰腿痛的保守治疗和运动康复。'],
]
// The introduction says in words that there are three doctors, so it has to change along with
// `DOCTORS`.
answer(getConfiguration, () => ({
  sylfLogo: '/static/images/vespersea/therapy.png',
  medicelTeamTntroduce: `<img src="/static/images/vespersea/therapy.png" width="690" height="240"><p>团队由三位全职医师带领，线上问诊与到店诊疗由同一位医师负责到底。</p>${DOCTORS.map(([name, rank, about]) => `<h3>${name}　${rank}</h3><p>${about}</p>`).join('')}`,
}))
