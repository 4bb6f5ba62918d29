import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import type {TableRecord} from '@/lib/mariass/api/tables'
import {PURSE_RQKEY} from '@/state/games/queries/purse-cache'
import {useKeptTable} from '@/state/mariass/table'

/**
 * The service takes the stakes as a match begins, and pays them out as it ends: the purse is read again.
 * Tells whether the player's own is among them. Who sits down during a match plays for nothing. `undefined`: they may
 * have begun it on another phone.
 */
export function useStakesPaid(table: TableRecord | null, me: string): boolean | undefined {
  const queryClient = useQueryClient()
  const kept = useKeptTable()
  const {code, stake = 0, phase} = table ?? {}
  const isPaid = stake > 0 && (phase === 'playing' || phase === 'over')
  useEffect(() => {
    if (isPaid) void queryClient.invalidateQueries({queryKey: PURSE_RQKEY(me)})
  }, [isPaid, phase, me, queryClient])

  const [match, setMatch] = useState<{code?: string; phase?: string; isMine?: boolean}>({
    code,
    phase,
    isMine: false,
  })
  if (phase !== match.phase || code !== match.code) {
    // Who comes back to a match still has the seat from before, and what was put in for it, or wasn't.
    const isKept = kept?.code === code && !(kept?.playing && kept.stake === 0)
    const wasHere = match.code === code || isKept
    const isSeated = !!table?.seats.some(({person}) => person?.did === me)
    const isKnown = kept?.code === code && (!kept?.playing || kept.stake !== undefined)
    const isUnknown = isSeated && !match.code && !isKnown
    const isMine = isUnknown ? undefined : wasHere && isSeated
    setMatch({code, phase, isMine: phase === 'playing' ? isMine : match.isMine})
  }
  return stake > 0 && match.isMine
}
