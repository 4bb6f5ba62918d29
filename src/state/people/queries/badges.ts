import {createKeyed} from '@/lib/api/mirvak/request'
import {
  batchLookupBadges,
  getAdminVerificationRequests,
  getVerificationBadge,
  getVerificationStatus,
  reviewVerificationRequest,
  submitVerificationRequest,
} from '@/lib/people/api/badges'
import {keepIntent} from '@/state/kept-intents'
import {queryClient} from '@/state/queries/client'
import {CREATOR_QUERY_KEYS, PAGE} from '@/state/queries/creator/keys'
import {withMore} from '@/state/queries/with-more'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {rowsOf, useCommercePages} from '@/state/trade/queries/pages'

const {verificationBadge, badgeBatch, verificationStatus, adminVerificationRequests} =
  CREATOR_QUERY_KEYS
const TEN_MINUTES = 600_000
const NO_BADGE = {badge_type: null}

/**
 * For accounts whose badge has to be asked for; the app's own come with their views. So is
 * `useBadgeBatchQuery`.
 */
export const useVerificationBadgeQuery = (did: string | undefined) =>
  useCommerceQuery([verificationBadge, did], () => getVerificationBadge(did!), {
    enabled: !!did,
    staleTime: TEN_MINUTES,
    // Few have one: nothing is drawn for the others' answers.
    until: NO_BADGE,
  })

/** The same people in another order are the same question. */
export function useBadgeBatchQuery(dids: readonly string[]) {
  const sorted = dids.toSorted()
  return useCommerceQuery([badgeBatch, ...sorted], () => batchLookupBadges(sorted), {
    enabled: sorted.length > 0,
    staleTime: TEN_MINUTES,
  })
}

/** How far the own request for a badge is. */
export const useVerificationStatusQuery = () =>
  useCommerceQuery([verificationStatus], () => getVerificationStatus(), {
    isOwn: true,
    refetchOnWindowFocus: 'always',
  })

/** Of one status. For administrators. */
export function useAdminVerificationRequestsQuery(status?: string) {
  const query = useCommercePages(
    [adminVerificationRequests, status],
    cursor => getAdminVerificationRequests({status, cursor, limit: PAGE}),
    {isOwn: true},
  )
  return withMore(query, {requests: rowsOf(query.data, ({requests = []}) => requests)})
}

export const useSubmitVerificationMutation = () =>
  useCommerceMutation(
    createKeyed(async (request: Parameters<typeof submitVerificationRequest>[0]) => {
      const made = await submitVerificationRequest(request)
      // The page goes on with it, also when the network is gone by now.
      queryClient.setQueryData([verificationStatus], made)
      return made
    }, keepIntent('badge')),
    [verificationStatus],
    {waits: true},
  )

export const useReviewVerificationMutation = () =>
  useCommerceMutation(
    createKeyed(reviewVerificationRequest, keepIntent('badge review'), ({id}) => id),
    [adminVerificationRequests],
    {waits: true},
  )
