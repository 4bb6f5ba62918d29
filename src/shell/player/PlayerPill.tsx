/*
 * Floats the current track above the bar as a pill that opens the player, toggles the voice and
 * can be dragged to scrub. The outer component decides whether the pill has a place and reserves
 * room for it; the inner one draws it. A shared value, heldAt, links the drag to the drawing: zero
 * or more means that a finger holds the voice, below zero that none does. While it is held, title
 * and button fade out and the time fades in over the same ground.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {Pressable, StyleSheet, View, type ViewStyle} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useIsKeyboardVisible} from '@/components/controls/useIsKeyboardVisible'
import {useReading} from '@/components/kit/reading'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {PlayButton} from '@/components/player/buttons'
import {heldAt, useScrub, useShownProgress} from '@/components/player/scrub'
import {useShownTime} from '@/components/player/useShownTime'
import {SPINE} from '@/components/spine/geometry'
import {SpineWave} from '@/components/spine/SpineWave'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {formatTime} from '@/lib/player/time'
import {useTouchGuard} from '@/platform/touch-guard'
import {useIsWatchPageActive} from '@/state/home/home-rooms/pager'
import {useAudioPlayer} from '@/state/player/AudioPlayerProvider'
import {openPlayerFull} from '@/state/player/stage'
import type {AudioTrack} from '@/state/player/track'
import {usePlayerOrders} from '@/state/player/usePlayerOrders'
import {LISTEN_PILL_ROOM, listenPillRoom} from '@/state/shell/bar-metrics/listen-pill'
import {useSpacePlayerRoom} from '@/state/shell/bar-metrics/space-player'
import {useRoomChrome} from '@/state/studio/rooms/chrome'
import {BAR_SPLIT, useBarPlace} from '../spine/place'
import {Satellite} from '../spine/Satellite'
import {useGlass} from '../spine/useGlass'

/** Stands above the bar for what one listens to, on every screen that leaves it the place. */
export function PlayerPill() {
  const track = useAudioPlayer(player => player.track)
  const hasSpace = useSpacePlayerRoom() > 0
  const [isTyping] = useIsKeyboardVisible()
  const isWatching = useIsWatchPageActive()
  const hasRooms = Boolean(useRoomChrome())
  const {x: left, width, bottom} = useBarPlace()

  // Room is kept apart from being shown: typing or the watch page hides the pill but keeps its
  // room, so the layout does not jump when it comes back. A space player takes the place
  // altogether.
  const takesRoom = track !== null && !hasSpace
  // Depends on the yes or no alone, so going from one track to the next does not give the room up
  // in between. The cleanup sets it to 0 when the track ends, a space takes over or the pill
  // unmounts.
  useEffect(() => {
    if (!takesRoom) return
    listenPillRoom.set(LISTEN_PILL_ROOM)
    return () => listenPillRoom.set(0)
  }, [takesRoom])

  // Counted from the bottom of the bar: its height and one gap, and where a screen shows rooms,
  // their row and a second gap on top.
  const above = SPINE.PILL_H + BAR_SPLIT + (hasRooms ? SPINE.SAT + BAR_SPLIT : 0)
  const isShown = takesRoom && !isTyping && !isWatching
  return (
    <Satellite style={[a.absolute, {left, width, bottom: bottom + above}]}>
      {isShown && <Pill track={track} width={width} />}
    </Satellite>
  )
}

/** In a browser: fingers that go sideways are the pill's. */
const SIDEWAYS = {touchAction: 'pan-y'} as ViewStyle

