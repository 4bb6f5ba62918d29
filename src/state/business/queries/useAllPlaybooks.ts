import {useQuery} from '@tanstack/react-query'
import {listPlaybooks} from '@/lib/business/api/playbooks'
import {STALE} from '@/state/queries'

/** Every ready-made business, for the names of its kinds. */
export const useAllPlaybooks = (enabled = true) =>
  useQuery({
    queryKey: ['playbooks', 'all'],
    queryFn: () => listPlaybooks(),
    staleTime: STALE.HOURS.ONE,
    enabled,
  })
