import {fmtNum} from '@/lib/numbers/short'
import {dateDiff} from '@/lib/strings/time-ago'

/** "25.0K": of a playlist's counts one decimal stands at every size. */
export const formatPlaylistCount = fmtNum

/** "5m ago", in the same letters everywhere. */
export function formatPlaylistAge(since: string, now = Date.now()): string {
  const {value, unit} = dateDiff(since, now, {units: ['week']})
  return `${value}${unit === 'now' ? 'm' : unit[0]} ago`
}
