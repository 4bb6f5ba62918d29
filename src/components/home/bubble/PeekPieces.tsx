/*
 * The parts that the chat bubble is put together from: a hidden copy of the texts that finds their
 * width, the face and words of the open bubble, and the count on the closed one. The measured
 * width goes back to the hook, which sets `peekWide` and then moves `peekOpen`. Face and words
 * appear as `peekOpen` rises, while the count fades by the same value, so the two never show in
 * full together.
 */
import {type ColorValue, StyleSheet, type TextStyle, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {readingOf} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, themes, useTheme} from '@/components/theme'
import {type ChatPeek, peekOpen, peekWide} from '@/state/home/waiting-chats'
import type {Position} from '../Door'
import {useFollowingInFront} from '../follow'
import {doorInks} from '../motion'
import {PEEK_LEAD, PEEK_TAIL} from './useBubblePeek'

export const PEEK_FACE = 32
const FAR = 60

/**
 * Shared by the hidden measure and the visible words. If the two differed in font, the bubble
 * would be opened at a width that does not fit its text.
 */
const peekWho: TextStyle = {fontSize: 15, lineHeight: 18, fontWeight: '600'}
const peekSaid: TextStyle = {fontSize: 13, lineHeight: 16}

interface MeasureProps {
  peek: ChatPeek
  /**
   * Gets whole pixels, rounded up so that a fraction does not cut the text: 120.3 arrives as 121.
   * It may be called at each layout; the hook takes the first width that is not zero.
   */
  onWidth: (width: number) => void
}

/** Finds out how wide the texts of a peek are, unseen. */
export const PeekMeasure = ({peek, onWidth}: MeasureProps) => (
  <View aria-hidden style={styles.unseen}>
    <View
      onLayout={({nativeEvent}) => onWidth(Math.ceil(nativeEvent.layout.width))}
      style={a.self_start}
    >
      <Text numberOfLines={1} style={peekWho}>
        {peek.who}
      </Text>
      {peek.words !== '' && (
        <Text numberOfLines={1} style={peekSaid}>
          {peek.words}
        </Text>
      )}
    </View>
  </View>
)

/** Who wrote, in the open bubble. */
export function PeekFace({avatar, name}: {avatar?: string; name?: string}) {
  const seen = useAnimatedStyle(() => ({
    opacity: peekOpen.get(),
    transform: [{scale: 0.7 + 0.3 * peekOpen.get()}],
  }))
  return (
    <Animated.View style={[a.pointer_events_none, seen]}>
      <UserAvatar avatar={avatar} name={name} size={PEEK_FACE} />
    </Animated.View>
  )
}

interface WordsProps {
  peek: ChatPeek
  ink: ColorValue
  isRTL: boolean
}

export function PeekWords({peek, ink, isRTL}: WordsProps) {
  const {atoms} = useTheme()
  const {sign, textStart: side} = readingOf(isRTL)
  // The width is the final one from the start, so the line is not cut anew at every frame. A
  // bubble of 200 leaves 200 - 52 - 18 = 130 for the words, and the floor of 0 covers a `peekWide`
  // below 70. Half open, the words are still 30 of the 60 away.
  const sliding = useAnimatedStyle(() => {
    const away = (1 - peekOpen.get()) * FAR
    return {
      width: Math.max(0, peekWide.get() - PEEK_LEAD - PEEK_TAIL),
      opacity: peekOpen.get(),
      transform: [{translateX: sign * away}],
    }
  })
  // Names and words keep the direction of their own script.
  return (
    <Animated.View style={sliding}>
      <Text numberOfLines={1} style={[peekWho, side, {color: ink}]}>
        {peek.who}
      </Text>
      {peek.words !== '' && (
        <Text numberOfLines={1} style={[peekSaid, side, atoms.text_contrast_medium]}>
          {peek.words}
        </Text>
      )}
    </Animated.View>
  )
}

interface CountProps {
  total: number
  /**
   * The total is then only a lower bound: 5 reads as "5+". Above 99 it is "99+" either way.
   */
  isMore?: boolean
  isFree: boolean
  /** The count comes and goes with the icon that it stands at. */
  position: Position
  /** The bubble's diameter at rest. */
  circle: number
  side: 'left' | 'right'
}

/** White figures can be read on it in every theme. */
const COUNT_GROUND = themes.light.palette.negative_500

/** How many conversations wait, at the bubble's edge. */
export function PeekCount({total, isMore, isFree, position, circle, side}: CountProps) {
  const {atoms} = useTheme()
  const {at, watchIdx} = position
  const value = useFollowingInFront(isFree && total > 0, {on: 220, off: 140})
  // Themed and white ink add up to how near the pager is to a whole position, so the count
  // vanishes between rooms as the icon does: at 1.02 it keeps 1 - 24 * 0.02 = 0.52.
  const growing = useAnimatedStyle(() => {
    const {themed, white} = doorInks(at.get(), watchIdx)
    return {
      opacity: value.get() * (1 - peekOpen.get()) * (themed + white),
      transform: [{scale: 0.6 + 0.4 * value.get()}],
    }
  })
  // Stays below the hooks, which have to run in every render. With nobody waiting the count goes
  // at once; the fade of 140 ms is for a header that is no longer free.
  if (total <= 0) return null
  return (
    <Animated.View
      aria-hidden
      style={[
        styles.count,
        {[side]: circle - 15.5, backgroundColor: COUNT_GROUND},
        {borderColor: atoms.bg.backgroundColor},
        growing,
      ]}
    >
      <Text allowFontScaling={false} style={styles.number}>
        {total > 99 ? '99+' : isMore ? `${total}+` : total}
      </Text>
    </Animated.View>
  )
}

/**
 * The unseen box is 2000 wide so that the screen's width does not limit the measured line.
 */
const styles = StyleSheet.create({
  unseen: {position: 'absolute', top: 0, left: 0, width: 2000, opacity: 0, pointerEvents: 'none'},
  count: {
    position: 'absolute',
    top: 2,
    minWidth: 19,
    height: 19,
    borderRadius: 10,
    borderWidth: 2,
    paddingHorizontal: 3,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  number: {color: '#fff', fontSize: 11, lineHeight: 14, fontWeight: '700'},
})
