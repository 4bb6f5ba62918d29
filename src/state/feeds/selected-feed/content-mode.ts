import {useQuery} from '@tanstack/react-query'
import {fetchWithin} from '@/base/fetch-within'
import {MIRVAK_API_URL} from '@/env'
import {STALE} from '@/state/queries'

interface ContentMode {
  /** "mirvak_only", "open" for the open network alone, or anything else for a mix of both. */
  mode?: string
}

const OWN_ONLY = 'mirvak_only'

export const contentModeQueryKey = ['content-mode']

const fetchContentMode = (): Promise<ContentMode> =>
  fetchWithin(`${MIRVAK_API_URL}/xrpc/app.mirvak.feed.getContentMode`, response =>
    response.ok ? response.json() : {mode: OWN_ONLY},
  )

export function useContentModeQuery() {
  return useQuery({
    queryKey: contentModeQueryKey,
    queryFn: fetchContentMode,
    staleTime: STALE.MINUTES.ONE,
  })
}

export const useContentMode = () => useContentModeQuery().data?.mode || OWN_ONLY
