import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {afterFrame} from '@/base/after-frame'
import {PLACED, useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {Loader} from '@/components/Loader/Loader'
import {MirvakSheet, SHEET, SheetScroll, useSheetBare} from '@/components/MirvakSheet'
import {showNotice} from '@/components/NoticeSheet'
import type {AddressFieldsInstance} from '@/components/orders/address-form/AddressFields'
import {PickupPlaces} from '@/components/orders/PickupPlaces'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {textOf} from '@/lib/errors/texts'
import {orderedAlreadyNotice} from '@/lib/money/payment-words'
import {type AddressErrors, refusedFields, without} from '@/lib/orders/address'
import {detailsFor, handedOver, isDigital} from '@/lib/orders/goods'
import {chosenPayment, payWaysOf} from '@/lib/orders/payment'
import type {CommerceProduct, PaymentMethod, ProductVariant} from '@/lib/trade/api/types'
import {usePaymentSheet} from '@/state/orders/checkout/card-payment'
import {forgetTypedAddress, useDelivery} from '@/state/orders/checkout/delivery'
import {useOrderProduct} from '@/state/orders/checkout/ordering'
import {PriceChangedError} from '@/state/orders/checkout/price'
import {useBuyerOrdersQuery} from '@/state/orders/queries/orders'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useProductVariantsQuery} from '@/state/shop/queries/products'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {DeliveryAddress} from './DeliveryAddress'
import {ItemHead} from './ItemHead'
import {PaymentChoice} from './PaymentChoice'
import type {OrderPlace} from './place'
import {QuantityStepper} from './QuantityStepper'
import {Options} from './variants/Options'
import {useWanted, type Wanted} from './variants/useWanted'

interface Props {
  product: CommerceProduct
  place: OrderPlace
}

interface DialogProps extends Props {
  open: boolean
  onClose: () => void
}

/** Orders one product, without leaving the place that shows it. */
export function CheckoutDialog({open, ...rest}: DialogProps) {
  const {t} = useLingui()
  return (
    <MirvakSheet open={open} label={t`Order now`} onClose={rest.onClose} testID="checkoutDialog">
      <CheckoutDialogInner {...rest} />
    </MirvakSheet>
  )
}

const SIDE = SHEET.SIDE
const NO_VARIANTS: ProductVariant[] = []

function CheckoutDialogInner({product, place, onClose}: Omit<DialogProps, 'open'>) {
  const {t} = useLingui()
  const row = useRow()
  const delivery = useDelivery(detailsFor([product]))
  const {data: store} = useStoreProfileQuery(product.sellerDid)
  const {title, currency, images, variantCount} = product
  const {data: variants = NO_VARIANTS} = useProductVariantsQuery(variantCount ? product.id : '')
  const wanted = useWanted(product, variants)
  const {price, quantity, total} = wanted
  const [wish, setWish] = useState<PaymentMethod>()
  const [errors, setErrors] = useState<AddressErrors>({})
  const fields = useRef<AddressFieldsInstance>(null)
  const ways = payWaysOf(product, store)
  const isFetched = delivery.details === 'contact'
  const method = chosenPayment(ways, wish)
  const {isBusy, submit} = useSubmit({
    product,
    wanted,
    place,
    delivery,
    method,
    onClose,
    onWrong(wrong) {
      setErrors(wrong)
      // The fields of a saved address come into view with what is wrong in them.
      afterFrame(() => fields.current?.focusFirst(wrong))
    },
  })
  useSheetBare()
  return (
    <SheetScroll
      fit
      foot={
        <View style={{paddingHorizontal: SIDE}}>
          <Button
            label={t`Place the order`}
            color="primary"
            size="large"
            disabled={
              isBusy || delivery.isLoading || !method || (!!variantCount && !variants.length)
            }
            onPress={submit}
          >
            {isBusy && <ButtonIcon icon={Loader} />}
            <ButtonText>{t`Place the order`}</ButtonText>
          </Button>
        </View>
      }
    >
      <View style={a.gap_xl}>
        <View style={{paddingHorizontal: SIDE}}>
          <ItemHead image={images[0]} title={title} notes={[writePrice(price, currency)]}>
            {!isDigital(product) && (
              <QuantityStepper value={quantity} most={wanted.most} onChange={wanted.setQuantity} />
            )}
          </ItemHead>
        </View>
        {wanted.options.length > 0 && (
          <View style={[a.gap_lg, {paddingHorizontal: SIDE}]}>
            <Options wanted={wanted} />
          </View>
        )}
        {isFetched && (
          <View style={{paddingHorizontal: SIDE}}>
            <PickupPlaces sellers={[product.sellerDid]} />
          </View>
        )}
        {delivery.details !== 'name' && (
          <DeliveryAddress
            ref={fields}
            delivery={delivery}
            errors={errors}
            side={SIDE}
            onChange={changed => setErrors(now => without(now, changed))}
          />
        )}
        <View style={[a.gap_xl, {paddingHorizontal: SIDE}]}>
          <PaymentChoice ways={ways} value={method} onChange={setWish} isFetched={isFetched} />
          <View style={[row, a.align_baseline, a.justify_between, a.gap_md]}>
            <Text style={[a.text_lg, a.font_semi_bold]}>{t`Total`}</Text>
            <Text testID="dialogTotal" style={[a.text_xl, a.font_bold, a.tabular]}>
              {writePrice(total, currency)}
            </Text>
          </View>
        </View>
      </View>
    </SheetScroll>
  )
}

