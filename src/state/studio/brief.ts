import {useQueryClient} from '@tanstack/react-query'
import {isRecord} from '@/base/values'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/trade/queries/hooks'

const PATH = '/api/v1/ai/brief'
const KEY = ['studio-brief']

/** Taken up here, whether the backend has heard of it or not. */
const taken = new Set<string>()
const isLeft = (item: unknown) => !isRecord(item) || !taken.has(String(item.id))

async function getBrief(): Promise<unknown[]> {
  const data = await apiCall('GET', PATH)
  return isRecord(data) && Array.isArray(data.items) ? data.items.filter(isLeft) : []
}

/** What the backend has prepared for the seller. */
export const useStudioBriefQuery = (enabled: boolean) =>
  useCommerceQuery(KEY, getBrief, {staleTime: STALE.MINUTES.FIVE, enabled, isOwn: true})

/** Tells that something of the brief was taken up. It is gone from here at once. */
export function useActOnBrief() {
  const queryClient = useQueryClient()
  return (id: string) => {
    taken.add(id)
    queryClient.setQueryData<unknown[]>(KEY, items => items?.filter(isLeft))
    // Whether it is noted makes no difference to whoever writes the post.
    apiCall('POST', `${PATH}/${idInPath(id)}/act`).catch(() => {})
  }
}
