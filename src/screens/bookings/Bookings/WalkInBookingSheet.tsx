import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {ChoiceChip} from '@/components/controls/ChoiceChip'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {FormTitle} from '@/components/forms/FormTitle'
import {Still} from '@/components/forms/Still'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {QuantityStepper} from '@/components/orders/checkout/QuantityStepper'
import {PhonesClocks} from '@/components/places/PhonesClocks'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Field} from '@/components/studio-kit/Field'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import {isTimeTaken} from '@/lib/bookings/api/bookings'
import type {BookingUnit} from '@/lib/bookings/api/record'
import {nextSlot} from '@/lib/bookings/filters'
import {MOST_DAYS} from '@/lib/bookings/limits'
import {formatBookingDay, formatBookingTime} from '@/lib/bookings/when'
import {addDays, localDateKey} from '@/lib/days'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {LONGEST_PERSON_NAME, LONGEST_PHONE} from '@/lib/trade/limits'
import {useSureCreateWalkInBookingMutation} from '@/state/bookings/queries/bookings'
import {useSellerZone} from '@/state/bookings/queries/services/place-zone'
import {useResourcesForServiceQuery} from '@/state/bookings/queries/services/resources'
import {useServicesQuery} from '@/state/bookings/queries/services/services'
import {useTickEveryMinute} from '@/state/device/tick'
import {useOpenForm} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useScopedProjectId} from '@/state/studio/rooms/scope'

interface Props {
  control: Dialog.DialogControl
  /** Whose walk-in it is. Without it: one's own. */
  sellerDid?: string
  defaultStartsAt?: Date
  onCreated?: () => void
}

/** A customer who came without having booked, or who has called for another day. */
export function WalkInBookingSheet({control, ...props}: Props) {
  const projectId = useScopedProjectId()
  return (
    <EditSheet fits control={control} testID="walkIn">
      <Body {...props} projectId={props.sellerDid ? undefined : projectId} />
    </EditSheet>
  )
}

interface WalkIn {
  name: string
  phone: string
  serviceId?: string
  resourceId?: string
  /** The nights of a stay, or for how many days a thing is taken. */
  days: number
}
const NOBODY: WalkIn = {name: '', phone: '', days: 1}

type BodyProps = Omit<Props, 'control'> & {projectId?: string}

function Body({sellerDid, projectId, defaultStartsAt, onCreated}: BodyProps) {
  const {t, i18n} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const playHaptic = useHaptics()
  const {close} = Dialog.useDialogContext()
  const {mutateAsync} = useSureCreateWalkInBookingMutation(sellerDid)
  const {isBusy, once} = useOnce()
  const services = useServicesQuery({sellerDid, projectId, status: 'active'})
  const {form, change} = useOpenForm(`walk-in ${sellerDid ?? ''}`, NOBODY)
  const {name, phone, resourceId, days} = form
  const now = useTickEveryMinute()
  // A time that was tapped stays, and so does one that was sent: a second try means the same.
  const [kept, keep] = useState<{times: string[]; startsAt: string}>()
  const times = kept?.times ?? timesFrom(defaultStartsAt ?? nextSlot(new Date(now)))
  const {startsAt} = kept ?? {startsAt: times[0]}
  useEditUnsaved(!!(name.trim() || phone.trim()), true, isBusy)

  const all = services.data ?? []
  // Where there is only one, nobody has to say which.
  const service = all.length === 1 ? all[0] : all.find(({id}) => id === form.serviceId)
  const serviceId = service?.id
  const unit = service ? readServiceArchetype(service).bookingUnit : 'slot'
  const endsAt = endOf(unit, startsAt, days)
  const {data: resources = []} = useResourcesForServiceQuery(serviceId)
  const staff = resources.filter(({kind}) => kind === 'staff')
  const timeZone = useSellerZone(service ?? all[0], resourceId)
  const customerName = name.trim()
  const isAhead = localDateKey(new Date(startsAt)) !== localDateKey(new Date(now))
  const title = isAhead ? t`Write down a booking` : t`Record a walk-in`
  const save = isAhead ? t`Write down the booking` : t`Record the walk-in`
  const isReady = !!serviceId && !!customerName

  const create = async () => {
    if (!serviceId || !customerName) return
    playHaptic('Light')
    keep({times, startsAt})
    const input = {
      serviceId,
      startsAt,
      endsAt,
      customerName,
      timezone: timeZone,
      resourceIds: resourceId ? [resourceId] : undefined,
      customerPhone: phone.trim() || undefined,
    }
    try {
      await mutateAsync(input)
    } catch (error) {
      const taken = isTimeTaken(error) ? t`That time is taken. Choose another one.` : undefined
      Toast.showError(error, taken)
      return
    }
    close(() => {
      const words = isAhead
        ? t`The booking is in your calendar`
        : t`The walk-in is in your bookings`
      Toast.show(words, {type: 'success'})
      onCreated?.()
    })
    return PLACED
  }

  if (!services.data) {
    return (
      <Dialog.ScrollableInner label={title}>
        {services.isError ? (
          <LoadError
            variant="row"
            sentence={t`The services could not be loaded.`}
            onRetry={() => void services.refetch()}
          />
        ) : (
          <Loading rows={3} />
        )}
      </Dialog.ScrollableInner>
    )
  }
  return (
    <Dialog.ScrollableInner label={title} contentContainerStyle={a.gap_lg}>
      <View style={a.gap_xs}>
        <FormTitle>{isAhead ? t`Who is it for?` : t`Who is here?`}</FormTitle>
        {(isAhead || endsAt) && (
          <Text testID="walkInDay" style={text_contrast_medium}>
            {inReadingOrder(
              [startsAt, endsAt]
                .flatMap(at => (at ? formatBookingDay(at, i18n.locale) : []))
                .join(' – '),
            )}
          </Text>
        )}
      </View>
      <Still isOn={isBusy} style={a.gap_lg}>
        <Field
          testID="walkInName"
          label={t`Name`}
          value={name}
          autoCapitalize="words"
          maxLength={LONGEST_PERSON_NAME}
          onChangeText={next => change({name: next})}
        />
        <Field
          testID="walkInPhone"
          label={t`Phone`}
          optional
          value={phone}
          keyboardType="phone-pad"
          maxLength={LONGEST_PHONE}
          onChangeText={next => change({phone: next})}
        />
        {all.length ? (
          <Choice label={t`For what`}>
            {all.map(({id, title}) => (
              <Chip
                key={id}
                label={title}
                isChosen={id === serviceId}
                onPress={() =>
                  change({serviceId: id, resourceId: id === serviceId ? resourceId : undefined})
                }
              />
            ))}
          </Choice>
        ) : (
          <Text>{t`You need a service that can be booked first.`}</Text>
        )}
        {staff.length > 0 && (
          <Choice label={t`With whom`}>
            {staff.map(one => (
              <Chip
                key={one.id}
                label={one.name}
                isChosen={one.id === resourceId}
                onPress={() => change({resourceId: one.id === resourceId ? undefined : one.id})}
              />
            ))}
          </Choice>
        )}
        {unit === 'slot' ? (
          <View style={a.gap_sm}>
            <Choice label={t`From when`}>
              {times.map(time => (
                <Chip
                  key={time}
                  label={formatBookingTime(time, i18n.locale)}
                  isChosen={time === startsAt}
                  onPress={() => keep({times, startsAt: time})}
                />
              ))}
            </Choice>
            <PhonesClocks place={timeZone} at={times} />
          </View>
        ) : (
          <Days isOfNights={unit === 'night'} value={days} onChange={days => change({days})} />
        )}
      </Still>
      <Button
        testID="walkInSave"
        label={save}
        color="primary"
        size="large"
        disabled={!isReady || isBusy}
        onPress={() => once(create)}
      >
        <ButtonText>{save}</ButtonText>
      </Button>
    </Dialog.ScrollableInner>
  )
}

