/** What guides speak. Older applications carry the English names in place of the codes. */
const LANGUAGES = {
  ar: 'Arabic',
  hassaniya: 'Hassaniya',
  tzm: 'Tamazight',
  fr: 'French',
  en: 'English',
  es: 'Spanish',
  de: 'German',
  it: 'Italian',
  pt: 'Portuguese',
} as const

export type GuideLanguage = keyof typeof LANGUAGES
export const GUIDE_LANGUAGES = Object.keys(LANGUAGES) as GuideLanguage[]

export const codeOfLanguage = (text: string): string =>
  GUIDE_LANGUAGES.find(code => LANGUAGES[code].toLowerCase() === text.toLowerCase()) ?? text
