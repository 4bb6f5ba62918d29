import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import Animated, {FadeIn, LayoutAnimationConfig} from 'react-native-reanimated'
import {InSurface} from '@/components/Button/Button'
import {ZoneNote} from '@/components/bookings/pick-time/ZoneNote'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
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
import {agreedOf} from '@/lib/orders/agreed'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {stayOf} from '@/lib/quotes/offer'
import {quoteSellerName} from '@/lib/quotes/quotes'
import {soonText} from '@/lib/strings/dates'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {type PlaceZone, usePlaceZone} from '@/state/bookings/queries/services/place-zone'
import {useServiceQuery} from '@/state/bookings/queries/services/services'
import {useBuyerQuoteStatus} from '@/state/quotes/useQuoteStatus'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useHouseOf, useWay} from '@/state/shop/house'
import {PaidInVain, Steps, type StepsProps} from './Steps'

const CHANGE_MS = 280
const PHOTO = 56

/** What somebody asked a seller, what they answered, and the next step. */
export function MyQuoteCard(props: StepsProps) {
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
          <Answer request={request} timeZone={zone?.timeZone} />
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
  const {serviceId, proposedAt, preferredAt} = request
  const {data: service, isPending: isServiceOpen} = useServiceQuery(serviceId)
  const zone = usePlaceZone(service, {isServiceOpen})
  const {timeZone} = zone
  const stay = stayOf(request)
  if (stay) {
    const {from, to} = stay
    const dates = [...new Set([from, to])].map(day =>
      i18n.date(dateFromKey(day), {day: 'numeric', month: 'short'}),
    )
    const span = inReadingOrder(dates.join(' – '))
    const nights = daysBetween(from, to)
    const days = nights + 1
    // A room is taken by the night, a van by the day: how long it is, the service has to tell.
    const isByDay = !nights || (service && readServiceArchetype(service).bookingUnit === 'day')
    if (isByDay === undefined) return {when: span}
    const count = isByDay
      ? t`${plural(days, {one: '# day', other: '# days'})}`
      : t`${plural(nights, {one: '# night', other: '# nights'})}`
    return {when: `${span} · ${count}`}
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

interface AnswerProps extends Pick<StepsProps, 'request'> {
  /** Of the hour that stands above it. */
  timeZone?: string
}

function Answer({request: {quote, status, declineReason}, timeZone}: AnswerProps) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const medium = [a.text_sm, a.leading_snug, atoms.text_contrast_medium]
  const until = quote?.validUntil && soonText(i18n, quote.validUntil, timeZone)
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

const CARD = {borderRadius: RADIUS.surface}
/** Where the status leaves less, it goes below. */
const TITLE = {flexGrow: 1, flexShrink: 1, flexBasis: 120}
