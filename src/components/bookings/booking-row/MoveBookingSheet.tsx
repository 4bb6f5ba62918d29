import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {isRecord} from '@/base/values'
import {Button, ButtonText} from '@/components/Button/Button'
import {OpenDayPicker} from '@/components/bookings/pick-time/OpenDayPicker'
import {SlotPicker} from '@/components/bookings/pick-time/SlotPicker'
import * as Dialog from '@/components/Dialog'
import {FormTitle} from '@/components/forms/FormTitle'
import {Still} from '@/components/forms/Still'
import {PhonesClocks} from '@/components/places/PhonesClocks'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {type AvailabilitySlot, isFreeAt} from '@/lib/bookings/api/availability'
import {isTimeTaken} from '@/lib/bookings/api/bookings'
import type {Booking} from '@/lib/bookings/api/record'
import type {Resource} from '@/lib/bookings/api/resources/resources'
import {coveredDays} from '@/lib/bookings/month'
import {addDays, daysBetween, localDateKey, shiftKey} from '@/lib/days'
import {agreedOf} from '@/lib/orders/agreed'
import {readTimeZone} from '@/platform/time-zone'
import {useSureRescheduleBookingMutation} from '@/state/bookings/queries/bookings'
import {useAvailabilityQuery} from '@/state/bookings/queries/services/availability'
import {useSellerZone} from '@/state/bookings/queries/services/place-zone'
import {useResourcesForServiceQuery} from '@/state/bookings/queries/services/resources'
import {useFreeDays} from '@/state/bookings/useFreeDays'
import {withMore} from '@/state/queries/with-more'
import {customerOf, whenOf} from './details'
import {meetsItself, withNearStarts} from './near-starts'

interface Props {
  control: Dialog.DialogControl
  booking?: Booking
  /** A booking that was moved goes on as another one. */
  onMoved?: (bookingId: string) => void
}

/** Another day and time for a booking. */
export const MoveBookingSheet = ({control, booking, onMoved}: Props) => (
  <Dialog.Outer control={control} testID="moveBooking">
    <Dialog.Handle />
    {booking && <Body booking={booking} onMoved={onMoved} />}
  </Dialog.Outer>
)

type Times = Pick<AvailabilitySlot, 'startsAt' | 'endsAt'>

/** The same stay from another day on: its hours are the service's. */
function shifted({startsAt, endsAt, dateFrom}: Booking, day: string): Times {
  const days = daysBetween(dateFrom ?? day, day)
  const later = (iso: string) => addDays(new Date(iso), days).toISOString()
  return {startsAt: later(startsAt), endsAt: later(endsAt)}
}

/** Whether a stay as long as this one meets another guest when it begins on a day. Its own days are free for it. */
function useIsTaken({serviceId, bookingUnit, dateFrom, dateTo}: Booking) {
  const unit = bookingUnit === 'night' ? 'night' : 'day'
  const byDays = bookingUnit === unit && !!dateFrom && !!dateTo
  const free = useFreeDays({serviceId, enabled: byDays})
  if (!byDays || !free.data) return
  const own = coveredDays(unit, dateFrom, dateTo)
  const length = daysBetween(dateFrom, dateTo)
  return (first: string) =>
    coveredDays(unit, first, shiftKey(first, length)).some(
      day => !own.includes(day) && free.isFull(day),
    )
}

/** Who was to serve them still does, when they are free, and haven't left. */
function whoStill(booking: Booking, to: AvailabilitySlot, able?: Resource[]): string[] {
  const {resources} = booking
  const now = Array.isArray(resources)
    ? resources.flatMap(one => (isRecord(one) ? String(one.id) : []))
    : []
  return now.filter(one =>
    meetsItself(booking, to) ? !able || able.some(({id}) => id === one) : isFreeAt(to, one),
  )
}

