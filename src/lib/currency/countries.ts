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

/** The currency of a country that is written as a code or a name. */
export function currencyOfCountry(country = ''): string | undefined {
  const written = country.trim().toLowerCase()
  const known = countryCodeToCurrency[written]
  if (known || !written) return known?.toUpperCase()
  aliases ??= readAliases()
  return countryCodeToCurrency[aliases.get(written) ?? '']?.toUpperCase()
}
