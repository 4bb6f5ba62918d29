import {useLingui} from '@lingui/react/macro'
import {CalendarDays_Stroke2_Corner0_Rounded as Day} from '@/components/icons/CalendarDays'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {StorefrontIcon as Shop} from '@/components/icons/StorefrontIcon'
import {useReading} from '@/components/kit/reading'
import {AgreedRow} from '@/components/orders/Agreed'
import {PickupPlace} from '@/components/orders/PickupPlaces'
import {TrackingRow} from '@/components/orders/TrackingRow'
import {useBuyerName} from '@/components/orders/useBuyerName'
import {formatAppointment, useDeliveryLabels} from '@/components/orders/useOrderFacts'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {MirvakBox} from '@/components/shop/seller-list/MirvakBox'
import {CallRow} from '@/components/studio-kit/CallRow'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {cityOfZone} from '@/lib/bookings/when'
import {foodOrderExtras, isFoodOrder} from '@/lib/food/order'
import {agreedOf} from '@/lib/orders/agreed'
import {hasAccount, hidesContact, receiverOf, shopOf} from '@/lib/orders/buyer'
import {isFetchedOrder} from '@/lib/orders/goods'
import {vehicleLine} from '@/lib/rides/drive/vehicles'
import {DATE_PARTS} from '@/lib/strings/dates'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {forceLTR, isolated, NON_BREAKING_SPACE} from '@/lib/strings/text'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {readHourCycle} from '@/platform/locales'
import {useKitchenQuery} from '@/state/food/queries/kitchens'
import {useOpenChat} from '@/state/messages/useOpenChat'
import {useShop} from '@/state/orders/useShop'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {usePhonesZone} from '@/state/places/phones-zone'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {Payment} from './Payment'

interface Props {
  order: CommerceOrder
}

/** Who ordered it, for the shop. */
export function Buyer({order}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const buyerNameOf = useBuyerName()
  const {buyerDid = '', buyerDisplayName, buyerHandle, buyerAvatar, guestEmail} = order
  const {home} = useShop({kind: 'order', sellerDid: order.sellerDid})
  const isPerson = hasAccount(order)
  const isNamed = buyerDisplayName || buyerHandle
  const {data: profile} = useProfileQuery({did: isPerson && !isNamed ? buyerDid : undefined})
  const name = buyerNameOf(order, profile)
  const phone = hidesContact(order) ? undefined : order.shippingAddress?.phone
  // Whoever has it sent to somebody else gives that person's number.
  const receiver = sanitizeDisplayName(receiverOf(order) ?? '') || name
  const isOther = receiver !== name
  const contact = buyerHandle ? `@${buyerHandle}` : guestEmail
  return (
    <Surface title={t`Buyer`}>
      <Row
        testID="orderBuyer"
        leading={<UserAvatar avatar={buyerAvatar} size={40} name={name} />}
        title={name}
        subtitle={[contact, !isOther && phone]
          .flatMap(told => (told && told !== name ? forceTold(told) : []))
          .join(' · ')}
        subtitleLines="all"
        accessibilityHint={isPerson ? t`Opens their profile` : ''}
        chevron={isPerson}
        onPress={isPerson ? () => navigation.navigate('Profile', {name: buyerDid}) : undefined}
      />
      {isPerson && <ChatRow did={buyerDid} label={t`Write to ${isolated(name)}`} />}
      <CallRow
        testID="orderCall"
        name={receiver}
        phone={phone}
        country={order.shippingAddress?.country || home}
        showsNumber={isOther}
      />
    </Surface>
  )
}

/** A number or an address is written from the left in every language, and stays in one piece. */
const forceTold = (told: string) => forceLTR(told.replaceAll(' ', NON_BREAKING_SPACE))

/** Who sells it, for the buyer. */
export function Seller({order}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {sellerDid, sellerDisplayName} = order
  const shop = shopOf(order)
  if (!sellerDid) return null
  return (
    <Surface>
      <ChatRow
        did={sellerDid}
        label={shop ? t`Write to ${isolated(shop)}` : t`Write to the seller`}
        // The chat is with the person, whose name the buyer may not know.
        who={shop === sellerDisplayName ? undefined : sellerDisplayName}
      />
      <Row
        testID="orderShop"
        icon={Shop}
        title={t`See the shop`}
        chevron
        onPress={() => navigation.navigate('Store', {sellerDid})}
      />
    </Surface>
  )
}

export function ChatRow({did, label, who}: {did: string; label: string; who?: string}) {
  const {isBusy, openChat} = useOpenChat(did)
  return (
    <Row
      testID="orderChat"
      icon={Message}
      title={label}
      subtitle={who}
      chevron
      onPress={isBusy ? undefined : openChat}
    />
  )
}

/** One that was chosen from a list comes with an English word before it, and the last of the list is none. */
const carrierIn = (notes = '') => {
  const name = notes.replace(/^Carrier: /, '')
  return name === 'Other' ? undefined : name
}

/** When and where it is handed over, and how it is paid. */
export function Terms({order, isBuyer}: Props & {isBuyer: boolean}) {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const labels = useDeliveryLabels()
  const {status, deliveryMethod = 'shipping'} = order
  const {trackingNumber, sellerNotes, shippingAddress} = order
  const {scheduledFor, courier} = foodOrderExtras(order)
  const appointment = formatAppointment(order, i18n)
  const {data: kitchen} = useKitchenQuery(scheduledFor ? order : undefined)
  const zone = usePhonesZone(kitchen?.place, scheduledFor ? [scheduledFor] : [])
  const city = zone && cityOfZone(zone)
  const carrier = status === 'cancelled' ? undefined : carrierIn(sellerNotes)
  const isFetched = isFetchedOrder(order)
  const {home} = useShop({kind: 'order', sellerDid: order.sellerDid})
  // The number stands with the buyer's name.
  const agreed = agreedOf(order, i18n, {isBuyer, home}).filter(({key}) => key !== 'phone')
  const isBrought = agreed.some(({key}) => key === 'place')
  return (
    <Surface title={isFetched ? t`Pickup and payment` : t`Delivery and payment`}>
      {(appointment || scheduledFor) && (
        <Row
          icon={Day}
          title={appointment ?? i18n.date(scheduledFor!, {...WHEN, hourCycle: readHourCycle()})}
          subtitle={city && t`Local time in ${city}`}
        />
      )}
      {isFetched &&
        (isBuyer && order.sellerDid ? (
          <PickupPlace seller={order} isMeal={isFoodOrder(order)} />
        ) : (
          <Row icon={MirvakBox} title={labels.pickup} />
        ))}
      {agreed.map(one => (
        <AgreedRow
          key={one.key}
          agreed={one}
          subtitle={one.key === 'place' ? shippingAddress?.name : undefined}
        />
      ))}
      {trackingNumber ? (
        <TrackingRow number={trackingNumber} carrier={carrier} />
      ) : (
        carrier && (
          <Row
            testID="orderTracking"
            icon={MirvakBox}
            title={carrier}
            subtitle={t`From the shop`}
          />
        )
      )}
      {courier?.name && (
        <Row
          icon={MirvakBox}
          title={courier.name}
          subtitle={courier.vehicle ? inLine(...vehicleLine(t, courier.vehicle)) : t`Courier`}
        />
      )}
      <Payment order={order} isBuyer={isBuyer} />
      {!isBrought && !isFetched && deliveryMethod !== 'cod' && (
        <Row icon={MirvakBox} title={labels[deliveryMethod] ?? t`In person`} />
      )}
    </Surface>
  )
}

const WHEN = {...DATE_PARTS, hour: 'numeric', minute: 'numeric'} as const
