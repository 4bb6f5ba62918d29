import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {type ComponentProps, useEffect, useEffectEvent, useState} from 'react'
import {View} from 'react-native'
import {useIsOnItsWay} from '@/base/useOnce'
import {BigAction} from '@/components/hub/BigAction'
import {PageHead} from '@/components/hub/PageHead'
import {useIslandWhole} from '@/components/island/grow'
import {useAnnounced} from '@/components/kit/announced'
import {atoms as a} from '@/components/theme'
import type {FoodItem, FoodStore} from '@/lib/food/api/records'
import {type BasketLine, totalsOf, withLine} from '@/lib/food/basket'
import {isOpenNow, mergeStore} from '@/lib/food/kitchen'
import {useToolNotes} from '@/state/assistant/tool-session'
import {changeFood, endBasket, getFood, useFood} from '@/state/food/food-page'
import {useFreshSpot} from '@/state/food/place'
import {useFoodMenuQuery} from '@/state/food/queries/kitchens'
import {useHaptics} from '@/state/preferences/useHaptics'
import {setPageComposer} from '@/state/shell/hub/composer'
import {useHubPage} from '@/state/shell/hub/page'
import {useBackTo} from '../hub/useBackTo'
import {CheckoutCard} from './CheckoutCard'
import {ItemSheet} from './ItemSheet'
import {FOOT_ROOM, FootAction} from './kit'
import {LiveStep, openPaymentPage} from './LiveStep'
import {MenuView} from './MenuView'
import {useMoney} from './money'
import {PlacesStep} from './PlacesStep'

interface Props {
  /** The assistant's tool session that opened the page. */
  session?: string
  /** Kept free at the foot. */
  footSpace: number
}

/** Food from kitchens near by, from the first look to the door. */
export function EatPage({session, footSpace}: Props) {
  const {t} = useLingui()
  const {step, kitchen} = useFood()
  const {note, finish} = useToolNotes(session)
  useFreshSpot(useHubPage().isTop)
  const basket = useBasketWords()

  const wordsOf = (store: FoodStore, lines: readonly BasketLine[]) => {
    const {count, price} = basket(lines, store)
    const {name} = store
    return t`${plural(count, {one: `${name}: # thing for ${price}`, other: `${name}: # things for ${price}`})}`
  }

  const onPlaced: CheckoutProps['onPlaced'] = (lines, orderId, sessionUrl) => {
    if (kitchen && lines.length) finish(wordsOf(kitchen, lines), 'order')
    endBasket(lines, orderId, sessionUrl)
    if (sessionUrl) openPaymentPage(sessionUrl)
  }
  const onAdded = ({qty, title, detail}: BasketLine) =>
    note('user', `${qty} × ${title}${detail && ` (${detail})`}`)
  const onCheckout = () => {
    if (kitchen) note('assistant', wordsOf(kitchen, getFood().lines))
  }

  if (step.name === 'live') {
    return <Live key={step.orderId} orderId={step.orderId} footSpace={footSpace} />
  }
  if (!kitchen || step.name === 'places') return <PlacesStep footSpace={footSpace} />
  if (step.name === 'checkout')
    return (
      <Checkout key={kitchen.handle} kitchen={kitchen} footSpace={footSpace} onPlaced={onPlaced} />
    )
  return (
    <Menu
      key={kitchen.handle}
      kitchen={kitchen}
      footSpace={footSpace}
      onAdded={onAdded}
      onCheckout={onCheckout}
    />
  )
}

/** How much is in a basket, and what it costs. */
function useBasketWords() {
  const {i18n} = useLingui()
  const money = useMoney()
  return (lines: readonly BasketLine[], {currency}: FoodStore) => {
    const {count, total} = totalsOf(lines)
    const price = money(total, lines[0]?.currency || currency)
    return {count, pieces: i18n.number(count), price}
  }
}

function Live(props: {orderId: string; footSpace: number}) {
  useBackTo(() => changeFood({step: {name: 'places'}}))
  return <LiveStep {...props} />
}

interface CheckoutProps {
  kitchen: FoodStore
  footSpace: number
  onPlaced: ComponentProps<typeof CheckoutCard>['onPlaced']
}

function Checkout(props: CheckoutProps) {
  // The menu belongs to a basket that can't be changed now.
  const isOrdering = useIsOnItsWay('meal')
  useBackTo(isOrdering ? null : () => changeFood({step: {name: 'menu'}}))
  return <CheckoutCard {...props} />
}

interface MenuProps {
  kitchen: FoodStore
  footSpace: number
  onAdded: (line: BasketLine) => void
  onCheckout: () => void
}

function Menu({kitchen, footSpace, onAdded, onCheckout}: MenuProps) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const whole = useIslandWhole()
  const {isTop} = useHubPage()
  const {lines} = useFood()
  const {data, isError, isPending, refetch} = useFoodMenuQuery(kitchen.handle)
  const [search, setSearch] = useState('')
  const [dish, setDish] = useState<FoodItem | null>(null)
  const [isOpen, setOpen] = useState(false)
  const store = data ? mergeStore(kitchen, data.store) : kitchen
  useBackTo(() => changeFood({step: {name: 'places'}}))
  useMenuSearch(isTop, setSearch)

  const addLine = (line: BasketLine) => {
    haptic('Light')
    onAdded(line)
    changeFood({lines: withLine(getFood().lines, line)})
  }
  const openCheckout = () => {
    if (!getFood().lines.length) return
    setSearch('')
    changeFood({step: {name: 'checkout'}})
    whole?.expand()
    onCheckout()
  }
  return (
    <View style={a.flex_1}>
      <MenuView
        store={store}
        sections={data?.sections ?? []}
        loading={isPending}
        failed={isError && !data}
        empty={data === null || data?.sections.length === 0}
        search={search}
        onRetry={() => void refetch()}
        onClearSearch={() => setSearch('')}
        onPick={picked => {
          setDish(picked)
          setOpen(true)
        }}
        footSpace={footSpace + (lines.length ? FOOT_ROOM : 0)}
      />
      <PageHead title={t`Menu`} />
      {lines.length > 0 && (
        <FootAction bottom={footSpace}>
          <Basket store={store} onPress={openCheckout} />
        </FootAction>
      )}
      <ItemSheet
        isClosed={!isOpenNow(store) && !store.times.length}
        dish={dish}
        isOpen={isOpen}
        onClose={() => setOpen(false)}
        onAdd={addLine}
      />
    </View>
  )
}

/** What is sent from the island's field while a menu is in front becomes its search. */
function useMenuSearch(isTop: boolean, setSearch: (text: string) => void) {
  const search = useEffectEvent(setSearch)
  useEffect(() => {
    if (!isTop) return
    setPageComposer({onSend: text => search(text.trim())})
    return () => setPageComposer(null)
  }, [isTop])
}

function Basket({store, onPress}: {store: FoodStore; onPress: () => void}) {
  const {t} = useLingui()
  const {lines} = useFood()
  const {pieces, price} = useBasketWords()(lines, store)
  const {isTop} = useHubPage()
  const label = t`Basket (${pieces}) · ${price}`
  // The focus is back on the dish, far from here.
  useAnnounced(isTop && label)
  return (
    <BigAction
      testID="hubEatBasket"
      label={label}
      hint={t`Continues to your order`}
      onPress={onPress}
    />
  )
}
