import {flag} from '@/atproto/lexicon/read'
import type {Service} from '@/lib/bookings/api/services/record'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {useCommerceQuery, useSettlingMutation} from '@/state/trade/queries/hooks'
import {account, useStorage} from '@/storage'
import {doneByOwner, needsSomebody, takeOn} from './entrust'
import {FREE_TIMES, RESOURCE_LISTS, WHO_DOES_WHAT} from './queries/services/keys'

/**
 * Which services by the hour take nobody's time in the own shop, where nobody else was named: all others take the seller's.
 * One alone is in no other's way. Nothing for whoever has said `understood` of that shop: `another` names one that isn't
 * their first.
 */
export function useWhoseTime(services: readonly Service[], another: string | null = null) {
  const {did = ''} = useSession().currentAccount ?? {}
  const path = [did, 'whoseTime', ...(another ? [another] : [])]
  const [isUnderstood, understand] = useStorage(account, path, flag)
  const offered = isUnderstood ? [] : services.filter(({status}) => status === 'active')
  const {data: projects} = useProjectsQuery(offered.length > 1)
  const hourly = projects ? offered.filter(one => needsSomebody(one, projects)) : []
  const {data: own} = useCommerceQuery(
    [...RESOURCE_LISTS, 'of owner', hourly.map(({id}) => id)],
    doneByOwner,
    {staleTime: STALE.MINUTES.ONE, enabled: hourly.length > 1, isOwn: true},
  )
  const isTold = hourly.length > 1 && !!own
  return {
    nobodys: isTold ? hourly.filter(({id}) => !own.includes(id)) : undefined,
    understood: () => understand(true),
  }
}

/** Where one of them fails, the others can be theirs. */
export const useTakeOnMutation = () =>
  useSettlingMutation(takeOn, () => [...WHO_DOES_WHAT, FREE_TIMES])
