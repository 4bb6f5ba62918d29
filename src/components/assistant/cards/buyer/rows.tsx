import {useLingui} from '@lingui/react/macro'
import {presentStatus} from '@/components/bookings/booking-row/status'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Money, moneyText} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Status} from '@/components/studio-kit/Status'
import {useTheme} from '@/components/theme'
import type {
  BookingCard,
  OrderCard,
  PlaceCard,
  ProductCard,
  RideCard,
  StoreCard,
} from '@/lib/assistant/cards/card'
import {bookedZone} from '@/lib/bookings/booked-zone'
import {buyerBookingStatus} from '@/lib/bookings/words'
import {isolated} from '@/lib/strings/text'
import {executeVornAction} from '@/state/assistant/ask/card-actions'
import {openAskScreen} from '@/state/assistant/ask/intent'
import {
  daysText,
  joined,
  orderStatusWord,
  rideStatusWord,
  sellerLine,
  spanText,
} from '@/state/assistant/cards/buyer-texts'
import {useBookingQuery} from '@/state/bookings/queries/bookings'
import {useOrderQuery} from '@/state/orders/queries/orders'
import {Picture} from './Picture'

/** An amount for the end of a row, and as it is read out. */
export function usePrice(amount?: number, currency?: string) {
  const {i18n} = useLingui()
  if (amount === undefined) return {}
  const code = currency ?? ''
  return {
    price: <Money amount={amount} currency={code} />,
    exact: moneyText(amount, code, i18n.locale).shown,
  }
}

const spoken = (...parts: (string | undefined)[]) => joined(parts, ', ')

export function ProductRow({card}: {card: ProductCard}) {
  const {t} = useLingui()
  const {id, title, image} = card
  const {price, exact} = usePrice(card.price, card.currency)
  const seller = sellerLine(card)
  return (
    <Row
      leading={<Picture image={image} icon={Bag} />}
      title={title}
      titleLines={2}
      subtitle={seller}
      trailing={price}
      chevron
      accessibilityLabel={spoken(title, exact, seller)}
      accessibilityHint={t`Opens the product`}
      onPress={() => executeVornAction({kind: 'open-product', id})}
    />
  )
}

export function StoreRow({card}: {card: StoreCard}) {
  const {t} = useLingui()
  const {name, handle, sellerDid, logo, vertical, city} = card
  const about = joined([vertical, city]) || (handle ? isolated(`@${handle}`) : '')
  return (
    <Row
      leading={<UserAvatar type="user" avatar={logo} name={name} size={56} />}
      title={name}
      titleLines={2}
      subtitle={about}
      chevron
      accessibilityLabel={spoken(name, about)}
      accessibilityHint={t`Opens the shop`}
      onPress={() => executeVornAction({kind: 'open-store', handle, sellerDid})}
    />
  )
}

export function PlaceRow({card: {name, city, lat, lng}}: {card: PlaceCard}) {
  const {t} = useLingui()
  const isOnMap = lat !== undefined && lng !== undefined
  return (
    <Row
      leading={<Picture icon={Pin} />}
      title={name}
      titleLines={2}
      subtitle={city}
      chevron={isOnMap}
      accessibilityHint={t`Opens the map`}
      onPress={isOnMap ? () => executeVornAction({kind: 'open-map', lat, lng}) : undefined}
    />
  )
}

export function BookingRow({card}: {card: BookingCard}) {
  const {t, i18n} = useLingui()
  const theme = useTheme()
  const {id, serviceTitle, startsAt = '', endsAt} = card
  // It may have been cancelled since the answer.
  const {status = card.status ?? ''} = useBookingQuery(id, false).data ?? {}
  const {timezone, bookingUnit, dateFrom, dateTo} = card
  const {timeZone, zoneNote} = bookedZone({startsAt, timezone, bookingUnit}, i18n)
  // Nights and whole days are those of the place, wherever their guest is now.
  const when =
    bookingUnit && bookingUnit !== 'slot' && dateFrom
      ? daysText(dateFrom, dateTo ?? dateFrom, i18n.locale)
      : joined([spanText(startsAt, endsAt, i18n.locale, timeZone), zoneNote])
  const {tone} = presentStatus(status, theme, t)
  // Whoever booked has nothing “to confirm”.
  const {label} = buyerBookingStatus(status, t)
  return (
    <Row
      leading={<Picture icon={Calendar} />}
      title={serviceTitle}
      titleLines={2}
      subtitle={when}
      subtitleLines="all"
      trailing={<Status label={label} tone={tone} />}
      chevron
      accessibilityLabel={spoken(serviceTitle, when, label)}
      accessibilityHint={t`Opens the booking`}
      onPress={() => executeVornAction({kind: 'open-booking', id})}
    />
  )
}

export function OrderRow({card}: {card: OrderCard}) {
  const {t, i18n} = useLingui()
  const {id, orderNumber, total, currency} = card
  const {status = card.status} = useOrderQuery(id ?? '', false).data ?? {}
  const title = orderNumber ? t`Order ${isolated(orderNumber)}` : t`An order`
  const {word} = orderStatusWord(i18n, status)
  const {price, exact} = usePrice(total, currency)
  return (
    <Row
      leading={<Picture icon={Bag} />}
      title={title}
      titleLines={2}
      subtitle={word}
      subtitleLines={2}
      trailing={price}
      chevron
      accessibilityLabel={spoken(title, word, exact)}
      accessibilityHint={t`Opens the order`}
      onPress={() => executeVornAction({kind: 'open-order', id})}
    />
  )
}

export function RideRow({card: {status}}: {card: RideCard}) {
  const {t, i18n} = useLingui()
  const {word, tone} = rideStatusWord(i18n, status)
  const title = t`Your ride`
  return (
    <Row
      leading={<Picture icon={Car} />}
      title={title}
      subtitle={word}
      trailing={tone && <Status label={word} tone={tone} />}
      chevron
      accessibilityLabel={spoken(title, word)}
      accessibilityHint={t`Opens your ride`}
      onPress={() => executeVornAction({kind: 'open-ride'})}
    />
  )
}

export function StartStoreRow({seed = ''}: {seed?: string}) {
  const {t} = useLingui()
  const title = t`Open your own shop`
  return (
    <Row
      leading={<Picture icon={Bag} />}
      title={title}
      subtitle={t`We’ll set it up together, by talking.`}
      subtitleLines={2}
      chevron
      accessibilityLabel={title}
      accessibilityHint={t`Starts setting it up`}
      onPress={() => openAskScreen({kind: 'setup', seed})}
    />
  )
}
