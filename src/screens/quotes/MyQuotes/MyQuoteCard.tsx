import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import Animated, {FadeIn, LayoutAnimationConfig} from 'react-native-reanimated'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonText, InSurface} from '@/components/Button/Button'
import {ZoneNote} from '@/components/bookings/pick-time/ZoneNote'
import {usePayWords, useTermsOf} from '@/components/bookings/service/deposit'
import {PayNote} from '@/components/bookings/service/PayNote'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {AskForMoney} from '@/components/money/AskForMoney'
import {AgreedLines} from '@/components/orders/Agreed'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {QuotePhotoStrip} from '@/components/quotes/QuotePhotoStrip'
import {Status} from '@/components/studio-kit/Status'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import {formatBookingDay, formatBookingTime} from '@/lib/bookings/when'
import {dateFromKey, daysBetween, parseLocalDate} from '@/lib/days'
import {paidTimeWords} from '@/lib/money/payment-words'
import {agreedOf} from '@/lib/orders/agreed'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {stayOf} from '@/lib/quotes/offer'
import {isAcceptedUnbooked, quoteSellerName} from '@/lib/quotes/quotes'
import {soonText} from '@/lib/strings/dates'
import {inReadingOrder} from '@/lib/strings/reading-order'
import type {PaidHold} from '@/state/bookings/paid-holds'
import {type PlaceZone, usePlaceZone} from '@/state/bookings/queries/services/place-zone'
import {useServiceQuery} from '@/state/bookings/queries/services/services'
import {useOpenChat} from '@/state/messages/useOpenChat'
import type {LostTime} from '@/state/quotes/useAccept'
import {useBuyerQuoteStatus} from '@/state/quotes/useQuoteStatus'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useHouseOf, useWay} from '@/state/shop/house'

const CHANGE_MS = 280
const PHOTO = 56

interface Props {
  request: QuoteRequest
  /** A time for it is paid and not booked yet. */
  paid?: PaidHold
  /** Its time can't be had any more. */
  lost?: LostTime
  /** Something is under way: a second step would cross it. */
  isBusy: boolean
  onAccept: (request: QuoteRequest) => void
  onDecline: (request: QuoteRequest) => void
  onWithdraw: (request: QuoteRequest) => void
}

/** What somebody asked a seller, what they answered, and the next step. */
export function MyQuoteCard(props: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const navigation = useNavigationDeduped()
  const {request, paid, lost} = props
  const {id, serviceId, serviceTitle, sellerAvatar, description, photos, status, bookingId} =
    request
  const title = serviceTitle || t`Service`
  const seller = quoteSellerName(request, i18n)
  const standing = useBuyerQuoteStatus(request)
  const {when, zone} = useWhen(request)
  const {data: service} = useServiceQuery(serviceId)
  const way = useWay(service, useHouseOf(service))
  const agreed = agreedOf(request, i18n, {service, way, isBuyer: true})
  return (
    <View
      testID={`quote-${id}`}
      style={[a.gap_md, a.p_lg, a.curve_continuous, atoms.bg_contrast_25, CARD]}
    >
      <Pressable
        role="button"
        accessibilityHint={t`Opens the service`}
        onPress={() => navigation.navigate('ServiceDetail', {serviceId})}
        style={({pressed}) => [
          row,
          a.flex_wrap,
          a.gap_md,
          a.align_center,
          pressed && {opacity: 0.6},
        ]}
      >
        <UserAvatar size={40} avatar={sellerAvatar} name={seller} />
        <View style={TITLE}>
          <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
            {title}
          </Text>
          <Text emoji numberOfLines={1} style={[a.text_sm, atoms.text_contrast_medium]}>
            {seller}
          </Text>
        </View>
        <Status {...standing} />
      </Pressable>
      <View style={a.gap_sm}>
        {!!description && (
          <Text
            emoji
            numberOfLines={4}
            style={[a.text_md, a.leading_snug, atoms.text_contrast_high]}
          >
            {description}
          </Text>
        )}
        <AgreedLines agreed={agreed} />
        <QuotePhotoStrip photos={photos} size={PHOTO} photoLabel={t`Photo of your request`} />
        {!!when && (
          <View>
            <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{when}</Text>
            {zone && <ZoneNote {...zone} />}
          </View>
        )}
      </View>
      <LayoutAnimationConfig skipEntering>
        <Animated.View
          key={`${status} ${bookingId} ${lost} ${paid?.isRefused ?? !!paid}`}
          entering={FadeIn.duration(CHANGE_MS)}
          style={a.gap_md}
        >
          <Answer request={request} />
          <InSurface.Provider value={true}>
            {paid?.askedBackAt && <PaidInVain request={request} paid={paid} />}
            <Steps {...props} paid={paid?.askedBackAt ? undefined : paid} />
          </InSurface.Provider>
        </Animated.View>
      </LayoutAnimationConfig>
    </View>
  )
}

