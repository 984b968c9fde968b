interface SkuProperty {
  key: string
  value: string
}

/** What an SKU is chosen by: the server's JSON text of [{ `key`, `value` }]. */
export function skuProperties(text: string | null | undefined): SkuProperty[] {
  try {
    return JSON.parse(text || '[]') as SkuProperty[]
  } catch {
    return []
  }
}

/** The chosen values of an SKU. */
export const skuText = (properties: string | null | undefined, separator = ';', none = '') =>
  skuProperties(properties)
    .map(({ value }) => value)
    .join(separator) || none
