/*
 * Collects a booking or a request for a price in one draft, and shows what came of it in place of
 * the form. The service's archetype decides which parts appear and whether a time is a slot on a
 * day or a range of dates. Fields write through `change`, which also clears their errors; `book`
 * and `ask` check the draft before they hand over to `useBooking` or `useQuoteAsk`. The button at
 * the foot finishes a booking whose hold is paid before it does anything else; otherwise it asks
 * or books, depending on `isQuote`.
 */
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Field} from '@/components/address-form/Field'
import {Button, ButtonText} from '@/components/Button/Button'
import {QuantityStepper} from '@/components/checkout/QuantityStepper'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {OpenDayPicker} from '@/components/pick-time/OpenDayPicker'
import {SlotPicker} from '@/components/pick-time/SlotPicker'
import {QuotePhotoPicker} from '@/components/quotes/QuotePhotoPicker'
import {SellerRow} from '@/components/service/SellerRow'
import {isByQuoteOnly} from '@/components/service/words'
import {Pill} from '@/components/studio-kit/pills'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {readServiceArchetype} from '@/lib/api/mirvak/bookings/archetype'
import type {Resource} from '@/lib/api/mirvak/resources/resources'
import type {Service} from '@/lib/api/mirvak/services/record'
import {dateFromKey} from '@/lib/days'
import {readTimeZone} from '@/platform/time-zone'
import {useAvailabilityQuery} from '@/state/queries/services/availability'
import {useResourcesForServiceQuery} from '@/state/queries/services/resources'
import {useSellerProfile} from '@/state/queries/services/seller'
import {useRequireAuth, useSession} from '@/state/session'
import {Asked} from './Asked'
import {Booked, type BookingConfirmation, confirmationOf} from './Booked'
import {BookFoot} from './BookFoot'
import {Contact} from './Contact'
import {Place, Vehicle} from './Details'
import {type Draft, type Errors, validateContact, validateDetails} from './draft'
import {FormPart} from './FormPart'
import {StayDays} from './StayDays'
import {Summary} from './Summary'
import {useBooking} from './useBooking'
import {useDraft, useErrors} from './useDraft'
import {useFreeDays} from './useFreeDays'
import {useQuoteAsk} from './useQuoteAsk'

/**
 * One array for all renders: a new `[]` as the default would look like a change to whatever
 * compares the resources.
 */
const NOBODY: Resource[] = []
const TALL = {minHeight: 108}

interface Props {
  service: Service
  /** A day that was chosen before. */
  date?: string
}

