// What may be engraved on goods, by their settings: { letterImg, language: [{ lanType: 1 Chinese 2 Latin 3 digits, num }] }.
import { hasEmoji } from '@/common/emoji'

interface Language {
  lanType: number
  num: number
}

const KINDS = [
  { type: 1, name: '中文', letters: '\u4e00-\u9fa5' },
  { type: 2, name: '英文', letters: 'A-Za-z' },
  { type: 3, name: '数字', letters: '0-9' },
]

export function engravingRules(letterJson: string | null | undefined) {
  let settings: { letterImg?: string; language?: Language[] } = {}
  try {
    settings = JSON.parse(letterJson || '{}') ?? {}
  } catch {
    /* Without settings there is no picture, no maximum and no kind of letters. */
  }
  const languages = settings.language ?? []
  const types = languages.map(({ lanType }) => Number(lanType))
  // Only settings that name the kinds in their usual order restrict the text.
  const kinds = types.every((type, at) => !at || type > types[at - 1]!)
    ? KINDS.filter(({ type }) => types.includes(type))
    : []
  return {
    picture: settings.letterImg ?? '',
    most: languages.toSorted((a, b) => a.lanType - b.lanType)[0]?.num,
    placeholder: kinds.length ? `请输入${kinds.map(({ name }) => name).join('或')}` : '',
    letters: kinds.length ? new RegExp(`^[${kinds.map(({ letters }) => letters).join('')}]+$`) : undefined,
  }
}

const SIGNS = /[`~!@#$%^&*()_\-+=<>?:"{}|,./;'\\[\]·！￥…（）—《》？：“”【】、；‘，。]/

/** Why the text can't be engraved; nothing when it can. */
export function engravingFault(text: string, { letters, placeholder }: ReturnType<typeof engravingRules>) {
  if (!text) return '请输入刻字内容'
  if (SIGNS.test(text) || hasEmoji(text)) return '禁止输入特殊字符或表情'
  return letters && !letters.test(text) ? placeholder : undefined
}
