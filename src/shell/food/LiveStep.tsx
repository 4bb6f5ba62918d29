import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {BigAction} from '@/components/hub/BigAction'
import {HubPageFrame} from '@/components/hub/HubPageFrame'
import {useIslandPress} from '@/components/island/press'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {ComingOrder} from '@/components/orders/ComingOrder'
import {PhonesClocks} from '@/components/places/PhonesClocks'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {stagesOf} from '@/lib/food/kitchen'
import {mealLabel} from '@/lib/food/labels'
import {foodLinesOf, foodOrderExtras} from '@/lib/food/order'
import {isMealOver} from '@/lib/food/status'
import {callPhone, telUri} from '@/lib/links/tel'
import {parseUrl} from '@/lib/links/urls'
import {agreedOf} from '@/lib/orders/agreed'
import {shopOf} from '@/lib/orders/buyer'
import {isPrepaid} from '@/lib/orders/paid'
import {canCallOff} from '@/lib/orders/rights'
import {openInMaps} from '@/lib/places/open-in-maps'
import {vehicleLine} from '@/lib/rides/drive/vehicles'
import {isolated, NON_BREAKING_SPACE} from '@/lib/strings/text'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {openOutside} from '@/platform/links'
import {readHourCycle} from '@/platform/locales'
import {changeFood, useFood} from '@/state/food/food-page'
import {useKitchenQuery} from '@/state/food/queries/kitchens'
import {useFoodOrderQuery} from '@/state/food/queries/orders'
import {useComing} from '@/state/orders/checkout/coming'
import {useBuyerCancel} from '@/state/orders/useBuyerCancel'
import {useHubPage} from '@/state/shell/hub/page'
import {openInFront} from '@/state/shell/islands/open-from-island'
import {useNoticed} from '@/state/shell/noticed'
import {useWay} from '@/state/shop/house'
import {Note, SecondAction, TextAction, Working} from '../hub/pieces'
import {WriteTo} from '../hub/WriteTo'
import {Progress, StepLine} from './kit'
import {useMoney} from './money'

/** Only a page that nobody on the way can change may ask for a card. */
export function openPaymentPage(address: string) {
  if (parseUrl(address)?.protocol === 'https:') void openOutside(address)
}

const showPlaces = () => changeFood({step: {name: 'places'}})

/** An order as it goes on. */
export function LiveStep({orderId, footSpace}: {orderId: string; footSpace: number}) {
  const {t} = useLingui()
  const {depth, isTop} = useHubPage()
  const {data: order, isError, refetch} = useFoodOrderQuery(orderId, isTop)
  const {isOneComing} = useComing()
  const again = {
    label: t`Try again`,
    hint: t`Asks for your order again`,
    onPress: () => void refetch(),
  }
  return (
    <HubPageFrame
      title={t`Your order`}
      who={order?.orderNumber && `#${order.orderNumber}`}
      depth={depth}
      footSpace={footSpace}
    >
      <View style={[a.px_lg, a.pt_sm]}>
        {order ? (
          <Order order={order} />
        ) : isOneComing(orderId) ? (
          <ComingOrder />
        ) : isError ? (
          <Note
            title={t`Your order could not be loaded. It has still been placed.`}
            action={again}
          />
        ) : (
          <Working line={t`Checking on your order…`} />
        )}
      </View>
    </HubPageFrame>
  )
}

function Order({order}: {order: CommerceOrder}) {
  const {t, i18n} = useLingui()
  const {status} = order
  const {fulfillment, scheduledFor} = foodOrderExtras(order)
  const stages = stagesOf(status, fulfillment)
  const isFetched = fulfillment === 'pickup'
  const isOff = status === 'cancelled'
  // A number without a name would read as the kitchen's.
  const agreed = isOff ? [] : agreedOf(order, i18n).filter(({key}) => key !== 'phone')
  return (
    <View style={a.gap_lg}>
      <Headline order={order} />
      {stages && <Stages {...stages} scheduledFor={scheduledFor} />}
      {status === 'pending' && <Unpaid orderId={order.id} />}
      {isOff && isPrepaid(order) && <GivenBack order={order} />}
      <Courier order={order} />
      <Dishes order={order} />
      {!isOff && isFetched && <FetchedAt order={order} />}
      {agreed.map(({key, label, text}) => (
        <Fact key={key} label={key === 'place' ? t`Goes to` : label} text={text} />
      ))}
      <Ways order={order} />
    </View>
  )
}

