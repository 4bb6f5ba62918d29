import {useLingui} from '@lingui/react/macro'
import {useMirvakPushTokenRegistration} from '@/state/push/registration'
import {useSession} from '@/state/session'
import {offerPushPrePrompt} from './offer'

/** Offers to turn notifications on, to who sells for example. Whether they are on in the end. */
export function usePushPrePrompt() {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did
  const register = useMirvakPushTokenRegistration()
  return () =>
    offerPushPrePrompt({
      did,
      register,
      words: {
        title: t`Hear about orders right away`,
        body: t`Mirvak can tell you when somebody buys, books or writes to you, even when the app is closed.`,
        turnOn: t`Turn on notifications`,
        notNow: t`Not now`,
      },
    })
}
