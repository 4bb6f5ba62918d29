/** What sellers read and write about money and sales is in one of these. */
export type MessageLang = 'en' | 'fr' | 'ar'

export function messageLang(language?: string | null): MessageLang {
  const [tongue] = (language ?? '').toLowerCase().split(/[-_]/)
  return tongue === 'fr' || tongue === 'ar' ? tongue : 'en'
}

/** For days and times: digits are Latin in every language. */
export const DATE_LOCALES = {en: 'en-GB', fr: 'fr-FR', ar: 'ar-u-nu-latn'} as const

/** Making one is slow on a phone. */
const formatters = new Map<string, Intl.NumberFormat>()

function formatterOf(lang: MessageLang, currency: string, digits: number) {
  const key = `${lang} ${currency} ${digits}`
  const known = formatters.get(key)
  if (known) return known
  const made = new Intl.NumberFormat(`${lang}-u-nu-latn`, {
    style: 'currency',
    currency,
    currencyDisplay: 'code',
    minimumFractionDigits: digits,
    maximumFractionDigits: digits,
  })
  formatters.set(key, made)
  return made
}

/** Whole amounts have no decimals, all others two. */
export function formatMoney(amount: unknown, currency?: string | null, language = 'en'): string {
  const read = typeof amount === 'string' && !amount.trim() ? 0 : Number(amount)
  const value = Number.isFinite(read) ? read : 0
  const lang = messageLang(language)
  const code = (currency ?? '').trim().toUpperCase()
  const digits = Number.isInteger(value) ? 0 : 2
  try {
    return formatterOf(lang, code, digits).format(value)
  } catch {
    const text = value.toFixed(digits)
    return (lang === 'en' ? [code, text] : [text, code]).join('\u00a0')
  }
}