/** What happens right now, in a few words, and when the meal comes. */
function Headline({order}: {order: CommerceOrder}) {
  const {t, i18n} = useLingui()
  const {ink, muted} = useSheetTones()
  const {status} = order
  const {etaMinutes, scheduledFor, dispatch, fulfillment} = foodOrderExtras(order)
  const {data: kitchen} = useKitchenQuery(scheduledFor ? order : undefined)
  const time =
    scheduledFor && i18n.date(new Date(scheduledFor), {...WHEN, hourCycle: readHourCycle()})
  // Whoever fetches it needs no more of them.
  const isThere = status === 'ready' && fulfillment === 'pickup'
  const minutes = isThere ? 0 : Math.round(etaMinutes ?? 0)
  const isWaiting = status === 'ready' && dispatch === 'finding'
  const standing = isWaiting ? t`Looking for a courier` : t(mealLabel(status, scheduledFor))
  return (
    <View ref={useNoticed(standing)} style={a.gap_2xs}>
      <Text emoji numberOfLines={1} style={[a.text_md, {color: muted}]}>
        {shopOf(order)}
      </Text>
      <Text
        accessibilityRole="header"
        testID="hubEatStatus"
        style={[styles.headline, {color: ink}]}
      >
        {standing}
      </Text>
      {!isMealOver(status) && !!(time || minutes) && (
        <Text style={[a.text_md, a.tabular, {color: muted}]}>
          {time
            ? t`For ${time}`
            : t`About ${plural(minutes, {one: '# minute', other: '# minutes'})}`}
        </Text>
      )}
      {!isMealOver(status) && scheduledFor && (
        <PhonesClocks place={kitchen?.place} at={[scheduledFor]} />
      )}
    </View>
  )
}
const WHEN = {weekday: 'short', hour: 'numeric', minute: 'numeric'} as const

type StagesProps = NonNullable<ReturnType<typeof stagesOf>> & {scheduledFor: string | null}

function Stages({stages, done, scheduledFor}: StagesProps) {
  const {t} = useLingui()
  const words = {
    received: done ? t`The kitchen has it` : t(mealLabel('received')),
    preparing: t(mealLabel('preparing', scheduledFor)),
    ready: t({message: 'Ready', context: 'A meal'}),
    on_its_way: t`On its way`,
    delivered: t({message: 'Delivered', context: 'A meal'}),
    picked_up: t({message: 'Picked up', context: 'A meal'}),
  }
  return (
    <View style={a.gap_sm}>
      <Progress done={done} total={stages.length} />
      <View>
        {stages.map((stage, at) => (
          <StepLine
            key={stage}
            label={words[stage]}
            state={at < done ? 'done' : at === done ? 'now' : 'next'}
          />
        ))}
      </View>
    </View>
  )
}

/** The page in the browser where it is paid opens again. */
function Unpaid({orderId}: {orderId: string}) {
  const {t} = useLingui()
  const page = useFood().payPages[orderId]
  if (!page) return <Note title={t`The kitchen begins once it is paid for.`} />
  return (
    <View style={a.gap_sm}>
      <Note title={t`The kitchen begins once it is paid for.`} />
      <BigAction
        testID="hubEatPay"
        label={t`Pay`}
        hint={t`Opens the payment in your browser`}
        onPress={() => openPaymentPage(page)}
      />
    </View>
  )
}

function Courier({order}: {order: CommerceOrder}) {
  const {t} = useLingui()
  const {fill, ink, muted, accent} = useSheetTones()
  const {row, inLine} = useReading()
  const press = useIslandPress()
  const {courier} = foodOrderExtras(order)
  if (!courier || isMealOver(order.status)) return null
  const {name, phone, vehicle} = courier
  const canCall = !!phone && /\d/.test(telUri(phone))
  // They are where the meal goes, whoever has ordered it from elsewhere.
  const call = () => callPhone(phone ?? '', order.shippingAddress?.country).catch(() => {})
  return (
    <Pressable
      testID="hubEatCourier"
      accessibilityRole="button"
      accessibilityHint={canCall ? t`Calls` : ''}
      disabled={!canCall}
      {...press(() => void call())}
      style={({pressed}) => [
        styles.courier,
        row,
        {backgroundColor: fill},
        pressed && {opacity: 0.6},
      ]}
    >
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, {color: ink}]}>
          {name ?? t`Your courier`}
        </Text>
        {!!vehicle && (
          <Text numberOfLines={2} style={[a.text_sm, a.leading_snug, {color: muted}]}>
            {inLine(...vehicleLine(t, vehicle))}
          </Text>
        )}
      </View>
      {canCall && <Text style={[a.text_md, a.font_semi_bold, {color: accent}]}>{t`Call`}</Text>}
    </Pressable>
  )
}

