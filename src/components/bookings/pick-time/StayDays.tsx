import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {LoadError} from '@/components/List/LoadError'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {MOST_DAYS} from '@/lib/bookings/limits'
import {pickDay, type Span, type SpanRules} from '@/lib/bookings/month'
import type {FreeDays} from '@/state/bookings/useFreeDays'
import {Calendar} from './Calendar'

interface Props extends Span {
  unit: SpanRules['unit']
  days: FreeDays
  change: (span: Span) => void
}

/** The first and the last day of a booking by the day or the night. */
export function StayDays({unit, days, from: wanted, to, change}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {data, isError, refetch, first, last, isFull} = days
  // Whoever comes for a day that is full by now has chosen none yet.
  const from = wanted && !to && data && isFull(wanted) ? undefined : wanted
  const isNight = unit === 'night'

  const onPickStayDay = (day: string) => {
    const {refusal, ...span} = pickDay({from, to}, day, {unit, mostDays: MOST_DAYS, isFull})
    change({from: span.from, to: span.to})
    if (refusal === 'too-long') {
      Toast.show(t`That is too long: ${MOST_DAYS} days at most.`, {type: 'warning'})
    }
    if (refusal === 'crosses-full') {
      Toast.show(t`One of the days in between is already booked.`, {type: 'warning'})
    }
  }
  // Somebody may leave on a day that is full.
  const canEndOn = (day: string) => isNight && !!from && !to && day > from
  if (!data && isError) {
    return (
      <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
        <LoadError
          variant="row"
          sentence={t`The free days could not be loaded.`}
          onRetry={() => void refetch()}
        />
      </View>
    )
  }
  const next =
    !from || to
      ? undefined
      : isNight
        ? t`Now the day you leave.`
        : t`Now the last day. For a single one, tap it again.`
  return (
    <View style={[a.gap_sm, !data && {opacity: 0.5}]}>
      <Calendar
        first={first}
        last={last}
        from={from}
        to={to}
        isClosed={day => !data || (isFull(day) && !canEndOn(day))}
        isFull={day => !!data && first <= day && day <= last && isFull(day)}
        onPick={onPickStayDay}
      />
      {!!next && (
        <Text accessibilityLiveRegion="polite" style={[a.text_sm, atoms.text_contrast_medium]}>
          {next}
        </Text>
      )}
    </View>
  )
}
