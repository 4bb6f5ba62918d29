import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useRef} from 'react'
import {StyleSheet, Text, useWindowDimensions, View} from 'react-native'
import Animated, {makeMutable, type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import type {ListRef} from '@/components/List/List'
import {ListBody} from '@/components/scroll-body/ListBody'
import {atoms as a} from '@/components/theme'
import type {TimedSegment} from '@/lib/library/segments'
import {useAudioPlayerStore} from '@/state/player/AudioPlayerProvider'
import {BAND, Band} from './Band'
import {useLetters} from './letters'
import {Segment} from './Segment'
import {READING_LINE, useFollowing} from './useFollowing'

interface Props {
  segments: TimedSegment[]
  /** The colour behind the text, in six digits. */
  ground: string
  /** The text is not the one that is spoken: it is set to be read. */
  reading?: boolean
  /** What the chrome covers at its foot. */
  foot?: number
  /** How far that chrome is away. */
  chrome?: SharedValue<number>
  /** Stands in its place while the text is not there. */
  children?: ReactNode
}

/** Sentences are light, and the ones before stand ready for who scrolls back. */
const REACH = 600
const NOTHING = {fontSize: 16, textAlign: 'center', opacity: 0.7} as const
const THERE = makeMutable(0)
const keyOf = ({index}: TimedSegment) => String(index)

/** The words of a voice. They go with it, and a tap on a sentence sends it there. */
export function AudioLyricsView({
  segments,
  ground,
  reading = false,
  foot = 0,
  chrome = THERE,
  children,
}: Props) {
  const {t} = useLingui()
  const letters = useLetters()
  const nothing = t`There is no text for this voice.`
  const list = useRef<ListRef<TimedSegment>>(null)
  const player = useAudioPlayerStore()
  const {comeBack, ...following} = useFollowing({list, segments, chrome})
  const go = (index: number) => {
    void player.get().seekToSeconds(segments[index].startSec)
    comeBack()
  }
  const {height} = useWindowDimensions()
  // The last words come up to the line, too.
  const paddingBottom = Math.max(foot + BAND, height - 2 * READING_LINE)
  const above = useAnimatedStyle(() => ({
    transform: [{translateY: (chrome.get() - 1) * foot}],
  }))
  if (!segments.length) {
    return (
      <View style={[styles.empty, {paddingBottom: foot}]}>
        {children ?? <Text style={letters(nothing, NOTHING)}>{nothing}</Text>}
      </View>
    )
  }
  return (
    <View testID="lyrics" style={styles.view}>
      <ListBody
        ref={list}
        data={segments}
        keyExtractor={keyOf}
        extraData={reading}
        drawDistance={REACH}
        renderItem={({index}) => (
          <Segment segments={segments} index={index} reading={reading} onPress={go} />
        )}
        contentContainerStyle={{paddingTop: READING_LINE, paddingBottom}}
        {...following}
      />
      <Band edge="top" ground={ground} />
      <Animated.View style={[StyleSheet.absoluteFill, a.pointer_events_none, above]}>
        <Band edge="bottom" ground={ground} />
      </Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  view: {flex: 1},
  empty: {flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 32},
})
