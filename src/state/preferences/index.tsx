import type {ReactNode} from 'react'
import {externalEmbeds} from './external-embeds'
import {HiddenPostsProvider} from './hidden-posts'
import {LanguagePrefsProvider} from './languages'
import {createPreference, PreferenceProvider, usePreference, useSetPreference} from './preference'
import {ThemePrefsProvider} from './theme'

export {useExternalEmbedsPrefs, useSetExternalEmbedPref} from './external-embeds'
export {useHiddenPosts, useHiddenPostsApi} from './hidden-posts'
export {useLanguagePrefs, useLanguagePrefsApi} from './languages'
export {useSetThemePrefs, useThemePrefs} from './theme'

const altText = createPreference('requireAltTextEnabled', 'AltTextRequired')
export const useRequireAltTextEnabled = () => usePreference(altText)
export const useSetRequireAltTextEnabled = () => useSetPreference(altText)

const largeAltBadge = createPreference('largeAltBadgeEnabled', 'LargeAltBadge')
export const useLargeAltBadgeEnabled = () => usePreference(largeAltBadge)
export const useSetLargeAltBadgeEnabled = () => useSetPreference(largeAltBadge)

const autoplay = createPreference('disableAutoplay', 'Autoplay', Boolean)
export const useAutoplayDisabled = () => usePreference(autoplay)
export const useSetAutoplayDisabled = () => useSetPreference(autoplay)

const haptics = createPreference('disableHaptics', 'DisableHaptics', Boolean)
export const useHapticsDisabled = () => usePreference(haptics)
export const useSetHapticsDisabled = () => useSetPreference(haptics)

const inAppBrowser = createPreference('useInAppBrowser', 'InAppBrowser')
export const useInAppBrowser = () => usePreference(inAppBrowser)
export const useSetInAppBrowser = () => useSetPreference(inAppBrowser)

const subtitles = createPreference('subtitlesEnabled', 'Subtitles', Boolean)
export const useSubtitlesEnabled = () => usePreference(subtitles)
export const useSetSubtitlesEnabled = () => useSetPreference(subtitles)

const kawaii = createPreference('kawaii', 'Kawaii')

/** Every preference of this phone, for the views below. */
export function Provider({children}: {children: ReactNode}) {
  return (
    <LanguagePrefsProvider>
      <ThemePrefsProvider>
        <PreferenceProvider of={altText}>
          <PreferenceProvider of={largeAltBadge}>
            <PreferenceProvider of={autoplay}>
              <PreferenceProvider of={haptics}>
                <PreferenceProvider of={inAppBrowser}>
                  <PreferenceProvider of={subtitles}>
                    <PreferenceProvider of={kawaii}>
                      <PreferenceProvider of={externalEmbeds}>
                        <HiddenPostsProvider>{children}</HiddenPostsProvider>
                      </PreferenceProvider>
                    </PreferenceProvider>
                  </PreferenceProvider>
                </PreferenceProvider>
              </PreferenceProvider>
            </PreferenceProvider>
          </PreferenceProvider>
        </PreferenceProvider>
      </ThemePrefsProvider>
    </LanguagePrefsProvider>
  )
}
