import {COUNTRIES} from '@/lib/countries'

/** The currency of each country, by its code; all in small letters. Outside words are looked up in it. */
export const countryCodeToCurrency: Readonly<Record<string, string | undefined>> = Object.assign(
  Object.create(null),
  Object.fromEntries(COUNTRIES.map(({code, currency}) => [code, currency])),
)

/** Other ways to write a country that stand in profiles of stores. */
const readAliases = () =>
  new Map([
    ...COUNTRIES.flatMap(({code, names}) =>
      Object.values(names).map(name => [name.toLowerCase(), code] as const),
    ),
    ['usa', 'us'],
    ['uk', 'gb'],
    ['uae', 'ae'],
    ['turkey', 'tr'],
    ['ivory coast', 'ci'],
    ['السعودية', 'sa'],
    ['الإمارات', 'ae'],
  ])

let aliases: ReturnType<typeof readAliases> | undefined

/** "ma" for "MA", "Morocco" and "Maroc". */
export function codeOfCountry(country = ''): string | undefined {
  const written = country.trim().toLowerCase()
  if (!written || countryCodeToCurrency[written]) return written || undefined
  aliases ??= readAliases()
  return aliases.get(written)
}

/** The currency of a country that is written as a code or a name. */
export const currencyOfCountry = (country?: string): string | undefined =>
  countryCodeToCurrency[codeOfCountry(country) ?? '']?.toUpperCase()