const QUARTER = 15
const TIMES = 12

/** The first one, and the quarters of an hour after it. */
function timesFrom(first: Date): string[] {
  const later = new Date(first)
  later.setMinutes(Math.floor(first.getMinutes() / QUARTER) * QUARTER)
  const quarters = Array.from({length: TIMES}, (_, at) => {
    const time = new Date(later)
    time.setMinutes(later.getMinutes() + (at + 1) * QUARTER)
    return time
  })
  return [first, ...quarters].map(time => time.toISOString())
}

/** The day of leaving, or the last of several days. A time and a single day end by themselves. */
function endOf(unit: BookingUnit, startsAt: string, days: number): string | undefined {
  const later = {slot: 0, day: days - 1, night: days}[unit]
  return later ? addDays(new Date(startsAt), later).toISOString() : undefined
}

interface DaysProps {
  isOfNights: boolean
  value: number
  onChange: (days: number) => void
}

function Days({isOfNights, value, onChange}: DaysProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const label = isOfNights ? t`Nights` : t`Days`
  return (
    <View style={[row, a.align_center, a.justify_between, a.gap_md]}>
      <Text style={[a.text_sm, a.font_medium, text_contrast_medium]}>{label}</Text>
      <QuantityStepper label={label} value={value} most={MOST_DAYS} onChange={onChange} />
    </View>
  )
}

function Choice({label, children}: {label: string; children: ReactNode}) {
  const {textStart} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View style={a.gap_sm}>
      <Text style={[a.text_sm, a.font_medium, textStart, text_contrast_medium]}>{label}</Text>
      <DraggableScrollView
        accessibilityLabel={label}
        style={{marginHorizontal: -a.px_xl.paddingLeft}}
        contentContainerStyle={[a.gap_sm, a.px_xl]}
      >
        {children}
      </DraggableScrollView>
    </View>
  )
}

interface ChipProps {
  label: string
  isChosen: boolean
  onPress: () => void
}

function Chip({label, isChosen, onPress}: ChipProps) {
  const playHaptic = useHaptics()
  const {border_contrast_medium} = useTheme().atoms
  return (
    <ChoiceChip
      role="button"
      accessibilityLabel={label}
      aria-pressed={isChosen}
      name={label}
      isChosen={isChosen}
      rest={{...a.border, ...border_contrast_medium}}
      onPress={() => {
        playHaptic('Light')
        onPress()
      }}
    />
  )
}
