import {type QueryClient, useQuery} from '@tanstack/react-query'
import type {LabelerViewDetailed} from '@/atproto/lexicon/labeler'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'

export const RQKEY = (did: string) => ['labeler-info', did]

/** What an account that labels says of its service. */
export function useLabelerInfoQuery({did, enabled = true}: {did: string; enabled?: boolean}) {
  const agent = useAgent()
  return useQuery({
    queryKey: RQKEY(did),
    queryFn: async () => {
      const input = {dids: [did], detailed: true}
      const {data} = await agent.call('app.zudi.labeler.getServices', input)
      const [view] = data.views
      if (!view) throw new Error('Labeler not found')
      return view as LabelerViewDetailed
    },
    enabled: enabled && !!did,
    staleTime: STALE.MINUTES.FIVE,
  })
}

/** Whoever opens the profile again finds the own like there, and can't give a second one. */
export function storeLabelerLike(queryClient: QueryClient, did: string, like: string | undefined) {
  queryClient.setQueryData<LabelerViewDetailed>(RQKEY(did), labeler => {
    if (!labeler) return labeler
    const likeCount = Math.max(0, (labeler.likeCount ?? 0) + (like ? 1 : -1))
    return {...labeler, likeCount, viewer: {...labeler.viewer, like}}
  })
}
