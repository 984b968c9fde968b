import { cutWhole } from './emoji'

const ENTITIES: Record<string, string | undefined> = { lt: '<', gt: '>', nbsp: ' ', amp: '&', quot: '"' }

/** What a text with markup says, line by line, for the clipboard, a share card or a drawing; never to be shown as HTML. */
export const bareText = (html: string | null | undefined) =>
  (html ?? '')
    .replace(/(<br[^>]*>)?<\/(p|div|li|h\d)>|<br[^>]*>/gi, '\n')
    .replace(/\n$/, '')
    .replace(/<[a-z/!][^>]*>/gi, '')
    .replace(/&(lt|gt|nbsp|amp|quot);/gi, (whole, name: string) => ENTITIES[name.toLowerCase()] ?? whole)

/** The beginning, on one line: the title of something that has none. */
export const titleFrom = (html: string | null | undefined) => cutWhole(bareText(html).replace(/\s+/g, ' ').trim(), 20)
