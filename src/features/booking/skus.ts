// A service's SKUs as levels of options. An option is known by its whole path, so every SKU can be reached.
import type { Id, Decimal } from '@/common/endpoint'

export interface Sku {
  skuId: Id
  price: Decimal
  properties: string
}

export const propertiesOf = (
  sku?: Pick<Sku, 'properties'>,
): { key: string; value: string; name?: string; price?: Decimal }[] => JSON.parse(sku?.properties || '[]')
export const serviceSkuText = (sku?: Pick<Sku, 'properties'>) =>
  propertiesOf(sku)
    .map(({ value }) => value)
    .join(';')
export const skuById = <S extends Sku>(skus: readonly S[], skuId?: Id) =>
  skus.find((sku) => String(sku.skuId) === String(skuId)) ?? skus[0]

/** For each level, the options below those chosen above it; an option leads to the first SKU that has it. */
export function skuRows<S extends Sku>(skus: readonly S[], chosen: S) {
  let below = skus
  return propertiesOf(chosen).map(({ key, value }, level) => {
    const valueOf = (sku: S) => propertiesOf(sku)[level]?.value
    const list = below
      .filter(
        (sku, i) => valueOf(sku) !== undefined && below.findIndex((other) => valueOf(other) === valueOf(sku)) === i,
      )
      .map((sku) => ({
        value: valueOf(sku)!,
        chosen: valueOf(sku) === value,
        sku: valueOf(sku) === value ? chosen : sku,
      }))
    below = below.filter((sku) => valueOf(sku) === value)
    return { name: key, list }
  })
}

/** What an appointment has of a service. */
export const bookedSkus = ({
  serviceSkuJson,
}: {
  serviceSkuJson?: string
}): { skuId?: Id; price: Decimal; appointNum: number; properties: string }[] => JSON.parse(serviceSkuJson || '[]')
