import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useImperativeHandle, useRef, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {useIsOnItsWay} from '@/base/useOnce'
import {BowlIcon} from '@/components/icons/BowlIcon'
import {useReading} from '@/components/kit/reading'
import {List, type ListRef} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {atoms as a, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import type {ActionSlots} from '@/lib/actions/action'
import {dishKey, type EatDish} from '@/lib/food/dishes'
import {isolated} from '@/lib/strings/text'
import type {PageProps} from '@/screens/home/explore/pages/PostsPage'
import {useRetryDishes} from '@/state/food/dishes'
import {useOpenMenu} from '@/state/food/useOpenMenu'
import {editSlot} from '@/state/home/explore/action'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSpineSearch} from '@/state/search/search'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {useSpineToTop} from '@/state/shell/spine/useSpineToTop'
import {DishDock} from './DishDock'
import {EatEmpty} from './EatEmpty'
import {THING_WORDS_H, ThingTile} from './ThingTile'
import {useFoodTab} from './useFoodTab'

const SIDE = 16
const GAP = 12
const PHOTO_ASPECT = 1.15
/** What the dock takes from the list. */
const DOCK_ROOM = 170
/** A sentence that has just begun may find its place by itself. */
const PATIENCE_MS = 400

type Pair = (EatDish | 'waiting')[]
const WAITING: Pair[] = Array.from({length: 4}, () => ['waiting', 'waiting'])

const inPairs = (dishes: readonly EatDish[]): Pair[] =>
  Array.from({length: Math.ceil(dishes.length / 2)}, (_, at) => dishes.slice(2 * at, 2 * at + 2))

const keyOfPair = ([first]: Pair, at: number) =>
  first && first !== 'waiting' ? dishKey(first) : `waiting-${at}`

/** Dishes that one tap brings to where the tab's sentence says. */
export function EatBody({isActive, headerOffset, scrollElRef}: PageProps) {
  const isInFront = useIsInFront() && isActive
  const {action, typed, found, picked, pick, drop} = useFoodTab(isActive)
  const isTyping = useSpineSearch(({open}) => open) && isInFront
  const haptic = useHaptics()
  const retry = useRetryDishes()
  const list = useRef<ListRef<Pair>>(null)
  useImperativeHandle(scrollElRef, () => list.current as never)
  const toTop = () => list.current?.scrollToOffset({offset: 0, animated: true})
  const [isRefreshing, setRefreshing] = useState(false)
  const refresh = async () => {
    setRefreshing(true)
    await retry()
    setRefreshing(false)
  }
  const startOver = useEffectEvent(() => {
    void toTop()
    void retry()
  })
  useEffect(() => (isInFront ? listenSoftReset(() => startOver()) : undefined), [isInFront])
  useSpineToTop(isActive, () => void toTop())

  const bottom = useBottomBarOffset(24)
  const isChosen = picked !== undefined && action !== undefined && !action.done
  const isOrdering = useIsOnItsWay('meal')
  const take = (dish: EatDish) => {
    // The dock tells of the dish that is being ordered.
    if (isOrdering) return
    haptic('Light')
    pick(dish)
  }
  const rows = found.phase === 'looking' ? WAITING : inPairs(found.dishes ?? [])
  return (
    <View style={a.flex_1}>
      <List
        isWide
        ref={list}
        testID="eatList"
        data={rows}
        extraData={picked}
        keyExtractor={keyOfPair}
        renderItem={({item}) => <DishPair dishes={item} picked={picked} onTake={take} />}
        headerOffset={headerOffset}
        refreshing={isRefreshing}
        onRefresh={() => void refresh()}
        contentContainerStyle={{
          paddingTop: headerOffset + 8,
          paddingBottom: bottom + (isChosen ? DOCK_ROOM : 0),
        }}
        ListHeaderComponent={
          <Without slots={action?.slots} found={found} typed={typed} onRetry={() => void retry()} />
        }
      />
      <DishDock
        // The keyboard, or a step of the sentence, leaves no room for it.
        isShown={isChosen && !isTyping && !action.editing}
        isInFront={isInFront}
        action={action}
        dish={picked}
        onDrop={drop}
        onOrdered={() => {
          drop()
          void toTop()
        }}
      />
    </View>
  )
}

