import type {ReactNode} from 'react'
import {externalEmbeds} from './external-embeds'
import {HiddenPostsProvider} from './hidden-posts'
import {LanguagePrefsProvider} from './languages'
import {createPreference, PreferencesProvider, usePreference, useSetPreference} from './preference'
import {ThemePrefsProvider} from './theme'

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

const ALL = [
  altText,
  largeAltBadge,
  autoplay,
  haptics,
  inAppBrowser,
  subtitles,
  kawaii,
  externalEmbeds,
]

/** Every preference of this phone, for the views below. */
export function Provider({children}: {children: ReactNode}) {
  return (
    <LanguagePrefsProvider>
      <ThemePrefsProvider>
        <PreferencesProvider of={ALL}>
          <HiddenPostsProvider>{children}</HiddenPostsProvider>
        </PreferencesProvider>
      </ThemePrefsProvider>
    </LanguagePrefsProvider>
  )
}
