import {isRecord} from '@/base/values'

/** Something that the shop has and no post has offered yet. */
interface SupplyNudge {
  id: string
  /** How many of them wait. */
  count: number
  item: {
    kind: 'product' | 'service'
    title: string
    price: number | null
    currency: string | null
  }
}

const UNPOSTED = 'unposted_inventory'

/** The first such item alone is looked at. */
export function readSupplyNudge(items: readonly unknown[] | undefined): SupplyNudge | null {
  const found = items?.find(item => isRecord(item) && item.kind === UNPOSTED)
  if (!isRecord(found) || !isRecord(found.suggestedAction)) return null
  const item = found.suggestedAction.composeItem
  if (!isRecord(item) || (item.kind !== 'product' && item.kind !== 'service')) return null
  const title = typeof item.title === 'string' ? item.title.trim() : ''
  if (!title) return null
  const {unpostedCount: count, price, currency} = item
  return {
    id: String(found.id),
    count: typeof count === 'number' && count > 0 ? count : 1,
    item: {
      kind: item.kind,
      title,
      price: typeof price === 'number' ? price : null,
      currency: typeof currency === 'string' ? currency : null,
    },
  }
}
