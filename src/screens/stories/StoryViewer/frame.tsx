/*
 * Lays out what surrounds the picture: the touch areas at the sides, the shaded head and the
 * shaded foot. `Sides` turns touches into steps and holds and leaves it to the viewer to act on
 * them. Head and foot lie above it and fade together with `isShown`, letting touches between their
 * children through. The foot also follows the keyboard.
 */
import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useRef} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle, withTiming} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import type {StoryRecord} from '@/lib/stories/api/stories'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {SeenBy, StoryProduct, StoryWords} from './StoryFoot'
import {StoryReplyBar} from './StoryReplyBar'
import type {Hold} from './useHolds'

/**
 * A touch released sooner is a tap and steps; a longer one holds the story and doesn't step when
 * let go.
 */
const HOLDS_AFTER_MS = 180

interface SidesProps {
  onPress: (by: 1 | -1) => void
  /** A finger rests on the story. */
  onHold: (isOn: boolean) => void
}

/** The first third of the picture leads back, the rest on. */
export function Sides({onPress, onHold}: SidesProps) {
  const {t} = useLingui()
  const {row} = useReading()
  // A ref, as it has to be right at once between two touch events and nothing drawn depends on it.
  const isHeld = useRef(false)
  const turn = (isOn: boolean) => {
    // `onPressOut` comes after short taps too. Passing on changes alone means a plain tap never
    // reaches `onHold`.
    if (isHeld.current === isOn) return
    isHeld.current = isOn
    onHold(isOn)
  }
  const side = (by: 1 | -1, label: string, flex: number) => (
    <Pressable
      role="button"
      accessibilityLabel={label}
      delayLongPress={HOLDS_AFTER_MS}
      onLongPress={() => turn(true)}
      onPressOut={() => turn(false)}
      onPress={() => onPress(by)}
      style={{flex}}
    />
  )
  // The flex values 1 and 2 share the width: of 390 points, 130 lead back and 260 lead on.
  return (
    <View style={[StyleSheet.absoluteFill, row]}>
      {side(-1, t`Previous story`, 1)}
      {side(1, t`Next story`, 2)}
    </View>
  )
}

interface EdgeProps {
  isShown: boolean
  children: ReactNode
}

/**
 * Contains a hook, so it must be called on every render, whatever `isShown` is.
 */
const useFading = (isShown: boolean) =>
  useAnimatedStyle(() => ({opacity: withTiming(isShown ? 1 : 0, {duration: 150})}))

export function Head({isShown, children}: EdgeProps) {
  const {top} = useSafeAreaInsets()
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[styles.head, {paddingTop: top + 8}, useFading(isShown)]}
    >
      <LinearGradient colors={['rgba(0,0,0,0.5)', 'rgba(0,0,0,0)']} style={styles.shade} />
      {children}
    </Animated.View>
  )
}

interface FootProps {
  isShown: boolean
  story: StoryRecord
  hold: Hold
  onViewers: () => void
}

/** What belongs to the story, and what one can say to it. It stands over the keyboard. */
export function Foot({isShown, story, hold, onViewers}: FootProps) {
  const {bottom} = useSafeAreaInsets()
  const {height} = useReanimatedKeyboardAnimation()
  // `height` goes below zero as the keyboard rises and already spans the bottom inset, which is
  // therefore added back. At -300 with an inset of 34 the foot moves by -266; with the keyboard
  // down the sum is 34, and the minimum keeps it at 0.
  const raised = useAnimatedStyle(() => ({
    transform: [{translateY: Math.min(0, height.get() + bottom)}],
  }))
  // One's own story offers its viewers here, anyone else's the reply bar.
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[styles.foot, {paddingBottom: bottom + 8}, useFading(isShown), raised]}
    >
      <LinearGradient colors={['rgba(0,0,0,0)', 'rgba(0,0,0,0.6)']} style={styles.shade} />
      <View style={[a.gap_sm, a.px_lg, styles.words]}>
        {story.text && <StoryWords text={story.text} hold={hold} />}
        {story.productId && <StoryProduct story={story} />}
      </View>
      {story.isOwn ? (
        <SeenBy count={story.viewCount} onPress={onViewers} />
      ) : (
        <StoryReplyBar story={story} hold={hold} />
      )}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  head: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    paddingHorizontal: 12,
    paddingBottom: 24,
  },
  foot: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    paddingTop: 40,
  },
  words: {pointerEvents: 'box-none'},
  shade: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, pointerEvents: 'none'},
})
