import {BEGIN, END, tidy} from './counts'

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
const LATE = /p\.?m|soir|midi|afternoon|evening|مساء|عشيه|ظهر/u
const EARLY = /a\.?m|matin|morning|صباح|صبح/u
/** By night, wherever it is said, 12 is midnight, and a small hour is one of the next morning. */
const NIGHT = new RegExp(
  `${BEGIN}(?:tonight|this evening|at night|ce soir|الليله|هذا المساء|(?:ب?ال)?ليلا?)${END}`,
  'u',
)
const FIRST_OF_EVENING = 5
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

/** The time of day that somebody speaks of, with the words that say so. */
export function atOf(text: string, now: Date): SaidTime | undefined {
  const words = tidy(text)
  const [soon] = NOW.exec(words) ?? []
  if (soon) return {now: true, hit: soon}
  // A bare number is no time.
  const said = [...words.matchAll(TIME)].find(([, at, , mark, , half]) => at || mark || half)
  if (!said) return undefined
  const [hit, , hours, , minutes = '0', told = ''] = said
  const hour = Number(hours)
  const isNight = NIGHT.test(words) && !LATE.test(told) && !EARLY.test(told)
  const byNight = hour >= FIRST_OF_EVENING && hour < 12 ? 'pm' : 'am'
  const at = timeOf(hour, Number(minutes), isNight ? byNight : told, now)
  return at && {iso: at.toISOString(), hit: hit.trim()}
}

function timeOf(said: number, minutes: number, half: string, now: Date) {
  let hour = said
  const on = (hours: number) => {
    const time = new Date(now)
    time.setHours(hours, minutes, 0, 0)
    return time
  }
  if (LATE.test(half) && hour < 12) hour += 12
  if (EARLY.test(half) && hour === 12) hour = 0
  // At nine in the morning, "at 7" is the evening's.
  const minute = new Date(now).setSeconds(0, 0)
  if (!half && hour < 12 && +on(hour) < minute && +on(hour + 12) > minute) hour += 12
  if (hour > 23 || minutes > 59) return undefined
  const time = on(hour)
  if (+now - +time > GRACE) time.setDate(time.getDate() + 1)
  return time
}
