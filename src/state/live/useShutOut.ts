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
  const {mutate: remove} = useBlockViewerMutation()
  const removed = useRef(new Set<string>())
  const heard = isHost
    ? [
        ...lines.filter(({kind}) => kind === 'chat').map(({did}) => did),
        ...guests
          .filter(guest => guest.status === 'requested' || isOnStage(guest))
          .map(({guestDid}) => guestDid),
      ]
    : []
  const unwanted = [...new Set(heard)].filter(isBlocked).join(' ')
  useEffect(() => {
    for (const did of unwanted.split(' ').filter(Boolean)) {
      const key = `${streamId} ${did}`
      if (removed.current.has(key)) continue
      removed.current.add(key)
      remove({streamId, did})
    }
  }, [unwanted, streamId, remove])
}
