import {useLingui} from '@lingui/react/macro'
import {OpenDayPicker} from '@/components/bookings/pick-time/OpenDayPicker'
import {SlotPicker} from '@/components/bookings/pick-time/SlotPicker'
import {StayDays} from '@/components/bookings/pick-time/StayDays'
import {isFreeAt} from '@/lib/bookings/api/availability'
import {FormPart} from './FormPart'
import type {Form} from './useBookForm'

/** The day and the hour, or the first and the last day. */
export function When({form}: {form: Form}) {
  const {t} = useLingui()
  const {archetype, errors, at, isQuote, days, draft, change} = form
  const {bookingUnit: unit} = archetype
  const {from, to} = draft
  return (
    <FormPart
      title={unit === 'slot' ? t`Day and time` : t`Dates`}
      optional={isQuote && unit === 'slot'}
      error={errors.time && t(errors.time)}
      onLayout={at('time')}
    >
      {unit === 'slot' ? (
        <DayAndTime form={form} />
      ) : (
        <StayDays unit={unit} days={days} from={from} to={to} change={change} />
      )}
    </FormPart>
  )
}

function DayAndTime({form}: {form: Form}) {
  const {service, draft, times, zone, asksForTimes, change, reveal} = form
  const {timeZone} = zone
  const {day, slot, resourceId} = draft
  // Whoever wants somebody in particular sees when that person is free.
  const free = resourceId ? times.data?.filter(one => isFreeAt(one, resourceId)) : times.data
  const pickDay = (next: string) => {
    change({day: next, slot: undefined})
    reveal('time')
  }
  return (
    <>
      <OpenDayPicker
        serviceId={service.id}
        resourceId={resourceId}
        day={day}
        timeZone={timeZone}
        enabled={asksForTimes}
        onPick={pickDay}
      />
      {day && (
        <SlotPicker
          query={{...times, data: free}}
          value={slot}
          {...zone}
          onPick={({startsAt}) => change({slot: startsAt})}
        />
      )}
    </>
  )
}
