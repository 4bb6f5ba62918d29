import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef} from 'react'
import {Pressable, ScrollView, type ScrollViewInstance, StyleSheet, View} from 'react-native'
import Svg, {Path} from 'react-native-svg'
import {isRecord, textOrNull} from '@/base/values'
import {customerOf, whenOf} from '@/components/bookings/booking-row/details'
import {presentStatus, statusLabel} from '@/components/bookings/booking-row/status'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTextScale, useTheme} from '@/components/theme'
import type {Booking, BookingStatus} from '@/lib/bookings/api/record'
import {type Buffers, DAY_END, freeFrom, type Placed} from '@/lib/bookings/calendar'
import {nextSlot} from '@/lib/bookings/filters'
import {dateFromKey} from '@/lib/days'
import {agreedOf, peopleOf} from '@/lib/orders/agreed'
import {readHourCycle} from '@/platform/locales'
import {NowIndicator} from './NowIndicator'

const HOUR = 64
const HOURS_WIDTH = 42
const HOURS_GAP = 12
/** Up to here the hours grow with the letters, and their column with them. */
const MOST_SCALE = 1.3
/** Room above the first hour's line for its name. */
const HEAD = 10
/** Where somebody is booked, others may still be free: an hour can be tapped beside it. */
const BESIDE = 28
/** What still can be tapped and read. */
const LEAST = 24
/** From here on a booking has room for two lines, and for three. */
const TWO_LINES = 44
const THREE_LINES = 58
/** Several who come together have the rest of it for their names. */
const LINE = 20
/** What is still to be done with some of them colours them all. */
const DUE: readonly BookingStatus[] = ['pending_confirmation', 'in_progress', 'confirmed']

interface Props {
  day: string
  hourStart: number
  hourEnd: number
  placed: readonly Placed<Booking>[]
  buffers: ReadonlyMap<string, Buffers>
  /** Only on today. */
  now?: Date
  pickedKey?: string
  bottom: number
  onPick: (key: string) => void
  /** An hour was tapped. Without it nobody may write a booking down. */
  onHour?: (startsAt: Date) => void
}

