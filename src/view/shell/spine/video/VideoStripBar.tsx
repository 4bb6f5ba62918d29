/*
 * Draws the tabs and a draggable progress line under a playing clip. A drag runs in worklets and
 * writes the position into the shared spineWatchProgress, while spineSeekActive marks that a
 * finger holds it. The clip itself is asked to seek once, on the JS thread, after the finger
 * lifts. The tab buttons lead out of the video through leaveVideoFor.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {GestureDetector, usePanGesture} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {InFront} from '@/components/layer/Layer'
import {VIDEO_STRIP_ROW} from '@/components/spine/strip-sheet'
import {ThemeProvider} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useRTL} from '@/state/language/direction'
import {useSession} from '@/state/session'
import {V1_SEATS} from '@/state/shell/routes/v1'
import {spineSeekActive, spineWatchProgress} from '@/state/shell/spine/context'
import {seekWatched} from '@/state/shell/spine/watched'
import {useVideoStrip} from '@/state/shell/video-strip/strip'
import {SEATS, SeatIcon} from '@/view/shell/bottom-bar/seats'
import {type TabSeat, TabsPill} from '../TabsPill'
import {leaveVideoFor} from './leave-video'
import {fractionAt} from './position'
import {WatchedProgress} from './Scrub'

const INK = {on: '#FFFFFF', off: 'rgba(255,255,255,0.72)'}
/**
 * Height of the area that takes the finger; the line drawn inside it is 2 high.
 */
const LINE_TOUCH = 20

/** Under a clip that plays over the app: how far it is, and the ways back to the tabs. */
export function VideoStripBar() {
  const strip = useVideoStrip()
  const {hasSession} = useSession()
  return (
    strip &&
    hasSession && (
      <ThemeProvider theme="dark">
        <InFront>
          <ClipBar hasProgress={strip.hasProgress} />
        </InFront>
      </ThemeProvider>
    )
  )
}

function ClipBar({hasProgress}: {hasProgress: boolean}) {
  const {t} = useLingui()
  const {width} = useWindowDimensions()
  const {bottom} = useSafeAreaInsets()
  // Built anew on each render, so the labels follow the current language.
  const seats = V1_SEATS.map(
    ({key, tab}): TabSeat => ({
      key,
      label: t(SEATS[key].label),
      icon: (selected, color) => (
        <SeatIcon seat={key} size={24} selected={selected} color={color} />
      ),
      // Cuts the last three letters off the tab's name: 'HomeTab' would become 'Home'.
      onPress: () => leaveVideoFor(tab.slice(0, -'Tab'.length)),
    }),
  )
  return (
    <View style={[styles.bar, {height: VIDEO_STRIP_ROW + bottom}]}>
      <TabsPill seats={seats} active="" width={width} wash="transparent" ink={INK} />
      {hasProgress && <ClipLine width={width} />}
    </View>
  )
}

/** The clip's position, which a finger can move. */
function ClipLine({width}: {width: number}) {
  const rtl = useRTL()
  const tall = useSharedValue(0)
  // Runs on the UI thread, called from the gesture's own worklets; without the directive they
  // couldn't call it there. The direction is passed on because x alone doesn't tell which end is
  // the beginning.
  const follow = (x: number) => {
    'worklet'
    spineWatchProgress.set(fractionAt(x, width, rtl))
  }
  // The pan starts after 4 points of sideways movement, so a plain tap on the line doesn't seek.
  const pan = usePanGesture({
    activeOffsetX: [-4, 4],
    onActivate: ({x}) => {
      'worklet'
      // Raised before the first position is written, so whoever reads the flag knows that this
      // value comes from the finger.
      spineSeekActive.set(true)
      tall.set(withTiming(1, {duration: 120}))
      follow(x)
    },
    onUpdate: ({x}) => {
      'worklet'
      follow(x)
    },
    onDeactivate: ({canceled}) => {
      'worklet'
      // A canceled drag sends no seek. The fraction is read here, on the UI thread, and crosses to
      // JS as a plain number.
      if (!canceled) scheduleOnRN(seekWatched, spineWatchProgress.get())
    },
    // Also runs when the pan is canceled or never became active, so the flag can't stay raised and
    // the line returns to its thin form.
    onFinalize: () => {
      'worklet'
      spineSeekActive.set(false)
      tall.set(withTiming(0, {duration: 160}))
    },
  })
  // The scale goes from 1 to 2, so the line grows from 2 to 4 while it is held.
  const line = useAnimatedStyle(() => ({transform: [{scaleY: 1 + tall.get()}]}))
  return (
    <GestureDetector gesture={pan}>
      <View style={styles.touch}>
        <Animated.View style={[styles.line, line]}>
          <WatchedProgress width={width} color="#FFFFFF" />
        </Animated.View>
      </View>
    </GestureDetector>
  )
}

/**
 * The touch area straddles the bar's upper edge, 10 above and 10 below. Within it the line starts
 * at 10 - 2 = 8 and is 2 high, so at rest it lies right on top of the bar.
 */
const styles = StyleSheet.create({
  bar: {position: 'absolute', right: 0, bottom: 0, left: 0, backgroundColor: '#000000'},
  touch: {position: 'absolute', top: -LINE_TOUCH / 2, right: 0, left: 0, height: LINE_TOUCH},
  line: {
    ...{position: 'absolute', top: LINE_TOUCH / 2 - 2, right: 0, left: 0, height: 2},
    ...{backgroundColor: 'rgba(255,255,255,0.28)', overflow: 'hidden'},
  },
})
