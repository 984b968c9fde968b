// The kit's shared object: its theme, a few helpers, and the popup that shows a component by name.
import { levels } from '@/kit/dialogs/layers'
import { copyText as copy } from '@/platform/clipboard'
import { accredit } from '@/platform/permission'

interface PopupResult {
  url?: string
  show?: number
}
let closeHeld = () => {}
let listener: (result?: PopupResult) => void = () => {}
/** The popup that shows a component of its own says how that component closes it. */
export const holdPopup = (close: () => void) => {
  closeHeld = close
}

export const vr = {
  color: {
    primary: '#33C2B4',
    warning: '#B16B6B',
    error: '#B16B6B',
    success: '#31B67A',
    mainColor: '#1A1A1A',
    contentColor: '#606266',
    tipsColor: '#909399',
    lightColor: '#c0c4cc',
    borderColor: '#F5F7F6',
  },
  style: { radius: '12rpx', buttonRadius: '' },
  zIndex: { mask: levels.kitMask, popup: levels.kitPopup, modalMask: levels.kitModalMask, modalPopup: levels.kitModal },
  attributes: { modalButton: false },

  /** The callers say themselves what happened. */
  async copyText({
    data,
    success,
    fail,
  }: {
    data: unknown
    success: (text: string) => void
    fail: (text: string) => void
  }) {
    const done = await copy(String(data))
    if (done) success('成功:ok')
    else fail('失败:refused')
  },

  /** "33C2B4", 0.2 → "rgba(51,194,180,0.2)" */
  hexToRgb(colour: string, alpha: number | string = 1) {
    const digits = colour.replace('#', '')
    const channels = [0, 2, 4].map((at) => Number.parseInt(digits.slice(at, at + 2), 16))
    return `rgba(${channels.join(',')},${alpha})`
  },

  base64ToFile(dataUrl: string, name = '') {
    const comma = dataUrl.indexOf(',')
    const type = /:(.*?);/.exec(dataUrl.slice(0, comma))?.[1] ?? ''
    const bytes = Uint8Array.from(atob(dataUrl.slice(comma + 1)), (letter) => letter.charCodeAt(0))
    return new File([bytes], name || String(Date.now()), { type })
  },

  /** 1: granted, after asking where the phone has to. */
  permission: { accredit },

  /** Called with what the popup's component closed with. */
  listenpopup(listen: (result?: PopupResult) => void) {
    listener = listen
  },
  closepopup(result?: PopupResult) {
    closeHeld()
    listener(result)
  },
}