/** When it would be: what the seller proposes, else what was asked for. An hour is that of the place. */
function useWhen(request: QuoteRequest): {when?: string; zone?: PlaceZone & {at: string[]}} {
  const {t, i18n} = useLingui()
  const {serviceId, details, proposedAt, preferredAt} = request
  const {data: service} = useServiceQuery(serviceId)
  const zone = usePlaceZone(service)
  const {timeZone} = zone
  const from = details?.date_from
  const to = details?.date_to
  if (typeof from === 'string' && typeof to === 'string') {
    const dates = [...new Set([from, to])].map(day =>
      i18n.date(dateFromKey(day), {day: 'numeric', month: 'short'}),
    )
    const nights = daysBetween(from, to)
    const days = nights + 1
    const isByDay = !nights || (!!service && readServiceArchetype(service).bookingUnit === 'day')
    const count = isByDay
      ? t`${plural(days, {one: '# day', other: '# days'})}`
      : t`${plural(nights, {one: '# night', other: '# nights'})}`
    return {when: `${inReadingOrder(dates.join(' – '))} · ${count}`}
  }
  const at = proposedAt ?? preferredAt
  if (at && parseLocalDate(at)) {
    const day = formatBookingDay(dateFromKey(at).toISOString(), i18n.locale)
    return {when: t`You asked for ${day}`}
  }
  const day = at && formatBookingDay(at, i18n.locale, timeZone)
  if (!day) return {}
  const time = formatBookingTime(at, i18n.locale, timeZone)
  const when = proposedAt
    ? t`The seller proposes ${day}, ${time}`
    : t`You asked for ${day}, ${time}`
  return {when, zone: {...zone, at: [at]}}
}

function Answer({request: {quote, status, declineReason}}: Pick<Props, 'request'>) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const medium = [a.text_sm, a.leading_snug, atoms.text_contrast_medium]
  const until = quote?.validUntil && soonText(i18n, quote.validUntil)
  const isOver = status !== 'quoted' && status !== 'accepted'
  if (!quote && !declineReason) return null
  return (
    <View style={a.gap_2xs}>
      {quote && (
        <>
          <Text style={[a.text_2xl, a.font_bold, a.tabular, isOver && atoms.text_contrast_low]}>
            {money(quote.amountCents / 100, quote.currency)}
          </Text>
          {!!quote.note && (
            <Text emoji style={[a.text_md, a.leading_snug]}>
              {quote.note}
            </Text>
          )}
          {until && status === 'quoted' && (
            <Text style={medium}>{t`It is valid until ${until}.`}</Text>
          )}
        </>
      )}
      {status === 'declined' && !!declineReason && (
        <Text emoji style={medium}>
          {declineReason}
        </Text>
      )}
    </View>
  )
}

/** The money was asked for already, and the price can be accepted once more. */
function PaidInVain({request, paid}: {request: QuoteRequest; paid: PaidHold}) {
  const {t} = useLingui()
  return (
    <View style={a.gap_md}>
      <Text style={[a.text_md, a.leading_snug]}>{t(paidTimeWords(paid))}</Text>
      <AskForMoney holdId={paid.holdId} title={request.serviceTitle ?? ''} isAgain />
    </View>
  )
}

/** What can be done with it as it stands. */
function Steps(props: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {request, paid, isBusy, onAccept, onWithdraw} = props
  const {status, bookingId} = request
  if (bookingId) {
    return (
      <Button
        label={t`Your booking`}
        color="secondary"
        size="large"
        onPress={() => navigation.navigate('MyBookingDetail', {bookingId})}
      >
        <ButtonText>{t`Your booking`}</ButtonText>
      </Button>
    )
  }
  if (paid) {
    return (
      <View style={a.gap_md}>
        <Text accessibilityLiveRegion="polite" style={[a.text_md, a.leading_snug]}>
          {t(paidTimeWords(paid))}
        </Text>
        {paid.isRefused ? (
          <AskForMoney holdId={paid.holdId} title={request.serviceTitle ?? ''} />
        ) : (
          <Button
            label={t`Finish the booking`}
            color="primary"
            size="large"
            disabled={isBusy}
            onPress={() => onAccept(request)}
          >
            <ButtonText>{t`Finish the booking`}</ButtonText>
          </Button>
        )}
      </View>
    )
  }
  if (status === 'quoted' || isAcceptedUnbooked(request)) {
    return props.lost ? <AnotherTime {...props} lost={props.lost} /> : <Offer {...props} />
  }
  // The seller can name another price.
  if (status === 'expired' || status === 'declined') return <ToSeller did={request.sellerDid} />
  return status === 'requested' ? (
    <View style={a.gap_md}>
      <Waiting isBusy={isBusy} onWithdraw={() => onWithdraw(request)} />
      <ToSeller did={request.sellerDid} />
    </View>
  ) : null
}

