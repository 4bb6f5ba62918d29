import {type QueryClient, useQuery} from '@tanstack/react-query'
import type {StarterPack, StarterPackView, StarterPackViewBasic} from '@/atproto/lexicon/graph'
import {validate} from '@/atproto/lexicon/validate'
import {
  createStarterPackUri,
  httpStarterPackUriToAtUri,
  parseStarterPackUri,
} from '@/lib/links/starter-pack'
import {isBasicView, isRecord, isView} from '@/lib/records/starter-pack'
import {cachedData, registerProfileFinder} from '@/state/cache/finders'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

/** A pack by any of its addresses, or by who made it and its record key. */
interface StarterPackAddress {
  uri?: string
  did?: string
  rkey?: string
}

export const RQKEY_ROOT = 'starter-pack'

export function RQKEY({uri, did, rkey}: StarterPackAddress) {
  if (!uri || !/^(https|at):\/\//.test(uri)) return [RQKEY_ROOT, did, rkey]
  const pack = parseStarterPackUri(uri)
  return [RQKEY_ROOT, pack?.name, pack?.rkey]
}

export function useStarterPackQuery({uri, did, rkey}: StarterPackAddress) {
  const agent = useAgent()
  return useQuery({
    queryKey: RQKEY({uri, did, rkey}),
    queryFn: async () => {
      const starterPack = uri
        ? httpStarterPackUriToAtUri(uri)
        : createStarterPackUri({did: did ?? '', rkey: rkey ?? ''})
      if (!starterPack) throw new Error('Not the address of a starter pack')
      return (await agent.call('app.zudi.graph.getStarterPack', {starterPack})).data.starterPack
    },
    enabled: !!uri || !!(did && rkey),
    staleTime: STALE.MINUTES.FIVE,
  })
}

export const invalidateStarterPack = ({
  queryClient,
  did,
  rkey,
}: {
  queryClient: QueryClient
  did: string
  rkey: string
}) => queryClient.invalidateQueries({queryKey: [RQKEY_ROOT, did, rkey]})

/** A pack that was seen elsewhere has its screen drawn at once. */
export function precacheStarterPack(
  queryClient: QueryClient,
  view: StarterPackView | StarterPackViewBasic,
) {
  if (!isRecord(view.record)) return
  const queryKey = RQKEY({uri: view.uri})
  if (isView(view)) {
    queryClient.setQueryData<StarterPackView>(queryKey, view)
    return
  }
  // What was read whole is more than a basic view tells.
  if (!isBasicView(view) || queryClient.getQueryData(queryKey)) return
  const record = validate('app.zudi.graph.starterpack', view.record)
  if (!record.success) return
  queryClient.setQueryData<StarterPackView>(queryKey, fromBasic(view, record.value))
  void queryClient.invalidateQueries({queryKey, refetchType: 'none'})
}

/** A pack without its feeds: the record tells their addresses alone. */
const fromBasic = (view: StarterPackViewBasic, {list, name}: StarterPack): StarterPackView => ({
  ...view,
  $type: 'app.zudi.graph.defs#starterPackView',
  list: {uri: list, cid: '', name, purpose: 'app.zudi.graph.defs#referencelist'},
})

export const findAllProfilesInQueryData = registerProfileFinder(function* (queryClient, did) {
  for (const {creator, listItemsSample = []} of cachedData<StarterPackView>(
    queryClient,
    RQKEY_ROOT,
  )) {
    for (const person of [creator, ...listItemsSample.map(({subject}) => subject)]) {
      if (person.did === did) yield person
    }
  }
})
