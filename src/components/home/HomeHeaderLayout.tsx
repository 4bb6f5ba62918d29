/*
 * Lays out Home's header and settles what fills the middle of its top row: the rooms, the explore
 * tabs, the search scopes or a conversation's title. The pager's progress, shifted by the camera,
 * becomes one shared position, and from it come the inks of the doors, the handover between rooms
 * and explore tabs, and the flight of the faces. Those changes are drawn by animated styles, while
 * plain render values decide what is mounted, pressable or read aloud. The header also measures
 * itself, and slides away by that height.
 */
import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useEffect, useState} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import Animated, {
  type AnimatedStyle,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated'
import {afterFrame} from '@/base/after-frame'
import {useReading} from '@/components/kit/reading'
import {ThemeProvider, transparentifyColor, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {homeCameraAt} from '@/state/home/camera'
import type {HomeRoomKey} from '@/state/home/home-rooms/rooms'
import {useIsBrowsing, useSpineSearch} from '@/state/search/search'
import {useMinimalShellMode, useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {headerReveal} from '@/state/stories/stories-flight/reveal'
import {TOP_DOOR, TOP_DOOR_Y, TOP_EDGE} from '@/state/stories/stories-flight/tray-metrics'
import {ChatBubble} from './bubble/ChatBubble'
import {Door, FoldingRules, useDoorInk, useFoldOnce} from './Door'
import {FlyingFaces} from './FlyingFaces'
import {HomeChatTitle, useTitledChat} from './HomeChatTitle'
import {BesideEndSeat, EndSeatWatch, HomeTopRow, useHomeBusy} from './HomeTopRow'
import {CLUSTER_W, HOME_HEADER_HEIGHT, SEAT_AT, useFacesFlight, useTabsHandover} from './handover'
import {StatusGround} from './StatusGround'
import {SettleIn, useSwapStyle} from './swap'
import {HomeHeaderTabs} from './tabs/HomeHeaderTabs'
import {RoomTabs} from './tabs/RoomTabs'
import {ScopeTabs} from './tabs/ScopeTabs'

interface Props {
  /** The colour behind it, which follows the pager. */
  ground: AnimatedStyle<ViewStyle>
  rooms: HomeRoomKey[]
  current: HomeRoomKey
  /** Home's pager, in pages. */
  progress: SharedValue<number>
  onPick: (room: HomeRoomKey) => void
}

/** What stands over Home's rooms: the way back, the rooms, the chats. It slides away as a page scrolls. */
export function HomeHeaderLayoutMobile({ground, rooms, current, progress, onPick}: Props) {
  const {t} = useLingui()
  const reading = useReading()
  const theme = useTheme()
  const {top} = useSafeAreaInsets()
  const {headerHeight} = useShellLayout()
  const {headerMode} = useMinimalShellMode()
  const goBack = useGoBack()
  // Made here and not within the icon, because a door can draw its icon twice, once in each ink,
  // and both copies have to fold as one.
  const fold = useFoldOnce()
  // Only the explore page brings its tabs here, and an edge below them. They hold nothing up.
  const [isExplored, setExplored] = useState(false)
  // Nothing sets this back, so the tabs stay mounted after the first visit and later ones need not
  // build them again. What `afterFrame` returns serves as the effect's cleanup when the room
  // changes.
  useEffect(() => {
    if (current === 'explore') return afterFrame(() => setExplored(true))
  }, [current])
  const busy = useHomeBusy()
  const browse = useIsBrowsing()
  const open = useSpineSearch(search => search.open)
  const isTitled = useTitledChat() !== ''

  const explore = rooms.indexOf('explore')
  // The camera comes in from beyond the first room.
  const at = useDerivedValue(() => progress.get() - homeCameraAt.get())
  // A missing room would have the index -1, and the position can come near that while the camera
  // is still beyond the first room. `FAR` keeps Watch's white ink from showing then.
  const watchIdx = rooms.indexOf('watch') < 0 ? FAR : rooms.indexOf('watch')
  // One object for the back door, the chat bubble, the room tabs and the end of the row, so they
  // all turn from ink to ink in step.
  const position = {at, watchIdx, ...useDoorInk(at, watchIdx)}
  const {handover, isOver: showsTabs} = useTabsHandover(at, explore)
  // True while the rooms or the explore tabs have the row. Searching or a titled conversation
  // takes it from both, as they share this one wrapper.
  const swap = useSwapStyle(!browse && !isTitled)
  const faces = useFacesFlight(at, explore)
  // They are never read through each other: one is gone before the other comes.
  const roomsLeave = useAnimatedStyle(() => {
    // The rooms use the first half of the handover and the explore tabs the second. At 0.25 the
    // rooms are half faded and 7 points up; at 0.5 they are gone, and only then do the others
    // start to show.
    const gone = Math.min(1, 2 * handover.get())
    return {opacity: 1 - gone, transform: [{translateY: -RISE * gone}]}
  })
  // The measured height includes the status bar's inset, so at a `headerMode` of 1 the header is
  // wholly off the screen. The status ground and the flying faces lie outside the sliding view:
  // the ground stays put, and the faces work out their own shift.
  const slid = useAnimatedStyle(() => ({
    transform: [{translateY: -headerMode.get() * headerHeight.get()}],
  }))

  // Taken from the app's theme and not from the room's, like the explore and scope tabs that the
  // fades lie over. The doors, the bubble and the status ground get the room's theme from the
  // providers below.
  const {backgroundColor} = theme.atoms.bg
  // Watch is dark in every theme. What only shows at rest can change with the room in front.
  const roomTheme = current === 'watch' ? 'dark' : theme.name
  // The horizontal ends of the fades in reading order. They have to turn round together with
  // `atStart` and `atEnd`, or in a right-to-left layout the solid side would face the middle of
  // the row.
  const [left, right] = reading.leftFirst(0, 1)
  // The order of siblings matters in places: the fades come after the tabs they cover, and the
  // faces after the header they land on. Hidden tabs stay mounted, so they are also taken out of
  // reach by `aria-hidden` and `pointerEvents`.
  return (
    <View style={styles.header}>
      <ThemeProvider theme={roomTheme}>
        <StatusGround />
      </ThemeProvider>
      <Animated.View
        testID="homeHeader"
        onLayout={({nativeEvent}) => headerHeight.set(nativeEvent.layout.height)}
        style={[{paddingTop: top + TOP_DOOR_Y}, ground, slid]}
      >
        <View style={styles.row}>
          <ThemeProvider theme={roomTheme}>
            <View style={[styles.door, reading.atStart(0)]}>
              <Door
                testID="homeHeaderBack"
                position={position}
                label={t`Back`}
                onPress={goBack}
                icon={color => <FoldingRules fold={fold} color={color} />}
              />
            </View>
          </ThemeProvider>
          <EndSeatWatch>
            <BesideEndSeat away={TOP_DOOR} style={[styles.seat, reading.atStart(SEAT_AT)]}>
              <Animated.View style={swap}>
                <Animated.View
                  aria-hidden={showsTabs || browse || isTitled}
                  style={[roomsLeave, {pointerEvents: showsTabs || browse ? 'none' : 'auto'}]}
                >
                  <RoomTabs
                    rooms={rooms}
                    current={current}
                    position={position}
                    faces={faces}
                    onPick={onPick}
                  />
                </Animated.View>
                {isExplored && (
                  <ExploreTabs
                    handover={handover}
                    isHidden={!showsTabs || browse || isTitled}
                    style={[
                      reading.atStart(CLUSTER_W + 4),
                      {pointerEvents: showsTabs && !browse ? 'auto' : 'none'},
                    ]}
                  >
                    <LinearGradient
                      colors={[transparentifyColor(backgroundColor, 0), backgroundColor]}
                      start={{x: left, y: 0}}
                      end={{x: right, y: 0}}
                      style={[styles.fade, reading.atEnd(0)]}
                    />
                  </ExploreTabs>
                )}
              </Animated.View>
              {browse && (
                <View style={StyleSheet.absoluteFill}>
                  <SettleIn>
                    <ScopeTabs />
                  </SettleIn>
                  <LinearGradient
                    colors={[backgroundColor, transparentifyColor(backgroundColor, 0)]}
                    start={{x: left, y: 0}}
                    end={{x: right, y: 0}}
                    style={[styles.fade, styles.narrow, reading.atStart(0)]}
                  />
                  <LinearGradient
                    colors={[transparentifyColor(backgroundColor, 0), backgroundColor]}
                    start={{x: left, y: 0}}
                    end={{x: right, y: 0}}
                    style={[styles.fade, reading.atEnd(0)]}
                  />
                </View>
              )}
            </BesideEndSeat>
            <ThemeProvider theme={roomTheme}>
              <BesideEndSeat away={0} style={[styles.door]}>
                <ChatBubble
                  position={position}
                  isFree={!busy && !open && !isTitled}
                  isRTL={reading.rtl}
                />
              </BesideEndSeat>
              <HomeTopRow isRTL={reading.rtl} position={position} />
            </ThemeProvider>
          </EndSeatWatch>
          <HomeChatTitle />
        </View>
        {isExplored && <Edge />}
      </Animated.View>
      <FlyingFaces {...faces} top={top} />
    </View>
  )
}

export const HomeHeaderLayout = HomeHeaderLayoutMobile

/** The header's lower edge, where it comes back over a page that is scrolled. */
function Edge() {
  const {atoms} = useTheme()
  // Follows its own shared value and not the handover, so the line can fade without a render of
  // the header.
  const seen = useAnimatedStyle(() => ({opacity: headerReveal.get()}))
  return <Animated.View style={[styles.edge, atoms.bg_contrast_50, seen]} />
}

interface ExploreProps {
  handover: SharedValue<number>
  /**
   * Hides the tabs from the screen reader only. Whether they take presses is settled by the
   * `pointerEvents` passed in `style`.
   */
  isHidden: boolean
  style: ViewStyle[]
  /** Lies over their end. */
  children: ReactNode
}

/** The explore tabs in the place of the rooms. */
function ExploreTabs({handover, isHidden, style, children}: ExploreProps) {
  const come = useAnimatedStyle(() => {
    // Stays at 0 for the first half of the handover. At 0.75 it is 0.5, which puts the tabs at
    // half strength and 7 points below their place.
    const come = Math.max(0, 2 * handover.get() - 1)
    return {opacity: come, transform: [{translateY: RISE * (1 - come)}]}
  })
  return (
    <Animated.View aria-hidden={isHidden} style={[styles.words, style, come]}>
      <HomeHeaderTabs />
      {children}
    </Animated.View>
  )
}

/** An index that no pager comes near. */
const FAR = -20
/** How far the rooms and the explore tabs move as one takes the other's place. */
const RISE = 14

/**
 * Nearly everything in the row is placed absolutely and gives it no height, so the row sets its
 * own. Together with the padding above it, that makes the inset plus `HOME_HEADER_HEIGHT`, the
 * same height from which the faces reckon their start in the tray.
 */
const styles = StyleSheet.create({
  // Over the rooms, and yet before them for the Tab key and the screen reader.
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 1,
    pointerEvents: 'box-none',
  },
  row: {height: HOME_HEADER_HEIGHT - TOP_DOOR_Y, marginHorizontal: TOP_EDGE},
  seat: {position: 'absolute', top: 0, height: TOP_DOOR},
  words: {position: 'absolute', top: 0, left: 0, right: 0},
  fade: {position: 'absolute', top: 0, bottom: 0, width: 24, pointerEvents: 'none'},
  narrow: {width: 10},
  // The rooms' names slide away below it.
  door: {position: 'absolute', top: 0, zIndex: 1, width: TOP_DOOR, height: TOP_DOOR},
  edge: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: StyleSheet.hairlineWidth,
    pointerEvents: 'none',
  },
})
