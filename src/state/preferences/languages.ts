import {createLatest} from '@/base/latest'
import {isRTLLanguage} from '@/locale/direction'
import {type AppLanguage, sanitizeAppLanguageSetting} from '@/locale/helpers'
import {dynamicActivate} from '@/locale/i18n'
import type {LanguagePrefs} from '@/state/persisted'
import * as persisted from '@/state/persisted'
import {createPreference} from './preference'

const MAX_HISTORY = 6

const chosen = createLatest()

interface LanguagePrefsApi {
  setAppLanguage(code: AppLanguage): void
  setPrimaryLanguage(code: string): void
  setContentLanguages(codes: string[]): void
  toggleContentLanguage(code: string): void
  /** Codes joined by ",". */
  setPostLanguage(codes: string): void
  togglePostLanguage(code: string): void
  /** Remembers the languages that a post was written in, newest first. */
  savePostLanguageToHistory(): void
}

/** With the direction of the app's language: every row and every text asks for it. */
const languages = createPreference('languagePrefs', prefs => ({
  prefs,
  isRTL: isRTLLanguage(sanitizeAppLanguageSetting(prefs.appLanguage)),
}))

const toggle = (codes: string[], code: string) =>
  codes.includes(code) ? codes.filter(other => other !== code) : [...codes, code]

function change(next: (now: LanguagePrefs) => Partial<LanguagePrefs>) {
  const now = persisted.get('languagePrefs')
  languages.set({...now, ...next(now)})
}

const api: LanguagePrefsApi = {
  // The page turns round with its new texts, not before them.
  async setAppLanguage(appLanguage) {
    const isWanted = chosen.start()
    await dynamicActivate(appLanguage)
    if (isWanted()) change(() => ({appLanguage}))
  },
  setPrimaryLanguage: primaryLanguage => change(() => ({primaryLanguage})),
  setContentLanguages: contentLanguages => change(() => ({contentLanguages})),
  toggleContentLanguage: code =>
    change(now => ({contentLanguages: toggle(now.contentLanguages, code)})),
  setPostLanguage: postLanguage => change(() => ({postLanguage})),
  togglePostLanguage: code =>
    change(now => ({postLanguage: toggle(toPostLanguages(now.postLanguage), code).join(',')})),
  savePostLanguageToHistory: () =>
    change(({postLanguage, postLanguageHistory: before}) => ({
      postLanguageHistory: [postLanguage, ...before.filter(entry => entry !== postLanguage)]
        .filter(Boolean)
        .slice(0, MAX_HISTORY),
    })),
}

export const useLanguagePrefs = () => languages.useValue().prefs
export const useLanguagePrefsApi = () => api

/** Nobody has to follow it: a change of direction builds every view anew. */
export const useIsLanguageRTL = () => languages.get().isRTL

export function toPostLanguages(postLanguage: string): string[] {
  return postLanguage.split(',').filter(Boolean)
}

/** For requests, outside of views. */
export function getContentLanguages(): string[] {
  return persisted.get('languagePrefs').contentLanguages
}

/** What a new post says that it is written in, if anything. */
export function getPostLanguages(): string[] | undefined {
  const codes = toPostLanguages(persisted.get('languagePrefs').postLanguage)
  return codes.length ? codes : undefined
}

export function getAppLanguageAsContentLanguage(): string {
  return sanitizeAppLanguageSetting(persisted.get('languagePrefs').appLanguage)
}
