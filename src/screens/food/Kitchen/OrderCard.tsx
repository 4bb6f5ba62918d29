import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {DollarSign_Stroke2_Corner0_Rounded as Dollar} from '@/components/icons/DollarSign'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {useReading} from '@/components/kit/reading'
import {AgreedLines} from '@/components/orders/Agreed'
import {orderRole} from '@/components/orders/role'
import {useBuyerName} from '@/components/orders/useBuyerName'
import {useFoodStatusLabels} from '@/components/shop/seller-list/status-labels'
import {moneyText} from '@/components/studio-kit/Money'
import {Status} from '@/components/studio-kit/Status'
import {toneForRole} from '@/components/studio-kit/tones'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, STATUS_FILL, useTheme} from '@/components/theme'
import {stageOf} from '@/lib/food/kitchen-orders'
import {type FoodLine, foodLinesOf, foodOrderExtras, isLeftWaiting} from '@/lib/food/order'
import {nextFoodStatus} from '@/lib/food/status'
import {callPhone} from '@/lib/links/tel'
import {agreedOf} from '@/lib/orders/agreed'
import {sellerStatusOf} from '@/lib/orders/sale'
import {ORDER_STATUSES} from '@/lib/orders/statuses'
import {soonText} from '@/lib/strings/dates'
import {isolated} from '@/lib/strings/text'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {ActionBtn, OrderCard as Card, MetaBadge} from '@/screens/orders/Sales/pieces'
import {useStepLabels} from '@/state/orders/useStepLabels'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

interface Props {
  order: CommerceOrder
  now: Date
  isBusy: boolean
  /** A dispute about it ended so. */
  isPromisedAnew: boolean
  onAdvance: () => void
}

/** A meal as the kitchen needs it: what to cook, for whom, and the one next step. */
export function OrderCard({order, now, isBusy, isPromisedAnew, onAdvance}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row, inLine} = useReading()
  const navigation = useNavigationDeduped()
  const buyerName = useBuyerName()(order)
  const labels = useFoodStatusLabels()
  const steps = useStepLabels(order)
  const getTimeAgo = useGetTimeAgo()

  const {id, status, orderNumber = id, total, currency = '', paymentMethod} = order
  const {fulfillment, scheduledFor, courier, dispatch} = foodOrderExtras(order)
  const time = scheduledFor && soonText(i18n, scheduledFor)
  // Paid or not, what is new waits for the kitchen’s yes.
  const stands = sellerStatusOf(order)
  const next = nextFoodStatus(status, fulfillment)
  const isLeft = isLeftWaiting(order)
  const label = next && steps[next]
  const isEnd = next && ORDER_STATUSES.done.includes(next)
  const isNew = stageOf(order) === 'new'
  const head = inLine(`#${orderNumber}`, getTimeAgo(order.createdAt, now))
  const sum = moneyText(total, currency, i18n.locale).shown
  const carrier = isLeft
    ? t`No courier is coming`
    : (courier?.name ?? (dispatch === 'finding' ? t`Looking for a courier` : undefined))
  const small = {size: 'xs', fill: atoms.text_contrast_medium.color} as const
  const call = courier?.phone
  return (
    <View style={[a.px_lg, a.pb_md]}>
      <Card
        testID={`kitchenOrder-${id}`}
        color={isNew ? ACCENT_RAMP.primary_600 : undefined}
        accessibilityHint={t`Opens the order`}
        onPress={() => navigation.navigate('OrderDetail', {orderId: id})}
        actions={
          (label || call) && (
            <View style={[row, a.align_center, a.gap_sm, a.px_md, a.pb_md]}>
              {call && (
                <Button
                  testID={`kitchenCall-${id}`}
                  label={t`Call ${isolated(courier.name ?? '')}`}
                  color="secondary"
                  size="small"
                  style={{minHeight: 40}}
                  onPress={() =>
                    void callPhone(call, order.shippingAddress?.country).catch(() => {})
                  }
                >
                  <ButtonText>{t`Call`}</ButtonText>
                </Button>
              )}
              {label && (
                <ActionBtn
                  testID={`kitchenNext-${id}`}
                  label={label}
                  color={isEnd ? STATUS_FILL.success : ACCENT_RAMP.primary_600}
                  loading={isBusy}
                  onPress={onAdvance}
                />
              )}
            </View>
          )
        }
      >
        <View style={[row, a.flex_wrap, a.align_center, a.justify_between, {columnGap: 12}]}>
          <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>{head}</Text>
          <Status label={labels[stands] ?? stands} tone={toneForRole(orderRole(stands))} />
        </View>
        {isPromisedAnew && (
          <Text style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
            {t`You promised a new one`}
          </Text>
        )}
        <View style={a.gap_xs}>
          {foodLinesOf(order).map((line, at) => (
            <Dish key={line.id ?? at} line={line} />
          ))}
        </View>
        <Text emoji numberOfLines={2} style={[a.text_md, a.leading_snug]}>
          {buyerName}
        </Text>
        <AgreedLines agreed={agreedOf(order, i18n)} />
        <View style={[row, a.flex_wrap, a.gap_xs]}>
          {!!time && <MetaBadge icon={<Clock {...small} />} label={t`For ${time}`} />}
          <MetaBadge
            icon={<Dollar {...small} />}
            label={paymentMethod === 'stripe' ? t`${sum}, by card` : t`${sum}, in cash`}
          />
          {fulfillment === 'pickup' && (
            <MetaBadge icon={<Place {...small} />} label={t`They come for it`} />
          )}
          {!!carrier && <MetaBadge icon={<Car {...small} />} label={carrier} />}
        </View>
      </Card>
    </View>
  )
}

/** Read from across a kitchen: how many, of what, and how. */
function Dish({line: {title, quantity, modifiers, note}}: {line: FoodLine}) {
  const {i18n} = useLingui()
  const {atoms} = useTheme()
  const {listed, row} = useReading()
  const options = listed(modifiers.map(({name}) => name))
  return (
    <View style={[row, a.gap_sm]}>
      <Text style={[a.text_lg, a.font_bold, a.tabular, {minWidth: 24}]}>
        {i18n.number(quantity)}
      </Text>
      <View style={a.flex_1}>
        <Text emoji style={[a.text_lg, a.font_semi_bold, a.leading_snug]}>
          {title}
        </Text>
        {!!options && (
          <Text emoji style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {options}
          </Text>
        )}
        {!!note && (
          <Text emoji style={[a.text_sm, a.font_semi_bold, a.leading_snug]}>
            {note}
          </Text>
        )}
      </View>
    </View>
  )
}
