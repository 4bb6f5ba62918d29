import {isRecord} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {fieldOf, firstOf, numberOf, type Wire} from '@/lib/api/mirvak/wire'
import {isOnlyOne} from '@/lib/shop/stock'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/trade/queries/hooks'

/** What a block tells: a block that can't be loaded stays away, as one without anything to tell. */
export function useExchange(name: string, path: string): Wire | undefined {
  const {data} = useCommerceQuery(
    ['exchange', name],
    async () => {
      const reply = await getMirvakApiClient()
        .get(`/api/v1/commerce/${path}`)
        .then(unwrap)
        .catch(() => null)
      return isRecord(reply) ? reply : null
    },
    {staleTime: STALE.MINUTES.ONE, isOwn: true},
  )
  return data ?? undefined
}

export const listIn = (reply: Wire | undefined, name: string): Wire[] => {
  const list = reply?.[name]
  return Array.isArray(list) ? list.filter(isRecord) : []
}

/** The first of the named texts that says something. */
export const textIn = (entry: Wire, ...names: string[]) =>
  names.map(name => fieldOf(entry, name)).find(value => typeof value === 'string' && value) as
    | string
    | undefined

export const countIn = (entry: Wire, ...names: string[]) => numberOf(firstOf(entry, ...names)) ?? 0

/** An amount just as it came. */
export const moneyIn = (entry: Wire, ...names: string[]) =>
  `${countIn(entry, ...names)} ${textIn(entry, 'currency') ?? 'USD'}`

const LOW = 5

/** A product that does not say how many there are has none; below 0 nobody counts them. */
export const stockOf = (product: Wire) =>
  countIn(product, 'stock', 'inventoryCount', 'inventory_count')

const isLow = (product: Wire) => stockOf(product) >= 0 && stockOf(product) <= LOW

/** Few are left, and more can be had. */
export const runsLow = (product: Wire) => {
  const [condition, stock] = [textIn(product, 'condition'), stockOf(product)]
  return isLow(product) && !isOnlyOne({condition, stock, saleCount: countIn(product, 'saleCount')})
}

export function stockRole(product: Wire): 'danger' | 'warning' | 'success' {
  if (stockOf(product) === 0) return 'danger'
  return isLow(product) ? 'warning' : 'success'
}