/** A day by its hours, with who comes when. */
export function DayGrid(props: Props) {
  const {day, hourStart, hourEnd, placed, buffers, now, pickedKey, bottom, onPick, onHour} = props
  const {t, i18n} = useLingui()
  const {row, atStart, atEnd, textEnd} = useReading()
  const {atoms} = useTheme()
  const hoursWidth = HOURS_WIDTH * Math.min(Math.max(useTextScale(), 1), MOST_SCALE)
  const linesAt = hoursWidth + HOURS_GAP
  const scroll = useRef<ScrollViewInstance>(null)
  const yOf = (minutes: number) => HEAD + ((minutes - hourStart * 60) / 60) * HOUR
  const minute = now && now.getHours() * 60 + now.getMinutes()
  const hasNow = minute !== undefined && minute >= hourStart * 60 && minute <= hourEnd * 60
  const firstAt = hasNow ? minute - 60 : (placed[0]?.start ?? hourStart * 60) - 30

  const toFirst = useEffectEvent(() => {
    scroll.current?.scrollTo({y: Math.max(0, yOf(firstAt)), animated: false})
  })
  // Once for each day: the page is the reader's from then on.
  useEffect(() => toFirst(), [day, hourStart])

  const scrolled = useRef(0)
  /** What is told of a booking takes room from the grid: the booking itself must not go under it. */
  const keepPicked = (height: number) => {
    const picked = placed.find(({key}) => key === pickedKey)
    if (!picked) return
    const top = yOf(picked.start)
    if (top + LEAST > scrolled.current + height) scroll.current?.scrollTo({y: top - HEAD})
  }

  const hourCycle = readHourCycle()
  const clock = {hour: 'numeric', hourCycle} as const
  const hours = Array.from({length: hourEnd - hourStart + 1}, (_, at) => hourStart + at)
  return (
    <ScrollView
      ref={scroll}
      testID="dayGrid"
      style={a.flex_1}
      contentContainerStyle={[a.px_lg, {paddingBottom: bottom}]}
      scrollEventThrottle={100}
      onScroll={({nativeEvent}) => {
        scrolled.current = nativeEvent.contentOffset.y
      }}
      onLayout={({nativeEvent}) => keepPicked(nativeEvent.layout.height)}
    >
      <View style={{height: HEAD * 2 + (hourEnd - hourStart) * HOUR}}>
        {hours.map(hour => (
          <View
            key={hour}
            style={[row, a.absolute, a.align_center, styles.hour, {top: yOf(hour * 60) - HEAD}]}
          >
            <Text
              numberOfLines={1}
              maxFontSizeMultiplier={MOST_SCALE}
              style={[
                a.text_xs,
                a.tabular,
                textEnd,
                atoms.text_contrast_medium,
                {width: hoursWidth},
              ]}
            >
              {i18n.date(new Date(2024, 0, 1, hour), clock)}
            </Text>
            <View style={{width: HOURS_GAP}} />
            <View style={[a.flex_1, styles.line, atoms.border_contrast_low]} />
          </View>
        ))}
        {onHour &&
          hours.slice(0, -1).map(hour => {
            const at = timeIn(day, Math.max(freeFrom(placed, hour), minute ?? 0))
            // An hour that is over can't be booked.
            if (minute !== undefined && minute >= hour * 60 + 60) return null
            return (
              <Pressable
                key={hour}
                testID={`hour-${hour}`}
                role="button"
                accessibilityLabel={i18n.date(at, {hour: 'numeric', minute: 'numeric', hourCycle})}
                accessibilityHint={t`Writes down a booking for this time`}
                onPress={() => onHour(at)}
                style={({pressed}) => [
                  a.absolute,
                  a.rounded_sm,
                  {top: yOf(hour * 60), height: HOUR},
                  atStart(linesAt),
                  atEnd(0),
                  pressed && atoms.bg_contrast_50,
                ]}
              />
            )
          })}
        <View style={[styles.blocks, atStart(linesAt), atEnd(onHour ? BESIDE : 0)]}>
          {placed.map(one => (
            <Block
              key={one.key}
              placed={one}
              yOf={minutes => yOf(Math.min(Math.max(minutes, hourStart * 60), hourEnd * 60))}
              buffers={buffers.get(one.bookings[0].serviceId)}
              isPicked={one.key === pickedKey}
              onPress={() => onPick(one.key)}
            />
          ))}
        </View>
        {now && hasNow && (
          <View
            style={[
              a.absolute,
              a.pointer_events_none,
              styles.now,
              {top: yOf(minute) - HEAD},
              atStart(linesAt - 4),
              atEnd(0),
            ]}
          >
            <NowIndicator at={now} />
          </View>
        )}
      </View>
    </ScrollView>
  )
}

/** By the phone's clock, as the grid shows it. */
function timeIn(day: string, minutes: number): Date {
  const time = dateFromKey(day)
  time.setHours(0, minutes, 0, 0)
  return nextSlot(time)
}

interface BlockProps {
  placed: Placed<Booking>
  yOf: (minutes: number) => number
  buffers?: Buffers
  isPicked: boolean
  onPress: () => void
}

