import {AppPluralRules} from '@/locale/plurals'
import {DATE_LOCALES, type MessageLang, messageLang} from './language'

type Forms = {[form in Intl.LDMLPluralRule]?: string} & {other: string}

/** "#" is the count. Arabic has a word of its own for one and for two. */
const LENGTHS: Record<MessageLang, {night: Forms; day: Forms}> = {
  en: {night: {one: '# night', other: '# nights'}, day: {one: '# day', other: '# days'}},
  fr: {night: {one: '# nuit', other: '# nuits'}, day: {one: '# jour', other: '# jours'}},
  ar: {
    night: {one: 'ليلة واحدة', two: 'ليلتان', few: '# ليالٍ', other: '# ليلة'},
    day: {one: 'يوم واحد', two: 'يومان', few: '# أيام', many: '# يومًا', other: '# يوم'},
  },
}

const lengthText = (lang: MessageLang, unit: 'night' | 'day', count: number) => {
  const forms = LENGTHS[lang][unit]
  const text = forms[new AppPluralRules(lang).select(count)] ?? forms.other
  return text.replace('#', String(count))
}

/** Making one is slow on a phone. */
const formatters = new Map<string, Intl.DateTimeFormat>()

function formatterOf(locale: string, parts: Intl.DateTimeFormatOptions, timeZone?: string) {
  const key = [locale, timeZone, ...Object.keys(parts)].join(' ')
  let formatter = formatters.get(key)
  if (!formatter) {
    try {
      formatter = new Intl.DateTimeFormat(locale, {...parts, timeZone})
    } catch {
      // A zone that this phone doesn't know: its own will do.
      formatter = new Intl.DateTimeFormat(locale, parts)
    }
    formatters.set(key, formatter)
  }
  return formatter
}

const DAY = {weekday: 'short', day: 'numeric', month: 'short'} as const
const TIME = {hour: '2-digit', minute: '2-digit', hourCycle: 'h23'} as const

/** When a booking is: its day with the time, or with how long it lasts. */
export function whenText(
  language: string | null | undefined,
  at: string,
  timezone?: string | null,
  unit?: string | null,
  unitCount?: unknown,
): string {
  const start = new Date(at)
  if (Number.isNaN(start.getTime())) return at
  const lang = messageLang(language)
  const write = (parts: Intl.DateTimeFormatOptions) =>
    formatterOf(DATE_LOCALES[lang], parts, timezone || undefined).format(start)
  const separator = lang === 'ar' ? '\u060c ' : ', '
  if (unit !== 'night' && unit !== 'day') return write(DAY) + separator + write(TIME)
  const count = Number(unitCount)
  const length = Number.isFinite(count) ? Math.max(1, Math.trunc(count)) : 1
  return write(DAY) + separator + lengthText(lang, unit, length)
}
