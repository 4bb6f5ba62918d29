import type {QueryClient} from '@tanstack/react-query'
import type {Output} from '@/atproto/lexicon/methods'
import {findInPages, usePagedQuery} from '@/state/queries/paged'

const ROOT = 'actor-starter-packs'
export const RQKEY = (did: string) => [ROOT, did]

/** The starter packs that an account made. */
export function useActorStarterPacksQuery(did = '', {enabled = true}: {enabled?: boolean} = {}) {
  return usePagedQuery(
    RQKEY(did),
    async (agent, cursor) => {
      const {data} = await agent.call('app.zudi.graph.getActorStarterPacks', {
        actor: did,
        limit: 30,
        cursor,
      })
      // Only a view that says what it is can be drawn before the whole has loaded.
      const $type = 'app.zudi.graph.defs#starterPackViewBasic' as const
      return {data: {...data, starterPacks: data.starterPacks.map(pack => ({...pack, $type}))}}
    },
    {enabled: enabled && did !== ''},
  )
}

export const invalidateActorStarterPacksQuery = ({
  queryClient,
  did,
}: {
  queryClient: QueryClient
  did: string
}) => queryClient.invalidateQueries({queryKey: RQKEY(did)})

export const findAllProfilesInQueryData = findInPages<
  Output<'app.zudi.graph.getActorStarterPacks'>
>(ROOT, ({starterPacks}) => starterPacks.map(({creator}) => creator))
