import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useEffectEvent} from 'react'
import {getPushPermission} from '@/platform/push'
import {useMirvakPushTokenRegistration} from '@/state/notifications/push/registration'
import {useKeepNotificationPermission} from '@/state/notifications/queries/settings'
import {useSpineSearch} from '@/state/search/search'
import {useSession} from '@/state/session'
import {useIsBehind} from '@/state/shell/layers'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import {offerPushPrePrompt} from './offer'

/** What somebody is about to hear of. */
type About = 'sales' | 'purchases' | 'rides'

/** Offers to turn notifications on, to who sells for example. Whether they are on in the end. */
export function usePushPrePrompt(about: About = 'sales') {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did
  const register = useMirvakPushTokenRegistration()
  const keep = useKeepNotificationPermission()
  const texts = {
    sales: {
      title: t`Hear about orders right away`,
      body: t`Mirvak can tell you when somebody buys, books or writes to you, even when the app is closed.`,
    },
    purchases: {
      title: t`Hear from the seller right away`,
      body: t`Mirvak can tell you when your order is on its way, a booking changes or the seller writes to you, even when the app is closed.`,
    },
    rides: {
      title: t`Hear about rides right away`,
      body: t`Mirvak can tell you when drivers are there for you, and when you can start to drive yourself, even when the app is closed.`,
    },
  }
  return async () => {
    const isOn = await offerPushPrePrompt({
      did,
      register,
      words: {...texts[about], turnOn: t`Turn on notifications`, notNow: t`Not now`},
    })
    // The page behind may say that they are off.
    if (isOn) keep(await getPushPermission())
    return isOn
  }
}

const AFTER_MS = 1200

/** Offers it once the page has been looked at for a moment, and nobody is doing anything else. */
export function useOfferPushSoon(isWanted: boolean, about?: About) {
  const {hasSession} = useSession()
  const isTyping = useSpineSearch(({open}) => open)
  const isBehind = useIsBehind()
  const navigation = useNavigation()
  const ask = usePushPrePrompt(about)
  // The page may have been left just now.
  const offer = useEffectEvent(() => navigation.isFocused() && void ask())
  useWhileInFront(
    () => {
      const timer = setTimeout(offer, AFTER_MS)
      return () => clearTimeout(timer)
    },
    isWanted && hasSession && !isBehind && !isTyping,
  )
}
