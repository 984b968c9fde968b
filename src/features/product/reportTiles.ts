import type { ReportDetail } from '@/api/report'

export interface ReportTile {
  count: string
  name: string
  entryDescription?: string
}

/** The first `most` items with their number of checks; "..." stands for the rest. */
export function tiles(items: ReportDetail['rawMaterialItems'], most: number): ReportTile[] {
  const shown = items.slice(0, most).map((item) => ({
    count: `${('itemsNumberSum' in item ? item.itemsNumberSum : item.detectionItemsNumber) ?? '--'}项`,
    name: 'name' in item ? item.name : item.detectionItemsName,
    entryDescription: 'entryDescription' in item ? item.entryDescription : undefined,
  }))
  return items.length > most ? [...shown, { count: '...', name: '' }] : shown
}
