import type {QueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {cachedData, registerProfileFinder} from '@/state/cache/finders'
import {findInLists} from './list'

const ROOT = 'network-convo'

export const RQKEY = (convoId: string) => [ROOT, convoId]

/** A conversation of the network's chat that is at hand needs not be waited for. */
export const precacheConvoQuery = (queryClient: QueryClient, convo: ConvoView) =>
  void queryClient.setQueryData(RQKEY(convo.id), convo)

/** As a list or an earlier visit knew it. */
export const findNetworkConvo = (
  queryClient: QueryClient,
  convoId: string,
): ConvoView | undefined =>
  queryClient.getQueryData<ConvoView>(RQKEY(convoId)) ?? findInLists(queryClient, convoId)

export const findAllProfilesInQueryData = registerProfileFinder(function* (
  queryClient: QueryClient,
  did: string,
) {
  for (const {members} of cachedData<ConvoView>(queryClient, ROOT)) {
    for (const member of members) if (member.did === did) yield member as AnyProfileView
  }
})