interface WithoutProps {
  /** Where it is to be brought, and when. */
  slots?: ActionSlots
  found: ReturnType<typeof useFoodTab>['found']
  typed: string
  onRetry: () => void
}

/** Why there is no dish, and what helps. */
function Without({slots = {}, found, typed, onRetry}: WithoutProps) {
  const {t} = useLingui()
  const openMenu = useOpenMenu()
  if (found.phase === 'missing') {
    return (
      <Animated.View entering={FadeIn.delay(PATIENCE_MS)}>
        <EatEmpty
          title={t`Where should it go?`}
          text={t`Say where you are, and you will see what can be brought to your door.`}
          way={t`Choose a place`}
          onWay={() => editSlot('from')}
        />
      </Animated.View>
    )
  }
  if (found.phase !== 'none') return null
  const {by} = found
  if (by) {
    const kitchen = isolated(by.name)
    return (
      <EatEmpty
        title={t`${kitchen} has it`}
        text={t`You choose in the menu how you want it.`}
        way={t`See the menu`}
        onWay={() => openMenu(by, slots)}
      />
    )
  }
  if (found.failed) {
    return (
      <LoadError variant="page" sentence={t`The menus could not be loaded.`} onRetry={onRetry} />
    )
  }
  if (!found.kitchens && slots.at?.value.iso) {
    return (
      <EatEmpty
        title={t`No kitchen brings food there at that time`}
        text={t`Try another time, or another place.`}
        way={t`Another time`}
        onWay={() => editSlot('at')}
      />
    )
  }
  if (!found.kitchens) {
    return (
      <EatEmpty
        title={t`No kitchen brings food there right now`}
        text={t`Try another place, or come back when the kitchens nearby are open.`}
        way={t`Another place`}
        onWay={() => editSlot('from')}
      />
    )
  }
  const words = isolated(typed)
  return (
    <EatEmpty
      title={typed ? t`Nothing found for “${words}”` : t`Nothing found`}
      text={t`Try another dish, or another place.`}
      way={t`Something else`}
      onWay={() => editSlot('what')}
    />
  )
}

interface PairProps {
  dishes: Pair
  picked?: EatDish
  onTake: (dish: EatDish) => void
}

function DishPair({dishes, picked, onTake}: PairProps) {
  const {t} = useLingui()
  const {listed, row} = useReading()
  const {bg_contrast_25} = useTheme().atoms
  const window = useWindowDimensions()
  const w = (window.width - 2 * SIDE - GAP) / 2
  const h = w / PHOTO_ASPECT + THING_WORDS_H
  return (
    <View style={[row, styles.pair]}>
      {dishes.map((dish, at) => {
        if (dish === 'waiting') {
          return (
            <View key={at} testID="dishLoading" style={{width: w, height: h}}>
              <View style={[bg_contrast_25, {height: h - THING_WORDS_H, borderRadius: 14}]} />
            </View>
          )
        }
        const {store, item, total} = dish
        const price = money(total, item.currency || store.currency)
        const key = dishKey(dish)
        return (
          <ThingTile
            key={key}
            testID={`dish-${item.id}`}
            w={w}
            h={h}
            photo={item.image ?? store.logo}
            mark={BowlIcon}
            title={item.title}
            sub={`${price} · ${isolated(store.name)}`}
            picked={picked !== undefined && dishKey(picked) === key}
            label={listed([item.title, store.name, price])}
            hint={t`Picks this dish`}
            onPress={() => onTake(dish)}
          />
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  pair: {paddingHorizontal: SIDE, gap: GAP, paddingBottom: 16, alignItems: 'flex-start'},
})
