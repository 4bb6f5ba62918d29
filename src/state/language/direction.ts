import {isRTLLanguage} from '@/locale/direction'
import {sanitizeAppLanguageSetting} from '@/locale/helpers'
import {useLanguagePrefs} from '@/state/preferences'

/** Whether the app's language is written from right to left: every row with a reading order asks. */
export function useRTL(): boolean {
  return isRTLLanguage(sanitizeAppLanguageSetting(useLanguagePrefs().appLanguage))
}
