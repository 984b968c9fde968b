// Glyphs by name: "bell" (outlines, the set Tabler), "emoji:rose" (coloured pictures, Fluent Emoji) and "own:velmora" (marks.ts).
import { createRequire } from 'node:module'
import { marks } from './marks.ts'

interface IconSet {
  width?: number
  icons: Record<string, { body: string; width?: number } | undefined>
  aliases?: Record<string, { parent: string }>
}

/**
 * An ES module has no `require` of its own.
 */
const require = createRequire(import.meta.url)
const sets: Record<string, IconSet> = {}
/**
 * Each set is read at its first use and then kept.
 */
const load = (name: string) => (sets[name] ??= require(`@iconify-json/${name}/icons.json`) as IconSet)

export function glyph(name: string): { body: string; size: number } {
  const [kind, rest] = name.includes(':') ? (name.split(':') as [string, string]) : ['', name]
  if (kind === 'own' && marks[rest]) return { body: marks[rest], size: 24 }
  const set = load(kind === 'emoji' ? 'fluent-emoji-flat' : 'tabler')
  // An alias is followed one step, to its parent; a name found neither way throws below.
  const icon = set.icons[rest] ?? set.icons[set.aliases?.[rest]?.parent ?? '']
  if (!icon) throw new Error(`There is no glyph "${name}".`)
  // The icon's own width goes before that of its set; 16 is Iconify's default where both are
  // silent.
  return { body: icon.body, size: icon.width ?? set.width ?? 16 }
}
