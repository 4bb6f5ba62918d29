import {useEffect, useRef} from 'react'
import {isOnStage} from '@/lib/live/api/streaming/guests'
import {useBlockViewerMutation} from '@/state/live/queries/chat'
import {useStreamGuestsQuery} from '@/state/live/queries/guests'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import type {RoomLine} from './lines'

/**
 * Removes from an own live whom its host blocks, once they write or want to talk. The block alone doesn't keep
 * them out.
 */
export function useShutOut(streamId = '', isHost: boolean, lines: readonly RoomLine[]) {
  const isBlocked = useIsBlocked()
  const {data: guests = []} = useStreamGuestsQuery(isHost ? streamId : undefined)
  const {mutateAsync: remove} = useBlockViewerMutation()
  const removed = useRef(new Set<string>())
  const heard = isHost
    ? [
        ...lines.filter(({kind}) => kind === 'chat'),
        ...guests
          .filter(guest => guest.status === 'requested' || isOnStage(guest))
          .map(({guestDid, status}) => ({did: guestDid, id: status})),
      ]
    : []
  const unwanted = heard.filter(({did}) => isBlocked(did))
  // Whoever could not be removed is heard again: with each new line it is tried anew.
  const said = unwanted.map(({did, id}) => `${did} ${id}`).join()
  useEffect(() => {
    // Whom the host has welcomed again can be blocked a second time.
    const still = new Set(unwanted.map(({did}) => `${streamId} ${did}`))
    for (const key of removed.current) if (!still.has(key)) removed.current.delete(key)
    for (const {did} of unwanted) {
      const key = `${streamId} ${did}`
      if (removed.current.has(key)) continue
      removed.current.add(key)
      remove({streamId, did}).catch(() => removed.current.delete(key))
    }
  }, [said, streamId, remove])
}
