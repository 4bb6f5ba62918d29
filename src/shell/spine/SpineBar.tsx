/*
 * Lays out the bar as two sides that share one width: the seats, and the field for words. The face
 * from useBarFace decides which side is open, and the shared value from useTurn carries the move
 * between them, from 0 at the seats to 1 at the words. Sizes, opacities and inks are derived from
 * that value, so both sides stay in step with a finger that drags. A scrub of the watched video
 * lays its own layer over both sides while it lasts.
 */
import {useEffect} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import {GestureDetector, useCompetingGestures} from 'react-native-gesture-handler'
import Animated, {
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {SPINE} from '@/components/spine/geometry'
import {withAlpha} from '@/components/spine/ground'
import {atoms as a, useTheme} from '@/components/theme'
import {useTouchGuard} from '@/platform/touch-guard'
import {useIsWatchPageActive} from '@/state/home/home-rooms/pager'
import {setBarRest, useBarElsewhere} from '@/state/shell/spine/bar-rest'
import {ScrubTime, useScrub, WatchedLine, WatchedProgress} from '../videos/Scrub'
import {Door} from './Door'
import {SpineSearchBar} from './field/SpineSearchBar'
import {useBarFace} from './field/useBarFace'
import {useShown, useSides} from './motion'
import {OnKeyboard} from './OnKeyboard'
import {openWidth, useBarPlace} from './place'
import {type SeatInk, type TabSeat, TabsPill} from './TabsPill'
import {hasJustLetGo, useTurn} from './turn'
import {useGlass} from './useGlass'

interface Props {
  seats: readonly TabSeat[]
  active: string
  /** Over the Watch page the bar takes that page's look, by this weight. */
  over?: {weight: SharedValue<number>; ink: SeatInk}
}

const FILL = [a.absolute, a.inset_0]
/** In a browser: fingers that go sideways are the bar's, and scroll nothing. */
const SIDEWAYS = {touchAction: 'pan-y'} as ViewStyle

/**
 * The bar at the foot of every screen: its seats tell where one is, and its words are for asking and
 * searching. One side is open, the other a circle; what one gives up, the other takes.
 */
export function SpineBar({seats, active, over: page}: Props) {
  // The page's own weight and ink come in under another name, because the ones handed down below
  // are corrected for how far the bar has turned.
  const {name, atoms} = useTheme()
  const reading = useReading()
  const place = useBarPlace()
  const {x: left, width, bottom} = place
  const {face, door, press, toWords} = useBarFace()
  // Every face but the seats folds the tabs into a circle, including a reply and a screen's own
  // search.
  const isFolded = face !== 'seats'
  const open = openWidth(width)
  const {at, pan: turn} = useTurn({
    toWords: isFolded,
    open,
    // In a field the finger sets the cursor.
    drags: face === 'seats' || face === 'reply',
    // A finished turn goes through the same two calls as a press, so a drag and a tap end in the
    // same state.
    onTurn: next => (next ? toWords() : press()),
  })
  // What is typed has the theme's own ink and ground, wherever the bar stands.
  const weight = useDerivedValue(() => (page ? page.weight.get() * (1 - at.get()) : 0))
  // The page's look fades as the words open: with a page weight of 1 and the turn at 0.25, the
  // weight is 0.75, and at 1 it is 0. Without a page this stays undefined, and the sides use the
  // theme's ink alone.
  const over = page && {weight, ink: page.ink}
  const sides = useSides(at, width)

  // A shared value takes its argument on the first render only, so the effect below has to carry
  // later widths to the scrub.
  const pillW = useSharedValue(width)
  // The same effect publishes where the bar rests, so that what is placed by it follows a change
  // of window or inset.
  useEffect(() => {
    pillW.set(width)
    setBarRest({x: left, y: place.y, width, height: SPINE.PILL_H})
  }, [pillW, left, place.y, width])
  const {pan: scrub, scrubbing, scrubFrac, hasWatched} = useScrub(pillW)
  // Both gestures want the same finger, and only one of them may have it.
  const gesture = useCompetingGestures(scrub, turn)
  const guard = useTouchGuard(hasJustLetGo)

  const elsewhere = useBarElsewhere()
  const isHere = useShown(!elsewhere)
  const isScrubbed = useShown(scrubbing)
  // A door of its own takes the place of the open seat's icon.
  const hasMark = useShown(isFolded && door !== 'lines')
  // The opacity of the whole bar. Touches are cut off in the render by the plain flag, without
  // waiting for this value.
  const bar = useAnimatedStyle(() => ({opacity: isHere.get()}))
  // This and the next style add up to 1, so the scrub's layer comes in exactly as the sides go
  // out.
  const content = useAnimatedStyle(() => ({opacity: 1 - isScrubbed.get()}))
  const time = useAnimatedStyle(() => ({opacity: isScrubbed.get()}))
  // The tabs give way only to a door that draws a mark of its own; for 'lines' they stay, with the
  // open seat's icon in the circle.
  const tabs = useAnimatedStyle(() => ({opacity: 1 - hasMark.get()}))
  // The mark waits for the second half of the turn: nothing up to 0.5, half at 0.75, full at 1.
  const mark = useAnimatedStyle(() => ({
    opacity: interpolate(at.get(), [0.5, 1], [0, 1], 'clamp'),
  }))

  const ink = atoms.text.color
  // The hook stands first in the expression so that it runs on every render. Off the Watch page,
  // or without a page's ink, the theme's ink is used.
  const watchedInk = (useIsWatchPageActive() && page?.ink.on) || ink
  const glass = useGlass(over?.weight)
  const start = reading.atStart(0)
  const end = reading.atEnd(0)
  return (
    <OnKeyboard isTyping={face === 'field' || face === 'room'}>
      <GestureDetector gesture={gesture}>
        <Animated.View
          {...(guard as object)}
          testID="spineBar"
          style={[styles.bar, {left, width, bottom}, elsewhere && a.pointer_events_none, bar]}
        >
          <Animated.View style={[FILL, SIDEWAYS, content]}>
            <Animated.View style={[styles.side, glass.lift, start, sides.seats]}>
              <View style={styles.clip}>
                {glass.ground}
                <Animated.View
                  aria-hidden={isFolded}
                  style={[FILL, isFolded && a.pointer_events_none, tabs]}
                >
                  <TabsPill
                    labelled
                    isFolded={isFolded}
                    seats={seats}
                    active={active}
                    width={open}
                    wash={withAlpha(ink, name === 'light' ? 0.07 : 0.12, name !== 'light')}
                    ink={{on: ink, off: atoms.text_contrast_medium.color}}
                    folded={at}
                    over={over}
                  />
                </Animated.View>
                {hasWatched && <WatchedLine width={open} color={watchedInk} />}
                {isFolded && (
                  <Animated.View style={[FILL, mark]}>
                    <Door face={door} color={ink} onPress={press} />
                  </Animated.View>
                )}
              </View>
            </Animated.View>
            <Animated.View style={[styles.side, glass.lift, end, sides.words]}>
              <View style={styles.clip}>
                {glass.ground}
                <SpineSearchBar face={face} width={open} at={at} ink={ink} over={over} />
              </View>
            </Animated.View>
          </Animated.View>
          {hasWatched && (
            <Animated.View style={[FILL, a.pointer_events_none, styles.round, glass.lift, time]}>
              <View style={[styles.clip, a.align_center, a.justify_center]}>
                {glass.ground}
                <WatchedProgress width={width} color={withAlpha(watchedInk, 0.16, false)} />
                <ScrubTime frac={scrubFrac} color={watchedInk} />
              </View>
            </Animated.View>
          )}
        </Animated.View>
      </GestureDetector>
    </OnKeyboard>
  )
}

/**
 * Half of the height, so that a side folded to a square of that height becomes a circle.
 */
const borderRadius = SPINE.PILL_H / 2
const styles = StyleSheet.create({
  bar: {position: 'absolute', height: SPINE.PILL_H},
  side: {position: 'absolute', top: 0, bottom: 0, borderRadius},
  clip: {flex: 1, borderRadius, overflow: 'hidden'},
  round: {borderRadius},
})
