import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {Still} from '@/components/forms/Still'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {showNotice} from '@/components/NoticeSheet'
import {PickupPlaces} from '@/components/orders/PickupPlaces'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {roundMoney} from '@/lib/currency/sums'
import {textOf} from '@/lib/errors/texts'
import {orderedAlreadyNotice} from '@/lib/money/payment-words'
import {refusedFields} from '@/lib/orders/address'
import {handedOver, handoverOf} from '@/lib/orders/goods'
import {type Contact, contactOnly} from '@/lib/orders/own-contact'
import {payWaysOf} from '@/lib/orders/payment'
import {getTaxRate, taxWithin} from '@/lib/orders/tax'
import type {SavedAddress, ShippingAddress} from '@/lib/trade/api/types'
import {useRTL} from '@/state/language/direction'
import {pickAddress, savedToShipping} from '@/state/orders/checkout/delivery'
import {
  type ExpressCheckoutItem,
  isExpress,
  reprice,
  useExpressBuyer,
} from '@/state/orders/checkout/express'
import {useTellUnordered} from '@/state/orders/checkout/leaving'
import {useOrderProduct} from '@/state/orders/checkout/ordering'
import {PriceChangedError, useCheckPrice} from '@/state/orders/checkout/price'
import {useBuyerOrdersQuery} from '@/state/orders/queries/orders'
import {useHaptics} from '@/state/preferences/useHaptics'
import {navigate} from '@/state/shell/navigation/ref'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {AddressOption} from './AddressOption'
import {DeliveryNote} from './DeliveryNote'
import {HowToPay} from './HowToPay'
import {ItemHead} from './ItemHead'
import {PriceLine} from './PriceLine'
import type {OrderPlace} from './place'
import {useLeadOn} from './useLeadOn'

interface Ways {
  control: Dialog.DialogControl
  /** The product's own page without it. */
  place?: OrderPlace
  /** Leads to a card, or another address. */
  onOther?: () => void
}

/** Orders one product to a saved address, or to be fetched, and paid in cash either way. */
export function ExpressCheckoutSheet(ways: Ways) {
  return (
    <Dialog.Outer control={ways.control} testID="expressCheckout">
      <Dialog.Handle />
      <Body {...ways} />
    </Dialog.Outer>
  )
}

function Body(ways: Ways) {
  const {close} = Dialog.useDialogContext()
  const {isReady, currentItem, selectedAddress, picksUp} = useExpressBuyer()
  const canOrder = isReady && currentItem
  useEffect(() => {
    if (!canOrder) close()
  }, [canOrder, close])
  return canOrder ? (
    <Order {...ways} item={currentItem} address={selectedAddress} picksUp={picksUp} />
  ) : (
    <View />
  )
}

interface OrderProps extends Ways {
  item: ExpressCheckoutItem
  /** None when the one that was chosen has been deleted meanwhile. */
  address: SavedAddress | undefined
  picksUp: Contact | undefined
}

function Order({item, address, picksUp, control, place: at, onOther}: OrderProps) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const isArabic = useRTL()
  const named = useNamed()
  const {row} = useReading()
  const {productTitle, productImage, price, currency, quantity, variantLabel} = item
  const total = roundMoney(price * quantity, currency)
  const isFetched = handoverOf(item) === 'fetched'
  // As in the basket: it is that of the country to which something is sent.
  const tax = isFetched
    ? 0
    : taxWithin({amount: total, currency}, getTaxRate(address?.country ?? ''))
  const to = address && {...savedToShipping(address), ...(picksUp && contactOnly(picksUp))}
  const {isBusy, place} = usePlace(item, to, total, control, at)
  const payment = isFetched ? t`Cash, when you pick it up` : t`Cash on delivery`
  const {data: store} = useStoreProfileQuery(item.sellerDid)
  const withoutCard = isFetched ? t`Discount code` : t`Code or another address`
  const withCard = isFetched ? t`Card or discount code` : t`Card, code or another address`
  const other = payWaysOf(item, store).card ? withCard : withoutCard
  const goOn = () => {
    // Where it was to go stays chosen.
    if (address && !isFetched) pickAddress(address)
    onOther?.()
  }
  return (
    <Dialog.ScrollableInner label={t`Order now`} contentContainerStyle={a.gap_xl}>
      <ItemHead
        image={productImage}
        title={productTitle}
        notes={[variantLabel, t`${plural(quantity, {one: '# piece', other: '# pieces'})}`]}
      />
      {isFetched ? (
        <PickupPlaces sellers={[item]} />
      ) : (
        <Still isOn={isBusy}>
          <Addresses />
        </Still>
      )}
      <View style={a.gap_xs}>
        {picksUp && (
          <PriceLine label={t`Who picks it up`} value={picksUp.name} isArabic={isArabic} />
        )}
        <PriceLine label={t`Payment`} value={payment} isArabic={isArabic} />
        <HowToPay sellers={[item.sellerDid]} />
        <View
          accessible
          accessibilityLabel={named(t`Total`, writePrice(total, currency))}
          style={[row, a.align_baseline, a.justify_between, a.gap_md, a.pt_xs]}
        >
          <Text style={[a.text_lg, a.font_semi_bold]}>{t`Total`}</Text>
          <Text testID="expressTotal" style={[a.text_xl, a.font_bold, a.tabular]}>
            {writePrice(total, currency)}
          </Text>
        </View>
        {tax > 0 && (
          <PriceLine
            label={t`of which tax`}
            value={writePrice(tax, currency)}
            isArabic={isArabic}
          />
        )}
        {!isFetched && <DeliveryNote />}
      </View>
      <Button
        label={t`Place the order`}
        color="primary"
        size="large"
        disabled={isBusy || !to}
        onPress={place}
      >
        {isBusy && <ButtonIcon icon={Loader} />}
        <ButtonText>{t`Place the order`}</ButtonText>
      </Button>
      {onOther && (
        <Button
          label={other}
          variant="ghost"
          color="primary"
          size="small"
          disabled={isBusy}
          onPress={() => close(goOn)}
        >
          <ButtonText>{other}</ButtonText>
        </Button>
      )}
    </Dialog.ScrollableInner>
  )
}

