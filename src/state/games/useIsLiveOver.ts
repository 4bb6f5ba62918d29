import type {WaitingInvite} from '@/lib/games/invites'
import {useStreamQuery} from '@/state/live/queries/streams'

/** Nobody is led to a live that has ended since its invite was sent. */
export function useIsLiveOver({invite}: WaitingInvite): boolean {
  const {data} = useStreamQuery(invite.to === 'live' ? invite.streamId : undefined)
  return data?.stream?.status === 'ended'
}
