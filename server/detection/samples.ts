// Nothing here looks at a photo: these written results stand in for an analysis, and say so.
import {
  DETECTION,
  type FaceFinding,
  type Findings,
  type InquiryQuestion,
  type PlanItem,
  type TreatPlan,
} from '@/api/detectionApi'

/**
 * Added to the result text of every kind, and to the main performance where there is one.
 */
const SAMPLE = '（示例结果，非真实分析）'

const described = (name: string, finding: string, meaning: string) => `【${name}】${finding}</br>${meaning}`
/**
 * A bar separates the messages, so 'a|b' becomes two entries.
 */
const messages = (text: string) => text.split('|').map((message) => ({ message }))
/**
 * The keys name the icon files, and their order is the order of the plan. Bars in the text become
 * paragraphs: 'a|b' turns into <p>a</p><p>b</p>.
 */
const advice = (diet: string, rest: string, exercise: string): PlanItem[] =>
  Object.entries({ diet: ['饮食调理', diet], rest: ['起居调养', rest], exercise: ['运动建议', exercise] }).map(
    ([icon, [name, text]]) => ({
      icon: `/static/images/detection/plan/${icon}.png`,
      name: name!,
      description: `<p>${text!.replaceAll('|', '</p><p>')}</p>`,
    }),
  )

/**
 * Signs and meanings belong together by position and follow the order of the parts in tongueOf, so
 * another person needs five of each in that same order. The texts in signsFelt, cause and prone
 * are split at bars.
 */
const people = [
  {
    scope: 86,
    tongue: '舌淡红、苔薄白，整体状态良好',
    signs: ['淡红舌', '白苔', '润', '薄苔', '正常'],
    meanings: [
      '气血调和，是健康的舌色。',
      '胃气充盈，未见明显寒热。',
      '津液充足，输布正常。',
      '透过舌苔可见舌体，邪气不盛。',
      '大小适中，柔软灵活。',
    ],
    tip: '目前未见明显偏颇，保持规律作息即可。',
    face: '面色红润有光泽，眼周略暗，注意休息',
    complexion: '红黄隐隐',
    hand: '掌色淡红，纹路清晰，气血较为充足',
    palm: '淡红',
    constitution: '平和质',
    pattern: '肝郁气滞证',
    signsFelt: '精力较充沛，偶有入睡偏晚|压力大时易叹气、胸闷|食欲与二便基本正常',
    cause: '先天禀赋良好；近期工作紧张、作息偏晚，使气机略有不畅。',
    prone: '换季时的感冒|紧张性头痛',
    plan: advice(
      '三餐定时，粗细搭配，七八分饱。|可用玫瑰花、陈皮泡水代茶。',
      '23点前入睡，睡前一小时少看手机。|午间小憩20分钟。',
      '每周快走或慢跑3次，每次30分钟。',
    ),
  },
  {
    scope: 74,
    tongue: '舌边有齿痕，苔白略腻，提示脾虚湿盛',
    signs: ['舌质淡', '淡黄苔', '滑', '腻苔', '齿痕舌'],
    meanings: [
      '舌色偏浅，多见于气血不足。',
      '湿邪停留，略有化热的趋势。',
      '舌面水分偏多，提示水湿内停。',
      '苔质细腻致密，多与湿浊、食积有关。',
      '舌体偏胖，边有齿印，多见于脾虚。',
    ],
    tip: '脾胃运化偏弱、湿气偏重，建议少食生冷，两周后复测。',
    face: '面色偏黄，光泽稍欠，提示脾胃偏弱',
    complexion: '萎黄',
    hand: '掌色偏白，纹路较浅，提示气血略有不足',
    palm: '偏白',
    constitution: '气虚质',
    pattern: '脾虚湿困证',
    signsFelt: '容易疲乏，说话声音低，活动后易出汗|食欲不振，饭后腹胀|四肢困重，晨起不清爽|大便偏稀、不成形',
    cause: '饮食不规律、喜食生冷，加之久坐少动，脾胃运化无力，水湿停留体内。',
    prone: '反复感冒|消化不良|慢性疲劳',
    plan: advice(
      '多吃山药、小米、茯苓、白扁豆。|少吃生冷、甜腻与油炸食物。',
      '居处保持干燥，避免淋雨受凉。|睡前用温水泡脚15分钟。',
      '选择八段锦、散步等和缓的运动，微微出汗即可。',
    ),
  },
]
type Person = (typeof people)[number]

function tongueOf({ signs, meanings, tip }: Person): Findings {
  // The order matters: the first part takes signs[0] and meanings[0], and so on. Moving a line
  // here would put a text under the wrong heading.
  const parts = Object.entries({
    colorOfTongue: '舌色',
    colorOfMoss: '苔色',
    bodyfluid: '津液',
    moss: '苔质',
    shapeOfTongue: '舌形',
  })
  // Each part yields two keys, such as mossNames with the bare sign and mossDescribe with the
  // heading, sign and meaning. For the first person mossNames is 薄苔.
  return {
    illProbability: { tip },
    ...Object.fromEntries(
      parts.flatMap(([part, name], i) => [
        [`${part}Names`, signs[i]],
        [`${part}Describe`, described(name, signs[i]!, meanings[i]!)],
      ]),
    ),
  }
}

