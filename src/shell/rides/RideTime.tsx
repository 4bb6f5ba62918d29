import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Calendar} from '@/components/bookings/pick-time/Calendar'
import {HalfHours} from '@/components/bookings/pick-time/HalfHours'
import {atoms as a} from '@/components/theme'
import {formatBookingTime} from '@/lib/bookings/when'
import {localDateKey, shiftKey} from '@/lib/days'
import {dayAndTimeOf, nearestTime, timesOn} from '@/lib/rides/later'
import {RIDE_DAYS} from '@/lib/rides/limits'
import {useTickEveryMinute} from '@/state/device/tick'

interface Props {
  value: Date
  onChange: (time: Date) => void
}

const hourOf = (time: string) => time.slice(0, 2)

/** A day and a time at which the driver comes. */
export function RideTime({value, onChange}: Props) {
  const {i18n} = useLingui()
  const now = new Date(useTickEveryMinute())
  const today = localDateKey(now)
  const [day, time] = dayAndTimeOf(value)
  const times = timesOn(day, now)
  const hours = [...new Set(times.map(hourOf))].map(hour => `${hour}:00`)
  const inHour = times.filter(one => hourOf(one) === hourOf(time))
  const change = (nextDay: string, wanted: string) => {
    const next = nearestTime(timesOn(nextDay, now), wanted)
    if (next) onChange(new Date(`${nextDay}T${next}`))
  }
  const write = (one: string) => formatBookingTime(`${day}T${one}`, i18n.locale)
  return (
    <View testID="rideTime" style={a.gap_sm}>
      <Calendar
        // The day ends in a few minutes.
        first={timesOn(today, now).length ? today : shiftKey(today, 1)}
        last={shiftKey(today, RIDE_DAYS)}
        from={day}
        onPick={next => change(next, time)}
      />
      <HalfHours
        key={`${day} hours`}
        times={hours}
        chosen={`${hourOf(time)}:00`}
        write={write}
        onPick={hour => change(day, hourOf(hour) + time.slice(2))}
      />
      <HalfHours
        key={`${day} ${hourOf(time)}`}
        times={inHour}
        chosen={time}
        write={write}
        onPick={next => change(day, next)}
      />
    </View>
  )
}
