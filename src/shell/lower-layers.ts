import {i18n} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {createElement, useEffect} from 'react'
import {tellLeftOut} from '@/atproto/lexicon/read'
import {emptySlots} from '@/base/slot'
import {globalDialogs} from '@/components/Dialog/global'
import {linkHost} from '@/components/Link/host'
import {late} from '@/components/late'
import {isPrivatePlace} from '@/components/open-link/private-place'
import {useLinkWarning, useOpenLink} from '@/components/open-link/useOpenLink'
import {railInUse} from '@/components/theme/breakpoints'
import {IS_DEV} from '@/env'
import {MIRVAK_AGE_POLICY} from '@/lib/age/policy'
import {feedReader} from '@/lib/feeds/api/reader'
import {isScreenPath} from '@/lib/links/urls'
import {logger} from '@/logger'
import {openEmailDialog} from '@/state/account/email/dialog'
import * as adultFlag from '@/state/age/adult-flag'
import {rememberSignUp} from '@/state/age/birth-date'
import {readScreen} from '@/state/analytics/navigation'
import {isConvoOnScreen} from '@/state/messages/current-convo'
import {isSpineInboxOpen} from '@/state/messages/inbox-island/inbox'
import {tellRefusal, tellUnsent} from '@/state/messages/own/refusals'
import {tellCredited} from '@/state/money/store-purchases/tell-credited'
import {getAppLanguageAsContentLanguage, getContentLanguages} from '@/state/preferences/languages'
import {openSigninDialog} from '@/state/session'
import {getSharedPublicAgent} from '@/state/session/agent/agent'
import {
  confirmOtherHost,
  prefetchAgeAssuranceData,
  rememberBirthDate,
} from '@/state/session/agent/create'
import {rememberMirvakIsAdult} from '@/state/session/backend/register'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {emitSoftReset} from '@/state/shell/navigation/events'
import {navigationRef} from '@/state/shell/navigation/ref'
import {tellNoticed} from '@/state/shell/noticed'
import {useIsSettingsRailOpen} from '@/state/shell/page-flags/flags'
import {matchPath} from '@/state/shell/routes/match'
import {getTabState, TabState} from '@/state/shell/routes/state'
import {openable} from '@/state/shell/routes/v1'
import {tasteTexts} from '@/state/shell/taste'
import {joinSpace, startSpace} from '@/state/talks/start'
import {videoStripBar} from '@/state/videos/strip-bar'

// What lower layers ask of higher ones is there as soon as the app's code is.

tellLeftOut.fill((leftOut, of) =>
  logger.info('Records that can’t be read are left out', {leftOut, of}),
)
// Chats, also those in the island that lies over another page.
isPrivatePlace.fill(
  () => isSpineInboxOpen() || /^(Messages|Group|Channel|Broadcast)/.test(readScreen() ?? ''),
)
readScreen.fill(() => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined))
openSigninDialog.fill(() => globalDialogs.signinDialogControl.open())
openEmailDialog.fill(globalDialogs.emailDialogControl.open)
rememberBirthDate.fill(rememberSignUp)
rememberMirvakIsAdult.fill(adultFlag.rememberMirvakIsAdult)

confirmOtherHost.fill(async host => {
  const {askAboutHost} = await import('@/screens/account/Login/accounts/ask-about-host')
  return askAboutHost(host)
})

tellRefusal.fill(async (error, text) => {
  const {showError} = await import('@/components/Toast')
  showError(error, text)
})

tellUnsent.fill(conversation =>
  tellNoticed(i18n._(msg`Your message was not sent`), isConvoOnScreen(conversation), {
    type: 'error',
    duration: 8000,
    action: {
      label: i18n._(msg`Open`),
      press: () => openInFront('MessagesConversation', {conversation}),
    },
  }),
)

tellCredited.fill(async coins => {
  const {show} = await import('@/components/Toast')
  const words = msg`${plural(coins, {one: '# coin was added', other: '# coins were added'})}`
  show(i18n._(words), {type: 'success'})
})

startSpace.fill(async talk => (await import('./talks/doors')).startTalk(talk))
joinSpace.fill(async stream => (await import('./talks/doors')).openTalk(stream))

// The network's age assurance holds in the games edition alone. Whatever happens to it, people can sign in.
prefetchAgeAssuranceData.fill(async context => {
  if (MIRVAK_AGE_POLICY) return
  const network = await import('@/state/age/network-fetch').catch(() => undefined)
  return network?.prefetchAgeAssuranceData(context)
})

const reader = {
  contentLanguages: getContentLanguages,
  appLanguage: getAppLanguageAsContentLanguage,
  publicAgent: getSharedPublicAgent,
  tasteTexts,
}
feedReader.fill(() => reader)

const VideoStripBar = late(() => import('./videos/VideoStripBar'), 'VideoStripBar')
videoStripBar.fill(() => createElement(VideoStripBar))

const host: ReturnType<typeof linkHost> = {
  useNavigation: useNavigationDeduped as never,
  useOpenLink,
  useLinkWarning,
  matchPath: path => openable(...matchPath(path)),
  isAtTabRoot: (state, name) => getTabState(state, name) === TabState.InsideAtRoot,
  emitSoftReset,
}
linkHost.fill(() => host)
isScreenPath.fill(
  path => path !== '/' && !['NotFound', 'WebLink'].includes(host.matchPath(path)[0]),
)

/** The settings' rail of a wide window leaves the side navigation less room. */
export function useRailInUse() {
  const inUse = useIsSettingsRailOpen()
  useEffect(() => railInUse.set(inUse), [inUse])
}

/** By then the first screen stands, and the modules that it needs have made their slots. */
const FIRST_SCREEN_MS = 4000

/** Lends the layers below what only the mounted app can do, and names what nobody lends them. */
export function useLowerLayers() {
  useEffect(() => {
    if (!IS_DEV) return
    const name = () => logger.debug(`Empty slots: ${emptySlots().join(', ')}`)
    const timer = setTimeout(name, FIRST_SCREEN_MS)
    return () => clearTimeout(timer)
  }, [])
}
