// The goods' poster: their picture, who recommends them, and the code that leads to them.
import { box, picture, qr, text } from '@/features/share/board'
import type { Board } from '@/platform/painter'

export interface GoodsPoster {
  /** The screen's width, in px: the poster is a little narrower. */
  screen: number
  mainImg: string
  /** "来自…的分享"; a guest's poster has no such line. */
  from?: string
  link: string
}

export function goodsPoster({ screen, mainImg, from, link }: GoodsPoster): Board {
  const width = screen - 100
  const side = width - 30
  // Boards are measured in 750ths of the screen.
  const px = (size: number) => (size * 750) / screen
  const at = (left: number, top: number, more = {}) => ({ position: 'absolute', left: px(left), top: px(top), ...more })
  return box(
    { position: 'relative', width: px(width), height: px(width + 150), background: '#FFFFFF' },
    picture('/static/images/posterLogoNew.png', px(84), px(21), at(Math.trunc((width - 84) / 2), 10)),
    picture(mainImg, px(side), px(side), at(15, 40, { border: '1px solid #f4f5f6' })),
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
