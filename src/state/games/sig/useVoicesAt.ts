import {useEffect, useRef} from 'react'
import type {TableVoice} from '@/state/voice/voice'
import {useMutedAt} from './mutes'

/** Brings the voices of those together who are at a table. Gives whom the player has muted there. */
export function useVoicesAt(
  code: string | undefined,
  people: readonly string[],
  {setPeers, mutePeer}: Pick<TableVoice, 'setPeers' | 'mutePeer'>,
): ReadonlySet<string> {
  const dids = people.join(' ')
  useEffect(() => setPeers(dids.split(' ').filter(Boolean)), [dids, setPeers])

  const muted = useMutedAt(code)
  const wasMuted = useRef<ReadonlySet<string>>(new Set())
  useEffect(() => {
    for (const did of new Set([...muted, ...wasMuted.current])) {
      if (muted.has(did) !== wasMuted.current.has(did)) mutePeer(did, muted.has(did))
    }
    wasMuted.current = muted
  }, [muted, mutePeer])
  return muted
}
