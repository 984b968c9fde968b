/*
 * Lays a report out as a tree of boards for the painter and draws nothing itself. `row` and
 * `words` build the small pieces, from which `reportPoster` puts together two cards: the title,
 * cover and headline tiles above, the tested items and the code below. Colours follow
 * `safeDegree`, both that of the whole report and that of each item.
 */
import type { Dynamic } from '@/api/projects'
import type { Board } from '@/platform/painter'
import { cutName } from '../projects'
import { coloursOf, headlines } from './report'

const RULE = '2rpx solid #f3f3f3'
/**
 * The caller's css comes last, so it can replace the defaults: the row with the code sets a gap of
 * 30 instead of 20.
 */
const row = (css: Board['css'], ...views: Board[]): Board => ({ css: { display: 'flex', gap: 20, ...css }, views })
const words = (text: string | undefined, fontSize: number, color: string, more: Board['css'] = {}): Board => ({
  text,
  css: { fontSize, color, ...more },
})

/** A report in one picture; its items fade out above the code that leads to all of them. */
export function reportPoster(report: Dynamic, link: string): Board {
  const { from, to, tile } = coloursOf(report.safeDegree)
  const items = report.serviceItemInfoVO ?? []
  const card = { padding: 20, background: '#fff' }
  // Each tile shows a picture or a text, as `headlines` decided; a picture without a source falls
  // through to `words`.
  const tiles = headlines(report).map(({ item, text, icon }): Board => ({
    css: { width: 196, height: 120, padding: '14rpx 20rpx', background: tile },
    views: [
      words(item, 24, '#7c807f', { marginBottom: 12 }),
      icon
        ? { src: icon, css: { width: 140, height: 40 } }
        : words(text, 26, report.safeDegree === 0 ? '#33c2b4' : '#333'),
    ],
  }))
  // At most four items are drawn, each result cut to five characters. Degree 0 is #33c2b4, 1 is
  // #666, and whatever lies outside the two entries becomes #FF7172.
  const rows = items
    .slice(0, 4)
    .map(({ serviceItemProjectName, result, safeDegree }) =>
      row(
        { justifyContent: 'space-between', paddingTop: 20 },
        words(serviceItemProjectName, 26, '#7c807f'),
        words(result.slice(0, 5), 26, ['#33c2b4', '#666'][safeDegree] ?? '#FF7172'),
      ),
    )
  // A project title of 12 characters stays whole, while one of 13 keeps 11 and gets dots. The
  // heading counts all items, so with nine it says 9 above four rows. The fading layer has to
  // follow the rows to lie over them; it starts 130rpx down the box.
  return {
    css: {
      width: 720,
      padding: 20,
      background: `linear-gradient(90deg, ${from}, ${to} 50%) top / 100% 224rpx no-repeat, #F8F8F8`,
    },
    views: [
      {
        css: { ...card, marginBottom: 20, borderRadius: '20rpx 20rpx 0 0' },
        views: [
          words(report.reportTitle, 32, '#333', { fontWeight: 700, lineClamp: 2, marginBottom: 20 }),
          row(
            { padding: '20rpx 0', borderTop: RULE },
            { src: report.projectCoverUrl, css: { width: 192, height: 180 } },
            {
              views: [
                words(
                  report.projectTitle.length > 12 ? cutName(report.projectTitle, 11) : report.projectTitle,
                  28,
                  '#333',
                ),
                row({ marginTop: 18 }, ...tiles),
              ],
            },
          ),
          words(report.allReportComment, 24, '#666', { lineClamp: 3 }),
        ],
      },
      {
        css: { ...card, borderRadius: '0 0 20rpx 20rpx' },
        views: [
          words(`检测项目（${items.length}项）`, 28, '#333', { paddingBottom: 16, borderBottom: RULE }),
          {
            css: { position: 'relative', height: 260 },
            views: [
              ...rows,
              {
                css: {
                  position: 'absolute',
                  inset: '130rpx 0 0',
                  background: 'linear-gradient(rgb(255 255 255 / 0%), #fff 80%)',
                },
              },
            ],
          },
          row(
            { alignItems: 'center', gap: 30, paddingTop: 30, borderTop: RULE },
            { code: link, css: { width: 160, height: 160 } },
            { views: [words('扫描二维码', 32, '#333', { fontWeight: 700 }), words('查看详细报告', 28, '#666')] },
          ),
        ],
      },
    ],
  }
}
