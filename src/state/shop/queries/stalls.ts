import {getStalls, rankStalls} from '@/lib/shop/api/stalls'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/trade/queries/hooks'

export const RQKEY_ROOT = 'commerce-stalls'
export const RQKEY = (city?: string | null) => [RQKEY_ROOT, city ?? '__all__']

export function useStallsQuery(city?: string | null) {
  const known = city?.trim() || null
  return useCommerceQuery(RQKEY(known), async () => rankStalls(await getStalls({city: known})), {
    staleTime: STALE.MINUTES.FIVE,
  })
}
