const ENTITIES: Record<string, string | undefined> = { lt: '<', gt: '>', nbsp: ' ', amp: '&', quot: '"' }

/** What a text with markup says, for the clipboard, a share card or a drawing; never to be shown as HTML. */
export const bareText = (html: string | null | undefined) =>
  (html ?? '')
    .replace(/<[a-z/!][^>]*>/gi, '')
    .replace(/&(lt|gt|nbsp|amp|quot);/gi, (whole, name: string) => ENTITIES[name.toLowerCase()] ?? whole)
