import type { ReportDetail } from '@/api/report'

export interface ReportTile {
  count: string
  name: string
  entryDescription?: string
}
type Item = (ReportDetail['rawMaterialItems'][number] | ReportDetail['productItems'][number]) & {
  entryDescription?: string
}

/** The first `most` items with their number of checks; "..." stands for the rest. */
export function tiles(items: readonly Item[], most: number): ReportTile[] {
  const shown = items.slice(0, most).map((item) => ({
    count: `${('itemsNumberSum' in item ? item.itemsNumberSum : item.detectionItemsNumber) ?? '--'}项`,
    name: 'name' in item ? item.name : item.detectionItemsName,
    entryDescription: item.entryDescription,
  }))
  return items.length > most ? [...shown, { count: '...', name: '' }] : shown
}
