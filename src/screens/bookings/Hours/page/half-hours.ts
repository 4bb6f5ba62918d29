import type {Times} from '@/lib/bookings/hours'

const ALL = Array.from(
  {length: 48},
  (_, at) => `${String(Math.floor(at / 2)).padStart(2, '0')}:${at % 2 ? '30' : '00'}:00`,
)

/** The half hours that one end of a range can move to without crossing its other end or a neighbour. */
export function halfHours(ranges: readonly Times[], at: number, end: keyof Times): string[] {
  const {startTime, endTime} = ranges[at]
  const before = ranges[at - 1]?.endTime ?? ''
  const after = ranges[at + 1]?.startTime ?? '24:00:00'
  return ALL.filter(time =>
    end === 'startTime' ? time >= before && time < endTime : time > startTime && time <= after,
  )
}
