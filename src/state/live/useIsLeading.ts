import {mayKeepOrder} from '@/lib/live/rights'
import {useModeratorsQuery} from '@/state/live/queries/chat'
import {useSession} from '@/state/session'

/** Whether one is the host, or somebody whom the host trusts with the room. */
export function useIsLeading(streamId: string | undefined, isHost: boolean) {
  const did = useSession().currentAccount?.did
  const {data: moderators = []} = useModeratorsQuery(streamId)
  return mayKeepOrder(did, isHost, moderators)
}