/** A tap opens the player, a drag along it moves the voice. */
function Pill({track, width}: {track: AudioTrack; width: number}) {
  const {t} = useLingui()
  const {row} = useReading()
  const {text, bg} = useTheme().atoms
  const isPlaying = useAudioPlayer(player => player.isPlaying)
  // The button counts loading as playing, so it does not flip back to play while the track is
  // still on its way.
  const isLoading = useAudioPlayer(player => player.isLoading)
  const isSlow = useIsSlow(isLoading)
  // An error is held back while the voice plays, so an old one does not stand under a running
  // track.
  const error = useAudioPlayer(player => (player.isPlaying ? null : player.error))
  // The error goes before the loading note; with neither, the title has the pill to itself.
  const line = error ?? (isSlow ? t`Loading…` : null)
  const {toggle} = usePlayerOrders()
  const {pan, width: scrubbed} = useScrub()
  // The scrub needs the width to relate a finger's way to the track, and it changes with the bar,
  // as on a turned screen.
  useEffect(() => scrubbed.set(width), [scrubbed, width])
  // Handed over as a function, so that heldAt is read when the guard asks and not when the pill
  // last rendered.
  const guard = useTouchGuard(() => heldAt.get() >= 0)
  const glass = useGlass()

  const [isHeld, setHeld] = useState(false)
  useAnimatedReaction(
    () => heldAt.get() >= 0,
    (now, before) => {
      // The reaction runs on the UI thread for each move of the finger, but React hears only of
      // the start and the end of a hold, so a drag does not render the pill again and again.
      if (now !== before) scheduleOnRN(setHeld, now)
    },
  )
  // Runs from 0 to 1 within 140 ms as a hold begins, and back as it ends. The content takes 1
  // minus this value and the time takes the value itself, so at 0.25 they stand at 0.75 and 0.25.
  const held = useDerivedValue(() => withTiming(heldAt.get() < 0 ? 0 : 1, {duration: 140}))
  const content = useAnimatedStyle(() => ({opacity: 1 - held.get()}))
  const time = useAnimatedStyle(() => ({opacity: held.get()}))
  return (
    <GestureDetector gesture={pan}>
      <Animated.View
        {...(guard as object)}
        testID="playerPill"
        style={[styles.pill, SIDEWAYS, glass.lift]}
      >
        <View style={styles.clip}>
          {glass.ground}
          <View style={[StyleSheet.absoluteFill, bg, styles.veil]} />
          <Progress width={width} />
          <Animated.View style={[a.flex_1, row, a.align_center, content]}>
            <Pressable
              testID="playerPillOpen"
              accessibilityRole="button"
              accessibilityLabel={track.title}
              accessibilityHint={t`Opens the player`}
              onPress={openPlayerFull}
              style={({pressed}) => [a.flex_1, row, styles.open, pressed && {opacity: 0.6}]}
            >
              <SpineWave playing={isPlaying} color={SPINE_PRIMARY} />
              <View style={a.flex_1}>
                <Text emoji numberOfLines={1} style={[a.text_sm, a.font_semi_bold, a.leading_snug]}>
                  {track.title}
                </Text>
                {line && (
                  <Text
                    numberOfLines={1}
                    accessibilityLiveRegion="polite"
                    style={[a.text_xs, a.leading_snug, text]}
                  >
                    {line}
                  </Text>
                )}
              </View>
            </Pressable>
            <View style={styles.play}>
              <PlayButton
                testID="playerPillToggle"
                size={34}
                playing={isPlaying || isLoading}
                onPress={toggle}
              />
            </View>
          </Animated.View>
          <Animated.View style={[StyleSheet.absoluteFill, styles.time, time]}>
            {isHeld && <Time />}
          </Animated.View>
        </View>
      </Animated.View>
    </GestureDetector>
  )
}

const SLOW_MS = 700

/** Whether a wait goes on for longer than anybody would overlook. */
function useIsSlow(isOn: boolean): boolean {
  const [isSlow, setSlow] = useState(false)
  // A wait that ends before 700 ms clears the timer, and the note never shows. One that lasts
  // longer sets the flag, and the cleanup takes it back when loading ends, so the next wait starts
  // from nothing.
  useEffect(() => {
    if (!isOn) return
    const timer = setTimeout(setSlow, SLOW_MS, true)
    return () => {
      clearTimeout(timer)
      setSlow(false)
    }
  }, [isOn])
  return isSlow
}

/**
 * Mounted only during a hold, so the shown time is not followed while nobody could see it. Screen
 * readers skip it.
 */
function Time() {
  const {position, length} = useShownTime()
  return (
    <Text aria-hidden allowFontScaling={false} style={[a.text_lg, a.font_semi_bold, a.tabular]}>
      {`${formatTime(position)} / ${formatTime(length)}`}
    </Text>
  )
}

/** What was heard lies under the words like water. */
function Progress({width}: {width: number}) {
  const {sign} = useReading()
  const progress = useShownProgress()
  // The fill is as wide as the pill and is pushed out towards the start by the part not yet heard.
  // With a width of 300, a sign of 1 and a progress of 0.25 it moves by -225, which leaves 75 in
  // sight; the clip hides the rest. A sign of -1 mirrors this for reading from the right.
  const done = useAnimatedStyle(() => ({
    transform: [{translateX: -sign * (1 - progress.get()) * width}],
  }))
  return (
    <Animated.View testID="playerPillLine" style={[StyleSheet.absoluteFill, styles.done, done]} />
  )
}

/**
 * Half the height gives fully round ends. Pill and clip must share it, or the fill would show past
 * the corners.
 */
const borderRadius = SPINE.SAT / 2
const styles = StyleSheet.create({
  pill: {height: SPINE.SAT, borderRadius},
  clip: {flex: 1, borderRadius, overflow: 'hidden'},
  open: {height: SPINE.SAT, alignItems: 'center', gap: 12, paddingHorizontal: 18},
  play: {marginHorizontal: 6},
  // What scrolls below it would be read with its words.
  veil: {opacity: 0.75, pointerEvents: 'none'},
  time: {alignItems: 'center', justifyContent: 'center', pointerEvents: 'none'},
  done: {backgroundColor: `${SPINE_PRIMARY}24`, pointerEvents: 'none'},
})
