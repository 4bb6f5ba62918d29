import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {createSlot} from '@/base/slot'
import {useDialogContext} from '@/components/Dialog/context'
import {globalDialogs} from '@/components/Dialog/global'
import {useTheme} from '@/components/theme'
import {openInAppBrowser, openOutside} from '@/platform/links'
import {useAnalytics} from '@/state/analytics/analytics'
import * as persisted from '@/state/persisted'
import {type Means, open} from './open'
import {isPrivatePlace} from './private-place'

interface DoubtfulLink {
  href: string
  displayText: string
}

/** Without a mounted app (a view on its own) addresses simply open. */
export const linkMeans = createSlot<[], Means & {warn(link: DoubtfulLink): void}>('linkMeans', {
  readChoice: () => false,
  record() {},
  askForChoice() {},
  openInApp: openOutside,
  openOutside,
  tellFailure() {},
  warn() {},
})

/**
 * Gives what opens every address outside the app's screens: `openLink(url, overridePresentation,
 * shouldProxy)`. Every post has links: so this follows nothing that changes while the app runs.
 */
export function useOpenLink() {
  const {isWithinDialog, close} = useDialogContext()
  return (url: string, overridePresentation?: boolean, shouldProxy?: boolean): Promise<void> => {
    const means = linkMeans()
    // One sheet at a time: the question comes when the dialog around the link has gone.
    const askForChoice = (address: string) =>
      isWithinDialog ? close(() => means.askForChoice(address)) : means.askForChoice(address)
    const options = {override: overridePresentation, shouldProxy}
    return open(url, options, {...means, askForChoice})
  }
}

/** Gives the question that stands between a misleading text and the address behind it. */
export function useLinkWarning() {
  const {isWithinDialog, close} = useDialogContext()
  return (link: DoubtfulLink) =>
    isWithinDialog ? close(() => linkMeans().warn(link)) : linkMeans().warn(link)
}

/** Mounted once: lends the links what only the running app has. */
export function useLinkMeans() {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const {atoms, palette} = useTheme()
  const means = useEffectEvent((): ReturnType<typeof linkMeans> => {
    const colors = {toolbar: atoms.bg.backgroundColor, controls: palette.primary_500}
    return {
      readChoice: () => persisted.get('useInAppBrowser'),
      record: (event, payload) => void (isPrivatePlace() || metric(event, payload)),
      askForChoice: globalDialogs.inAppBrowserConsentControl.open,
      openInApp: address => openInAppBrowser(address, colors),
      openOutside,
      async tellFailure() {
        const {show} = await import('@/components/Toast')
        show(t`This link can’t be opened here`, {type: 'error'})
      },
      warn: globalDialogs.linkWarningDialogControl.open,
    }
  })
  useEffect(() => linkMeans.fill(() => means()), [])
}
