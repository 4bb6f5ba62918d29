import type {ReactNode} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {
  useAnimatedReaction,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {S} from '@/lib/voz/look/look'
import {
  BAND_OVERLAP,
  CARD_PAD,
  CORNER_SIZE,
  CORNER_TOP,
  type LobbyLayout,
} from '@/lib/voz/screen/layout'
import {headerShade} from '@/lib/voz/screen/lobby'
import {useSafeAreaInsets} from '@/platform/safe-area'
import type {LobbyActions} from './actions'
import {LobbyHead} from './LobbyHead'
import {ShadeTouch} from './ShadeTouch'

/** What the tables may take. */
export interface TablesRoom {
  width: number
  height: number
  /** Free under the last one, where the list ends at the window's edge. */
  foot: number
  stacked: boolean
}

interface Props {
  home: boolean
  layout: LobbyLayout
  actions: LobbyActions
  /** The ways to play. */
  card: ReactNode
  /** The tables of others. `room` is what they may take. */
  tables: (room: TablesRoom) => ReactNode
  /** Whether they can be seen: upright, one scrolls to them. */
  onTablesInSight: (isSeen: boolean) => void
}

/** The lobby's parts in their places over the scene. */
export const LobbyFrame = (props: Props) =>
  props.layout.mode === 'side' ? <Beside {...props} /> : <Stacked {...props} />

/** The card where reading begins, the tables at the foot of the scene. */
function Beside({home, layout, actions, card, tables}: Props) {
  const {width, height} = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  const {atStart, atEnd} = useReading()
  const {gutter, cardW} = layout
  const room = width - 2 * gutter - cardW - SCENE_GAP
  return (
    <View style={StyleSheet.absoluteFill}>
      <Animated.ScrollView
        testID="sigLobby"
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        alwaysBounceVertical={false}
        style={[styles.column, atStart(gutter - BLEED), {width: cardW + 2 * BLEED}]}
        contentContainerStyle={[
          styles.card,
          {paddingTop: top + CARD_PAD, paddingBottom: bottom + CARD_PAD},
        ]}
      >
        <LobbyHead home={home} actions={actions} />
        {card}
      </Animated.ScrollView>
      <View style={[styles.tables, atEnd(gutter), {width: room}]}>
        {tables({
          width: room,
          height: Math.round((height - top) * TABLES_SHARE),
          foot: bottom + CARD_PAD,
          stacked: false,
        })}
      </View>
    </View>
  )
}

/** One column under a band of the scene, which the head stays on. */
function Stacked({home, layout, actions, card, tables, onTablesInSight}: Props) {
  const {height} = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  const {band, cardW} = layout
  const y = useSharedValue(0)
  const onScroll = useAnimatedScrollHandler(event => y.set(event.contentOffset.y))
  const headH = top + CORNER_TOP + CORNER_SIZE + CORNER_TOP
  const first = band - BAND_OVERLAP
  const reach = Math.max(1, first - headH)
  const shading = useAnimatedStyle(() => ({opacity: Math.min(1, headerShade(y.get(), reach))}))

  const tablesTop = useSharedValue(Number.POSITIVE_INFINITY)
  useAnimatedReaction(
    () => tablesTop.get() < y.get() + height,
    (now, before) => {
      if (now !== (before ?? false)) scheduleOnRN(onTablesInSight, now)
    },
  )
  return (
    <View style={StyleSheet.absoluteFill}>
      {/* The picture grows dark behind what moves over it, which stays easy to read. */}
      <Animated.View style={[styles.shade, {height: band}, shading]} />
      <Animated.ScrollView
        testID="sigLobby"
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        contentContainerStyle={[
          styles.stack,
          {paddingTop: first, paddingBottom: bottom + 2 * CARD_PAD},
        ]}
      >
        <View style={[styles.card, {width: cardW, paddingHorizontal: 0}]}>{card}</View>
        <View
          onLayout={({nativeEvent}) => tablesTop.set(nativeEvent.layout.y)}
          style={{width: cardW}}
        >
          {tables({width: cardW, height: STACK_TABLES, foot: 0, stacked: true})}
        </View>
      </Animated.ScrollView>
      <Animated.View style={[styles.shade, {height: headH}, shading]} />
      <ShadeTouch y={y} reach={reach} height={headH} />
      <View style={[styles.head, {paddingTop: top + CORNER_TOP}]}>
        <View style={{width: cardW}}>
          <LobbyHead home={home} actions={actions} />
        </View>
      </View>
    </View>
  )
}

const SCENE_GAP = 20
/** Room for what a pressed or a lit row draws beyond its edge. */
const BLEED = 6
/** The board stays in sight above the tables. */
const TABLES_SHARE = 0.39
const STACK_TABLES = 330

const styles = StyleSheet.create({
  column: {position: 'absolute', top: 0, bottom: 0, flexGrow: 0},
  card: {flexGrow: 1, justifyContent: 'center', gap: 12, paddingHorizontal: BLEED},
  tables: {position: 'absolute', bottom: 0},
  stack: {alignItems: 'center', gap: 16},
  shade: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: 0,
    pointerEvents: 'none',
    backgroundColor: S.duskDeep,
  },
  head: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: 0,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
})
