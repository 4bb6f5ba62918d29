import {useState} from 'react'
import {createTyped} from '@/base/account-scope'
import {isStripeAvailable} from '@/lib/money/card-key'
import {validateDiscount} from '@/lib/orders/api/basket'
import {cheapest, contentsOf, orderSums} from '@/lib/orders/checkout'
import {detailsFor, handedOver, payableWays} from '@/lib/orders/goods'
import {chosenPayment, payWaysOf, takesCards} from '@/lib/orders/payment'
import {getTaxRate} from '@/lib/orders/tax'
import {isPhoneAccountEmail} from '@/lib/strings/phone-number'
import type {BasketItem, DiscountCheck, PaymentMethod} from '@/lib/trade/api/types'
import {keepTyped} from '@/state/kept-typed'
import {useEmailVerificationQuery} from '@/state/money/queries/payments'
import {useDelivery} from '@/state/orders/checkout/delivery'
import {useCheckoutCapabilitiesQuery} from '@/state/orders/queries/basket'
import {useShippingRatesQuery} from '@/state/orders/queries/shipping'
import {useStoreProfilesQuery} from '@/state/shop/queries/store'

/** Without an e-mail of the buyer's own, the known one stands. */
const typed = createTyped<{email?: string; code: string}>(() => ({code: ''}))
keepTyped('checkout', typed, {isWorthKeeping: (entry, name) => name === 'email' && !!entry})

export const forgetTyped = () => typed.set({code: ''})

export type CheckoutForm = ReturnType<typeof useCheckoutForm>

/** All that an order of these lines needs to know, as far as the buyer has told. */
export function useCheckoutForm(items: BasketItem[]) {
  const delivery = useDelivery(detailsFor(items.map(({product}) => product)))
  const {data: verification} = useEmailVerificationQuery()
  const known = isPhoneAccountEmail(verification?.email) ? '' : (verification?.email ?? '')
  const {email = known} = typed.useValue()
  const isSent = delivery.details === 'address'

  const ways = useDeliveryWays(items, isSent ? delivery.address.country : '')
  const discount = useDiscount(items)
  const {rate} = ways
  return {
    items,
    /** Where it goes, or what that costs, is not known yet. */
    isLoading: ways.isLoading || delivery.isLoading,
    delivery,
    isSent,
    ...handedOver(items),
    email,
    setEmail: (email: string) => typed.set(now => ({...now, email})),
    ways,
    discount,
    payment: usePayment(items),
    sums: orderSums({items, discount: discount.check?.valid ? discount.check : undefined, rate}),
    taxRate: isSent ? getTaxRate(delivery.address.country) : 0,
  }
}

function useDeliveryWays(items: BasketItem[], country: string) {
  const ids = items.map(({id}) => id)
  const {data, isLoading, isError, refetch} = useShippingRatesQuery(ids, contentsOf(items), country)
  const [picked, pick] = useState<string>()
  const rates = data && payableWays(data, items)
  const rate = rates?.find(({id}) => id === picked) ?? cheapest(rates)
  // What is known still stands when it could not be asked for once more.
  return {rates, rate, isLoading, isError: isError && !rates, refetch, pick}
}

/** A code counts for the basket that it was checked with. */
function useDiscount(items: BasketItem[]) {
  const {code} = typed.useValue()
  const [checked, setChecked] = useState<{of: string; check: DiscountCheck}>()
  const of = `${code.trim()}\n${contentsOf(items)}`
  return {
    code,
    setCode: (code: string) => typed.set(now => ({...now, code})),
    check: checked?.of === of ? checked.check : undefined,
    async apply() {
      const ids = items.map(({id}) => id)
      const check = await validateDiscount(code.trim(), ids)
      setChecked({of, check})
      return check
    },
  }
}

function usePayment(items: BasketItem[]) {
  const {data: able, refetch} = useCheckoutCapabilitiesQuery(contentsOf(items))
  const sellers = [...new Set(items.map(({product}) => product.sellerDid))]
  const stores = useStoreProfilesQuery(sellers)
  const [wish, choose] = useState<PaymentMethod>()

  const currencies = new Set(items.map(({product}) => product.currency))
  // As long as the backend hasn't said it of the basket, the shops tell it of each thing.
  const single = items.map(({product}) => {
    const store = stores[product.sellerDid]
    const ways = payWaysOf(product, store)
    if (store) return ways
    // A seller whom nobody names refuses no card. Of a shop that isn't read yet, the backend knows it.
    const isTaken = !product.sellerDid || able?.card
    return {...ways, card: isStripeAvailable && !!isTaken}
  })
  const ways = {
    cod: able?.cod ?? single.every(({cod}) => cod),
    card: (able?.card ?? true) && currencies.size === 1 && single.every(({card}) => card),
  }
  /** The one thing that can't be paid for at the door. */
  const blocker = items.find(({id}, at) =>
    able?.cod === undefined ? !single[at].cod : id === able.codBlockedBy,
  )
  const takesCardAlone = !!blocker && takesCards(stores[blocker.product.sellerDid])
  return {
    ways,
    method: chosenPayment(ways, wish),
    blocker,
    /** Together nothing here can be paid for, and that one can be by itself. */
    isForItself: !ways.cod && !ways.card && items.length > 1 && takesCardAlone,
    choose,
    refetch,
  }
}
