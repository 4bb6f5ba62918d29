import {useQueryClient} from '@tanstack/react-query'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  addDomain,
  type CustomDomain,
  listDomains,
  removeDomain,
  verifyDomain,
} from '@/lib/web-store/api/domains'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {
  orLook,
  refresh,
  useCommerceMutation,
  useCommerceQuery,
  useSettlingMutation,
} from '@/state/trade/queries/hooks'

const KEY = ['commerce', 'domains'] as const
/** The studio's own list shows the same names. */
const TOUCHED = [KEY, ['focused', 'domain']]

/** The backend still works on it, or waits for its owner. */
const isInProgress = ({status}: CustomDomain) => status !== 'active' && status !== 'failed'

/** While one is in progress and somebody looks on, the list is asked for by itself. */
export const useDomainsQuery = (isInFront: boolean) =>
  useCommerceQuery(KEY, listDomains, {
    isOwn: true,
    refetchInterval: domains =>
      isInFront && domains?.some(isInProgress) ? STALE.SECONDS.FIFTEEN : false,
  })

export const useAddDomainMutation = () =>
  useSettlingMutation(createKeyed(addDomain, keepIntent('web address')), () => TOUCHED, {
    waits: true,
  })

/** Has a name's records looked up, and tells how it stands after that. */
export function useCheckDomain() {
  const queryClient = useQueryClient()
  return async (id: string) => {
    await orLook(queryClient, TOUCHED, verifyDomain(id))
    await refresh(queryClient, TOUCHED)
    const {data, error} = queryClient.getQueryState<CustomDomain[]>(KEY) ?? {}
    // The list from before says nothing of this look.
    if (error) throw error
    return data?.find(one => one.id === id)?.status
  }
}

export function useRemoveDomainMutation() {
  const queryClient = useQueryClient()
  const remove = (id: string) => orLook(queryClient, TOUCHED, removeDomain(id))
  return useCommerceMutation(remove, TOUCHED, {waits: true})
}
