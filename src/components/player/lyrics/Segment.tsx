import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {Pressable, StyleSheet, Text, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {useIslandPress} from '@/components/island/press'
import {readingOf} from '@/components/kit/reading'
import {segmentAt, type TimedSegment} from '@/lib/library/segments'
import {hasArabicChars} from '@/locale/direction'
import {useA11y} from '@/state/device/a11y'
import {useAudioPlayer, useAudioPosition} from '@/state/player/AudioPlayerProvider'
import {CURRENT, OTHER, READING, useLetters} from './letters'

interface Props {
  segments: readonly TimedSegment[]
  index: number
  /** The text is not the one that is spoken. */
  reading: boolean
  onPress: (index: number) => void
}

const DOT = 7

/** One sentence. It knows by itself when it is heard: no other one is drawn anew for it. */
export function Segment({segments, index, reading, onPress}: Props) {
  const {t} = useLingui()
  const press = useIslandPress()
  const letters = useLetters()
  const isCurrent = useAudioPosition(
    ({positionMs}) => segmentAt(segments, positionMs / 1000) === index,
  )
  const isPaused = useAudioPlayer(({isPlaying, isLoading}) => isCurrent && !isPlaying && !isLoading)
  const {text, speaker} = segments[index]
  const {atStart, selfStart} = readingOf(hasArabicChars(text))
  return (
    <View style={styles.row}>
      {speaker && (
        <Text numberOfLines={1} style={[letters(speaker, SPEAKER), selfStart, styles.speaker]}>
          {speaker}
        </Text>
      )}
      <Pressable
        testID={isCurrent ? 'lyricsCurrent' : undefined}
        accessibilityRole="button"
        accessibilityLabel={text}
        accessibilityHint={t`Continues from here`}
        aria-selected={isCurrent}
        {...press(() => onPress(index))}
        style={({pressed}) => pressed && {opacity: 0.6}}
      >
        <Sentence text={text} isCurrent={isCurrent} reading={reading} />
        {isPaused && <View style={[styles.dot, atStart(-2 * DOT - 2)]} />}
      </Pressable>
    </View>
  )
}

const GROW_MS = 240
const PALE = 0.66
const SMALLER = OTHER.fontSize / CURRENT.fontSize

/**
 * Drawn in both sizes, one over the other, in the place of the larger one: nothing around it moves as it is
 * heard, and as narrow as it is small, the other one breaks its lines where the larger does.
 */
function Sentence({
  text,
  isCurrent,
  reading,
}: {
  text: string
  isCurrent: boolean
  reading: boolean
}) {
  const letters = useLetters()
  const {reduceMotionEnabled} = useA11y()
  const on = useSharedValue(isCurrent ? 1 : 0)
  useEffect(() => {
    on.set(withTiming(isCurrent ? 1 : 0, {duration: GROW_MS}))
  }, [on, isCurrent])

  const still = reduceMotionEnabled || reading
  // One of them shows at a time: half-way both are as large.
  const large = useAnimatedStyle(() => ({
    opacity: reading || on.get() > 0.5 ? PALE + (1 - PALE) * on.get() : 0,
    transform: [{scale: still ? 1 : SMALLER + (1 - SMALLER) * on.get()}],
  }))
  const small = useAnimatedStyle(() => ({
    opacity: on.get() > 0.5 ? 0 : PALE + (1 - PALE) * on.get(),
    transform: [{scale: still ? 1 : 1 + (1 / SMALLER - 1) * on.get()}],
  }))
  const isArabic = hasArabicChars(text)
  const transformOrigin = isArabic ? 'right top' : 'left top'
  return (
    <View aria-hidden>
      <Animated.View style={[{transformOrigin}, large]}>
        <Text style={letters(text, reading ? READING : CURRENT)}>{text}</Text>
      </Animated.View>
      {!reading && (
        <Animated.View
          style={[styles.small, readingOf(isArabic).atStart(0), {transformOrigin}, small]}
        >
          <Text style={letters(text, OTHER)}>{text}</Text>
        </Animated.View>
      )}
    </View>
  )
}

const SPEAKER = {fontSize: 12, fontWeight: '700', letterSpacing: 1.5} as const

const styles = StyleSheet.create({
  row: {paddingHorizontal: 28, paddingBottom: 28},
  speaker: {marginBottom: 8, textTransform: 'uppercase', color: 'rgba(255,255,255,0.45)'},
  small: {position: 'absolute', top: 0, width: `${100 * SMALLER}%`},
  dot: {
    position: 'absolute',
    top: '50%',
    width: DOT,
    height: DOT,
    marginTop: -DOT / 2,
    borderRadius: DOT / 2,
    backgroundColor: '#2688EB',
  },
})
