import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {afterFrame} from '@/base/after-frame'
import {PLACED, useOnce} from '@/base/useOnce'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Still} from '@/components/forms/Still'
import {useNamed} from '@/components/kit/named'
import {useRow} from '@/components/kit/row'
import {LoadError} from '@/components/List/LoadError'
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
import {useTellUnordered} from '@/state/orders/checkout/leaving'
import {useOrderProduct} from '@/state/orders/checkout/ordering'
import {PriceChangedError} from '@/state/orders/checkout/price'
import {useBuyerOrdersQuery} from '@/state/orders/queries/orders'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {navigate} from '@/state/shell/navigation/ref'
import {useProductVariantsQuery} from '@/state/shop/queries/products'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {DeliveryAddress} from './DeliveryAddress'
import {DeliveryNote} from './DeliveryNote'
import {HowToPay} from './HowToPay'
import {ItemHead} from './ItemHead'
import {PaymentChoice} from './PaymentChoice'
import type {OrderPlace} from './place'
import {QuantityStepper} from './QuantityStepper'
import {useLeadOn} from './useLeadOn'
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
  const named = useNamed()
  const row = useRow()
  const delivery = useDelivery(detailsFor([product]))
  const {data: store} = useStoreProfileQuery(product.sellerDid)
  const {title, currency, images, variantCount} = product
  const {data, isError, refetch} = useProductVariantsQuery(variantCount === 0 ? '' : product.id)
  const variants = data ?? NO_VARIANTS
  // Nothing can be ordered before it is known what there is to choose.
  const isWaiting = variantCount === undefined ? !data : variantCount > 0 && !variants.length
  const wanted = useWanted(product, variants, place.before)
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
            disabled={isBusy || delivery.isLoading || !method || isWaiting}
            onPress={submit}
          >
            {isBusy && <ButtonIcon icon={Loader} />}
            <ButtonText>{t`Place the order`}</ButtonText>
          </Button>
        </View>
      }
    >
      <Still isOn={isBusy} style={a.gap_xl}>
        <View style={{paddingHorizontal: SIDE}}>
          <ItemHead image={images[0]} title={title} notes={[writePrice(price, currency)]}>
            {!isDigital(product) && (
              <QuantityStepper value={quantity} most={wanted.most} onChange={wanted.setQuantity} />
            )}
          </ItemHead>
        </View>
        {isWaiting && isError && (
          <LoadError
            variant="row"
            sentence={t`The choices could not be loaded.`}
            onRetry={() => void refetch()}
            style={{paddingLeft: SIDE, paddingRight: SIDE}}
          />
        )}
        {wanted.options.length > 0 && (
          <View style={[a.gap_lg, {paddingHorizontal: SIDE}]}>
            <Options wanted={wanted} />
          </View>
        )}
        {isFetched && (
          <View style={{paddingHorizontal: SIDE}}>
            <PickupPlaces sellers={[product]} />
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
          <View style={a.gap_sm}>
            <PaymentChoice ways={ways} value={method} onChange={setWish} isFetched={isFetched} />
            {method === 'cod' && <HowToPay sellers={[product.sellerDid]} />}
          </View>
          <View
            accessible
            accessibilityLabel={named(t`Total`, writePrice(total, currency))}
            style={[row, a.align_baseline, a.justify_between, a.gap_md]}
          >
            <Text style={[a.text_lg, a.font_semi_bold]}>{t`Total`}</Text>
            <Text testID="dialogTotal" style={[a.text_xl, a.font_bold, a.tabular]}>
              {writePrice(total, currency)}
            </Text>
          </View>
          {delivery.details === 'address' && <DeliveryNote />}
        </View>
      </Still>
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
  const leadOn = useLeadOn()
  const {id: productId, title} = product
  const {isBusy, once} = useOnce({of: `order ${productId}`})
  const {order, wasOrdered} = useOrderProduct()
  const {extras, onOrdered} = place
  // What was bought before tells a new order from an old one, if an answer is lost.
  useBuyerOrdersQuery()
  const {fail, checkHere, unpaid} = useTellUnordered(
    words => Alert.alert(t`Checkout Failed`, words),
    {title, open: () => navigate('ProductDetail', {productId})},
  )
  const done = () => {
    // A file is sent nowhere: what was typed is for something else.
    if (!place.keepsAddress && delivery.details !== 'name') forgetTypedAddress()
    onClose()
  }
  const orderedEarlier = () => {
    done()
    void showNotice(orderedAlreadyNotice(i18n._.bind(i18n)))
    if (onOrdered) onOrdered(true)
    else leadOn(() => navigation.navigate('MyPurchases'))
    return PLACED
  }
  const {checkout} = usePaymentSheet({
    onError(message, refusal) {
      fail(null, message)
      onWrong(refusedFields(refusal))
    },
    onSuccess({orderId, total = wanted.total, currency = product.currency}) {
      done()
      if (onOrdered) return onOrdered()
      const told = {
        orderIds: orderId ? [orderId] : [],
        total,
        currency,
        paymentMethod: 'stripe' as const,
        ...handedOver([{product, quantity}]),
      }
      leadOn(() => navigation.navigate('OrderConfirmation', told))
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
      productId,
      quantity,
      ...(variant && {variantId: variant.id}),
      shippingAddress: delivery.told,
      source: 'app',
    } as const
    const seen = {price, currency: product.currency, variantId: variant?.id}
    const check = () => checkHere(() => place.check(seen))
    try {
      if (method === 'stripe') {
        if (await wasOrdered(purchase)) return orderedEarlier()
        await check()
        const is = await checkout({...purchase, ...extras.stripe}, `${price} ${product.currency}`)
        if (is === 'cancelled') unpaid()
        return is === 'paid' ? PLACED : undefined
      }
      const placed = await order({...purchase, ...extras.cod, paymentMethod: 'cod'}, check)
      if (placed?.isEarlier) return orderedEarlier()
      done()
      if (onOrdered) {
        onOrdered()
        return PLACED
      }
      const orderId = placed?.orderId
      const see = () =>
        orderId ? navigation.navigate('OrderDetail', {orderId}) : navigation.navigate('MyPurchases')
      leadOn(() => {
        Alert.alert(t`Order Placed`, t`Your order has been placed successfully`, [
          ...(orderId ? [{text: t`See the order`, onPress: see}] : []),
          {text: t`OK`},
        ])
        if (!placed) see()
      }, see)
      return PLACED
    } catch (error) {
      if (error instanceof PriceChangedError) {
        if (typeof variant?.price !== 'number') place.onPriceChanged?.(error.now)
        return fail(null, t`The price has changed. Nothing has been ordered yet.`)
      }
      fail(error, textOf(error, t`Unable to complete checkout. Please try again.`))
      onWrong(refusedFields(error))
    }
  }
  return {isBusy, submit: () => once(submit)}
}
