import {LANGUAGES} from './languages'

export enum AppLanguage {
  en = 'en',
  fr = 'fr',
  ar = 'ar',
}

/** The languages that the app speaks, each by its own name. */
export const APP_LANGUAGES: {code2: AppLanguage; name: string}[] = [
  {code2: AppLanguage.en, name: 'English'},
  {code2: AppLanguage.fr, name: 'Français'},
  {code2: AppLanguage.ar, name: 'العربية'},
]

export function isAppLanguage(code: string): code is AppLanguage {
  return APP_LANGUAGES.some(({code2}) => code2 === code)
}

/** How a language writes its dates: in English, too, the day stands before the month. */
export const dateLocale = (language: string) => (language === AppLanguage.en ? 'en-GB' : language)

/** The language subtag of a BCP 47 tag ("pt" of "pt-BR"), or the text itself when it is no tag. */
export function normalizeLanguageTagToTwoLetterCode(tag: string): string {
  const subtag = /^([a-z]{2,3}|[a-z]{5,8})(-[a-z0-9]{1,8})*$/i.exec(tag)?.[1]
  return subtag?.toLowerCase() ?? tag
}

/** Takes a stored setting for what it means: a regional form for its language, the unknown for English. */
export function sanitizeAppLanguageSetting(setting = ''): AppLanguage {
  // Nearly always it is one of them, and every row asks.
  if (isAppLanguage(setting)) return setting
  const code = normalizeLanguageTagToTwoLetterCode(setting)
  return isAppLanguage(code) ? code : AppLanguage.en
}

/** `post` is a post view; the languages stand in the record that its author wrote. */
export function isPostInLanguage(post: {record: unknown}, codes: readonly string[]): boolean {
  const langs = (post.record as {langs?: unknown} | undefined)?.langs
  if (!Array.isArray(langs)) return false
  return langs.some(
    tag => typeof tag === 'string' && codes.includes(normalizeLanguageTagToTwoLetterCode(tag)),
  )
}

export function getTranslatorLink(text: string, language: string): string {
  const [to, words] = [language, text].map(encodeURIComponent)
  return `https://translate.google.com/?sl=auto&tl=${to}&text=${words}`
}

export function code3ToCode2Strict(code3: string): string | undefined {
  return LANGUAGES.find(language => language.code3 === code3)?.code2
}