/**
 * Only the complexion differs from person to person; the other findings are fixed.
 */
function faceOf({ complexion }: Person, photo: string, show: (address: string) => string): Findings {
  const found = (name: string, seen: string, meaning: string): FaceFinding => ({
    name,
    description: `【表现】${seen}。</br>【提示】${meaning}。`,
  })
  // The pictures of the parts go through show as well, so that no address reaches the reader
  // without it.
  const part = (number: number) => show(`/halden/placeholder/${number}.png`)
  // One address for the whole photo, used for three of the pictures below.
  const whole = show(photo)
  return {
    mianse: found(complexion, `面部整体${complexion}`, '面色反映气血盛衰，与脾胃、睡眠关系密切'),
    zhuse: found('黄', '以黄色为主', '属常见的肤色基调'),
    guangze: found('少量光泽', '额头与两颊光泽稍弱', '注意补水，避免熬夜'),
    heiyanquanLeft: found('轻度', '下眼睑略暗', '多与睡眠不足、用眼过度有关'),
    heiyanquanRight: found('轻度', '下眼睑略暗', '可热敷眼周，早些入睡'),
    chunse: found('淡红', '唇色均匀', '气血运行尚可'),
    yanshen: found('有神', '目光明亮', '精气较为充足'),
    mianbuPiSun: [found('未见明显皮损', '皮肤较为平整', '保持清洁与防晒')],
    processImage: { faceAreaLabel: whole, faceBzxz: part(3), mainMosaic: whole },
    caluateImage: { faceSplit: whole, leftEye: part(1), rightEye: part(1), rectLip: part(6), doubleEye: part(2) },
  }
}

/**
 * Only the colour of the palm comes from the person; the lines of the hand are the same for both.
 */
const handOf = ({ palm }: Person): Findings => ({
  colorResult: palm,
  colorAnalysis: '掌色反映气血的盈亏。健康的手掌淡红而有光泽，偏白多为气血不足，偏红多为内热。',
  palmPrintList: [
    {
      name: '生命线',
      incidence: '深长清晰',
      definition: '起于食指与拇指之间，呈弧形绕过大鱼际。',
      analysis: '纹路连贯、弧度饱满，体力与恢复能力较好。',
    },
    {
      name: '智慧线',
      incidence: '末端略浅',
      definition: '起于食指根部下方，斜向小鱼际延伸。',
      analysis: '末端变浅，常见于用脑较多的人，注意劳逸结合。',
    },
  ],
})

/** The result of that number, round and round. `show` gives each picture the address that the reader may have. */
export function sample(type: number, number: number, photo: string, show: (address: string) => string) {
  // With two people, even numbers give the first and odd ones the second. The number has to be
  // whole and not negative, or there is no such person.
  const person = people[number % people.length]!
  // Gives every kind the same fields. Face and hand leave the score at 0 and both texts empty.
  const none = { scope: 0, constitutionNames: '', mainPerformance: '', plan: person.plan }
  if (type === DETECTION.face) return { ...none, result: person.face + SAMPLE, findings: faceOf(person, photo, show) }
  if (type === DETECTION.hand) return { ...none, result: person.hand + SAMPLE, findings: handOf(person) }
  // The constitution and dialectical results are built on this one, so a change here shows in
  // three kinds.
  const tongue = { ...none, scope: person.scope, result: person.tongue + SAMPLE, findings: tongueOf(person) }
  if (type === DETECTION.tongue) return tongue
  const treatPlan: TreatPlan = {
    main_performance: messages(person.signsFelt),
    occur_reason: messages(person.cause),
    predisposition: messages(person.prone),
  }
  // The two remaining kinds differ only in constitutionNames: the pattern for dialectical, the
  // constitution for the other. The main performance is just the first of the felt signs. The plan
  // is sent as JSON text inside the findings, a list with one entry.
  return {
    ...tongue,
    constitutionNames: type === DETECTION.dialectical ? person.pattern : person.constitution,
    mainPerformance: person.signsFelt.split('|')[0] + SAMPLE,
    findings: { ...tongue.findings, treatPlanJson: JSON.stringify([treatPlan]) },
  }
}

/**
 * Each row holds question, explanation and answers; the answers stay one text with commas.
 * Numbering starts at 1, not at 0.
 */
export const inquiry: InquiryQuestion[] = [
  ['最近容易感到疲乏吗？', '休息之后仍觉得没有力气', '没有,有时,经常'],
  ['饭后会腹胀吗？', '吃得不多也觉得胀满', '不会,偶尔会,总是会'],
  ['睡眠怎么样？', '以最近两周为准', '睡得很好,入睡困难,多梦易醒'],
  ['平时怕冷还是怕热？', '与身边的人相比', '怕冷,怕热,都不明显'],
].map(([questionContent = '', mainPerformance = '', answerOptions = ''], i) => ({
  questionIndex: i + 1,
  questionContent,
  mainPerformance,
  answerOptions,
}))
