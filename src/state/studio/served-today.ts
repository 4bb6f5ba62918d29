import {addDays, localDateKey, parseLocalDate} from '@/lib/days'
import type {Sale} from '@/lib/orders/sale'
import {listAllBookings} from '@/state/bookings/queries/window'
import {useWorkplaces, type Workplace} from '@/state/business/pill/workplaces'
import {STALE} from '@/state/queries'
import {together} from '@/state/queries/together'
import {useCommerceQuery} from '@/state/trade/queries/hooks'
import {seesStore} from './rooms/stores'
import {openSales} from './today'

interface ServedAt {
  place: Workplace
  /** Nothing while it is asked for. */
  sales?: Sale[]
}

/** Whom the user serves on this day in the shops of others. */
export function useServedToday(now: Date): ServedAt[] {
  const places = useWorkplaces().places.filter(({pending, member}) => !pending && seesStore(member))
  const dids = places.map(({storeDid}) => storeDid)
  const day = localDateKey(now)
  const {data = [], isLoading} = useCommerceQuery(
    ['bookings', 'all', 'served', day, dids],
    async () => {
      const start = parseLocalDate(day)!
      const [from, to] = [start, addDays(start, 1)].map(date => date.toISOString())
      const wanted = {
        role: 'seller',
        mine: true,
        status: 'confirmed,in_progress',
        from,
        to,
      } as const
      const answers = await Promise.allSettled(
        dids.map(sellerDid => listAllBookings({...wanted, sellerDid})),
      )
      const [first] = answers
      if (first?.status === 'rejected' && answers.every(({status}) => status === 'rejected')) {
        throw first.reason
      }
      // One shop that doesn't answer hides nobody of the others.
      return answers.map(one => (one.status === 'fulfilled' ? one.value : []))
    },
    {
      staleTime: STALE.SECONDS.FIFTEEN,
      enabled: dids.length > 0,
      isOwn: true,
      refetchOnWindowFocus: true,
      refetchInterval: together(1),
    },
  )
  return places.map((place, at) => ({
    place,
    sales: isLoading ? undefined : openSales(data[at] ?? [], one => one === day),
  }))
}
