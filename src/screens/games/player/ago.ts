import {type DateDiff, dateDiff} from '@/lib/strings/time-ago'

/** How long ago a game was played, to the nearest minute, hour or day; a minute at least. */
export function agoOf(last: number | undefined, now: number): DateDiff | undefined {
  if (!last) return
  const diff = dateDiff(last, now, {units: [], whole: Math.round})
  return diff.unit === 'now' ? {unit: 'minute', value: 1} : diff
}
