import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import {useGuestSettingsQuery, useRequestToJoinMutation} from '@/state/live/queries/guests'
import * as Toast from '@/state/shell/toasts'
import {useOwnPlace, wishesToTalk} from './own-place'

/** Asks the host to let one talk, and takes that back. */
export function useHand(streamId: string) {
  const {status, isOn, show, ask, leave} = useOwnPlace(streamId)
  const {mutateAsync: requestToJoin} = useRequestToJoinMutation()
  const {data: settings} = useGuestSettingsQuery(streamId)
  const {isBusy, once} = useOnce()
  const isRaised = status === 'requested'

  const press = async () => {
    // The host has let them speak before: their own word is all that is missing.
    if (isOn) return wishesToTalk.set(streamId)
    wishesToTalk.set(isRaised ? undefined : streamId)
    if (isRaised) return leave()
    await show('requested')
    await attempt(
      () => requestToJoin({streamId}),
      error => {
        wishesToTalk.set(undefined)
        Toast.showError(error)
        void ask()
      },
    )
  }
  const isAllowed = isRaised || settings?.guestRequestsEnabled !== false
  return {isRaised, isAllowed, isBusy, press: () => once(press)}
}

/** Whoever talks along stops, and is a listener again. */
export function useOffStage(streamId: string, closeMic: () => void) {
  const {leave} = useOwnPlace(streamId)
  return () => {
    wishesToTalk.set(undefined)
    closeMic()
    return leave()
  }
}
