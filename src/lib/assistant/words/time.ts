import {BEGIN, END, tidy} from './counts'

const NOW = new RegExp(
  `${BEGIN}(?:right now|now|asap|maintenant|tout de suite)${END}|الان|دابا|توا`,
  'u',
)
const TIME = new RegExp(
  [
    `(?:${BEGIN}(at|à|الساعه)\\s*)?`,
    `${BEGIN}(\\d{1,2})(?:([:h])(\\d{2}))?`,
    `(?:\\s*(am|pm|h|صباحا|مساء))?${END}`,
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
  const [hit, , hours, , minutes = '0', half] = said
  const at = timeOf(Number(hours), Number(minutes), half, now)
  return at && {iso: at.toISOString(), hit: hit.trim()}
}

function timeOf(said: number, minutes: number, half: string | undefined, now: Date) {
  let hour = said
  const on = (hours: number) => {
    const time = new Date(now)
    time.setHours(hours, minutes, 0, 0)
    return time
  }
  if ((half === 'pm' || half === 'مساء') && hour < 12) hour += 12
  if ((half === 'am' || half === 'صباحا') && hour === 12) hour = 0
  // At nine in the morning, "at 7" is the evening's.
  const minute = new Date(now).setSeconds(0, 0)
  if (!half && hour < 12 && +on(hour) < minute && +on(hour + 12) > minute) hour += 12
  if (hour > 23 || minutes > 59) return undefined
  const time = on(hour)
  if (+now - +time > GRACE) time.setDate(time.getDate() + 1)
  return time
}
