import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {AvailabilitySlot} from '@/lib/bookings/api/availability'

const PARTS: {until: number; name: MessageDescriptor}[] = [
  {until: 12, name: msg`Morning`},
  {until: 18, name: msg`Afternoon`},
  {until: 24, name: msg`Evening`},
]

/** The times of a day under the part that each begins in. Parts without any are left out. */
export function partsOfDay<Slot extends Pick<AvailabilitySlot, 'startsAt'>>(
  slots: readonly Slot[],
): {name: MessageDescriptor; slots: Slot[]}[] {
  const partOf = ({startsAt}: Slot) => {
    const hour = new Date(startsAt).getHours()
    return PARTS.find(({until}) => hour < until)
  }
  return PARTS.map(part => ({
    name: part.name,
    slots: slots.filter(slot => partOf(slot) === part),
  })).filter(part => part.slots.length > 0)
}
