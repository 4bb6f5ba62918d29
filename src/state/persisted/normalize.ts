import {normalizeLanguageTagToTwoLetterCode} from '@/locale/helpers'
import {logger} from '@/logger'
import type {LanguagePrefs, PersistedState} from './schema'

const code = normalizeLanguageTagToTwoLetterCode
const unique = (codes: string[]) => [...new Set(codes)]

const codesOf = (list: string) => list.split(',').map(code).filter(Boolean).join(',')

/** A copy whose languages are plain codes, each named once. */
export function normalizeData(record: PersistedState): PersistedState {
  const data = {...record}
  try {
    const prefs: LanguagePrefs = {...data.languagePrefs}
    prefs.primaryLanguage = code(prefs.primaryLanguage)
    prefs.contentLanguages = unique(prefs.contentLanguages.map(code))
    prefs.postLanguage = codesOf(prefs.postLanguage)
    prefs.postLanguageHistory = unique(prefs.postLanguageHistory.map(codesOf))
    data.languagePrefs = prefs
  } catch (e) {
    logger.error('persisted state: failed to normalize language prefs', {safeMessage: String(e)})
  }
  return data
}
