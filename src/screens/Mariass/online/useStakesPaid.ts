import {useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import type {TableRecord} from '@/lib/api/mirvak/mariass/tables'
import {PURSE_RQKEY} from '@/state/queries/games/purse-cache'

/** The service takes the stakes as a match begins, and pays them out as it ends: the purse is read again. */
export function useStakesPaid(table: TableRecord | null, me: string) {
  const queryClient = useQueryClient()
  const {stake = 0, phase} = table ?? {}
  const isPaid = stake > 0 && (phase === 'playing' || phase === 'over')
  useEffect(() => {
    if (isPaid) void queryClient.invalidateQueries({queryKey: PURSE_RQKEY(me)})
  }, [isPaid, phase, me, queryClient])
}
