import {dateFormatIn} from '@/locale/date-format'
import {AppPluralRules} from '@/locale/plurals'
import {DATE_LOCALES, type MessageLang, messageLang} from './message-language'
import {beginsAt, type Sale} from './sale'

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

/** How many nights or days a booking has. Nothing for a time. */
export function lengthOf({unit, unitCount}: Pick<Sale, 'unit' | 'unitCount'>, language: string) {
  if (unitCount === null || (unit !== 'night' && unit !== 'day')) return
  return lengthText(messageLang(language), unit, unitCount)
}

const DAY = {weekday: 'short', day: 'numeric', month: 'short'} as const
const TIME = {hour: '2-digit', minute: '2-digit', hourCycle: 'h23'} as const
const TIME_AND_ZONE = {...TIME, timeZoneName: 'short'} as const

/**
 * When a booking is: its day with the time, or with how long it lasts. By the clocks of this phone, if no
 * zone is given.
 */
export function whenText(
  language: string | null | undefined,
  at: string,
  timezone?: string | null,
  unit?: string | null,
  unitCount?: unknown,
  time: Intl.DateTimeFormatOptions = TIME,
): string {
  const start = new Date(at)
  if (Number.isNaN(start.getTime())) return at
  const lang = messageLang(language)
  const write = (parts: Intl.DateTimeFormatOptions) =>
    dateFormatIn(timezone, DATE_LOCALES[lang], parts).format(start)
  const separator = lang === 'ar' ? '\u060c ' : ', '
  if (unit !== 'night' && unit !== 'day') return write(DAY) + separator + write(time)
  const count = Number(unitCount)
  const length = Number.isFinite(count) ? Math.max(1, Math.trunc(count)) : 1
  return write(DAY) + separator + lengthText(lang, unit, length)
}

/** The time at the seller's place, as a buyer reads it: one whose own clocks show another is told whose it is. */
export function whenForBuyer(lang: MessageLang, sale: Sale, placeZone?: string): string {
  const {at, day, timezone, unit, unitCount} = sale
  if (day) return whenText(lang, beginsAt(sale), null, unit, unitCount)
  const text = whenText(lang, at, placeZone, unit, unitCount)
  if (text === whenText(lang, at, timezone, unit, unitCount)) return text
  return whenText(lang, at, placeZone, unit, unitCount, TIME_AND_ZONE)
}
