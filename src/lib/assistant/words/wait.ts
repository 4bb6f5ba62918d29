import {BEGIN, COUNT, END, readCount} from './counts'

/** In minutes. */
const UNITS = (
  [
    [1, 'mins?|mn|minutes?|دقيقه|دقايق'],
    [15, "quarter of an hour|quarts? d'heure|ربع ساعه"],
    [30, 'half an hour|demi-heure|نصف? ساعه'],
    [60, 'h|hours?|heures?|ساعه|ساعات'],
    [120, 'ساعت[يا]ن'],
  ] as const
).map(([minutes, words]) => {
  const more = '(?:\\s*(\\d{2})|( and a half| et demie| ونصف?))?'
  const pattern = `${BEGIN}(?:in|within|dans|d'ici|بعد|خلال|من دابا)\\s+(?:an?\\s+|${COUNT}\\s*)?(?:${words})${more}${END}`
  return [minutes, new RegExp(pattern, 'u')] as const
})
const LONGEST = 7 * 24 * 60

/** In how many minutes something is to be: "in half an hour", "dans 1h30". */
export function waitOf(words: string) {
  for (const [unit, pattern] of UNITS) {
    const [hit, count = 'one', more = '0', half] = pattern.exec(words) ?? []
    const minutes = readCount(count) * unit + Number(more) + (half ? 30 : 0)
    if (hit && minutes <= LONGEST) return {minutes, hit}
  }
  return undefined
}
