import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {View} from 'react-native'
import {PLACED, useOnce} from '@/base/useOnce'
import {Still} from '@/components/forms/Still'
import {BigAction} from '@/components/hub/BigAction'
import {HubPageFrame} from '@/components/hub/HubPageFrame'
import {useAnnounced} from '@/components/kit/announced'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import {AtRest} from '@/components/layer/Layer'
import {PhonesClocks} from '@/components/places/PhonesClocks'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {IS_WEB} from '@/env'
import type {FoodStore} from '@/lib/food/api/records'
import type {FoodCheckoutRequest} from '@/lib/food/api/requests'
import {
  type BasketLine,
  type CheckedLine,
  checkedLines,
  totalsOf,
  withQuantity,
} from '@/lib/food/basket'
import {fromCents, toCents} from '@/lib/food/cents'
import {type Missing, mergeStore, missingOf, waysOf} from '@/lib/food/kitchen'
import {ELSEWHERE_KM} from '@/lib/food/limits'
import {mealPayWays} from '@/lib/food/pay-ways'
import type {Fulfillment} from '@/lib/food/status'
import {roundTo} from '@/lib/numbers/write'
import {labelAt} from '@/lib/places/here'
import {kmApart} from '@/lib/places/label'
import {openInMaps} from '@/lib/places/open-in-maps'
import {NON_BREAKING_SPACE} from '@/lib/strings/text'
import {readHourCycle} from '@/platform/locales'
import {whileSignedIn} from '@/state/cache/toggle'
import {useTickEveryMinute} from '@/state/device/tick'
import {
  changeFood,
  changeWishes,
  type FoodWishes,
  getFood,
  instructionsAt,
  openFood,
  possibleWishes,
  useFood,
} from '@/state/food/food-page'
import {freshDrop, useKitchenPlace} from '@/state/food/place'
import {useFoodMenuQuery} from '@/state/food/queries/kitchens'
import {useDrop} from '@/state/food/useDrop'
import {usePlaceMeal} from '@/state/food/usePlaceMeal'
import {CARD_SHEET_AVAILABLE} from '@/state/money/cards/food'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useHubPage} from '@/state/shell/hub/page'
import {useNoticed} from '@/state/shell/noticed'
import {useTellFailure} from '@/state/shell/tell-failure'
import * as Toast from '@/state/shell/toasts'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {PickChips, PickTitle} from '../hub/picks'
import {Note} from '../hub/pieces'
import {BasketLineRow} from './BasketLineRow'
import {DropPicker} from './DropPicker'
import {FOOT_ROOM, FootAction} from './kit'
import {useMoney} from './money'

interface Props {
  kitchen: FoodStore
  footSpace: number
  /** `lines` are those of the basket that was ordered. */
  onPlaced: (lines: readonly BasketLine[], orderId: string | null, sessionUrl?: string) => void
}

/** What is ordered, where it goes, and what it costs. */
export function CheckoutCard({kitchen, footSpace, onPlaced}: Props) {
  const {t} = useLingui()
  const {depth} = useHubPage()
  const {tone} = useSheetTones()
  const {lines, wishes: wanted, spot} = useFood()
  const menu = useFoodMenuQuery(kitchen.handle)
  // Prices can change while a basket lies there.
  const readAgain = useEffectEvent(() => void menu.refetch())
  useEffect(() => readAgain(), [])
  const known = menu.data ? mergeStore(kitchen, menu.data.store) : kitchen
  // Not every kitchen tells its own: the sum is in that of its dishes.
  const store = {...known, currency: known.currency || lines[0]?.currency || null}
  const shown = checkedLines(lines, menu.data?.sections)
  const {lat, lng} = store.place
  const drops = useDrop(lat !== null && lng !== null ? {lat, lng} : undefined)
  const {takesCards, takesCash} = usePayWays(store.sellerDid)
  const now = useTickEveryMinute()
  // Until the menu is there, nobody knows what the kitchen offers.
  const possible = menu.data ? possibleWishes(store, wanted, takesCards, now) : wanted
  const wishes = takesCash ? possible : {...possible, pay: 'card' as const}
  const ways = waysOf(store)
  const way = wishes.way && ways.includes(wishes.way) ? wishes.way : ways[0]
  const isBrought = way === 'delivery'
  const sum = sumOf(store, shown, way, wishes.tip)
  const missing = missingOf(store, shown, {way, time: wishes.time, drop: drops.drop})
  const drop = drops.drop
  const {isBusy, error, place} = usePlacing({
    store,
    lines: shown,
    way,
    wishes: {...wishes, phone: drops.phone},
    drop,
    onPlaced,
  })
  useAnnounced(error)
  const [errorHeight, setErrorHeight] = useState(0)
  const foot = footSpace + FOOT_ROOM + (error ? errorHeight : 0)
  return (
    <View style={a.flex_1}>
      <HubPageFrame title={t`Your order`} who={store.name} depth={depth} footSpace={foot} hasFields>
        <Still isOn={isBusy} style={a.px_lg}>
          {shown.map(line => (
            <BasketLineRow
              key={line.key}
              line={line}
              onChange={qty => changeFood({lines: withQuantity(lines, line.key, qty)})}
            />
          ))}
          {!shown.length && <Note title={t`Your basket is empty.`} />}
          <Ways ways={ways} way={way} />
          {isBrought ? <DropPicker drops={drops} /> : <Fetched store={store} />}
          <Times store={store} time={wishes.time} now={now} />
          <Tips store={store} />
          <Payment takesCards={takesCards} takesCash={takesCash} sellerDid={store.sellerDid} />
          <Sum store={store} sum={sum} />
        </Still>
      </HubPageFrame>
      <FootAction bottom={footSpace}>
        {!!error && (
          <Text
            testID="hubEatError"
            onLayout={({nativeEvent}) => setErrorHeight(nativeEvent.layout.height)}
            style={[a.text_sm, a.leading_snug, a.text_center, a.py_md, {color: tone('negative')}]}
          >
            {error}
          </Text>
        )}
        <AtRest of={[spot?.lat, spot?.lng, spot?.text, ...shown.map(({unit}) => unit)]}>
          <Order
            store={store}
            missing={missing}
            total={sum.total}
            isBusy={isBusy}
            onPress={() => place(sum.total)}
          />
        </AtRest>
      </FootAction>
    </View>
  )
}

