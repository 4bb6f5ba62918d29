import {useQuery} from '@tanstack/react-query'
import {AtUri} from '@/atproto/ids/at-uri'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

/** The same address with the author's DID, by which lists of a record are asked for; none until it is known. */
export function useRecordByDid(uri: string) {
  const agent = useAgent()
  const {host, collection, rkey} = new AtUri(uri)
  const isKnown = host.startsWith('did:')
  const query = useQuery({
    queryKey: ['resolved-did', host],
    queryFn: async () => (await agent.resolveHandle({handle: host})).data.did,
    staleTime: STALE.MINUTES.FIVE,
    enabled: !isKnown,
  })
  const did = isKnown ? host : query.data
  return {uri: did && `at://${did}/${collection}/${rkey}`, error: query.error, retry: query.refetch}
}
