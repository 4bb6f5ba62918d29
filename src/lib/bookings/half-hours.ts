import {LATEST_CLOSE, type Times} from '@/lib/bookings/hours'
import {twoDigits} from '@/lib/strings/clock'

const ALL = Array.from(
  {length: 48},
  (_, at) => `${twoDigits(Math.floor(at / 2))}:${at % 2 ? '30' : '00'}:00`,
)

/**
 * The half hours that one end of a range can move to without crossing its other end or a neighbour. The last
 * range of a day can end on the next morning.
 */
export function halfHours(ranges: readonly Times[], at: number, end: keyof Times): string[] {
  const {startTime, endTime} = ranges[at]
  const isLast = at === ranges.length - 1
  const endsLater = endTime <= startTime
  const before = ranges[at - 1]?.endTime ?? ''
  const after = ranges[at + 1]?.startTime ?? '24:00:00'
  if (end === 'startTime') {
    return ALL.filter(time => time >= before && (endsLater ? time > endTime : time < endTime))
  }
  const isNextMorning = (time: string) => time <= LATEST_CLOSE && time < ranges[0].startTime
  const sameDay = ALL.filter(time => time > startTime && time <= after)
  return isLast ? [...sameDay, ...ALL.filter(isNextMorning)] : sameDay
}