function Fetched({store}: {store: FoodStore}) {
  const {t} = useLingui()
  const address = useKitchenPlace(store)
  const {lat, lng} = store.place
  const isOnMap = lat !== null && lng !== null
  const unnamed = isOnMap ? t`Its place is on the map` : t`The shop tells you where`
  return (
    <View style={a.pt_md}>
      <Note
        title={
          address
            ? t`You pick it up at ${address}.`
            : address === undefined
              ? NON_BREAKING_SPACE
              : unnamed
        }
        action={
          isOnMap
            ? {
                label: t`On the map`,
                hint: t`Shows it in your phone’s maps`,
                onPress: () => openInMaps({lat, lng}),
              }
            : undefined
        }
      />
    </View>
  )
}

interface SumOf {
  dishes: number
  fee: number
  tip: number
  total: number
}

function sumOf(store: FoodStore, lines: CheckedLine[], way?: Fulfillment, tip = 0): SumOf {
  const dishes = totalsOf(lines.filter(({isGone}) => !isGone)).total
  const fee = way === 'delivery' ? fromCents(store.delivery?.fee_cents ?? 0) : 0
  return {dishes, fee, tip, total: roundTo(dishes + fee + tip)}
}

interface Placing {
  store: FoodStore
  lines: CheckedLine[]
  way?: Fulfillment
  wishes: FoodWishes
  drop?: {text?: string; lat: number; lng: number; phone?: string}
  onPlaced: Props['onPlaced']
}

/** Two quick taps are one order, and nothing goes out at a price, or to a place, that nobody saw. */
function usePlacing({store, lines, way, wishes, drop: shown, onPlaced}: Placing) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const placeMeal = usePlaceMeal()
  const {refetch} = useFoodMenuQuery(store.handle)
  const {isBusy, once} = useOnce({of: 'meal'})
  const [error, setError] = useError()
  const {isHere, fail} = useTellFailure(setError, {title: store.name, open: openFood})
  const placeWords = t`The place on the map`
  // Couriers may read another language than the buyer: a street is the same in all.
  const withStreet = async (drop: Placing['drop']) =>
    drop && !drop.text ? {...drop, text: await labelAt(drop, placeWords)} : drop

  const order = async (seen: number) => {
    setError('')
    haptic('Medium')
    const ordered = getFood().lines
    const isCurrent = whileSignedIn()
    const named = way === 'delivery' ? freshDrop(shown).then(withStreet) : shown
    const [{data}, drop] = await Promise.all([refetch(), named])
    if (!isCurrent()) return
    const now = checkedLines(lines, data?.sections)
    const current = data ? mergeStore(store, data.store) : store
    if (missingOf(current, now, {way, time: wishes.time, drop})) {
      // The page tells by itself what is missing now.
      if (!isHere()) fail(null, t`The order could not be placed.`)
      return
    }
    const tip = current.tips?.enabled ? wishes.tip : 0
    if (sumOf(current, now, way, tip).total !== seen) {
      return fail(null, t`The price has changed. Nothing has been ordered yet.`)
    }
    if (way === 'delivery' && shown && drop && kmApart(shown, drop) > ELSEWHERE_KM) {
      return fail(null, t`The place has changed. Nothing has been ordered yet.`)
    }
    const meal = mealOf(store, lines, way!, wishes, drop, placeWords)
    const answer = await placeMeal(meal, `${seen} ${current.currency}`)
    if (answer.is === 'not placed') return fail(null, answer.words)
    haptic('Medium')
    if (!isHere()) Toast.show(t`Your meal is ordered`, {type: 'success'})
    onPlaced(ordered, answer.orderId, answer.sessionUrl)
    return PLACED
  }
  return {isBusy, error, place: (seen: number) => once(() => order(seen))}
}

