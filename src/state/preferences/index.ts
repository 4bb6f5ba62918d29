import {createPreference} from './preference'

export {useExternalEmbedsPrefs, useSetExternalEmbedPref} from './external-embeds'
export {useHiddenPosts, useHiddenPostsApi} from './hidden-posts'
export {useLanguagePrefs, useLanguagePrefsApi} from './languages'
export {useSetThemePrefs, useThemePrefs} from './theme'

const altText = createPreference('requireAltTextEnabled')
export const useRequireAltTextEnabled = altText.useValue
export const useSetRequireAltTextEnabled = () => altText.set

const largeAltBadge = createPreference('largeAltBadgeEnabled')
export const useLargeAltBadgeEnabled = largeAltBadge.useValue
export const useSetLargeAltBadgeEnabled = () => largeAltBadge.set

const autoplay = createPreference('disableAutoplay', Boolean)
export const useAutoplayDisabled = autoplay.useValue
export const useSetAutoplayDisabled = () => autoplay.set

const haptics = createPreference('disableHaptics', Boolean)
export const useHapticsDisabled = haptics.useValue
export const useSetHapticsDisabled = () => haptics.set

const inAppBrowser = createPreference('useInAppBrowser')
export const useInAppBrowser = inAppBrowser.useValue
export const useSetInAppBrowser = () => inAppBrowser.set

const subtitles = createPreference('subtitlesEnabled', Boolean)
export const useSubtitlesEnabled = subtitles.useValue
export const useSetSubtitlesEnabled = () => subtitles.set

/** Somebody has signed in on this phone: the starter pack that came with the installation is used. */
const starterPack = createPreference('hasCheckedForStarterPack')
export const useHasCheckedForStarterPack = starterPack.useValue
export const useSetHasCheckedForStarterPack = () => starterPack.set
