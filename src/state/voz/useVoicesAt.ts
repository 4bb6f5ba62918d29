import {useEffect} from 'react'
import {peerPref} from '@/state/games/voice/peers'
import type {TableVoice} from '@/state/games/voice/voice'
import {setMutedAt, useMutedAt} from './mutes'

/** Brings the voices of those together who are at a table. Gives whom the player has muted there. */
export function useVoicesAt(
  code: string | undefined,
  people: readonly string[],
  {setPeers}: Pick<TableVoice, 'setPeers'>,
): ReadonlySet<string> {
  const dids = people.join(' ')
  useEffect(() => {
    const here = dids.split(' ').filter(Boolean)
    setPeers(here)
    // Whose voice was turned off at another table is still not heard: it must be seen here, and can be undone.
    if (code) for (const did of here) if (peerPref(did).muted) setMutedAt(code, did, true)
  }, [code, dids, setPeers])
  return useMutedAt(code)
}
