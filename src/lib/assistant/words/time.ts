import {dateFromKey, localDateKey} from '@/lib/days'
import {BEGIN, END, tidy} from './counts'
import {dayOf} from './nights'
import {waitOf} from './wait'

const NOW = new RegExp(
  `${BEGIN}(?:right now|now|asap|maintenant|tout de suite|و?(?:الان|دابا|توا))${END}`,
  'u',
)
/** What stands after an hour and says which half of the day is meant. An "h" means the hour as it is. */
const HALF = [
  "(?:h|heures?)?\\s*(?:du matin|du soir|de l'apr[eè]s[- ]midi)",
  "(?:o'clock)?\\s*(?:in the (?:morning|afternoon|evening)|at night)",
  '(?:(?:في|ديال|د) ?ال|ب?ال)?(?:صباح|صبح|مساء|عشيه|ليل)ا?|بعد الظهر',
  '[ap]\\.?m|h',
].join('|')
/** A part of the day, wherever it is said: "tomorrow afternoon at 3". A greeting is none. */
const partOfDay = (latin: string, arabic: string) =>
  new RegExp(`${BEGIN}(?:(?<!good )(?:${latin})|(?:[بف]?ال)?(?:${arabic})ا?(?! الخير))${END}`, 'u')
const MORNING = partOfDay('morning|matin', 'صباح|صبح')
const AFTERNOON = partOfDay('afternoon|evening|apr[eè]s[- ]midi|soir', 'مساء|عشيه|بعد الظهر')
/** By night 12 is midnight, and a small hour is one of the next morning. */
const NIGHT = partOfDay('tonight|this evening|night|ce soir', 'ليله?|هذا المساء')
/** Of the day, and of the evening. */
const FIRST_HOUR = 5
const TIME = new RegExp(
  [
    `(?:${BEGIN}(at|à|الساعه)\\s*)?`,
    `${BEGIN}(\\d{1,2})(?:([:h])(\\d{2}))?`,
    `(?:\\s*(${HALF}))?${END}`,
  ].join(''),
  'gu',
)
const MINUTE = 60_000
/** What has just passed is still meant. */
const GRACE = 5 * MINUTE

export type SaidTime = ({now: true; iso?: undefined} | {iso: string; now?: undefined}) & {
  hit: string
}

/** The time that somebody speaks of, with the words that say so. */
export function atOf(text: string, now: Date): SaidTime | undefined {
  const words = tidy(text)
  // "Dans 2h" is no hour of the clock.
  const wait = waitOf(words)
  if (wait) return {iso: new Date(+now + wait.minutes * MINUTE).toISOString(), hit: wait.hit}
  const [soon] = NOW.exec(words) ?? []
  if (soon) return {now: true, hit: soon}
  // A bare number is no time.
  const said = [...words.matchAll(TIME)].find(([, at, , mark, , half]) => at || mark || half)
  if (!said) return undefined
  const [hit, , hours, , minutes = '0', told = ''] = said
  const day = dayOf(words, now)?.from ?? ''
  const isLater = day > localDateKey(now)
  const from = isLater ? new Date(dateFromKey(day).setHours(FIRST_HOUR)) : now
  const at = timeOf(Number(hours), Number(minutes), halfOf(words, Number(hours), told), from)
  if (!at) return undefined
  const isNextDay = isLater ? NIGHT.test(words) && at.getHours() < FIRST_HOUR : +now - +at > GRACE
  if (isNextDay) at.setDate(at.getDate() + 1)
  return {iso: at.toISOString(), hit: hit.trim()}
}

function halfOf(words: string, hour: number, told: string) {
  if (/^[ap]\.?m/.test(told)) return told.startsWith('a') ? 'am' : 'pm'
  if (MORNING.test(words)) return 'am'
  if (NIGHT.test(words)) return hour >= FIRST_HOUR && hour < 12 ? 'pm' : 'am'
  return AFTERNOON.test(words) ? 'pm' : told
}

/** Without a half of the day it is the first such hour from a time on: at nine in the morning "at 7" is the evening's. */
function timeOf(said: number, minutes: number, half: string, from: Date) {
  let hour = said
  const on = (hours: number) => new Date(from).setHours(hours, minutes, 0, 0)
  if (half === 'pm' && hour < 12) hour += 12
  if (half === 'am' && hour === 12) hour = 0
  const minute = new Date(from).setSeconds(0, 0)
  if (!half && hour < 12 && on(hour) < minute && on(hour + 12) > minute) hour += 12
  return hour > 23 || minutes > 59 ? undefined : new Date(on(hour))
}
