/*
 * Shows a floating card with the state of a video stitch, and offers to cancel it, to try again or
 * to put it away. The job comes from a store; this component decides when the card is seen, where
 * it stands and how long it stays. The last job is held in local state, so that the card can still
 * be drawn while it fades after the job is gone or a full-screen page has opened.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useEffect, useEffectEvent, useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {HOME_HEADER_HEIGHT} from '@/components/home/handover'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {Ring} from '@/screens/composer/CharProgress'
import {useRouteInFront} from '@/shell/bottom-bar/route-in-front'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useAgent} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useSpacePlayerRoom} from '@/state/shell/bar-metrics/space-player'
import {routeOf} from '@/state/shell/routes/table'
import {useBarRest} from '@/state/shell/spine/bar-rest'
import {
  cancelStitch,
  dismissJob,
  resumeStitches,
  retryStitch,
} from '@/state/video-editor/stitch/jobs'
import {
  type StitchJob,
  type StitchStatus,
  staysMs,
  useShownStitch,
} from '@/state/video-editor/stitch/store'
import {useVideoStrip} from '@/state/videos/video-strip/strip'

/**
 * The record type asks for words for every status, so a new one won't compile without them. The
 * lookup below takes own keys only: a status such as "toString" gives an empty text and not an
 * inherited function.
 */
const LABELS: Record<StitchStatus, MessageDescriptor> = {
  compressing: msg`Preparing your video…`,
  uploading: msg`Sending your video…`,
  processing: msg`Joining the two parts…`,
  downloading: msg`Fetching the result…`,
  'uploading-zudi': msg`Sending the result…`,
  'creating-story': msg`Adding it to your story…`,
  'creating-post': msg`Posting…`,
  done: msg`Your stitch is out`,
  failed: msg`Your stitch was not made`,
}

/** What a job is doing, in a few words; nothing for a status that nobody knows. */
export const getStatusLabel = (
  status: string,
  translate: (message: MessageDescriptor) => string,
): string => (Object.hasOwn(LABELS, status) ? translate(LABELS[status as StitchStatus]) : '')

/** Tells how far a stitch is, over whatever its author does meanwhile. */
export function FloatingStitchProgress() {
  const job = useShownStitch()
  const agent = useAgent()
  useEffect(() => resumeStitches(agent), [agent])
  const haptics = useHaptics()
  // A page that takes the whole screen hides the card, but the job goes on.
  const isAway = routeOf(useRouteInFront())?.full === true
  const isShown = !!job && !isAway
  // It stays drawn while it leaves.
  const [last, setLast] = useState<StitchJob>()
  // Set during the render, so React draws again at once with the new job. The comparison ends the
  // loop, and the check for isShown keeps the old job in place while the card leaves.
  if (isShown && job !== last) setLast(job)

  // Both are undefined without a job, which lets the effects below depend on them in any case.
  const {id, status} = job ?? {}
  const warn = useEffectEvent(() => haptics('Heavy'))
  // Hangs on the id too, so a second job that fails right after a first gives its own warning,
  // while mere progress gives none.
  useEffect(() => {
    if (status === 'failed') warn()
  }, [id, status])
  // Undefined or 0 means that the card has no time limit, and no timer is set.
  const stays = job && staysMs(job)
  useEffect(() => {
    // It waits for whoever is busy with a page of the whole screen.
    if (!id || !stays || !isShown) return
    // The id goes along, so the timer dismisses the job it was set for. Hiding the card clears the
    // timer, and showing it again starts the full time anew.
    const timer = setTimeout(dismissJob, stays, id)
    return () => clearTimeout(timer)
  }, [id, stays, isShown])

  // From 0, gone, to 1, fully there. It drives the opacity, and the size from half to full.
  const presence = useSharedValue(0)
  useEffect(() => {
    // isOver is false when another animation cuts this one short, so a card that comes back in the
    // middle of its fade keeps its job. The callback runs on the UI thread, and setting state has
    // to be sent back to the React Native thread.
    const leave = withTiming(0, {duration: 300}, isOver => {
      'worklet'
      if (isOver) scheduleOnRN(setLast, undefined)
    })
    // Coming takes 200 ms. Leaving waits 200 and then fades for 300, so the card is let go after
    // half a second, and a short gap between two jobs doesn't make it blink.
    presence.set(isShown ? withTiming(1, {duration: 200}) : withDelay(200, leave))
  }, [presence, isShown])
  const place = useAnimatedStyle(() => ({
    opacity: presence.get(),
    transform: [{scale: 0.5 + presence.get() / 2}],
  }))
  const aboveBar = useAboveBar()
  const {top} = useSafeAreaInsets()
  const isOverClip = useVideoStrip() !== null
  // A clip has its words and controls at the foot, and the bar of a cover that was opened at its head.
  const edge = isOverClip ? {top: top + HOME_HEADER_HEIGHT + COVER_BAR_H} : {bottom: aboveBar + 12}
  return (
    last && (
      <View style={[styles.place, edge]}>
        <Animated.View pointerEvents={isShown ? 'auto' : 'none'} style={place}>
          <Card job={last} />
        </Animated.View>
      </View>
    )
  )
}

