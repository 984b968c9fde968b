// The web pages that the partner clinic serves in production.
import { Hono } from 'hono'

/**
 * The frame and styles of both pages: `.sums` and `.week` serve the promotion page, `.row` the
 * therapy page. Title and content go in unescaped, so the callers hand over finished HTML.
 */
const page = (
  title: string,
  content: string,
) => `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>
<style>*{box-sizing:border-box;margin:0}body{padding:12px;background:#f5f6f8;font:15px/1.7 sans-serif;color:#1f2329}
section{margin-bottom:10px;padding:16px;border-radius:12px;background:#fff}h2{margin-bottom:4px;font-size:17px}
img{display:block;width:100%;margin-bottom:10px;border-radius:12px}small{display:block;color:#6a717c;font-size:12px}
body>small{padding:6px;text-align:center}
.row{display:flex;gap:14px}.row i{flex:none;width:44px;height:44px;border-radius:50%;background:#e6f6f4;color:#117d73;font:600 20px/44px sans-serif;text-align:center}
.sums{display:flex;text-align:center}.sums p{flex:1}.sums b{display:block;color:#117d73;font-size:26px;line-height:1.5}
.week{display:flex;align-items:flex-end;gap:14px;height:150px;padding-top:12px;text-align:center}
.week p{flex:1}.week i{display:block;border-radius:6px 6px 0 0;background:linear-gradient(#4fcfc2,#33c2b4)}</style>
${content}<small>本地示例，正式环境中这里是合作诊所的网页</small></html>`

const promotion = () => {
  // These add up to 128, the number of visitors given above the chart; change them together. A bar
  // is three pixels high for each visit, 28 becoming 84, and has to fit with its two labels into a
  // box of 150. The day's name is picked by position, so an eighth value would be labelled
  // "undefined".
  const visits = [12, 18, 9, 24, 16, 28, 21]
  return page(
    '推广明细',
    `<section><h2>推广成果</h2><div class="sums">${[
      [128, '访问过推广页的人数'],
      [17, '预约诊疗的人数'],
      [9, '已完成诊疗的人数'],
    ]
      .map(([sum, name]) => `<p><b>${sum}</b><small>${name}</small></p>`)
      .join('')}</div></section>
<section><h2>近七日访问</h2><div class="week">${visits
      .map(
        (sum, i) =>
          `<p><small>${sum}</small><i style="height:${sum * 3}px"></i><small>${'一二三四五六日'[i]}</small></p>`,
      )
      .join('')}</div></section>`,
  )
}

/**
 * The rows are joined with an empty string, since an array put straight into a template would show
 * commas between the sections.
 */
const therapy = () =>
  page(
    '三因疗法',
    `<img src="/static/images/vespersea/therapy.png" alt="三因疗法">
<section><h2>什么是三因疗法</h2>同一种不适，来由往往不同。医生先看人，再看时节和环境，三者合起来才是一张处方。</section>
${[
  ['人', '因人制宜', '同样的症状，体质、年龄和心境不同，调理的方法也不同。'],
  ['时', '因时制宜', '顺应四季与昼夜，安排饮食、起居和用药。'],
  ['地', '因地制宜', '南方多湿，北方多燥，居住的地方也是处方的一部分。'],
]
  .map(([sign, title, text]) => `<section class="row"><i>${sign}</i><div><h2>${title}</h2>${text}</div></section>`)
  .join('')}
<section><h2>怎样开始</h2>在线选择需要解决的问题，添加医生经纪人，由专人为您安排问诊。</section>`,
  )

/**
 * `getInfoByUserId` hands out the promotion path as `h5Url`, so the two must stay the same.
 */
export const routes = new Hono()
  .get('/dev/partner/promotion', (c) => c.html(promotion()))
  .get('/dev/partner/therapy', (c) => c.html(therapy()))
