import {useQueryClient} from '@tanstack/react-query'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {type GuestStatus, isOnStage, type LiveGuest} from '@/lib/live/api/streaming/guests'
import {useLeaveAsGuestMutation, useStreamGuestsQuery} from '@/state/live/queries/guests'
import {GUESTS_RQKEY} from '@/state/live/queries/keys'
import {useSession} from '@/state/session'

/** The live in which somebody said that they want to talk. Nobody is heard without having said so. */
export const wishesToTalk = createStore<string | undefined>(undefined)
registerAccountReset('wish to talk in a live', () => wishesToTalk.set(undefined))

/** Where one stands among the guests of a live, and how to show at once what one has just asked for. */
export function useOwnPlace(streamId: string) {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did ?? ''
  const {data: guests} = useStreamGuestsQuery(streamId)
  const own = guests?.find(({guestDid}) => guestDid === did)
  const show = async (status: GuestStatus) => {
    const queryKey = GUESTS_RQKEY(streamId)
    // An older answer must not take it back.
    await queryClient.cancelQueries({queryKey})
    queryClient.setQueryData<LiveGuest[]>(queryKey, (all = []) => [
      ...all.filter(({guestDid}) => guestDid !== did),
      {guestDid: did, status},
    ])
  }
  const ask = () => queryClient.invalidateQueries({queryKey: GUESTS_RQKEY(streamId)})
  const {mutateAsync: leaveAsGuest} = useLeaveAsGuestMutation()
  /** Off the stage, or the hand down. Where the backend doesn't hear of it, its list says so. */
  const leave = async () => {
    await show('left')
    await leaveAsGuest({streamId, guestDid: did}).catch(ask)
  }
  return {did, status: own?.status, isOn: !!own && isOnStage(own), show, ask, leave}
}
