import {useQueries, useQueryClient} from '@tanstack/react-query'
import {
  getCategories,
  getCities,
  getMySubscription,
  getStoreProfile,
  getStripeAccountStatus,
  type StoreInput,
  updateStoreProfile,
} from '@/lib/shop/api/store'
import type {StoreProfile} from '@/lib/trade/api/types'
import {queryClient} from '@/state/queries/client'
import {useSession} from '@/state/session'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {PRODUCT_LISTS} from './products'

export const storeProfileOptions = (did: string) => ({
  queryKey: [KEYS.storeProfile, did],
  queryFn: () => getStoreProfile(did),
  staleTime: 120_000,
})

/** For what is kept by it for good: a shop that can't be asked now is as this phone has read it last, else it fails. */
export function askStoreProfile(did: string): Promise<StoreProfile> {
  const options = storeProfileOptions(did)
  return queryClient.fetchQuery(options).catch(error => {
    const last = queryClient.getQueryData<StoreProfile>(options.queryKey)
    if (!last) throw error
    return last
  })
}

export function useStoreProfileQuery(did: string, enabled = true) {
  const {queryKey, queryFn, staleTime} = storeProfileOptions(did)
  return useCommerceQuery(queryKey, queryFn, {staleTime, enabled: enabled && did})
}

/** The stores of several sellers, by their DIDs. One that is not there yet is missing. */
export const useStoreProfilesQuery = (dids: string[]): Record<string, StoreProfile | undefined> =>
  useQueries({
    queries: dids.map(did => ({
      ...storeProfileOptions(did),
      retry: 2,
      enabled: did !== '',
    })),
    combine: stores => Object.fromEntries(stores.map(({data}, at) => [dids[at], data])),
  })

export function useUpdateStoreProfileMutation() {
  const queryClient = useQueryClient()
  const {currentAccount} = useSession()
  return useCommerceMutation(
    async (input: StoreInput) => {
      const saved = await updateStoreProfile(input)
      // The page that somebody goes back to says so at once, and is read anew after that.
      if (currentAccount && !input.projectId) {
        queryClient.setQueryData<StoreProfile>(
          [KEYS.storeProfile, currentAccount.did],
          before => before && {...before, ...input},
        )
      }
      return saved
    },
    // Its name stands on all that it sells.
    [KEYS.sellerPayouts, 'shops', ...PRODUCT_LISTS],
  )
}

export const useStripeAccountStatusQuery = (enabled = true, refetchInterval?: number) =>
  useCommerceQuery([KEYS.stripeAccountStatus], getStripeAccountStatus, {
    staleTime: 10_000,
    enabled,
    refetchInterval,
    // Whoever comes back to the app may come from the pages of the card processor.
    refetchOnWindowFocus: 'always',
  })

/** For a shop's plan by the month; the app has no page for it. */
export const useMySubscriptionQuery = (enabled = true) =>
  useCommerceQuery([KEYS.subscription], getMySubscription, {staleTime: 60_000, enabled})

export const useCategoriesQuery = () =>
  useCommerceQuery([KEYS.categories], getCategories, {staleTime: 60_000})

export const useCitiesQuery = () => useCommerceQuery([KEYS.cities], getCities, {staleTime: 60_000})
