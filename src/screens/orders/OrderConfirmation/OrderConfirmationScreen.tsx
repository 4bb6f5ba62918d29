import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {View} from 'react-native'
import Animated, {FadeIn, ZoomIn} from 'react-native-reanimated'
import {Button, ButtonText} from '@/components/Button/Button'
import {CircleCheck_Stroke2_Corner0_Rounded as Check} from '@/components/icons/CircleCheck'
import * as Layout from '@/components/Layout'
import {OrderFiles} from '@/components/orders/OrderFiles'
import {PickupPlaces} from '@/components/orders/PickupPlaces'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {useRTL} from '@/state/language/direction'
import {useOfferPushSoon} from '@/state/notifications/push/usePushPrePrompt'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {Step, SummaryRow} from './rows'

/** What a buyer sees right after an order: that it is placed, what it costs and what comes next. */
export function OrderConfirmationScreen({route}: ScreenProps<'OrderConfirmation'>) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const isArabic = useRTL()
  const playHaptic = useHaptics()
  const {atoms} = useTheme()
  const {success} = useStatusColors()
  const bottom = useBottomBarOffset(24)
  const {orderIds, total, currency, totals, paymentMethod, itemCount} = route.params
  const {fileCount = 0, fetchedCount = 0, fetchedFrom = []} = route.params
  const isCash = paymentMethod === 'cod'
  const isSent = fileCount + fetchedCount < itemCount
  const isFetched = !isSent && fetchedCount > 0
  useEffect(() => playHaptic('Medium'), [])
  useOfferPushSoon(true, 'purchases')
  const sums = totals?.length ? totals : [{amount: total, currency}]
  const cashStep = isFetched
    ? t`You pay in cash when you pick it up.`
    : t`You pay in cash when it arrives.`
  const steps = [
    t`The shop confirms your order.`,
    isFetched ? t`You pick it up there.` : t`It is on its way to you.`,
    isCash ? cashStep : t`You have paid. There is nothing left to do.`,
  ]
  const [orderId] = orderIds
  const isOne = orderIds.length === 1
  const next = isOne ? t`Your order` : t`Your purchases`
  return (
    <Layout.Screen testID="orderConfirmationScreen">
      <Layout.ViewHeader title={t`Thank you`} />
      <Layout.Content contentContainerStyle={[a.px_lg, a.gap_xl, {paddingBottom: bottom}]}>
        <View accessibilityLiveRegion="polite" style={[a.align_center, a.gap_sm, a.pt_2xl]}>
          <Animated.View entering={ZoomIn.duration(200)}>
            <Check width={64} fill={success} />
          </Animated.View>
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.text_center]}>
            {t`Your order is placed`}
          </Text>
          <Text style={[a.text_md, a.text_center, atoms.text_contrast_medium, {maxWidth: 300}]}>
            {isSent
              ? t`You will hear from the shop as soon as it is on its way.`
              : isFetched
                ? t`You will hear from the shop as soon as you can pick it up.`
                : t`Nothing is sent: it lies on your shelf.`}
          </Text>
        </View>
        <Animated.View entering={FadeIn.duration(200)} style={a.gap_xl}>
          <View>
            <SummaryRow
              label={t`Order`}
              value={t`${plural(itemCount, {one: '# piece', other: '# pieces'})}`}
              isArabic={isArabic}
            />
            <SummaryRow
              label={t`Payment`}
              value={isCash ? (isFetched ? t`Cash` : t`Cash on delivery`) : t`Card`}
              isArabic={isArabic}
            />
            <SummaryRow
              label={t`Total`}
              value={sums.map(sum => writePrice(sum.amount, sum.currency)).join(' + ')}
              bold
              isLast
              isArabic={isArabic}
            />
          </View>
          {fileCount > 0 && <OrderFiles orderIds={orderIds} isNew />}
          {fetchedFrom.length > 0 && <PickupPlaces title={t`Pickup`} sellers={fetchedFrom} />}
          {(isSent || isFetched) && (
            <View>
              {steps.map((text, index) => (
                <Step key={text} number={index + 1} text={text} isArabic={isArabic} />
              ))}
            </View>
          )}
          <View style={a.gap_sm}>
            <Button
              label={next}
              color="primary"
              size="large"
              onPress={() =>
                isOne
                  ? navigation.replace('OrderDetail', {orderId: orderId!})
                  : navigation.replace('MyPurchases')
              }
            >
              <ButtonText>{next}</ButtonText>
            </Button>
            <Button
              label={t`Back to the market`}
              color="secondary"
              size="large"
              onPress={() => navigation.popTo('Market')}
            >
              <ButtonText>{t`Back to the market`}</ButtonText>
            </Button>
          </View>
        </Animated.View>
      </Layout.Content>
    </Layout.Screen>
  )
}
