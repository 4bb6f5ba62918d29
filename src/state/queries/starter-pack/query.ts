/*
 * Reads one starter pack and caches it for five minutes. Without a URI, the query waits until both
 * the DID and the record key are there.
 */
import {useQuery} from '@tanstack/react-query'
import {httpStarterPackUriToAtUri, parseStarterPackUri} from '@/lib/links/starter-pack'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

/** A pack by any of its addresses, or by who made it and its record key. */
export interface StarterPackAddress {
  uri?: string
  did?: string
  rkey?: string
}

export const RQKEY_ROOT = 'starter-pack'

export function RQKEY({uri, did, rkey}: StarterPackAddress) {
  if (!uri || !/^(https|at):\/\//.test(uri)) return [RQKEY_ROOT, did, rkey]
  // Addresses that parse to the same name and record key share one entry, whether they begin with
  // https or at.
  const pack = parseStarterPackUri(uri)
  return [RQKEY_ROOT, pack?.name, pack?.rkey]
}

export function useStarterPackQuery({uri, did, rkey}: StarterPackAddress) {
  const agent = useAgent()
  return useQuery({
    queryKey: RQKEY({uri, did, rkey}),
    queryFn: async () => {
      // A URI wins over the DID and record key when both are given.
      const address = uri
        ? httpStarterPackUriToAtUri(uri)
        : `at://${did}/app.zudi.graph.starterpack/${rkey}`
      if (!address) throw new Error('Not the address of a starter pack')
      const {data} = await agent.call('app.zudi.graph.getStarterPack', {starterPack: address})
      return data.starterPack
    },
    enabled: !!uri || !!(did && rkey),
    staleTime: STALE.MINUTES.FIVE,
  })
}
