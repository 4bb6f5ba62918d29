import type {MessageDescriptor} from '@lingui/core'
import {useLingui} from '@lingui/react/macro'
import {Fragment} from 'react'
import {Pressable, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {Ticket_Stroke2_Corner0_Rounded as Price} from '@/components/icons/Ticket'
import {AgreedRow} from '@/components/orders/Agreed'
import {QuoteOfBooking} from '@/components/quotes/QuoteOfBooking'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {Row} from '@/components/studio-kit/Row'
import {Status} from '@/components/studio-kit/Status'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Booking} from '@/lib/bookings/api/record'
import type {Service} from '@/lib/bookings/api/services/record'
import {isOpenForBuyer} from '@/lib/bookings/cancellation'
import {paidCents} from '@/lib/bookings/due'
import {asBooked} from '@/lib/bookings/place'
import {buyerBookingStatus, policySentences} from '@/lib/bookings/words'
import {writePrice} from '@/lib/currency/currency'
import {agreedOf} from '@/lib/orders/agreed'
import {isolated} from '@/lib/strings/text'
import type {StoreProfile} from '@/lib/trade/api/types'
import {usePlaceZone} from '@/state/bookings/queries/services/place-zone'
import {useServiceQuery} from '@/state/bookings/queries/services/services'
import {useCancel} from '@/state/bookings/useCancel'
import {useIsAhead} from '@/state/device/tick'
import {beginRideTo} from '@/state/home/explore/begin'
import {useOpenChat} from '@/state/messages/useOpenChat'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useNoticed} from '@/state/shell/noticed'
import {useHouse, useWay} from '@/state/shop/house'
import {BookAgain} from './BookAgain'
import {MovedTo} from './MovedTo'
import {RateVisit} from './RateVisit'
import {SomethingWrong} from './SomethingWrong'
import {StatusNote} from './StatusNote'
import {When} from './When'

interface Props {
  booking: Booking
  service?: Service
  /** The service may still come, and with it what was agreed. */
  isServiceOpen: boolean
  store?: StoreProfile
}

/** What was booked, when, where and for how much, and what can be done about it. */
export function BookingBody({booking, service, isServiceOpen, store}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  const currency = booking.currency ?? service?.currency
  const {isBusy, ask} = useCancel(booking, service, currency)
  const {id, serviceId, status, startsAt, endsAt} = booking
  const isBefore = useIsAhead(startsAt)
  const isBeforeEnd = useIsAhead(endsAt)
  const isOver = !isOpenForBuyer(status) || !isBeforeEnd
  const canCancel = isOpenForBuyer(status) && isBefore
  // The one that was booked is kept; its page, and another time of it, are there while its seller offers it.
  const offered = useServiceQuery(serviceId).data
  const title = booking.serviceTitle || service?.title || t`Booking`
  const [picture] = service?.images ?? []
  const zone = usePlaceZone(service, {timezone: booking.timezone, isServiceOpen})
  const {timeZone} = zone
  const isMoved = status === 'rescheduled'
  const translate = (message: MessageDescriptor) => i18n._(message)
  const shown = buyerBookingStatus(status, translate)
  const terms =
    !isServiceOpen &&
    !isOver &&
    policySentences(service, booking, currency, i18n.locale, translate, timeZone)
  return (
    <View style={[a.gap_xl, a.pt_sm]}>
      <View style={[a.gap_md, a.px_lg]}>
        {(picture || isServiceOpen) && (
          <Pressable
            role="button"
            accessibilityLabel={title}
            accessibilityHint={t`Opens the service`}
            disabled={!offered}
            onPress={() => navigation.navigate('ServiceDetail', {serviceId})}
            style={({pressed}) => pressed && {opacity: 0.9}}
          >
            {picture ? (
              <TilePicture uri={picture} style={PICTURE} />
            ) : (
              <View style={[atoms.bg_contrast_50, PICTURE]} />
            )}
          </Pressable>
        )}
        <View style={a.gap_xs}>
          <Status ref={useNoticed(shown.label)} {...shown} />
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.leading_snug]}>
            {title}
          </Text>
          <StatusNote booking={booking} locale={i18n.locale} />
        </View>
        <When booking={booking} service={service} zone={zone} />
      </View>
      {isMoved && <MovedTo booking={booking} timeZone={timeZone} />}
      <View style={[a.px_lg, a.gap_xl]}>
        <Facts
          booking={booking}
          service={asBooked(service, booking)}
          isServiceOpen={isServiceOpen}
          store={store}
          currency={currency}
          timeZone={timeZone}
        />
        <QuoteOfBooking booking={booking} isBuyer />
      </View>
      {!!terms && (
        <View style={[a.gap_xs, a.px_xl]}>
          <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>
            {t`What was agreed`}
          </Text>
          <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_high]}>{terms}</Text>
        </View>
      )}
      {!isMoved && (isOver || !isBefore) && <SomethingWrong booking={booking} title={title} />}
      {status === 'completed' && <RateVisit serviceId={serviceId} bookingId={id} />}
      {isOver && !isMoved && offered && <BookAgain serviceId={serviceId} />}
      {canCancel && (
        <View style={a.px_lg}>
          <Button
            testID="cancelBooking"
            label={t`Cancel the booking`}
            accessibilityHint={t`Tells you first what you will get back`}
            color="negative_subtle"
            size="large"
            // What comes back is for the service to say.
            disabled={isBusy || isServiceOpen}
            onPress={ask}
          >
            <ButtonText>{t`Cancel the booking`}</ButtonText>
          </Button>
        </View>
      )}
    </View>
  )
}

