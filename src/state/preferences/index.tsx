import type {ReactNode} from 'react'
import {externalEmbeds} from './external-embeds'
import {hiddenPosts} from './hidden-posts'
import {LanguagePrefsProvider} from './languages'
import {createPreference, PreferencesProvider, usePreference, useSetPreference} from './preference'
import {colorMode, darkTheme} from './theme'

export {useExternalEmbedsPrefs, useSetExternalEmbedPref} from './external-embeds'
export {useHiddenPosts, useHiddenPostsApi} from './hidden-posts'
export {useLanguagePrefs, useLanguagePrefsApi} from './languages'
export {useSetThemePrefs, useThemePrefs} from './theme'

const altText = createPreference('requireAltTextEnabled')
export const useRequireAltTextEnabled = () => usePreference(altText)
export const useSetRequireAltTextEnabled = () => useSetPreference(altText)

const largeAltBadge = createPreference('largeAltBadgeEnabled')
export const useLargeAltBadgeEnabled = () => usePreference(largeAltBadge)
export const useSetLargeAltBadgeEnabled = () => useSetPreference(largeAltBadge)

const autoplay = createPreference('disableAutoplay', Boolean)
export const useAutoplayDisabled = () => usePreference(autoplay)
export const useSetAutoplayDisabled = () => useSetPreference(autoplay)

const haptics = createPreference('disableHaptics', Boolean)
export const useHapticsDisabled = () => usePreference(haptics)
export const useSetHapticsDisabled = () => useSetPreference(haptics)

const inAppBrowser = createPreference('useInAppBrowser')
export const useInAppBrowser = () => usePreference(inAppBrowser)
export const useSetInAppBrowser = () => useSetPreference(inAppBrowser)

const subtitles = createPreference('subtitlesEnabled', Boolean)
export const useSubtitlesEnabled = () => usePreference(subtitles)
export const useSetSubtitlesEnabled = () => useSetPreference(subtitles)

const kawaii = createPreference('kawaii')

/** Somebody has signed in on this phone: the starter pack that came with the installation is used. */
const starterPack = createPreference('hasCheckedForStarterPack')
export const useHasCheckedForStarterPack = () => usePreference(starterPack)
export const useSetHasCheckedForStarterPack = () => useSetPreference(starterPack)

const ALL = [
  altText,
  largeAltBadge,
  autoplay,
  haptics,
  inAppBrowser,
  subtitles,
  kawaii,
  starterPack,
  externalEmbeds,
  hiddenPosts,
  colorMode,
  darkTheme,
]

/** Every preference of this phone, for the views below. */
export function Provider({children}: {children: ReactNode}) {
  return (
    <LanguagePrefsProvider>
      <PreferencesProvider of={ALL}>{children}</PreferencesProvider>
    </LanguagePrefsProvider>
  )
}
