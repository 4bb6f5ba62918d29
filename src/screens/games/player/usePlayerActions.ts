/*
 * Binds messaging and calling to one recipient, each with its own haptic. Both check the edition
 * when pressed, so a caller that shows the buttons anyway does nothing there.
 */
import {IS_GAMES_APP} from '@/env'
import {useCall} from '@/state/calls/context'
import {useOpenChat} from '@/state/messages/useOpenChat'
import {useHaptics} from '@/state/preferences/useHaptics'

/** What one can do towards another player. The games edition has neither. */
export function usePlayerActions(recipientDid: string) {
  const haptics = useHaptics()
  const {initiateCall} = useCall()
  const {openChat} = useOpenChat(recipientDid)
  return {
    message() {
      if (IS_GAMES_APP) return
      haptics('Light')
      openChat()
    },
    call(remoteName: string, remoteAvatar?: string) {
      if (IS_GAMES_APP) return
      haptics('Medium')
      // The recipient goes along twice, as recipientDid and as remoteDid beside the name and
      // avatar.
      const remote = {remoteDid: recipientDid, remoteName, remoteAvatar}
      void initiateCall({recipientDid, callType: 'audio', ...remote})
    },
  }
}
