import {useQueryClient} from '@tanstack/react-query'
import {apiCall, idInPath} from '@/lib/api/mirvak/commerce/request'
import {isRecord} from '@/lib/api/mirvak/wire'
import {UNPOSTED} from '@/lib/studio/nudge'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/queries/commerce/hooks'

const PATH = '/api/v1/ai/brief'
const KEY = ['studio-brief']

async function getBrief(): Promise<unknown[]> {
  const data = await apiCall('GET', PATH)
  return isRecord(data) && Array.isArray(data.items) ? data.items : []
}

/** What the backend has prepared for the seller. */
export const useStudioBriefQuery = (enabled: boolean) =>
  useCommerceQuery(KEY, getBrief, {staleTime: STALE.MINUTES.FIVE, enabled, isOwn: true})

/** Tells that something of the brief was taken up. It is gone from here at once. */
export function useActOnBrief() {
  const queryClient = useQueryClient()
  return (id: string) => {
    queryClient.setQueryData<unknown[]>(KEY, items =>
      items?.filter(item => !isRecord(item) || item.kind !== UNPOSTED),
    )
    // Whether it is noted makes no difference to whoever writes the post.
    apiCall('POST', `${PATH}/${idInPath(id)}/act`).catch(() => {})
  }
}
