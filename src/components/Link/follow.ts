import {StackActions} from '@react-navigation/native'
import {IS_GAMES_APP} from '@/env'
import {convertZudiAppUrlIfNeeded} from '@/lib/links/urls'
import {type LinkNavigation, linkHost, type OpenLink, router} from './host'

export type NavigationActionName = 'push' | 'replace' | 'navigate'

interface PressEvent {
  defaultPrevented?: boolean
  isDefaultPrevented?(): boolean
}

interface Destination {
  href: string
  action?: NavigationActionName
  navigation: LinkNavigation
  openLink: OpenLink
  /** Runs before a screen of the app opens, to close what lies over it. */
  close?: () => void
}

const OUTSIDE = ['http', 'mailto', '/robots.txt', '/security.txt', '/.well-known/']

/** Follows a pressed link: out of the app, or to the screen that its path names. */
export function followLink(
  event: PressEvent | undefined,
  {href, action = 'push', navigation, openLink, close}: Destination,
) {
  if (event?.defaultPrevented || event?.isDefaultPrevented?.()) return
  const address = convertZudiAppUrlIfNeeded(href)
  if (OUTSIDE.some(start => address.toLowerCase().startsWith(start))) {
    openLink(address)
    return
  }
  const [name, params] = router.matchPath(address)
  // The games edition has few screens, and none that says so: the browser shows the rest.
  if (IS_GAMES_APP && name === 'NotFound') {
    openLink(address)
    return
  }
  close?.()
  switch (action) {
    case 'push':
      return navigation.dispatch(StackActions.push(name, params))
    case 'replace':
      return navigation.dispatch(StackActions.replace(name, params))
    case 'navigate': {
      const {isAtTabRoot, emitSoftReset} = linkHost()
      if (isAtTabRoot(navigation.getState(), name)) return emitSoftReset()
      return navigation.navigate(name, params, {pop: true})
    }
    default:
      throw new Error('Unsupported navigator action.')
  }
}
