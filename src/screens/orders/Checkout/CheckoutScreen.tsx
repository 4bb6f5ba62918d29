import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {type LayoutChangeEvent, type ScrollViewInstance, View} from 'react-native'
import {afterFrame} from '@/base/after-frame'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Still} from '@/components/forms/Still'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {Loader} from '@/components/Loader/Loader'
import type {AddressFieldsInstance} from '@/components/orders/address-form/AddressFields'
import {DeliveryAddress} from '@/components/orders/checkout/DeliveryAddress'
import {Foot} from '@/components/orders/checkout/Foot'
import {HowToPay} from '@/components/orders/checkout/HowToPay'
import {PaymentChoice} from '@/components/orders/checkout/PaymentChoice'
import {PickupPlaces} from '@/components/orders/PickupPlaces'
import {Field, FieldNote} from '@/components/studio-kit/Field'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {Sum} from '@/lib/currency/sums'
import {cleanError} from '@/lib/errors/texts'
import {without} from '@/lib/orders/address'
import {basketTotals} from '@/lib/orders/basket'
import {type CheckoutErrors, reductionOf} from '@/lib/orders/checkout'
import {taxWithin} from '@/lib/orders/tax'
import type {BasketItem} from '@/lib/trade/api/types'
import {EmptyCart} from '@/screens/orders/Basket/EmptyCart'
import {useRTL} from '@/state/language/direction'
import {useOwnedNoted} from '@/state/library/useOwnsFile'
import {useBasketQuery} from '@/state/orders/queries/basket'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {BreakdownRow} from './BreakdownRow'
import {ByItself} from './ByItself'
import {CheckoutSkeleton} from './CheckoutSkeleton'
import {DeliveryWays} from './DeliveryWays'
import {DiscountCode} from './DiscountCode'
import {type CheckoutForm, useCheckoutForm} from './form'
import {Section, SIDE} from './Section'
import {Things} from './Things'
import {usePaymentTrouble} from './usePaymentTrouble'
import {usePlaceOrder} from './usePlaceOrder'

/** Turns the basket into orders. */
export function CheckoutScreen({route}: ScreenProps<'Checkout'>) {
  const {t} = useLingui()
  useMinimalShell()
  return (
    <Layout.Screen testID="checkoutScreen">
      <Layout.ViewHeader title={t`Checkout`} />
      <Basket attributionSource={route.params?.attributionSource} />
    </Layout.Screen>
  )
}

function Basket(props: {attributionSource: string | undefined}) {
  const {border_contrast_low} = useTheme().atoms
  const {data, error, isFetching, refetch} = useBasketQuery()
  if (data?.items.length) return <Order {...props} items={data.items} />
  if (data && !isFetching) return <EmptyCart />
  if (!error) return <CheckoutSkeleton hairline={border_contrast_low.borderColor} />
  return <LoadError message={cleanError(error)} onRetry={() => void refetch()} />
}

type Place = 'address' | 'email' | 'payment'

/** The part of the page on which the first of these stands. */
const placeOf = ({email, payment, ...address}: CheckoutErrors): Place =>
  Object.values(address).some(Boolean) ? 'address' : email ? 'email' : 'payment'