/** Why the last try came to nothing, until somebody changes what they wish. */
function useError() {
  const {lines, wishes} = useFood()
  const [{words, of}, tell] = useState({words: '', of: getFood()})
  const setError = (next: string) => tell({words: next, of: getFood()})
  return [of.lines === lines && of.wishes === wishes ? words : '', setError] as const
}

function mealOf(
  {sellerDid, handle}: FoodStore,
  lines: readonly CheckedLine[],
  fulfillment: Fulfillment,
  wishes: FoodWishes,
  drop: Placing['drop'],
  placeWords: string,
): FoodCheckoutRequest {
  const {time, tip, pay} = wishes
  const said = instructionsAt(wishes, drop).trim()
  const phone = drop?.phone || wishes.phone?.trim()
  return {
    sellerDid,
    storeHandle: handle,
    fulfillment,
    items: lines.map(({productId, qty, modifierIds, note}) => ({
      product_id: productId,
      quantity: qty,
      modifiers: modifierIds,
      ...(note && {note}),
    })),
    ...(time && {scheduled_for: new Date(time).toISOString()}),
    ...(tip > 0 && {tip_cents: toCents(tip)}),
    ...(fulfillment === 'delivery' &&
      drop && {
        address: {
          text: drop.text || placeWords,
          lat: drop.lat,
          lng: drop.lng,
          ...(said && {instructions: said}),
          ...(phone && {phone}),
        },
      }),
    paymentMethod: pay === 'card' ? 'stripe' : 'cod',
    source: IS_WEB ? 'website' : 'app',
  }
}

interface OrderProps {
  store: FoodStore
  missing?: Missing
  total: number
  isBusy: boolean
  onPress: () => void
}

/** Says what is missing until nothing is. */
function Order({store, missing, total, isBusy, onPress}: OrderProps) {
  const {t} = useLingui()
  const money = useMoney()
  const price = money(total, store.currency)
  const words = () => {
    switch (missing?.is) {
      case 'open':
        return store.times.length ? t`Choose a time` : t`Closed now`
      case 'way':
        return t`How do you want it?`
      case 'empty':
        return t`Your basket is empty`
      case 'minimum': {
        const more = money(fromCents(missing.cents), store.currency)
        return t`${more} more for the minimum`
      }
      case 'gone':
        return t`Remove what is sold out`
      case 'drop':
        return t`Where shall we bring it?`
      case 'far':
        return t`Too far for this kitchen`
      default:
        return isBusy ? t`One moment…` : t`Order · ${price}`
    }
  }
  useNoticed(!!missing && words())
  return (
    <BigAction
      testID="hubEatOrder"
      label={words()}
      hint={missing ? '' : t`Places your order`}
      disabled={!!missing || isBusy}
      onPress={onPress}
    />
  )
}

function Ways({ways, way}: {ways: Fulfillment[]; way?: Fulfillment}) {
  const {t} = useLingui()
  if (ways.length < 2) return null
  const names = {delivery: t`Delivery`, pickup: t`Pickup`}
  return (
    <View style={a.pt_lg}>
      <PickChips
        chips={ways.map(key => ({
          key,
          label: names[key],
          hint: '',
          selected: key === way,
          onPress: () => changeWishes({way: key}),
        }))}
      />
    </View>
  )
}

interface TimesProps {
  store: FoodStore
  time?: string
  now: number
}