/** With what is free around it. */
const COVER_BAR_H = 66

/**
 * How far from the foot of the window the bar reaches, with the talk's player on top. In a window
 * 800 high with the bar at 750 and 60 for the player it gives 110. As long as the bar has no
 * measured height, the known offset is used instead.
 */
function useAboveBar() {
  const {height} = useWindowDimensions()
  const bar = useBarRest()
  const known = useBottomBarOffset()
  const player = useSpacePlayerRoom()
  return bar.height ? height - bar.y + player : known
}

/**
 * Draws whichever job it is given, even one that has already left the store, as happens during the
 * fade.
 */
function Card({job}: {job: StitchJob}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  // Progress runs to 100, while the ring takes a share: 40 becomes 0.4.
  const {id, status, progress, thumbnailUrl, userThumbnailUrl, hasNoFile} = job
  const label = hasNoFile
    ? t`Not made: the other video can only be played, not cut.`
    : getStatusLabel(status, t)
  // A finished job, or one whose other video can't be cut, gets no action and so no button, not
  // even the one for closing, which asks for both a failure and an action. Any other failure can
  // be tried again or closed; all that is still running can be cancelled.
  const [act, name] =
    status === 'done' || hasNoFile
      ? []
      : status === 'failed'
        ? [retryStitch, t`Try again`]
        : [cancelStitch, t`Cancel`]
  return (
    <View
      testID="stitchProgress"
      accessibilityLiveRegion="polite"
      style={[row, styles.card, atoms.shadow_sm, {backgroundColor: palette.contrast_50}]}
    >
      <View style={[row, styles.pictures]}>
        {[thumbnailUrl, userThumbnailUrl].map((picture, index) => (
          <Image
            key={index}
            source={picture}
            accessible={false}
            accessibilityIgnoresInvertColors
            style={[styles.picture, {backgroundColor: palette.contrast_200}]}
          />
        ))}
      </View>
      <Text numberOfLines={2} style={[a.flex_1, a.text_sm, a.font_semi_bold, a.leading_snug]}>
        {label}
      </Text>
      {status !== 'failed' && (
        <Ring
          size={26}
          share={progress / 100}
          isPie={false}
          border={palette.contrast_100}
          fill={palette.primary_500}
        />
      )}
      {act && (
        <Pressable
          role="button"
          accessibilityLabel={name}
          hitSlop={10}
          onPress={() => act(id)}
          style={({pressed}) => pressed && {opacity: 0.6}}
        >
          <Text style={[a.text_sm, a.font_semi_bold, {color: palette.primary_600}]}>{name}</Text>
        </Pressable>
      )}
      {status === 'failed' && act && (
        <Pressable
          role="button"
          accessibilityLabel={t`Close`}
          hitSlop={6}
          onPress={() => dismissJob(id)}
          style={({pressed}) => [styles.close, pressed && {opacity: 0.6}]}
        >
          <Cross width={14} fill={atoms.text_contrast_medium.color} />
        </Pressable>
      )}
    </View>
  )
}

/**
 * The place spans the window's width less 16 on either side, while the card is at most 420 wide.
 * With box-none the place takes no touches itself, so what lies beside the card can still be
 * pressed.
 */
const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 16,
    right: 16,
    pointerEvents: 'box-none',
    ...a.align_center,
  },
  card: {
    width: '100%',
    maxWidth: 420,
    minHeight: 64,
    borderRadius: 18,
    gap: 12,
    paddingVertical: 8,
    paddingHorizontal: 12,
    ...a.align_center,
  },
  pictures: {gap: 2, borderRadius: 8, overflow: 'hidden'},
  picture: {width: 28, height: 46},
  close: {...a.align_center, ...a.justify_center, width: 32, height: 32},
})
