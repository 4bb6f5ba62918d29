import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {showNotice} from '@/components/NoticeSheet'
import {prepareBookingPayment} from '@/lib/api/mirvak/bookings/bookings'
import type {Booking} from '@/lib/api/mirvak/bookings/record'
import type {ShippingAddress, StoreProfile} from '@/lib/api/mirvak/commerce/types'
import {bookOnHold} from '@/lib/bookings/made'
import {bookingTroubleWords} from '@/lib/payment-words'
import {invalidateBookingsScope} from '@/state/queries/bookings/bookings'

/**
 * Payment by card needs a processor's key, and this build has none. So no shop offers it, and whoever
 * asks all the same is told how else to pay.
 */
export const isCardSurfaceEnabled = (_store?: StoreProfile | null) => false

function useNotConfigured() {
  const {t} = useLingui()
  return t`Card payments aren't available right now. You can pay with cash on delivery instead.`
}

interface Purchase {
  shippingAddress: Partial<ShippingAddress>
  source: string
  attributionUri?: string
  attributionSource?: string
}

export interface ProductPurchase extends Purchase {
  productId: string
  quantity: number
  variantId?: string
}

interface Outcome {
  onError?: (message: string) => void
  onSuccess?: () => void
}

/** The card checkout of one product. It tells of the outcome through its options. */
export function usePaymentSheet({onError}: Outcome = {}) {
  const message = useNotConfigured()
  return {
    checkout: async (_purchase: ProductPurchase) => onError?.(message),
  }
}

export interface BasketPurchase extends Purchase {
  basketItemIds: string[]
  discountCode?: string
  shippingRateId?: string
  shippingCost: number
  taxAmount: number
  taxRate: number
  buyerEmail?: string
}

export interface BasketPayment {
  success: boolean
  /** "cancelled" when the buyer closed the card sheet, else words for the buyer. */
  error?: string
  orderIds?: string[]
  orderId?: string
}

/** The card checkout of a basket. */
export function useBulkPaymentSheet() {
  const message = useNotConfigured()
  return {
    bulkCheckout: async (_purchase: BasketPurchase): Promise<BasketPayment> => ({
      success: false,
      error: message,
    }),
  }
}

export interface BookingPurchase {
  /** The time that is kept meanwhile. */
  holdId: string
  serviceName: string
  serviceId: string
  startsAt?: string
  endsAt?: string
  resourceIds?: string[]
  customerNote?: string
  timezone?: string
}

export interface BookingPayment {
  success: boolean
  booking?: Booking
  /**
   * "cancelled" when the buyer closed the card sheet, "finalize_failed" when they paid and the booking was
   * not made, else words for the buyer.
   */
  error?: string
}

/** Books a time that is held. What needs no card now is booked at once. */
export function useBookingPaymentSheet({onSuccess}: {onSuccess?: (booking: Booking) => void} = {}) {
  const {t, i18n} = useLingui()
  const queryClient = useQueryClient()
  const fail = async (error: string): Promise<BookingPayment> => {
    await showNotice({
      title: t`Not booked`,
      body: error,
      actions: [{key: 'ok', label: t`OK`, tone: 'strong'}],
    })
    return {success: false, error}
  }
  return {
    checkoutBooking: async ({
      serviceName: _,
      ...purchase
    }: BookingPurchase): Promise<BookingPayment> => {
      const heldAt = new Date().toISOString()
      try {
        const {noPayment} = await prepareBookingPayment(purchase.holdId)
        if (!noPayment) {
          return await fail(t`Card payments aren't available right now, and this needs a card.`)
        }
        const booking = await bookOnHold({...purchase, heldAt})
        invalidateBookingsScope(queryClient)
        onSuccess?.(booking)
        return {success: true, booking}
      } catch (error) {
        return fail(bookingTroubleWords(message => i18n._(message), error))
      }
    },
  }
}