function Times({store, time, now}: TimesProps) {
  const {t, i18n} = useLingui()
  const {times, allow_scheduled, open_now} = store
  // The hour that somebody came with stays on offer.
  const [said] = useState(time)
  const own = time ?? (open_now && said && Date.parse(said) > now ? said : undefined)
  if (!allow_scheduled || !(times.length || own)) return null
  const ahead = times.filter(at => Date.parse(at) > now)
  // The chosen one stays, also when the kitchen offers only later ones by now.
  const shown = own && !ahead.includes(own) ? [own, ...ahead] : ahead
  const today = new Date(now).toDateString()
  const words = (at: Date) =>
    i18n.date(at, {
      hour: 'numeric',
      minute: 'numeric',
      hourCycle: readHourCycle(),
      ...(at.toDateString() !== today && {weekday: 'short'}),
    })
  const soon = {
    key: 'asap',
    label: t`As soon as possible`,
    hint: '',
    selected: !time,
    disabled: !open_now,
    onPress: () => changeWishes({time: undefined}),
  }
  return (
    <View style={a.gap_sm}>
      <PickTitle label={t`When`} />
      <PickChips
        sides={a.px_lg.paddingLeft}
        chips={[
          soon,
          ...shown.map(at => ({
            key: at,
            label: words(new Date(at)),
            hint: '',
            selected: at === time,
            onPress: () => changeWishes({time: at}),
          })),
        ]}
      />
      <PhonesClocks place={store.place} at={shown} />
    </View>
  )
}

function Tips({store: {tips, currency}}: {store: FoodStore}) {
  const {t} = useLingui()
  const money = useMoney()
  const {tip} = useFood().wishes
  if (!tips?.enabled || !tips.presets_cents.length) return null
  const amounts = [0, ...tips.presets_cents.map(fromCents).filter(Boolean)]
  return (
    <View style={a.gap_sm}>
      <PickTitle label={t`A tip`} />
      <PickChips
        chips={amounts.map(amount => ({
          key: `tip-${amount}`,
          hint: '',
          selected: amount === tip,
          label: amount ? money(amount, currency) : t({message: 'None', context: 'A tip'}),
          onPress: () => changeWishes({tip: amount}),
        }))}
      />
    </View>
  )
}

const usePayWays = (sellerDid: string) =>
  mealPayWays(useStoreProfileQuery(sellerDid, CARD_SHEET_AVAILABLE).data, CARD_SHEET_AVAILABLE)

function Payment({
  takesCards,
  takesCash,
  sellerDid,
}: ReturnType<typeof usePayWays> & {sellerDid: string}) {
  const {t} = useLingui()
  const {pay} = useFood().wishes
  const howToPay = useStoreProfileQuery(sellerDid).data?.paymentInstructions?.trim()
  if (!takesCash) {
    return (
      <View style={a.pt_md}>
        <Note title={t`You pay by card.`} />
      </View>
    )
  }
  if (!takesCards) {
    return (
      <View style={a.pt_md}>
        <Note title={t`You pay in cash when you get it.`} line={howToPay} />
      </View>
    )
  }
  return (
    <View style={a.gap_sm}>
      <PickTitle label={t`Payment`} />
      <PickChips
        chips={[
          {
            key: 'cod',
            label: t`Cash`,
            hint: t`You pay when you get it`,
            selected: pay === 'cod',
            onPress: () => changeWishes({pay: 'cod'}),
          },
          {
            key: 'card',
            label: t`Card`,
            hint: t`You pay now`,
            selected: pay === 'card',
            onPress: () => changeWishes({pay: 'card'}),
          },
        ]}
      />
      {pay === 'cod' && !!howToPay && <Note title={howToPay} />}
    </View>
  )
}

function Sum({store: {currency}, sum: {dishes, fee, tip, total}}: {store: FoodStore; sum: SumOf}) {
  const {t} = useLingui()
  const money = useMoney()
  const parts: [label: string, amount: number][] = [
    [t`Dishes`, dishes],
    [t`Delivery`, fee],
    [t`Tip`, tip],
  ]
  const told = parts.filter(([, amount]) => amount > 0)
  return (
    <View style={[a.gap_xs, a.pt_xl]}>
      {told.length > 1 &&
        told.map(([label, amount]) => (
          <SumLine key={label} label={label} value={money(amount, currency)} />
        ))}
      <SumLine isTotal label={t`Total`} value={money(total, currency)} />
    </View>
  )
}

function SumLine({label, value, isTotal}: {label: string; value: string; isTotal?: boolean}) {
  const named = useNamed()
  const {ink, muted} = useSheetTones()
  const {row} = useReading()
  const style = isTotal ? [a.text_lg, a.font_bold, {color: ink}] : [a.text_md, {color: muted}]
  return (
    <View
      accessible
      accessibilityLabel={named(label, value)}
      style={[row, a.justify_between, a.gap_md]}
    >
      <Text style={style}>{label}</Text>
      <Text testID={isTotal ? 'hubEatTotal' : undefined} style={[style, a.tabular]}>
        {value}
      </Text>
    </View>
  )
}
