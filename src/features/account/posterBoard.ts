import type { Board } from '@/platform/painter'

const GREEN = '#298017'
const centred = { position: 'absolute', left: 0, right: 0, textAlign: 'center' }

/** The invitation as a picture: who invites, and the code that leads to the registration. */
export const invitationBoard = ({
  avatar,
  name,
  id,
  link,
  icon,
}: {
  avatar: string
  name: string
  id: string
  link: string
  icon?: string
}): Board => ({
  css: { width: 630, height: 950 },
  views: [
    { src: '/static/images/invitePosterBg.png', css: { position: 'absolute', width: 630, height: 950 } },
    {
      src: avatar,
      css: { position: 'absolute', left: 231, top: 180, width: 168, height: 168, borderRadius: 84, background: '#fff' },
    },
    { text: name, css: { ...centred, top: 373, color: '#261B11', fontSize: 46, fontWeight: 700, lineHeight: 1.3 } },
    {
      code: link,
      icon,
      css: {
        position: 'absolute',
        left: 193,
        top: 530,
        width: 244,
        height: 244,
        border: `2px solid ${GREEN}`,
        color: GREEN,
      },
    },
    { text: `邀请码 ${id}`, css: { ...centred, top: 799, color: '#7c807f', fontSize: 28 } },
  ],
})
