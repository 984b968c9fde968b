// The goods' poster: their picture, who recommends them, and the code that leads to them.
import { box, picture, qr, text } from '@/features/share/board'
import type { Board } from '@/platform/painter'

interface GoodsPoster {
  /** The screen's width, in px: the poster is a little narrower. */
  screen: number
  mainImg: string
  /** "来自…的分享"; a guest's poster has no such line. */
  from?: string
  link: string
  /** A banner, which lies across the middle of the frame. */
  wide?: boolean
}

export function goodsPoster({ screen, mainImg, from, link, wide }: GoodsPoster): Board {
  const width = screen - 100
  const side = width - 30
  const half = Math.trunc(side / 2)
  // Boards are measured in 750ths of the screen.
  const px = (size: number) => (size * 750) / screen
  const at = (left: number, top: number, more = {}) => ({ position: 'absolute', left: px(left), top: px(top), ...more })
  return box(
    { position: 'relative', width: px(width), height: px(width + 150), background: '#FFFFFF' },
    picture('/static/images/posterLogoNew.png', px(84), px(21), at(Math.trunc((width - 84) / 2), 10)),
    box(at(15, 40, { width: px(side), height: px(side), border: '1px solid #f4f5f6' })),
    wide
      ? picture(
          mainImg,
          px(side - 32),
          px(half),
          at(31, 78 + Math.trunc((side - 38 - half) / 2), { objectFit: 'contain' }),
        )
      : picture(mainImg, px(side), px(side), at(15, 40)),
    ...(from
      ? [
          text(
            from,
            px(11),
            at(15, 52, {
              width: px(side - 2),
              height: px(26),
              padding: `0 ${px(10)}px`,
              borderRadius: `0 ${px(13)}px ${px(13)}px 0`,
              background: 'rgba(222,195,136,.3)',
              color: '#33C2B4',
              lineHeight: `${px(26)}px`,
              whiteSpace: 'nowrap',
              overflow: 'hidden',
            }),
          ),
        ]
      : []),
    qr(link, px(80), at(Math.trunc((width - 80) / 2), width + 30, { color: '#298017' })),
    text(
      '长按或扫描二维码查看详情',
      px(10),
      at(0, width + 122, { width: px(width), color: '#BFB5AC', textAlign: 'center' }),
    ),
  )
}
