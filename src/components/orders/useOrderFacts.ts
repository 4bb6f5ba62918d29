import type {I18n} from '@lingui/core'
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {isFetchedOrder, piecesOf} from '@/lib/orders/goods'
import {momentText} from '@/lib/orders/moment'
import type {CommerceOrder, OrderDelivery} from '@/lib/trade/api/types'

/** When the service takes place that an order pays for. */
export const formatAppointment = ({serviceStartsAt, serviceTimezone}: CommerceOrder, i18n: I18n) =>
  momentText(serviceStartsAt, i18n, serviceTimezone)

export function useDeliveryLabels(): {[Way in OrderDelivery]?: string} {
  const {t} = useLingui()
  return {
    shipping: t`Delivery`,
    pickup: t`Pickup`,
    digital: t({message: 'Download', context: 'How an order arrives'}),
  }
}

/** What a seller wants to know of an order at a glance. A draft doesn't know all of it yet. */
export function useOrderFacts() {
  const {t, i18n} = useLingui()
  const labels = useDeliveryLabels()
  return (order: CommerceOrder, {isDraft = false} = {}): string => {
    const {createdAt, paymentMethod, source} = order
    const way = isFetchedOrder(order) ? 'pickup' : order.deliveryMethod
    const isInPerson = way === 'in_person'
    const quantity = piecesOf(order)
    const isSent = way && way !== 'cod' && !isInPerson
    return [
      i18n.date(createdAt),
      t`${plural(quantity, {one: '# piece', other: '# pieces'})}`,
      paymentMethod === 'stripe' ? t`Card` : (paymentMethod || !isDraft) && t`Cash`,
      isSent && (labels[way] ?? way),
      formatAppointment(order, i18n),
      isInPerson ? t`In person` : source === 'website' && t`Website`,
    ]
      .filter(Boolean)
      .join(' · ')
  }
}
