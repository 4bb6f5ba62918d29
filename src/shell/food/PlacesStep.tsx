import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {HubPageFrame} from '@/components/hub/HubPageFrame'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {SavePlaceOffer} from '@/components/places/SavePlaceOffer'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import type {FoodStore} from '@/lib/food/api/records'
import {inStreetOrder} from '@/lib/food/kitchen'
import {mealLabel} from '@/lib/food/labels'
import {dishesBeside, foodOrderExtras} from '@/lib/food/order'
import {shopOf} from '@/lib/orders/buyer'
import type {PickedPlace} from '@/lib/places/picked'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {changeFood, holdKitchen, useFood} from '@/state/food/food-page'
import {useFoodPlace} from '@/state/food/place'
import {useFoodNearQuery} from '@/state/food/queries/kitchens'
import {useOpenMeals} from '@/state/food/queries/orders'
import {useHubPage} from '@/state/shell/hub/page'
import {ChoosePlace} from '../hub/ChoosePlace'
import {PickTitle} from '../hub/picks'
import {Note, Working} from '../hub/pieces'
import {useBackTo} from '../hub/useBackTo'
import {Logo, WhereLine} from './kit'
import {useKitchenFacts} from './useKitchenFacts'

/** Kitchens around the buyer's place. */
export function PlacesStep({footSpace}: {footSpace: number}) {
  const {t} = useLingui()
  const {depth} = useHubPage()
  const {spot, locating, pick} = useFoodPlace()
  const [isChoosing, setChoosing] = useState(false)
  const [picked, setPicked] = useState<PickedPlace>()
  const isLost = !spot && locating !== 'looking'
  useBackTo(isChoosing && spot ? () => setChoosing(false) : null)
  return (
    <HubPageFrame title={t`Eat`} depth={depth} footSpace={footSpace} hasFields>
      <View style={[a.px_lg, a.gap_xs]}>
        <OpenOrders />
        <WhereLine here={spot} locating={locating} onRelocate={() => setChoosing(!isChoosing)} />
        {isChoosing || isLost ? (
          <ChoosePlace
            offersTowns
            near={spot ?? undefined}
            label={t`Where do you want to eat?`}
            placeholder={t`A street or a town`}
            onPick={place => {
              pick(place)
              setPicked(place)
              setChoosing(false)
            }}
          />
        ) : (
          <>
            {picked && <SavePlaceOffer place={picked} onSaved={() => setPicked(undefined)} />}
            <Kitchens isLooking={!spot} onElsewhere={() => setChoosing(true)} />
          </>
        )}
      </View>
    </HubPageFrame>
  )
}

interface KitchensProps {
  isLooking: boolean
  onElsewhere: () => void
}

function Kitchens({isLooking, onElsewhere}: KitchensProps) {
  const {t} = useLingui()
  const {spot} = useFood()
  const {data, isError, refetch} = useFoodNearQuery(spot)
  const again = {
    label: t`Try again`,
    hint: t`Looks for kitchens again`,
    onPress: () => void refetch(),
  }
  if (isLooking) return null
  if (!data) {
    return isError ? (
      <Note title={t`The kitchens could not be loaded.`} action={again} />
    ) : (
      <Working line={t`Looking for kitchens near you…`} />
    )
  }
  if (!data.length) {
    const elsewhere = {label: t`Another place`, hint: t`Looks for an address`, onPress: onElsewhere}
    return <Note title={t`Nobody cooks around here yet.`} action={elsewhere} />
  }
  return inStreetOrder(data).map(store => (
    <KitchenRow key={store.handle} store={store} onPress={() => holdKitchen(store)} />
  ))
}

function KitchenRow({store, onPress}: {store: FoodStore; onPress: () => void}) {
  const {t} = useLingui()
  const {ink, muted} = useSheetTones()
  const {listed, row} = useReading()
  const lines = useIsTextLarge() ? 2 : 1
  const press = useIslandPress()
  const {facts, delivery, isClosed} = useKitchenFacts(store)
  return (
    <Pressable
      testID={`hubEatKitchen-${store.handle}`}
      accessibilityRole="button"
      accessibilityLabel={listed([store.name, facts, delivery])}
      accessibilityHint={t`Opens the menu`}
      {...press(onPress)}
      style={({pressed}) => [
        styles.kitchen,
        row,
        isClosed && {opacity: 0.55},
        pressed && {opacity: 0.6},
      ]}
    >
      <Logo uri={store.logo} name={store.name} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={lines} style={[a.text_lg, a.font_semi_bold, {color: ink}]}>
          {store.name}
        </Text>
        <Text numberOfLines={lines} style={[a.text_sm, a.leading_snug, {color: muted}]}>
          {facts}
        </Text>
        <Text numberOfLines={lines} style={[a.text_sm, a.leading_snug, {color: muted}]}>
          {delivery}
        </Text>
      </View>
    </Pressable>
  )
}

/** Meals that are on their way already. */
function OpenOrders() {
  const {t} = useLingui()
  const {isTop} = useHubPage()
  const orders = useOpenMeals(isTop)
  if (!orders.length) return null
  return (
    <View style={a.pb_sm}>
      <PickTitle flush label={t`Your meals`} />
      {orders.map(order => (
        <OpenOrder key={order.id} order={order} dishes={dishesBeside(order, orders)} />
      ))}
    </View>
  )
}

interface OpenOrderProps {
  order: CommerceOrder
  /** Where their kitchen alone doesn't tell. */
  dishes?: string | false
}

function OpenOrder({order, dishes}: OpenOrderProps) {
  const {t} = useLingui()
  const {ink, accent} = useSheetTones()
  const {row, inLine} = useReading()
  const press = useIslandPress()
  const {id: orderId, status} = order
  const {scheduledFor} = foodOrderExtras(order)
  const kitchen = shopOf(order)
  const name = dishes ? inLine(kitchen, dishes) : kitchen
  return (
    <Pressable
      testID="hubEatOpenOrder"
      accessibilityRole="button"
      accessibilityHint={t`Shows how your order is doing`}
      {...press(() => changeFood({step: {name: 'live', orderId}}))}
      style={({pressed}) => [styles.order, row, pressed && {opacity: 0.6}]}
    >
      <Text emoji numberOfLines={1} style={[a.flex_1, a.text_md, a.font_semi_bold, {color: ink}]}>
        {name}
      </Text>
      <Text style={[a.text_sm, a.font_semi_bold, {color: accent}]}>
        {t(mealLabel(status, scheduledFor))}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  kitchen: {minHeight: 72, alignItems: 'center', gap: 12, paddingVertical: 10},
  order: {minHeight: 44, alignItems: 'center', gap: 12},
})
