import {AppLanguage, sanitizeAppLanguageSetting} from '@/locale/helpers'
import {get} from '@/state/persisted'

/** The app's language, for code outside views. */
export function resolveAppLanguageCode(): string {
  try {
    return sanitizeAppLanguageSetting(get('languagePrefs')?.appLanguage ?? '').split('-')[0]!
  } catch {
    return AppLanguage.en
  }
}