/** Everything that is entered for a booking, from the day to the note. */
export function BookForm({service, date}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const {id: serviceId, sellerDid, allowsResourcePreference} = service
  const archetype = readServiceArchetype(service)
  const {bookingUnit: unit, capacity, serviceMode, intake, quotesEnabled} = archetype
  const isQuoteOnly = isByQuoteOnly(service)
  // A service that goes by quote only starts here with true and stays so, since the button that
  // switches is not drawn for it.
  const [isQuote, setQuote] = useState(isQuoteOnly)
  // Once it is set, the form gives way to `Booked`.
  const [confirmation, setConfirmation] = useState<BookingConfirmation>()

  // A date that can't be read gives an invalid `Date`, whose time is `NaN`. It is dropped, and the
  // form starts without a day.
  const known = date && !Number.isNaN(dateFromKey(date).getTime()) ? date : undefined
  const {draft, change: enter} = useDraft(known)
  const {errors, tell, forget, reveal, page, at} = useErrors()
  // The way in for what the user enters: it writes to the draft and forgets the errors of the
  // fields that were touched. `enter` alone writes without touching errors.
  const change = (next: Partial<Draft>) => {
    enter(next)
    // The error about a missing time is kept under `time`, which is no field of the draft. `in`
    // also finds keys set to undefined, so `{day, slot: undefined}` forgets `day`, `slot` and
    // `time`.
    const isTime = 'slot' in next || 'from' in next || 'day' in next
    forget([...Object.keys(next), ...(isTime ? ['time'] : [])])
  }
  const {day, slot, from, to, people, resourceId, note, description, photos} = draft

  const profile = useSellerProfile(sellerDid)
  const {data: resources = NOBODY} = useResourcesForServiceQuery(serviceId)
  const booking = useBooking({
    ...{service, archetype, draft, change},
    // The confirmation is made from the draft of this render, so it still has the time that is
    // cleared right after it.
    onBooked(made) {
      setConfirmation(confirmationOf(made, service, draft, unit))
      // Only the time leaves the draft; contact, note and the other details stay.
      enter({slot: undefined, day: undefined, from: undefined, to: undefined})
    },
  })
  // While a time is held, nothing may hold up the payment.
  const asks = !booking.isBusy
  // Both this query and the one for free days are called at each render, as hooks must be.
  // `enabled` lets at most one of them ask, depending on the unit.
  const times = useAvailabilityQuery({
    ...{serviceId, date: day, tz: readTimeZone()},
    enabled: asks && unit === 'slot',
  })
  const days = useFreeDays({serviceId, resourceId, enabled: asks && unit !== 'slot'})
  // With a person chosen, only the slots that name them remain: if 9:00 lists A and B and 10:00
  // lists B alone, choosing A leaves 9:00. A slot that lists nobody drops out. Without a choice
  // all slots are offered.
  const free = resourceId
    ? times.data?.filter(one => one.availableResourceIds?.includes(resourceId))
    : times.data

  const quote = useQuoteAsk({
    ...{service, archetype, draft},
    // Goes past `change`, so new photos leave the errors as they are.
    setPhotos: next => enter({photos: next}),
  })
  const requireAuth = useRequireAuth()
  const did = useSession().currentAccount?.did

  // What booking and asking both require. It is worked out when called, so it sees the draft of
  // the current render.
  const problems = (): Errors => ({
    ...validateContact(draft),
    ...validateDetails(draft, archetype),
  })
  // Gives back what `tell` says of the errors found: a falsy answer stops the booking. All
  // problems are gathered first, so that a missing time does not hide a missing contact.
  const validateBeforeBooking = () => {
    // A stay needs both ends: with `from` alone it still counts as having no time.
    const hasTime = unit === 'slot' ? slot : from && to
    const time = unit === 'slot' ? msg`Choose a time.` : msg`Choose the dates.`
    // When there is a time, this spreads `false`, which adds nothing.
    return tell({...(!hasTime && {time}), ...problems()})
  }
  const book = () =>
    requireAuth(() => {
      if (!validateBeforeBooking()) return
      // Gets all slots of the day, not the filtered ones in `free`, together with the resources.
      if (unit === 'slot') booking.onConfirmBooking(times.data, resources)
      else booking.onConfirmStay(days.isFull)
    })
  // Unlike `book`, it does not ask for a time, which is optional for a quote. It needs a
  // description instead, besides the contact and the details.
  const ask = () =>
    requireAuth(() => {
      // Comes before the checks, so that sellers are not made to fill in a form that they can't
      // send.
      if (did === sellerDid) {
        return Toast.show(t`This is your own service: others can ask you for a price.`)
      }
      // Spaces and line breaks alone count as nothing written.
      const isEmpty = !description.trim()
      const wrong = {...(isEmpty && {description: msg`Write what you need.`}), ...problems()}
      if (tell(wrong)) quote.onRequestQuote()
    })

  // These two returns have to stay below all hooks, which React must meet in the same order at
  // each render. A finished booking goes before a request for a price.
  if (confirmation) return <Booked confirmation={confirmation} service={service} />
  if (quote.request) return <Asked request={quote.request} />

  // The same part serves both ways: for a quote it is marked as optional, for a booking it shows
  // the error if the time is missing.
  const when = (
    <FormPart
      title={unit === 'slot' ? t`Day and time` : t`Dates`}
      optional={isQuote}
      error={errors.time && t(errors.time)}
      onLayout={at('time')}
    >
      {unit === 'slot' ? (
        <>
          <OpenDayPicker
            {...{serviceId, resourceId, day}}
            enabled={asks}
            onPick={next => {
              // A slot belongs to its day, so another day takes the chosen one away. Otherwise the
              // draft could pair the new day with a time from the old one.
              change({day: next, slot: undefined})
              reveal('time')
            }}
          />
          {day && (
            <SlotPicker
              query={{...times, data: free}}
              value={slot}
              onPick={({startsAt}) => change({slot: startsAt})}
            />
          )}
        </>
      ) : (
        <StayDays {...{unit, days, from, to, change}} />
      )}
    </FormPart>
  )
  // Passed as one to the contact, the place and the vehicle, which write to the same draft and
  // have their errors cleared by the same `change`.
  const fields = {draft, errors, change}
  return (
    <>
      <Layout.KeyboardAwareContent
        ref={page as never}
        style={a.flex_1}
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_2xl, {paddingBottom: 32}]}
      >
        <Summary service={service} archetype={archetype} />
        <SellerRow service={service} profile={profile} />
        {isQuote && (
          <FormPart title={t`What do you need?`} onLayout={at('description')}>
            <Field
              testID="quoteDescription"
              label={t`Tell the seller about it`}
              value={description}
              onChange={text => change({description: text})}
              error={errors.description && t(errors.description)}
              multiline
              style={TALL}
            />
            <QuotePhotoPicker
              drafts={photos}
              onChange={next => change({photos: next})}
              disabled={quote.isAsking}
            />
          </FormPart>
        )}
        {when}
        {allowsResourcePreference && resources.length > 1 && (
          <FormPart title={t`With whom?`}>
            <View style={[row, a.flex_wrap, a.gap_sm]}>
              {[{id: undefined, name: t`Anyone`}, ...resources].map(one => (
                <Pill
                  key={one.id ?? ''}
                  label={one.name}
                  selected={resourceId === one.id}
                  onPress={() => change({resourceId: one.id})}
                />
              ))}
            </View>
          </FormPart>
        )}
        {capacity > 1 && (
          <View style={[row, a.align_center, a.justify_between, a.gap_md]}>
            <Text style={[a.text_lg, a.font_semi_bold]}>{t`People`}</Text>
            <QuantityStepper
              label={t`People`}
              value={people}
              most={capacity}
              onChange={next => change({people: next})}
            />
          </View>
        )}
        <FormPart title={t`Your contact`} onLayout={at('contact')}>
          <Contact {...fields} />
        </FormPart>
        {serviceMode === 'at_customer' && (
          <FormPart title={t`Where?`} onLayout={at('address')}>
            <Place {...fields} />
          </FormPart>
        )}
        {intake.includes('vehicle') && (
          <FormPart title={t`Your vehicle`} optional>
            <Vehicle {...fields} />
          </FormPart>
        )}
        {intake.includes('meeting_spot') && (
          <FormPart title={t`Where do you meet?`} optional>
            <Field
              label={t`Hotel, station, corner`}
              value={draft.meetingSpot}
              onChange={meetingSpot => change({meetingSpot})}
            />
          </FormPart>
        )}
        {!isQuote && (
          <FormPart title={t`Note`} optional>
            <Field
              testID="bookNote"
              label={t`What the seller should know`}
              value={note}
              onChange={text => change({note: text})}
              multiline
              style={TALL}
            />
          </FormPart>
        )}
        {quotesEnabled && !isQuoteOnly && (
          <Button
            label={isQuote ? t`Book at the usual price` : t`Ask for a price`}
            color="secondary"
            size="large"
            onPress={() => setQuote(!isQuote)}
          >
            <ButtonText>{isQuote ? t`Book at the usual price` : t`Ask for a price`}</ButtonText>
          </Button>
        )}
        {isQuote && (
          <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {t`Asking costs nothing. You see the price before you say yes.`}
          </Text>
        )}
      </Layout.KeyboardAwareContent>
      <BookFoot
        {...{service, archetype, draft, isQuote}}
        isBusy={booking.isBusy || quote.isAsking}
        paidHold={booking.paidHold}
        onPress={booking.paidHold ? booking.onFinish : isQuote ? ask : book}
      />
    </>
  )
}
