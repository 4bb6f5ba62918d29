/** What sellers read and write about money and sales is in one of these. */
export type MessageLang = 'en' | 'fr' | 'ar'

export function messageLang(language?: string | null): MessageLang {
  const [tongue] = (language ?? '').toLowerCase().split(/[-_]/)
  return tongue === 'fr' || tongue === 'ar' ? tongue : 'en'
}

/** For days and times: digits are Latin in every language. */
export const DATE_LOCALES = {en: 'en-GB', fr: 'fr-FR', ar: 'ar-u-nu-latn'} as const

/** Whole amounts have no decimals, all others two. */
export function formatMoney(amount: unknown, currency?: string | null, language = 'en'): string {
  const read = typeof amount === 'string' && !amount.trim() ? 0 : Number(amount)
  const value = Number.isFinite(read) ? read : 0
  const lang = messageLang(language)
  const code = (currency ?? '').trim().toUpperCase()
  const digits = Number.isInteger(value) ? 0 : 2
  try {
    return new Intl.NumberFormat(`${lang}-u-nu-latn`, {
      ...{style: 'currency', currency: code, currencyDisplay: 'code'},
      ...{minimumFractionDigits: digits, maximumFractionDigits: digits},
    }).format(value)
  } catch {
    const text = value.toFixed(digits)
    return (lang === 'en' ? [code, text] : [text, code]).join('\u00a0')
  }
}
