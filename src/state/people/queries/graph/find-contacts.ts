import {
  type QueryClient,
  skipToken,
  useMutation,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query'
import type {ProfileView} from '@/atproto/lexicon/actor'
import {cachedData, registerProfileFinder} from '@/state/cache/finders'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

const ROOT = 'find-contacts'

interface Found {
  matches: ProfileView[]
}

/** What the network keeps of the account's address book. */
export const findContactsStatusQueryKey = [ROOT, 'status']
/** Whom the last upload has matched, as it answered. */
const answerKey = [ROOT, 'answer']

export function useFindContactsStatusQuery() {
  const agent = useAgent()
  return useQuery({
    queryKey: findContactsStatusQueryKey,
    queryFn: async (): Promise<Found> => (await agent.call('app.zudi.contact.getMatches')).data,
    staleTime: STALE.MINUTES.FIVE,
  })
}

/** Has the network forget the address book. */
export function useRemoveContactsMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: () => agent.call('app.zudi.contact.removeData'),
    onSuccess: () => queryClient.setQueryData<Found>(findContactsStatusQueryKey, {matches: []}),
  })
}

/** Keeps an upload's answer where the shadows find its accounts. */
export function rememberFound(queryClient: QueryClient, matches: ProfileView[]) {
  queryClient.setQueryData<Found>(answerKey, {matches})
  void queryClient.invalidateQueries({queryKey: findContactsStatusQueryKey})
}

/** Holds on to that answer for as long as it is shown. */
export function useHeldAnswer() {
  useQuery<Found>({queryKey: answerKey, queryFn: skipToken})
}

export const findAllProfilesInQueryData = registerProfileFinder(function* (
  queryClient: QueryClient,
  did: string,
): Generator<ProfileView> {
  for (const {matches} of cachedData<Found>(queryClient, ROOT)) {
    yield* matches.filter(profile => profile.did === did)
  }
})
