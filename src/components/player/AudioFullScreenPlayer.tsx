/*
 * Slides a dark player over the whole screen while the store has it expanded with a track, and
 * slides it out again when that ends. The store's track decides whether the layer is open, and a
 * local copy of the last track keeps the content drawn on the way out. Inside, the cover and the
 * words lie on top of each other and cross-fade, above a foot that reports its height so that
 * neither has to guess it. React state decides which of the two takes touches and is read aloud,
 * while shared values carry the fade.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {useReading} from '@/components/kit/reading'
import {Layer} from '@/components/layer/Layer'
import {Text} from '@/components/Text/Text'
import {atoms as a, ThemeProvider} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useAudioPlayer} from '@/state/player/AudioPlayerProvider'
import type {AudioTrack} from '@/state/player/track'
import {Foot} from './body/Foot'
import {groundOf} from './body/ground'
import {Seat} from './body/Seat'
import {useTrackText} from './body/useTrackText'
import {Words} from './body/Words'
import {Cover} from './Cover'

interface Navigation {
  onNavigateToDocument: (slug: string) => void
  onNavigateToAuthor: (slug: string) => void
}

/**
 * The duration serves twice, for the slide and for the timer that drops the kept track. Both have
 * to stay equal, or the content would vanish before it has left the screen.
 */
const SLIDE = {duration: 300, easing: Easing.out(Easing.cubic)}
const SWITCH = {duration: 300, easing: Easing.inOut(Easing.ease)}

/** The player over the whole screen, as long as it is expanded and has a track. */
export function AudioFullScreenPlayer(props: Navigation) {
  // Collapsing the player and losing its track both give null here, so either one closes the
  // layer.
  const track = useAudioPlayer(player => (player.isExpanded ? player.track : null))
  const collapse = useAudioPlayer(player => player.collapse)
  const {height} = useWindowDimensions()
  // It stays drawn while it leaves.
  const [last, setLast] = useState(track)
  // Setting state while rendering makes React draw again at once with the new track, and the
  // comparison keeps that from looping. A null track is not copied, which is how the last one
  // outlives the close.
  if (track && track !== last) setLast(track)
  const isOpen = track !== null

  // A share of the window's height: 0 is in place, 1 is wholly below the screen. It begins at 1 so
  // that the first opening slides in as well. At 0.5 in a window 800 high, the player stands 400
  // down.
  const below = useSharedValue(1)
  useEffect(() => {
    below.set(withTiming(isOpen ? 0 : 1, SLIDE))
    if (isOpen) return
    // Once the slide out is over, the kept track becomes null and nothing is drawn any more.
    const timer = setTimeout(setLast, SLIDE.duration, null)
    // Opening again within those 300 ms cancels the timer. Left running, it could fire during a
    // second close and cut that slide short.
    return () => clearTimeout(timer)
  }, [isOpen, below])
  const place = useAnimatedStyle(() => ({transform: [{translateY: below.get() * height}]}))
  const shown = track ?? last
  // This has to stay below the hooks, which must run in the same order on each render, even when
  // there is nothing to draw.
  if (!shown) return null
  return (
    <Layer fills isOpen={isOpen} leave={collapse}>
      <Animated.View testID="fullPlayer" style={[StyleSheet.absoluteFill, place]}>
        <ThemeProvider theme="dark">
          <Content {...props} track={shown} onClose={collapse} />
        </ThemeProvider>
      </Animated.View>
    </Layer>
  )
}

interface ContentProps extends Navigation {
  /**
   * Not null even during the slide out, when it is the kept copy and no longer the store's track.
   */
  track: AudioTrack
  onClose: () => void
}

function Content({track, onClose, onNavigateToDocument, onNavigateToAuthor}: ContentProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const insets = useSafeAreaInsets()
  const text = useTrackText(track)
  const words = useWords()
  // Stays 0 until the foot reports its height. It then pads the cover's view from below and is
  // handed to the words.
  const [foot, setFoot] = useState(0)
  // One value shared by the words and the foot, so both must be given the same one.
  const chrome = useSharedValue(0)
  // The colour belongs to the document. It fills the screen and also draws the quote icon while
  // its button is white, where a white icon would not be seen.
  const ground = groundOf(track.documentSlug)
  return (
    <View style={[a.flex_1, {backgroundColor: ground, paddingTop: insets.top}]}>
      <View style={[row, styles.head]}>
        <Seat
          testID="fullPlayerClose"
          label={t`Keep using the app`}
          hint={t`Makes the player small`}
          onPress={onClose}
        >
          <Down width={20} fill="#FFFFFF" />
        </Seat>
        <Seat
          testID="fullPlayerWords"
          label={words.isOn ? t`Hide the words` : t`Show the words`}
          hint=""
          onPress={words.toggle}
          style={words.isOn && styles.on}
        >
          <Quote width={18} fill={words.isOn ? ground : '#FFFFFF'} />
        </Seat>
      </View>
      <View style={a.flex_1}>
        <Animated.View
          aria-hidden={words.isOn}
          style={[
            StyleSheet.absoluteFill,
            {paddingBottom: foot},
            words.isOn && a.pointer_events_none,
            words.other,
          ]}
        >
          <Front track={track} title={text.title} onOpenAuthor={onNavigateToAuthor} />
        </Animated.View>
        <Animated.View
          aria-hidden={!words.isOn}
          style={[StyleSheet.absoluteFill, !words.isOn && a.pointer_events_none, words.lyrics]}
        >
          <Words text={text} ground={ground} foot={foot} chrome={chrome} />
        </Animated.View>
      </View>
      <Foot
        text={text}
        ground={ground}
        inset={insets.bottom}
        chrome={chrome}
        onHeight={setFoot}
        onOpenBook={() => onNavigateToDocument(track.documentSlug)}
      />
    </View>
  )
}

