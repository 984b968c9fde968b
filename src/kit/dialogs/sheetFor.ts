import { shallowReactive } from 'vue'

/**
 * A sheet that is opened with what it is about: `remark.open(order)`, and in the template
 * `<RemarkSheet v-if="remark.of" v-bind="remark.sheet" :order="remark.of" />`.
 * Each opening builds it anew, so its fields start empty, and what an earlier one still waits for can't fill or close it.
 */
export function sheetFor<T>() {
  const close = () => {
    opened.sheet = { ...opened.sheet, show: false }
  }
  const opened = shallowReactive({
    /** It stays while the sheet slides away. */
    of: undefined as T | undefined,
    sheet: { key: 0, show: false, 'onUpdate:show': close, onClose: close },
    open(of: T) {
      opened.of = of
      opened.sheet = { ...opened.sheet, key: opened.sheet.key + 1, show: true }
    },
    close,
  })
  return opened
}
