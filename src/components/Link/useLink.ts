import type {GestureResponderEvent} from 'react-native'
import {
  convertZudiAppUrlIfNeeded,
  isRelativeUrl,
  isZudiRSSUrl,
  linkRequiresWarning,
} from '@/lib/links/urls'
import {closeFloating} from '@/state/shell/navigation/floating'
import {followLink, type NavigationActionName} from './follow'
import {linkHost} from './host'

type PressHandler = (event: GestureResponderEvent) => void

export interface Destination {
  /** A path of the app, a full address, or "#" for a link that only runs its handler. */
  to: string
  action?: NavigationActionName
  /** Runs first; `event.preventDefault()` keeps the link from opening anything. */
  onPress?: PressHandler
  onLongPress?: PressHandler
  shouldProxy?: boolean
  /** The browser inside the app (true) or the phone's own (false), whatever the user's choice. */
  overridePresentation?: boolean
  disableMismatchWarning?: boolean
}

const OUTSIDE = /^(https?|mailto):/i

const isPrevented = (event: GestureResponderEvent) =>
  event.defaultPrevented || event.isDefaultPrevented?.()

/** What a pressed link does. `displayText` is what the user reads: it must not name another site. */
export function useLink({
  to,
  displayText,
  action = 'push',
  onPress,
  onLongPress,
  shouldProxy,
  overridePresentation,
  disableMismatchWarning = false,
}: Destination & {displayText: string}) {
  const host = linkHost()
  const navigation = host.useNavigation()
  const openLink = host.useOpenLink()
  const warn = host.useLinkWarning()
  const href = convertZudiAppUrlIfNeeded(to)
  const isExternal = OUTSIDE.test(href)

  const follow = (event: GestureResponderEvent) => {
    onPress?.(event)
    if (isPrevented(event) || href === '' || href === '#') return
    const misleads = displayText !== '' && linkRequiresWarning(to, displayText)
    if (isExternal && misleads && !disableMismatchWarning) return warn({href: to, displayText})
    const open = (url: string) => openLink(url, overridePresentation, shouldProxy)
    // No screen shows a feed for readers. What may not leave the app is refused there, with a word.
    if (!isRelativeUrl(href) || isZudiRSSUrl(href)) return void open(href)
    followLink(event, {
      href,
      action,
      navigation,
      openLink: open,
      close: () => closeFloating('step'),
    })
  }
  return {href, isExternal, onPress: follow, onLongPress}
}