/** Changes the cover for the words, and back. Told again on its way, it turns round from there. */
function useWords() {
  const [isOn, setOn] = useState(false)
  // Holds the latest choice outside of rendering. Two presses before the next render would both
  // read the same old isOn, whereas the ref turns over each time.
  const now = useRef(false)
  const lyrics = useSharedValue(0)
  // Runs against lyrics and starts at 1, so the cover is seen first. It also shrinks the cover a
  // little as it fades: halfway, 0.94 + 0.06 × 0.5 gives a scale of 0.97.
  const other = useSharedValue(1)
  const toggle = () => {
    now.current = !now.current
    setOn(now.current)
    // Timing starts from the present value, so a press in mid-fade at 0.4 goes on from 0.4 without
    // a jump.
    lyrics.set(withTiming(now.current ? 1 : 0, SWITCH))
    other.set(withTiming(now.current ? 0 : 1, SWITCH))
  }
  return {
    isOn,
    toggle,
    lyrics: useAnimatedStyle(() => ({opacity: lyrics.get()})),
    other: useAnimatedStyle(() => ({
      opacity: other.get(),
      transform: [{scale: 0.94 + 0.06 * other.get()}],
    })),
  }
}

interface FrontProps {
  track: AudioTrack
  title: string
  onOpenAuthor: (slug: string) => void
}

/**
 * The upper limit of the cover's side, however large the screen.
 */
const LARGEST = 300

/** As large a cover as there is room for. */
function Front({track, title, onOpenAuthor}: FrontProps) {
  const {t} = useLingui()
  const isPlaying = useAudioPlayer(player => player.isPlaying)
  // Stays 0 until the room is measured, and no cover is drawn before that. A room of 326 by 280.5
  // gives 280, one of 400 by 350 gives 300. The wave grows along: 280 / 80 is a scale of 3.5.
  const [size, setSize] = useState(0)
  // Without an authorSlug the name is plain text, with no link role, hint or press. Without an
  // author the line is left out.
  const {author, authorSlug} = track
  return (
    <View style={styles.front}>
      <View
        onLayout={({nativeEvent: {layout}}) =>
          setSize(Math.floor(Math.min(layout.width, layout.height, LARGEST)))
        }
        style={styles.room}
      >
        {size > 0 && (
          <View style={styles.cover}>
            <Cover
              track={track}
              size={size}
              radius={28}
              playing={isPlaying}
              waveScale={size / 80}
            />
          </View>
        )}
      </View>
      <Text
        emoji
        numberOfLines={2}
        accessibilityRole="header"
        style={[a.text_2xl, a.font_bold, a.text_center]}
      >
        {title}
      </Text>
      {!!author && (
        <Text
          emoji
          accessibilityRole={authorSlug ? 'link' : undefined}
          accessibilityHint={authorSlug && t`Opens the author’s page`}
          numberOfLines={1}
          onPress={authorSlug ? () => onOpenAuthor(authorSlug) : undefined}
          style={[a.text_md, a.text_center, styles.author]}
        >
          {author}
        </Text>
      )}
    </View>
  )
}

/**
 * The cover's radius of 28 repeats the one passed to Cover, so that the shadow follows the
 * picture's corners. Change them together.
 */
const styles = StyleSheet.create({
  head: {justifyContent: 'space-between', paddingHorizontal: 16, paddingTop: 10, paddingBottom: 6},
  on: {backgroundColor: '#FFFFFF'},
  front: {flex: 1, paddingHorizontal: 32, paddingBottom: 20, gap: 6},
  room: {flex: 1, alignItems: 'center', justifyContent: 'center', marginBottom: 14},
  cover: {borderRadius: 28, boxShadow: '0 14px 40px rgba(0,0,0,0.35)'},
  author: {color: 'rgba(255,255,255,0.78)'},
})
