import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateCounterClockwise'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP, RADIUS} from '@/components/kit/tokens'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AvailabilitySlot} from '@/lib/bookings/api/availability'
import {partsOfDay} from '@/lib/bookings/parts-of-day'
import {formatBookingTime} from '@/lib/bookings/when'
import {announce} from '@/platform/accessibility'
import {ZoneNote} from './ZoneNote'

interface Props {
  /** What the day was asked for. */
  query: {
    data?: AvailabilitySlot[]
    isError: boolean
    refetch: () => Promise<unknown>
  }
  /** The start of the time that is chosen. */
  value?: string
  /** Whose clocks the times go by; the phone's without it. */
  timeZone?: string
  /** Nobody knows the clocks of the place. */
  isPhones?: boolean
  onPick: (slot: AvailabilitySlot) => void
}

/** The times at which a day still has room. */
export function SlotPicker({query, value, timeZone, isPhones, onPick}: Props) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const {data: slots, isError, refetch} = query
  const day = slots?.[0]?.startsAt.slice(0, 10)
  const tell = useEffectEvent(() => !value && announce(t`Choose a time.`))
  // They come up below the whole calendar. The day's times grow fewer by themselves: nobody is told of that.
  useEffect(() => {
    if (day) tell()
  }, [day])
  if (!slots) {
    return isError ? <TryAgain onPress={() => void refetch()} /> : <Placeholders />
  }
  if (!slots.length) {
    return (
      <Text
        accessibilityLiveRegion="polite"
        style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}
      >
        {t`Nothing is free on this day. Please try another one.`}
      </Text>
    )
  }
  return (
    <View style={a.gap_lg}>
      {/* The calendar may show another month by now, or have left the screen. */}
      <Text style={[a.text_md, a.font_semi_bold]}>
        {i18n.date(slots[0].startsAt, {...DAY, timeZone})}
      </Text>
      {timeZone && (
        <ZoneNote
          timeZone={timeZone}
          at={slots.map(({startsAt}) => startsAt)}
          isPhones={isPhones}
        />
      )}
      {partsOfDay(slots, timeZone).map(part => (
        <View key={part.name.id} style={a.gap_sm}>
          <Text style={[a.text_sm, a.font_medium, atoms.text_contrast_medium]}>{t(part.name)}</Text>
          <View style={[row, a.flex_wrap, a.gap_sm]}>
            {part.slots.map(slot => (
              <Time
                key={slot.startsAt}
                startsAt={slot.startsAt}
                timeZone={timeZone}
                isChosen={slot.startsAt === value}
                onPress={() => onPick(slot)}
              />
            ))}
            {/* The last row keeps the measures of those above it. */}
            {Array.from({length: (3 - (part.slots.length % 3)) % 3}, (_, index) => (
              <View key={index} style={styles.seat} />
            ))}
          </View>
        </View>
      ))}
    </View>
  )
}

interface TimeProps {
  startsAt: string
  timeZone?: string
  isChosen: boolean
  onPress: () => void
}

const DAY = {weekday: 'long', month: 'short', day: 'numeric'} as const

function Time({startsAt, timeZone, isChosen, onPress}: TimeProps) {
  const {listed} = useReading()
  const {i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const time = formatBookingTime(startsAt, i18n.locale, timeZone)
  return (
    <Pressable
      role="button"
      accessibilityLabel={listed([time, i18n.date(startsAt, {...DAY, timeZone})])}
      aria-selected={isChosen}
      onPress={onPress}
      style={({pressed}) => [
        styles.seat,
        styles.time,
        atoms.border_contrast_low,
        isChosen && {borderColor: palette.primary_500, backgroundColor: palette.primary_50},
        pressed && {opacity: 0.6},
      ]}
    >
      <Text
        numberOfLines={1}
        style={[
          a.text_md,
          a.tabular,
          isChosen ? [a.font_bold, {color: palette.primary_600}] : a.font_medium,
        ]}
      >
        {time}
      </Text>
    </Pressable>
  )
}

function TryAgain({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {atoms, palette} = useTheme()
  return (
    <View accessibilityLiveRegion="polite">
      <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
        {t`The free times could not be loaded.`}
      </Text>
      <Pressable
        role="button"
        accessibilityLabel={t`Try again`}
        onPress={onPress}
        style={({pressed}) => [
          row,
          a.align_center,
          a.gap_sm,
          {minHeight: MIN_TAP},
          pressed && {opacity: 0.6},
        ]}
      >
        <Again size="sm" fill={palette.primary_600} />
        <Text style={[a.text_md, a.font_semi_bold, {color: palette.primary_600}]}>
          {t`Try again`}
        </Text>
      </Pressable>
    </View>
  )
}

function Placeholders() {
  const {t} = useLingui()
  const {row} = useReading()
  return (
    <View accessible accessibilityLabel={t`Loading`} style={[row, a.flex_wrap, a.gap_sm]}>
      {Array.from({length: 6}, (_, index) => (
        <View key={index} style={styles.seat}>
          <LoadingPlaceholder width="100%" height={MIN_TAP} style={{borderRadius: RADIUS.thumb}} />
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  seat: {flexBasis: '31%', flexGrow: 1},
  time: {
    minHeight: MIN_TAP,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: RADIUS.thumb,
  },
})
