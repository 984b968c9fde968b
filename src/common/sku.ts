/** The chosen values of an SKU: `properties` is the server's JSON text of [{ `key`, `value` }]. */
export function skuText(properties: string | null | undefined, separator = ';', none = '') {
  try {
    const values = (JSON.parse(properties || '[]') as { value: string }[]).map(({ value }) => value)
    return values.join(separator) || none
  } catch {
    return none
  }
}
