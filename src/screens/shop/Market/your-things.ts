import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {YourThingsItem} from '@/components/shop/market/YourThings'
import {money} from '@/components/trade/money'
import type {BookedTime} from '@/lib/bookings/when'
import {MEAL_LABELS} from '@/lib/food/labels'
import {isFoodOnlyStatus} from '@/lib/food/status'
import {shopOf} from '@/lib/orders/buyer'
import {isBookingOrder, isFetchedOrder} from '@/lib/orders/goods'
import {isLeftAtCard} from '@/lib/orders/paid'
import {isUnderWay} from '@/lib/orders/sale'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {bookingWords, foodWords, orderWords} from './words'

const MOST = 8

type FoodOrder = Pick<
  CommerceOrder,
  'id' | 'status' | 'sellerStoreName' | 'sellerDisplayName' | 'sellerHandle'
>

interface OwnBooking extends BookedTime {
  id: string
  status?: string
  endsAt: string
  dateFrom?: string | null
  dateTo?: string | null
  serviceTitle?: string | null
}

interface Own {
  foodOrders: readonly FoodOrder[]
  orders: readonly CommerceOrder[]
  /** Those that are still open for their buyer. */
  bookings: readonly OwnBooking[]
}

interface Means {
  translate: (message: MessageDescriptor) => string
  openOrder: (orderId: string) => void
  openMeal: (orderId: string) => void
  openBooking: (bookingId: string) => void
  now: Date
}

/** What the user waits for: food first, then parcels, then bookings. */
export function yourThings(
  {foodOrders, orders, bookings}: Own,
  {translate, openOrder, openMeal, openBooking, now}: Means,
): YourThingsItem[] {
  const sellerOf = (order: FoodOrder) =>
    shopOf(order) ??
    translate(msg({message: 'a shop', comment: 'In place of the name of a shop: "From a shop"'}))

  const food = foodOrders.map((order): YourThingsItem => {
    const kitchen = sellerOf(order)
    return {
      key: `o:${order.id}`,
      title: translate(msg`Food from ${kitchen}`),
      line: foodWords(order.status, translate),
      tone: 'moving',
      onPress: () => openMeal(order.id),
    }
  })
  const taken = new Set(foodOrders.map(({id}) => id))
  const parcels = orders
    // What was booked stands among the visits.
    .filter(order => !taken.has(order.id) && !isBookingOrder(order))
    .filter(order => isUnderWay(order) && !isFoodOnlyStatus(order.status))
    .map((order): YourThingsItem => {
      const {id, status, paymentMethod, total, currency = ''} = order
      const seller = sellerOf(order)
      const isReady = status === 'confirmed' && !!order.confirmedAt && isFetchedOrder(order)
      const isCash = paymentMethod === 'cod' && status !== 'pending' && !isReady
      const amount = money(total, currency)
      return {
        key: `o:${id}`,
        title: translate(msg`From ${seller}`),
        line: isReady
          ? [translate(msg`You can pick it up`), paymentMethod === 'cod' && amount]
              .filter(Boolean)
              .join(' · ')
          : isCash
            ? translate(msg`Have ${amount} ready in cash`)
            : isLeftAtCard(order)
              ? translate(MEAL_LABELS.pending)
              : orderWords(status, translate),
        tone: isCash ? 'cash' : 'moving',
        onPress: () => openOrder(id),
      }
    })
  const visits = bookings
    .filter(({endsAt}) => !(Date.parse(endsAt) < now.getTime()))
    .map((booking): YourThingsItem => {
      const {id, serviceTitle} = booking
      return {
        key: `b:${id}`,
        title: serviceTitle || translate(msg`Your booking`),
        line: bookingWords(booking, translate, now),
        tone: 'soon',
        onPress: () => openBooking(id),
      }
    })
  return [...food, ...parcels, ...visits].slice(0, MOST)
}