interface Submit extends Props {
  delivery: ReturnType<typeof useDelivery>
  wanted: Wanted
  method: PaymentMethod | undefined
  onClose: () => void
  onWrong: (errors: AddressErrors) => void
}

function useSubmit({product, wanted, place, delivery, method, ...events}: Submit) {
  const {t, i18n} = useLingui()
  const {onClose, onWrong} = events
  const {variant, price, quantity, block} = wanted
  const navigation = useNavigationDeduped()
  const {isBusy, once} = useOnce()
  const {order, wasOrdered} = useOrderProduct()
  const {extras, onOrdered} = place
  // What was bought before tells a new order from an old one, if an answer is lost.
  useBuyerOrdersQuery()
  const fail = (message: string) =>
    Alert.alert(t`Checkout Failed`, message || t`Unable to complete checkout. Please try again.`)
  const done = () => {
    forgetTypedAddress()
    onClose()
  }
  const orderedEarlier = () => {
    done()
    void showNotice(orderedAlreadyNotice(i18n._.bind(i18n)))
    if (!onOrdered) navigation.navigate('MyPurchases')
    return PLACED
  }
  const isPaid = useRef(false)
  const {checkout} = usePaymentSheet({
    onError(message, refusal) {
      fail(message)
      onWrong(refusedFields(refusal))
    },
    onSuccess({orderId, total = wanted.total, currency = product.currency}) {
      isPaid.current = true
      done()
      if (onOrdered) return onOrdered()
      navigation.navigate('OrderConfirmation', {
        orderIds: orderId ? [orderId] : [],
        total,
        currency,
        paymentMethod: 'stripe',
        ...handedOver([{product, quantity}]),
      })
    },
  })

  const submit = async () => {
    if (block) {
      const isOpen = wanted.options.length > 0 && !variant
      return Alert.alert(isOpen ? t`Missing Info` : t`Checkout Failed`, block)
    }
    if (!delivery.isComplete) {
      const problems = Object.entries(delivery.problems).map(([field, words]) => [field, t(words)])
      onWrong(Object.fromEntries(problems))
      // Nothing is sent to whoever comes for it.
      const missing = delivery.details === 'contact' ? problems[0]?.[1] : undefined
      return Alert.alert(t`Missing Info`, missing ?? t`Please fill in all required shipping fields`)
    }
    if (!(await delivery.save())) return
    const purchase = {
      productId: product.id,
      quantity,
      ...(variant && {variantId: variant.id}),
      shippingAddress: delivery.told,
      source: 'app',
    } as const
    const check = () => place.check({price, currency: product.currency, variantId: variant?.id})
    try {
      if (method === 'stripe') {
        if (await wasOrdered(purchase)) return orderedEarlier()
        await check()
        await checkout({...purchase, ...extras.stripe}, `${price} ${product.currency}`)
        return isPaid.current ? PLACED : undefined
      }
      const placed = await order({...purchase, ...extras.cod, paymentMethod: 'cod'}, check)
      if (placed?.isEarlier) return orderedEarlier()
      done()
      if (onOrdered) {
        onOrdered()
        return PLACED
      }
      const orderId = placed?.orderId
      const see = {
        text: t`See the order`,
        onPress: () => orderId && navigation.navigate('OrderDetail', {orderId}),
      }
      Alert.alert(t`Order Placed`, t`Your order has been placed successfully`, [
        ...(orderId ? [see] : []),
        {text: t`OK`},
      ])
      if (!placed) navigation.navigate('MyPurchases')
      return PLACED
    } catch (error) {
      if (error instanceof PriceChangedError) {
        if (typeof variant?.price !== 'number') place.onPriceChanged?.(error.now)
        return fail(t`The price has changed. Nothing has been ordered yet.`)
      }
      fail(textOf(error, ''))
      onWrong(refusedFields(error))
    }
  }
  return {isBusy, submit: () => once(submit)}
}