/** The address in use and the default one; the others on request. */
function Addresses() {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const {savedAddresses, selectedAddress, defaultAddress, selectAddress} = useExpressBuyer()
  const [showsAll, setShowsAll] = useState(false)
  const near = [selectedAddress?.id, defaultAddress?.id]
  const listed = savedAddresses.filter(({id}) => showsAll || near.includes(id))
  return (
    <View style={a.gap_sm}>
      <View role="radiogroup" accessibilityLabel={t`Address`} style={a.gap_sm}>
        {listed.map(address => (
          <AddressOption
            key={address.id}
            address={address}
            isSelected={address.id === selectedAddress?.id}
            onPress={() => {
              playHaptic('Light')
              selectAddress(address)
            }}
          />
        ))}
      </View>
      {listed.length < savedAddresses.length && (
        <Button
          label={t`Other addresses`}
          variant="ghost"
          color="primary"
          size="small"
          onPress={() => setShowsAll(true)}
        >
          <ButtonText>{t`Other addresses`}</ButtonText>
        </Button>
      )}
    </View>
  )
}

function usePlace(
  item: ExpressCheckoutItem,
  shippingAddress: ShippingAddress | undefined,
  ownTotal: number,
  control: Dialog.DialogControl,
  at?: OrderPlace,
) {
  const {t, i18n} = useLingui()
  const navigation = useNavigation()
  const leadOn = useLeadOn()
  const playHaptic = useHaptics()
  const {close} = Dialog.useDialogContext()
  const {productId, productTitle: title} = item
  const {isBusy, once} = useOnce({of: `order ${productId}`})
  const {order} = useOrderProduct()
  const checkPrice = useCheckPrice()
  const {fail, checkHere} = useTellUnordered(words => Toast.show(words, {type: 'error'}), {
    title,
    open: () => navigate('ProductDetail', {productId}),
  })
  // What was bought before tells a new order from an old one, if an answer is lost.
  useBuyerOrdersQuery()

  const place = async () => {
    if (!shippingAddress) return
    playHaptic('Medium')
    const {quantity, variantId, currency} = item
    const {attributionUri, attributionType, attributionSource} = item
    try {
      const purchase = {
        productId,
        quantity,
        ...(variantId && {variantId}),
        shippingAddress,
        paymentMethod: 'cod',
        source: 'app',
        attributionUri,
        attributionType,
        attributionSource,
        ...at?.extras.cod,
      } as const
      const check = at?.check ?? (item.isListPrice && checkPrice)
      const placed = await order(purchase, () => checkHere(check ? () => check(item) : undefined))
      close(() => {
        // One that was opened meanwhile may offer the same order once more.
        if (isExpress(productId)) control.close()
        if (placed?.isEarlier) {
          void showNotice(orderedAlreadyNotice(i18n._.bind(i18n)))
          if (!at?.onOrdered) leadOn(() => navigation.navigate('MyPurchases'))
          return
        }
        if (at?.onOrdered) return at.onOrdered()
        if (!placed) {
          Toast.show(t`Your order has been placed successfully`, {type: 'success'})
          return leadOn(() => navigation.navigate('MyPurchases'))
        }
        const id = placed.orderId ?? placed.id
        const told = {
          orderIds: id ? [id] : [],
          total: placed.total ?? ownTotal,
          currency: placed.currency || currency,
          paymentMethod: 'cod' as const,
          ...handedOver([{product: item, quantity}]),
        }
        leadOn(() => navigation.navigate('OrderConfirmation', told))
      })
      return PLACED
    } catch (error) {
      if (error instanceof PriceChangedError) {
        reprice(productId, error.now)
        return fail(null, t`The price has changed. Nothing has been ordered yet.`)
      }
      // The fields of the address are not here: what is wrong with one is said in words.
      const [refused] = Object.values(refusedFields(error))
      fail(error, refused ?? textOf(error, t`The order could not be placed.`))
    }
  }
  return {isBusy, place: () => once(place)}
}