function Dishes({order}: {order: CommerceOrder}) {
  const {t, i18n} = useLingui()
  const {ink, muted} = useSheetTones()
  const named = useNamed()
  const {row, inLine} = useReading()
  const money = useMoney()
  const {total, currency} = order
  return (
    <View style={a.gap_sm}>
      {foodLinesOf(order).map(({id, title, quantity, modifiers, note}, at) => (
        <View key={id ?? at} style={[row, a.gap_sm]}>
          <Text style={[a.text_md, a.tabular, {color: muted}]}>{i18n.number(quantity)} ×</Text>
          <View style={a.flex_1}>
            <Text emoji style={[a.text_md, a.leading_snug, {color: ink}]}>
              {title}
            </Text>
            {(modifiers.length > 0 || !!note) && (
              <Text emoji style={[a.text_sm, a.leading_snug, {color: muted}]}>
                {inLine(...modifiers.map(({name}) => name), note)}
              </Text>
            )}
          </View>
        </View>
      ))}
      {total > 0 && (
        <View
          accessible
          accessibilityLabel={named(t`Total`, money(total, currency))}
          style={[row, a.justify_between, a.pt_xs]}
        >
          <Text style={[a.text_lg, a.font_bold]}>{t`Total`}</Text>
          <Text style={[a.text_lg, a.font_bold, a.tabular]}>{money(total, currency)}</Text>
        </View>
      )}
    </View>
  )
}

function Fact({label, text}: {label: string; text: string}) {
  const {ink, muted} = useSheetTones()
  return (
    <View style={a.gap_2xs}>
      <Text style={[a.text_sm, {color: muted}]}>{label}</Text>
      <Text emoji style={[a.text_md, a.leading_snug, {color: ink}]}>
        {text}
      </Text>
    </View>
  )
}

function FetchedAt({order}: {order: CommerceOrder}) {
  const {t} = useLingui()
  const {words = NON_BREAKING_SPACE, spot} = useWay(order) ?? {}
  return (
    <View>
      <Fact label={t`Pickup`} text={words} />
      {spot && !isMealOver(order.status) && (
        <TextAction
          testID="hubEatWay"
          label={t`On the map`}
          hint={t`Shows it in your phone’s maps`}
          onPress={() => openInMaps(spot)}
        />
      )}
    </View>
  )
}

function GivenBack({order: {total, currency}}: {order: CommerceOrder}) {
  const {t} = useLingui()
  const amount = useMoney()(total, currency)
  return <Note title={t`You get ${amount} back on your card.`} />
}

/** What the buyer can still do. */
function Ways({order}: {order: CommerceOrder}) {
  const {t} = useLingui()
  const {id: orderId, status, sellerDid} = order
  const kitchen = shopOf(order)
  const {ask} = useBuyerCancel(order)
  return (
    <View style={a.gap_md}>
      {isMealOver(status) && (
        <BigAction
          testID="hubEatAgain"
          label={t`Back to the kitchens`}
          hint={t`Shows who cooks near you`}
          onPress={showPlaces}
        />
      )}
      {sellerDid && (
        <WriteTo
          did={sellerDid}
          label={kitchen ? t`Write to ${isolated(kitchen)}` : t`Write to the kitchen`}
        />
      )}
      {isMealOver(status) && (
        <SecondAction
          testID="hubEatWholeOrder"
          label={t`The whole order`}
          hint={t`Also for a complaint`}
          onPress={() => openInFront('OrderDetail', {orderId})}
        />
      )}
      {canCallOff(order) && (
        <SecondAction
          testID="hubEatCancel"
          label={t`Cancel the order`}
          hint={t`Asks you first`}
          onPress={ask}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  headline: {fontSize: 24, lineHeight: 30, fontWeight: '700', letterSpacing: -0.5},
  courier: {minHeight: 64, alignItems: 'center', gap: 12, padding: 14, borderRadius: 18},
})