interface FactsProps extends Props {
  currency: string | undefined
  /** Of the place. */
  timeZone: string
}

function Facts({booking, service, isServiceOpen, store, currency, timeZone}: FactsProps) {
  const {t, i18n} = useLingui()
  const {isBusy, openChat} = useOpenChat(booking.sellerDid)
  const {address, totalCents, refundedCents, noShowChargedCents, paymentMode, status} = booking
  const house = useHouse(service, store, isServiceOpen)
  const {name: seller} = house
  // Guests sleep at the house, also when its room isn't offered any more.
  const way = useWay(service ?? (booking.bookingUnit === 'night' ? booking : undefined), house)
  const agreed = agreedOf(booking, i18n, {service, way, isBuyer: true})
  const isAhead = useIsAhead(booking.endsAt) && isOpenForBuyer(status)
  // Whoever is visited at home stays there.
  const goes = isAhead && !address
  const price = (cents: number) =>
    currency ? writePrice(cents / 100, currency) : i18n.number(cents / 100)
  const paid = paidCents(booking)
  const [paidText, refundText, feeText] = [paid, refundedCents, noShowChargedCents].map(price)
  const money = [
    paid >= totalCents
      ? t({message: 'Paid', context: 'A booking'})
      : paid > 0
        ? t`${paidText} of it paid`
        : paymentMode === 'on_arrival' && isOpenForBuyer(status) && t`You pay there`,
    refundedCents > 0 && t`${refundText} given back`,
    noShowChargedCents > 0 && t`${feeText} charged for not coming`,
  ]
  return (
    <Surface>
      {agreed.map(one => (
        <Fragment key={one.key}>
          <AgreedRow agreed={one} />
          {goes && one.spot && (
            <Row
              testID="rideToBooking"
              icon={Car}
              title={t`A ride there`}
              chevron
              onPress={() => beginRideTo(one.spot!, booking.startsAt, timeZone)}
            />
          )}
        </Fragment>
      ))}
      {totalCents > 0 && (
        <Row
          icon={Price}
          title={price(totalCents)}
          subtitle={money.filter(Boolean).join(' · ')}
          subtitleLines="all"
        />
      )}
      <Row
        testID="messageSeller"
        icon={Message}
        title={seller ? t`Write to ${isolated(seller)}` : t`Write to the seller`}
        chevron
        onPress={isBusy ? undefined : openChat}
      />
    </Surface>
  )
}

const PICTURE = {height: 180, borderRadius: 14}