function Order({items, attributionSource}: {items: BasketItem[]; attributionSource?: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const hairline = atoms.border_contrast_low.borderColor
  const form = useCheckoutForm(useOwnedNoted(items))
  const [errors, setErrors] = useState<CheckoutErrors>({})
  const page = useRef<ScrollViewInstance>(null)
  const fields = useRef<AddressFieldsInstance>(null)
  const places = useRef<{[place in Place]?: number}>({})
  const scrollTo = (y = 0) => page.current?.scrollTo({y, animated: true})
  const at = (place: Place) => (event: LayoutChangeEvent) => {
    places.current[place] = event.nativeEvent.layout.y
  }
  const forget = (mended: string[]) => setErrors(now => without(now, mended))
  const {isBusy, place} = usePlaceOrder({
    form,
    attributionSource,
    forget,
    scrollToTop: () => scrollTo(),
    show(wrong) {
      setErrors(now => ({...now, ...wrong}))
      scrollTo(places.current[placeOf(wrong)])
      // The fields of a saved address come into view with what is wrong in them.
      afterFrame(() => fields.current?.focusFirst(wrong))
    },
  })

  const {delivery, isSent, email, setEmail, payment, itemCount, fetchedCount, fetchedFrom} = form
  const isFetched = delivery.details === 'contact'
  const pieces = (count: number) => t`${plural(count, {one: '# piece', other: '# pieces'})}`
  return (
    <>
      <Layout.KeyboardAwareContent
        ref={page as never}
        style={a.flex_1}
        contentContainerStyle={{paddingBottom: 24}}
      >
        <Still isOn={isBusy}>
          <Section eyebrow={t`Your order`} eyebrowSuffix={pieces(itemCount)} hairline="transparent">
            <Things items={form.items} />
          </Section>
          {fetchedCount > 0 && (
            <Section
              eyebrow={t`Pickup`}
              eyebrowSuffix={isSent ? pieces(fetchedCount) : undefined}
              hairline={hairline}
            >
              <PickupPlaces sellers={fetchedFrom} />
            </Section>
          )}
          {delivery.details !== 'name' && (
            <Section
              eyebrow={isFetched ? t`Who picks it up` : t`Address`}
              hairline={hairline}
              onLayout={at('address')}
            >
              <FieldNote error={errors.shipping} />
              <View style={{marginHorizontal: -SIDE}}>
                <DeliveryAddress
                  ref={fields}
                  delivery={delivery}
                  errors={without(errors, ['email', 'shipping', 'payment'])}
                  side={SIDE}
                  onChange={forget}
                />
              </View>
            </Section>
          )}
          <Section eyebrow={t`E-mail`} hairline={hairline} onLayout={at('email')}>
            <Field
              testID="buyerEmail"
              label={t`E-mail for the receipt (optional)`}
              value={email}
              isNamedAbove
              onChangeText={text => {
                setEmail(text)
                forget(['email'])
              }}
              error={errors.email}
              keyboardType="email-address"
              autoComplete="email"
            />
          </Section>
          {isSent && (
            <Section eyebrow={t`Delivery`} hairline={hairline}>
              <DeliveryWays ways={form.ways} />
            </Section>
          )}
          <Section eyebrow={t`Discount`} hairline={hairline}>
            <DiscountCode discount={form.discount} />
          </Section>
          <Section eyebrow={t`Payment`} hairline={hairline} onLayout={at('payment')}>
            <PaymentChoice
              ways={payment.ways}
              value={payment.method}
              isFetched={isFetched}
              onChange={method => {
                payment.choose(method)
                forget(['payment'])
              }}
            />
            {payment.method === 'cod' && (
              <HowToPay sellers={form.items.map(({product}) => product.sellerDid)} />
            )}
            <PaymentNote form={form} error={errors.payment} attributionSource={attributionSource} />
          </Section>
          <Section eyebrow={t`Summary`} hairline={hairline}>
            <Breakdown form={form} />
          </Section>
        </Still>
      </Layout.KeyboardAwareContent>
      <Foot side={SIDE}>
        <Total sums={form.sums} />
        <Button
          label={t`Place the order`}
          color="primary"
          size="large"
          disabled={isBusy || form.isLoading}
          onPress={place}
        >
          {isBusy && <ButtonIcon icon={Loader} />}
          <ButtonText>{t`Place the order`}</ButtonText>
        </Button>
      </Foot>
    </>
  )
}

/** Why something can't be paid for, or not in the way that was chosen. */
interface NoteProps {
  form: CheckoutForm
  error: string | undefined
  attributionSource: string | undefined
}

function PaymentNote({form, error, attributionSource}: NoteProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {method, ways, isForItself, blocker} = form.payment
  const trouble = usePaymentTrouble(form.payment)
  const isFetched = form.delivery.details === 'contact'
  const byItself = isForItself && blocker && (
    <ByItself item={blocker} attributionSource={attributionSource} />
  )
  if (error) {
    return (
      <View style={a.gap_xs}>
        <FieldNote error={error} />
        {byItself}
        {method === 'cod' && ways.cod && (
          <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {isFetched
              ? t`You can pay in cash when you pick it up.`
              : t`You can pay in cash when it arrives.`}
          </Text>
        )}
      </View>
    )
  }
  if (ways.cod) return null
  return (
    <>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{trouble}</Text>
      {byItself}
    </>
  )
}

const written = (sums: Sum[]) =>
  sums.map(({amount, currency}) => writePrice(amount, currency)).join(' + ')

/** How the total comes about. */
function Breakdown({form: {items, ways, discount, sums, taxRate}}: {form: CheckoutForm}) {
  const {t} = useLingui()
  const isRTL = useRTL()
  const {atoms} = useTheme()
  const {rate} = ways
  const {amount, currency} = reductionOf(items, discount.check)
  const lines: [label: string, value: string | false | undefined][] = [
    [t`Things`, written(basketTotals(items).sums)],
    [t`Discount`, discount.check?.valid && !!amount && writePrice(-amount, currency)],
    [t`Delivery`, rate && (rate.rateAmount ? writePrice(rate.rateAmount, rate.currency) : t`Free`)],
    [
      t`of which tax`,
      taxRate > 0 && written(sums.map(sum => ({...sum, amount: taxWithin(sum, taxRate)}))),
    ],
  ]
  return lines.map(
    ([label, value]) =>
      value && (
        <BreakdownRow
          key={label}
          label={label}
          value={value}
          isRTL={isRTL}
          muted={atoms.text_contrast_medium.color}
          textColor={atoms.text.color}
        />
      ),
  )
}

function Total({sums}: {sums: Sum[]}) {
  const {t} = useLingui()
  const named = useNamed()
  const {row} = useReading()
  const total = written(sums)
  return (
    <View
      accessible
      accessibilityLabel={named(t`Total`, total)}
      style={[row, a.align_baseline, a.justify_between, a.gap_md]}
    >
      <Text style={[a.text_lg, a.font_semi_bold]}>{t`Total`}</Text>
      <Text testID="checkoutTotal" style={[a.flex_shrink, a.text_xl, a.font_bold, a.tabular]}>
        {total}
      </Text>
    </View>
  )
}
