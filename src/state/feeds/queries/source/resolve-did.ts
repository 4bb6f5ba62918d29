import {type QueryClient, useQuery} from '@tanstack/react-query'
import {parseAtUri} from '@/atproto/ids/at-uri'
import {useUnstableProfileViewCache} from '@/state/people/queries/profile/unstable'
import {STALE} from '@/state/queries'
import {withMore} from '@/state/queries/with-more'
import {useAgent} from '@/state/session'

export const RQKEY = (handle = '') => ['resolved-did', handle]

const isDid = (name: string) => name.startsWith('did:')

/** What a pressed card has left behind of somebody tells their DID before the network does. */
export function useResolveDidQuery(handleOrDid = '') {
  const agent = useAgent()
  const {getUnstableProfile} = useUnstableProfileViewCache()
  return useQuery({
    queryKey: RQKEY(handleOrDid),
    queryFn: async () =>
      isDid(handleOrDid)
        ? handleOrDid
        : (await agent.resolveHandle({handle: handleOrDid})).data.did,
    initialData: () => (isDid(handleOrDid) ? handleOrDid : getUnstableProfile(handleOrDid)?.did),
    staleTime: STALE.HOURS.ONE,
    enabled: Boolean(handleOrDid),
  })
}

/** The same record under its owner's DID, by which all else is asked for. */
export function useResolveUriQuery(uri: string | undefined) {
  const {host = '', collection, rkey} = parseAtUri(uri) ?? {}
  const query = useResolveDidQuery(host)
  const did = query.data
  const data = did ? {did, uri: `at://${did}/${collection}/${rkey}`} : undefined
  return withMore(query, {data})
}

export const precacheResolvedUri = (queryClient: QueryClient, handle: string, did: string) =>
  queryClient.setQueryData(RQKEY(handle), did)