function Block({placed, yOf, buffers, isPicked, onPress}: BlockProps) {
  const {t, i18n} = useLingui()
  const theme = useTheme()
  const {listed, inLine, row, atStart, borderStart, textStart} = useReading()
  const named = useNamed()
  const {bookings, start, end, column, columns} = placed
  const [booking] = bookings
  const statuses = [...new Set(bookings.map(({status}) => status))]
  const status = DUE.find(one => statuses.includes(one)) ?? booking.status
  const {badge} = presentStatus(status, theme, t)
  const names = bookings.map(one => customerOf(one, i18n))
  const count = bookings.reduce((sum, one) => sum + peopleOf(one), 0)
  const many = names.length > 1 && t`${plural(count, {one: '# person', other: '# people'})}`
  const customer = many ? inLine(many, ...names) : names[0]
  const when = whenOf(booking, false, i18n)
  const agreed = agreedOf(booking, i18n)
  const people = many ? undefined : agreed.find(({key}) => key === 'people')
  const title = inLine(booking.serviceTitle, people && named(people.label, people.text))
  const person = agreed.find(({key}) => key === 'with')?.text
  const color = colorOf(booking)
  const top = yOf(start)
  const height = Math.max(LEAST, yOf(end) - top - 2)
  const isHigh = height > TWO_LINES
  const isHighest = height > THREE_LINES
  const linesOfNames = many && isHighest ? 1 + Math.floor((height - THREE_LINES) / LINE) : 1
  const place = [a.absolute, {width: `${100 / columns}%`}, atStart(`${(100 * column) / columns}%`)]
  const {before = 0, after = 0} = buffers ?? {}
  const pause = (from: number, minutes: number) =>
    minutes > 0 && (
      <View style={[...place, a.pr_2xs, {top: yOf(from), height: yOf(from + minutes) - yOf(from)}]}>
        <Hatch />
      </View>
    )
  return (
    <>
      {start > 0 && pause(start - before, before)}
      {end < DAY_END && pause(end, after)}
      <View style={[...place, a.pr_2xs, {top, height}]}>
        <Pressable
          role="button"
          testID={`block-${booking.id}`}
          accessibilityLabel={listed([
            when,
            many,
            ...names,
            person,
            title,
            ...statuses.map(one => statusLabel(one, t)),
          ])}
          aria-selected={isPicked}
          aria-pressed={isPicked}
          onPress={onPress}
          style={({pressed}) => [
            a.flex_1,
            a.overflow_hidden,
            a.rounded_sm,
            theme.atoms.bg,
            isPicked && {outlineWidth: 2, outlineStyle: 'solid', outlineColor: badge.color},
            pressed && {opacity: 0.7},
          ]}
        >
          <View
            style={[
              a.flex_1,
              a.px_sm,
              a.py_2xs,
              {backgroundColor: badge.bg, borderColor: badge.color},
              borderStart(3),
            ]}
          >
            <View style={[row, a.align_center, a.gap_xs]}>
              {color && (
                <View style={[styles.dot, many && styles.atFirst, {backgroundColor: color}]} />
              )}
              <Text
                emoji
                numberOfLines={linesOfNames}
                style={[a.flex_1, a.text_sm, a.font_semi_bold, textStart, {color: badge.color}]}
              >
                {isHigh ? customer : inLine(customer, person)}
              </Text>
            </View>
            {isHighest && !!person && (
              <Text emoji numberOfLines={1} style={[a.text_xs, textStart]}>
                {person}
              </Text>
            )}
            {isHigh && (
              <Text
                emoji
                numberOfLines={isHighest && !person ? 2 : 1}
                style={[a.text_xs, textStart]}
              >
                {isHighest ? title : inLine(person, title)}
              </Text>
            )}
          </View>
        </Pressable>
      </View>
    </>
  )
}

/** By which a member of the team marks what is theirs. */
function colorOf({resources}: Booking): string | null {
  const [first] = Array.isArray(resources) ? resources : []
  return isRecord(first) ? textOrNull(first.color) : null
}

const STEP = 8
const WIDE = 400
const HIGH = 240
const LINES = Array.from(
  {length: (WIDE + HIGH) / STEP},
  (_, at) => `M${at * STEP - HIGH} ${HIGH}l${HIGH} ${-HIGH}`,
).join('')

/** Time that is kept free around a booking. */
function Hatch() {
  const {palette} = useTheme()
  return (
    <View style={[a.flex_1, a.overflow_hidden, a.rounded_xs]}>
      <Svg width={WIDE} height={HIGH}>
        <Path d={LINES} stroke={palette.contrast_200} strokeWidth={1} />
      </Svg>
    </View>
  )
}

const styles = StyleSheet.create({
  hour: {left: 0, right: 0, height: 20},
  // The hours below it can be tapped.
  blocks: {position: 'absolute', top: 0, bottom: 0, pointerEvents: 'box-none'},
  line: {borderBottomWidth: StyleSheet.hairlineWidth},
  dot: {width: 8, height: 8, borderRadius: 4},
  atFirst: {alignSelf: 'flex-start', marginTop: 6},
  now: {height: 20, justifyContent: 'center'},
})
