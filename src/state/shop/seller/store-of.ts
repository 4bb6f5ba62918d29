import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {getProjectStore, getStoreProfile} from '@/lib/shop/api/store'
import {hasNoCurrency} from '@/lib/shop/listings/seller-currency'
import type {StoreProfile} from '@/lib/trade/api/types'
import {RQKEY_PROJECT_STORE} from '@/state/business/queries/keys'
import {useProjectStoreQuery} from '@/state/business/queries/projects'
import {useSession} from '@/state/session'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

const staleTime = 120_000

/** A project can have no store, or one that was only just opened. */
const tells = (store?: StoreProfile | null): store is StoreProfile =>
  !!store && !hasNoCurrency(store)

/** The store whose currency a listing takes: that of its project, where it has one, else the account's first one. */
export async function readStoreOf(
  queryClient: QueryClient,
  did: string,
  projectId?: string,
): Promise<StoreProfile> {
  const ofProject =
    projectId &&
    (await queryClient.fetchQuery({
      queryKey: RQKEY_PROJECT_STORE(did, projectId),
      queryFn: () => getProjectStore(did, projectId),
      staleTime,
    }))
  if (ofProject && tells(ofProject)) return ofProject
  return queryClient.fetchQuery({
    queryKey: [COMMERCE_QUERY_KEYS.storeProfile, did],
    queryFn: () => getStoreProfile(did),
    staleTime,
  })
}

/** The same as it is known by now; `read` waits for it, and fails when it can't be had. */
export function useStoreOf(projectId?: string) {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did ?? ''
  const ofProject = useProjectStoreQuery(projectId)
  const hasNone = !projectId || (ofProject.data !== undefined && !tells(ofProject.data))
  const own = useStoreProfileQuery(did, hasNone)
  return {
    data: (hasNone ? own.data : ofProject.data) ?? undefined,
    read: () => readStoreOf(queryClient, did, projectId),
  }
}
