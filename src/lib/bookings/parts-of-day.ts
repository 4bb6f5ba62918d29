import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {AvailabilitySlot} from '@/lib/bookings/api/availability'
import {dateFormatIn} from '@/locale/date-format'

const PARTS: {until: number; name: MessageDescriptor}[] = [
  {until: 12, name: msg`Morning`},
  {until: 18, name: msg`Afternoon`},
  {until: 24, name: msg`Evening`},
]

const hourIn = (time: string, timeZone?: string) =>
  Number(
    dateFormatIn(timeZone, 'en-GB', {hour: '2-digit', hourCycle: 'h23'}).format(new Date(time)),
  )

/** The times of a day under the part that each begins in. Parts without any are left out. */
export function partsOfDay<Slot extends Pick<AvailabilitySlot, 'startsAt'>>(
  slots: readonly Slot[],
  timeZone?: string,
): {name: MessageDescriptor; slots: Slot[]}[] {
  const partOf = ({startsAt}: Slot) => {
    const hour = hourIn(startsAt, timeZone)
    return PARTS.find(({until}) => hour < until)
  }
  return PARTS.map(part => ({
    name: part.name,
    slots: slots.filter(slot => partOf(slot) === part),
  })).filter(part => part.slots.length > 0)
}
