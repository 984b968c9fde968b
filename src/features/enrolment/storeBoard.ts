/*
 * Lays out a board for sharing a store: cover and name in a row, an optional headline, a framed
 * code for the link and a caption. With a headline the vertical padding shrinks from 134px to
 * 88px, which offsets part of the added height.
 */
import { centred, GREEN, picture, qr, row, SOFT, text } from '@/features/share/board'
import { storeCover } from '@/features/stores/contact'

/** A store's picture and name over a code. */
export const storeBoard = (
  store: { name: string; storePic: string },
  link: string,
  caption: string,
  headline?: string,
) =>
  centred(
    { width: 686, padding: `${headline ? 88 : 134}px 0`, border: `32px solid ${GREEN}`, background: '#fff' },
    row(
      { justifyContent: 'center', gap: 24, width: 520 },
      picture(storeCover(store), 96, 96, { flex: 'none', borderRadius: 12 }),
      text(store.name, 36, { fontWeight: 600, lineClamp: 2 }),
    ),
    ...(headline ? [text(headline, 40, { marginTop: 32, fontWeight: 600 })] : []),
    framedCode(link, 32),
    text(caption, 28, { marginTop: 8, color: SOFT }),
  )

/**
 * The white border keeps the code apart from whatever lies behind it.
 */
export const framedCode = (link: string, marginTop = 0) => qr(link, 400, { marginTop, border: '18px solid #fff' })