/** The seller's price, to be accepted or, once it is, to be paid: a part of it where that is due now. */
function Offer({request, isBusy, onAccept, onDecline}: Props) {
  const {t} = useLingui()
  const {listed, row} = useReading()
  const {quote, serviceId} = request
  const service = useTermsOf(useServiceQuery(serviceId).data)
  const {amountCents = 0, currency} = quote ?? {}
  // As long as nobody knows whether a part will do, no sum is named.
  const price = quote && service ? money(amountCents / 100, currency) : undefined
  const deposit = usePayWords()({...service, currency}, amountCents / 100)
  const isAccepted = isAcceptedUnbooked(request)
  const pay = price ? t`Pay ${price}` : t`Pay`
  const accept = price ? t`Accept ${price}` : t`Accept`
  const words = deposit ?? (isAccepted ? pay : accept)
  return (
    <View style={a.gap_sm}>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        <Button
          label={deposit && !isAccepted ? listed([accept, deposit]) : words}
          color="primary"
          size="large"
          disabled={isBusy}
          onPress={() => onAccept(request)}
          style={[a.flex_grow, a.flex_shrink]}
        >
          <ButtonText>{words}</ButtonText>
        </Button>
        {!isAccepted && (
          <Button
            label={t`Decline`}
            color="secondary"
            size="large"
            disabled={isBusy}
            onPress={() => onDecline(request)}
            style={a.flex_grow}
          >
            <ButtonText>{t`Decline`}</ButtonText>
          </Button>
        )}
      </View>
      {deposit && <PayNote paymentMode="deposit" />}
      <ToSeller did={request.sellerDid} />
    </View>
  )
}

/** The price stands, and its time doesn't: the seller proposes another one. The days of a stay are the guest's to choose. */
function AnotherTime({request, lost, isBusy, onDecline}: Props & {lost: LostTime}) {
  const {t} = useLingui()
  const {row} = useReading()
  const navigation = useNavigationDeduped()
  const {sellerDid, serviceId, serviceTitle} = request
  const title = serviceTitle || t`Service`
  const chat = useOpenChat(sellerDid, undefined, t`Is there another time for “${title}”?`)
  const isStay = stayOf(request) !== undefined
  const isAccepted = isAcceptedUnbooked(request)
  const label = isStay ? t`Choose other days` : t`Ask for another time`
  const words = {
    taken: isStay ? t`These days are taken.` : t`This time is taken.`,
    passed: t`This time has passed.`,
  }
  return (
    <View style={a.gap_md}>
      <Text accessibilityLiveRegion="polite" style={[a.text_md, a.leading_snug]}>
        {words[lost]}
      </Text>
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        <Button
          label={label}
          color="primary"
          size="large"
          disabled={isBusy || chat.isBusy}
          onPress={() =>
            // No seller changes the days of a stay, or what was accepted.
            isStay || isAccepted ? navigation.navigate('BookService', {serviceId}) : chat.openChat()
          }
          style={[a.flex_grow, a.flex_shrink]}
        >
          <ButtonText>{label}</ButtonText>
        </Button>
        {!isAccepted && (
          <Button
            label={t`Decline`}
            color="secondary"
            size="large"
            disabled={isBusy}
            onPress={() => onDecline(request)}
            style={a.flex_grow}
          >
            <ButtonText>{t`Decline`}</ButtonText>
          </Button>
        )}
      </View>
    </View>
  )
}

function Waiting({isBusy, onWithdraw}: {isBusy: boolean; onWithdraw: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const ask = () =>
    Alert.alert(
      t`Withdraw this request?`,
      t`The seller can’t answer it any more, and no longer sees your address.`,
      [
        {text: t`Keep it`, style: 'cancel'},
        {text: t`Withdraw`, style: 'destructive', onPress: onWithdraw},
      ],
    )
  return (
    <View style={[row, a.align_center, a.gap_md]}>
      <Text style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`The seller has not answered yet.`}
      </Text>
      <Button label={t`Withdraw`} color="secondary" size="small" disabled={isBusy} onPress={ask}>
        <ButtonText>{t`Withdraw`}</ButtonText>
      </Button>
    </View>
  )
}

function ToSeller({did}: {did: string}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {isBusy, openChat} = useOpenChat(did)
  const label = t`Write to the seller`
  return (
    <View style={row}>
      <Button label={label} color="secondary" size="small" disabled={isBusy} onPress={openChat}>
        <ButtonText>{label}</ButtonText>
      </Button>
    </View>
  )
}

const CARD = {borderRadius: RADIUS.surface}
/** Where the status leaves less, it goes below. */
const TITLE = {flexGrow: 1, flexShrink: 1, flexBasis: 120}
