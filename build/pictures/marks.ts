// Our own glyphs, 24 × 24: the brands' marks and what the icon sets lack.

const waves = (y: number) => `M3.5 ${y}c1.4 1.3 2.8 1.3 4.25 0s2.85-1.3 4.25 0 2.85 1.3 4.25 0 2.85-1.3 4.25 0`
const stroke = 'fill="none" stroke="currentColor" stroke-linecap="round" stroke-linejoin="round"'

const brands = {
  /** Two leaves that make a V. */
  velmora: `<g fill="currentColor"><path d="M11.3 21.4C5 18.4 1.6 11.6 2.9 3.6c6.7 1.7 10.3 8.6 8.4 17.8Z"/>
    <path opacity=".72" d="M13.2 20.7c-1-6.8 1.5-12.3 7.9-14.4 1.1 6.5-1.7 12-7.9 14.4Z"/></g>`,
  /** A ring with a quill. */
  quillo: `<path ${stroke} stroke-width="2.8" d="M15.9 16.1A7.3 7.3 0 1 1 17.8 11"/>
    <path fill="currentColor" d="M11.4 11.3c5.7.1 9.7 3.7 10.4 10.1-6.7-.4-10.4-4.2-10.4-10.1Z"/>`,
  /** An island over deep water. */
  halden: `<path fill="currentColor" d="M4.3 12.9C6.4 7 9.1 3.9 12.3 3.9c3 0 5.5 3 7.5 9-2.5-.9-5-.9-7.5 0-2.7.9-5.3.9-8 0Z"/>
    <path ${stroke} stroke-width="2" d="${waves(16.6)}"/><path ${stroke} stroke-width="2" opacity=".55" d="${waves(20.3)}"/>`,
  /** The evening star over the sea. */
  vespersea: `<path fill="currentColor" d="M12 2.7c.7 4 2.3 5.6 6.3 6.3-4 .7-5.6 2.3-6.3 6.3-.7-4-2.3-5.6-6.3-6.3 4-.7 5.6-2.3 6.3-6.3Z"/>
    <path ${stroke} stroke-width="2" d="${waves(19)}"/>`,
}

const { PROJECT = 'shopping' } = process.env
/** The brand whose app is being built. */
export const ownBrand = PROJECT === 'shopping' ? 'velmora' : PROJECT === 'halden' ? 'halden' : 'quillo'

export const marks: Record<string, string> = {
  ...brands,
  app: brands[ownBrand],
  minus:
    '<path fill="currentColor" fill-rule="evenodd" d="M12 2a10 10 0 1 0 0 20 10 10 0 0 0 0-20ZM8 11h8a1 1 0 0 1 0 2H8a1 1 0 0 1 0-2Z"/>',
}
