import {COUNTRIES} from '@/lib/countries'
import {plainText} from '@/lib/strings/plain'

export interface CountryChoice {
  /** In capitals, as an address holds it. */
  code: string
  label: string
  /** What a search looks through. */
  words: string
}

type Language = keyof (typeof COUNTRIES)[number]['names']

const languageOf = (locale: string): Language =>
  locale === 'ar' || locale === 'fr' ? locale : 'en'

const lists = new Map<Language, CountryChoice[]>()

/** Every country by its name in the app's language. A search finds it by its other names, too. */
export function countryChoices(locale: string): CountryChoice[] {
  const language = languageOf(locale)
  const known = lists.get(language)
  if (known) return known
  const {compare} = new Intl.Collator(language)
  const list = COUNTRIES.map(({code, names}) => ({
    code: code.toUpperCase(),
    label: names[language],
    words: Object.values(names).map(plainText).join('\n'),
  })).sort((a, b) => compare(a.label, b.label))
  lists.set(language, list)
  return list
}

export function countryName(code: string | undefined, locale: string): string {
  const country = COUNTRIES.find(one => one.code === code?.toLowerCase())
  return country?.names[languageOf(locale)] ?? code ?? ''
}

/** The countries that a search is about: first those whose name begins with it. */
export function findCountries(choices: CountryChoice[], typed: string): CountryChoice[] {
  const text = plainText(typed)
  if (!text) return choices
  const begins = (words: string) => words.split('\n').some(name => name.startsWith(text))
  const found = choices.filter(({words}) => words.includes(text))
  return [...found.filter(({words}) => begins(words)), ...found.filter(({words}) => !begins(words))]
}

/** With these first, each once. */
export function withFirst(choices: CountryChoice[], codes: (string | undefined)[]) {
  const first = new Set(codes.map(code => code?.toUpperCase()))
  return [
    ...[...first].flatMap(code => choices.find(one => one.code === code) ?? []),
    ...choices.filter(({code}) => !first.has(code)),
  ]
}
