import {flag} from '@/atproto/lexicon/read'
import type {Service} from '@/lib/bookings/api/services/record'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {account, useStorage} from '@/storage'
import {doneByOwner, needsSomebody, takeOn} from './entrust'
import {FREE_TIMES, RESOURCE_LISTS, WHO_DOES_WHAT} from './queries/services/keys'

/**
 * Which services by the hour take nobody's time in the own shop, where nobody else was named: all others take the seller's.
 * One alone is in no other's way. Nothing for whoever has said `understood`.
 */
export function useWhoseTime(services: readonly Service[]) {
  const {did = ''} = useSession().currentAccount ?? {}
  const [isUnderstood, understand] = useStorage(account, [did, 'whoseTime'], flag)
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

export const useTakeOnMutation = () => useCommerceMutation(takeOn, [...WHO_DOES_WHAT, FREE_TIMES])