/** The day on which it begins now, while that is still to come. */
function ownDay({startsAt, dateFrom}: Booking, byDays: boolean) {
  const day = (byDays && dateFrom) || localDateKey(new Date(startsAt))
  return day < localDateKey(new Date()) ? undefined : day
}

function Body({booking, onMoved}: {booking: Booking; onMoved: Props['onMoved']}) {
  const {t, i18n} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {close} = Dialog.useDialogContext()
  const {mutateAsync} = useSureRescheduleBookingMutation()
  const {isBusy, once} = useOnce()
  const {id, serviceId, sellerDid, startsAt, bookingUnit, dateFrom} = booking
  const timeZone = useSellerZone({id: serviceId, sellerDid})
  const byDays = bookingUnit === 'day' || bookingUnit === 'night'
  const [day, setDay] = useState(() => ownDay(booking, byDays))
  const [slot, setSlot] = useState<AvailabilitySlot>()
  const times = useAvailabilityQuery({
    serviceId,
    date: day,
    tz: readTimeZone(),
    enabled: !byDays && !isBusy,
  })
  const {data: able} = useResourcesForServiceQuery(serviceId)
  const isTaken = useIsTaken(booking)
  const chosen = byDays ? day && day !== dateFrom && shifted(booking, day) : slot
  // Their own booking hides what else they do then: the backend alone knows of it.
  const [busyAt, setBusyAt] = useState<string>()
  const same = slot && (slot.startsAt === busyAt ? [] : whoStill(booking, slot, able))
  const {text: name} = agreedOf(booking, i18n).find(({key}) => key === 'with') ?? {}
  const tell = (error: unknown) =>
    Toast.showError(
      error,
      isTimeTaken(error) ? t`That time is taken. Choose another one.` : undefined,
    )
  const move = ({startsAt, endsAt}: Times) => {
    const resourceIds = same?.length ? same : undefined
    return mutateAsync({id, startsAt, endsAt, resourceIds}).then(
      made => {
        close(() => {
          Toast.show(t`The booking was moved`, {type: 'success'})
          onMoved?.('newBookingId' in made ? made.newBookingId : made.id)
        })
        return PLACED
      },
      error => {
        // Who works alone has nobody to send instead.
        const hasOthers =
          resourceIds && slot?.availableResourceIds?.some(one => !resourceIds.includes(one))
        if (!hasOthers || !name || !isTimeTaken(error)) return tell(error)
        setBusyAt(startsAt)
      },
    )
  }
  return (
    <Dialog.ScrollableInner label={t`Move the booking`} contentContainerStyle={a.gap_lg}>
      <FormTitle>{t`Another time for ${customerOf(booking, i18n)}`}</FormTitle>
      <View>
        <Text
          style={[a.text_sm, text_contrast_medium]}
        >{t`Now: ${whenOf(booking, true, i18n)}`}</Text>
        {!byDays && <PhonesClocks place={timeZone} at={[startsAt]} />}
      </View>
      <Still isOn={isBusy} style={a.gap_lg}>
        <OpenDayPicker
          serviceId={serviceId}
          day={day}
          byDays={byDays}
          isTaken={isTaken}
          onPick={picked => {
            setDay(picked)
            setSlot(undefined)
          }}
        />
        {!byDays && day && (
          <SlotPicker
            query={withMore(times, {
              data: times.data && withNearStarts(times.data, booking, day),
            })}
            value={slot?.startsAt}
            onPick={setSlot}
          />
        )}
      </Still>
      {name && same?.length === 0 && (
        <Text testID="moveToOther" accessibilityLiveRegion="polite">
          {t`${name} isn’t free then. Somebody else will take care of it.`}
        </Text>
      )}
      <Button
        label={t`Move`}
        color="primary"
        size="large"
        disabled={!chosen || isBusy}
        onPress={() => chosen && once(() => move(chosen))}
      >
        <ButtonText>{t`Move`}</ButtonText>
      </Button>
    </Dialog.ScrollableInner>
  )
}
