/*
 * Plays one person's stories full screen and carries on with the authors after them. `useStories`
 * supplies the story on show together with `look`, the number that holds and readiness are
 * compared with, so that what is left over from an earlier story doesn't count for the current
 * one. Taps and `onEnd` meet in `go`, which steps to a neighbour or, when there is none, leaves.
 * The pan gesture, the exit and the animated styles share the values in `place`, which
 * `useLeaving` owns.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated'
import {useDialogControl} from '@/components/Dialog'
import {LateLoader} from '@/components/Loader/LateLoader'
import {SoundDetailSheet} from '@/components/sounds/SoundDetailSheet'
import {storyViewerReady} from '@/components/stories/flight'
import {atoms as a} from '@/components/theme'
import {PICTURE_SECONDS} from '@/lib/stories/limits'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {Cover} from '@/screens/live/Cover'
import {useA11y} from '@/state/device/a11y'
import {useBackButton} from '@/state/shell/layers'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {navigate} from '@/state/shell/navigation/ref'
import {useStorySound} from '@/state/stories/useStorySound'
import {Foot, Head, Sides} from './frame'
import {ProgressBar} from './ProgressBar'
import {StoryHead} from './StoryHead'
import {Failure, StoryMedia} from './StoryMedia'
import {StoryMenu} from './StoryMenu'
import {useHolds} from './useHolds'
import {useLeaving} from './useLeaving'
import {useMayPlay} from './useMayPlay'
import {useSee, useStories, useStoryPlayers} from './useStories'
import {useStoryClock} from './useStoryClock'
import {useStoryPan} from './useStoryPan'
import {ViewersSheet} from './ViewersSheet'

interface Props {
  /**
   * Whose stories come first. Stepping past their last one goes on to the next author in the order
   * fixed on opening.
   */
  authorDid: string
  /** Its picture flew in from the tray, and flies back. */
  fromTray?: boolean
}

/**
 * Time for the viewer to go back before the profile is pushed.
 */
const PROFILE_FOLLOWS_MS = 100
/** The browser still tells of a press where a mouse was let go. */
const LAST_PRESS_MS = 50

/** Stories, one after the other, over the page where they were opened. */
export function StoryViewer({authorDid, fromTray = false}: Props) {
  const {t} = useLingui()
  const {screenReaderEnabled, reduceMotionEnabled} = useA11y()
  const goBack = useGoBack()
  const stories = useStories(authorDid)
  const {did, story, look, ahead, behind} = stories
  const viewers = useDialogControl()
  const menu = useDialogControl()
  const soundSheet = useDialogControl()
  const {by: holds, hold} = useHolds(look)
  // Without a tray picture, or with reduced motion, the exit is a fall instead of a flight.
  const {place, isLeaving, hasFlown, leave} = useLeaving({
    did,
    story,
    flies: fromTray && !reduceMotionEnabled,
  })
  const pan = useStoryPan({
    place,
    isOwn: !!story?.isOwn,
    handleDismiss: leave,
    toggleViewers: viewers.open,
    // The hold outlives the drag by 50 ms, so that a press reported on release still finds 'drag'
    // in `press` and doesn't step. If the look has changed by then, the late call finds no such
    // hold and alters nothing.
    onDrag: isOn => (isOn ? hold('drag', true) : setTimeout(hold, LAST_PRESS_MS, 'drag', false)),
  })

  const {isInFront, isKeyboardUp, mayPlay: isFree} = useMayPlay()
  const mayPlay = isFree && !holds.size && !isLeaving
  const [readyLook, setReadyLook] = useState<number>()
  // Starts out false, and becomes false again with each new look until that look's media has
  // reported ready.
  const plays = mayPlay && readyLook === look
  const progress = useSharedValue(0)

  // Ignored once the viewer is leaving, so a late tap or timer can't change the story under the
  // exit animation.
  const go = (by: 1 | -1) => {
    if (!isLeaving && !stories.step(by)) leave()
  }
  // With a screen reader nothing moves on by itself.
  const onEnd = () => {
    if (!screenReaderEnabled) go(1)
  }
  // Only pictures are timed here: a duration of 7 gives 7000 ms, and 0 or a missing one falls back
  // to PICTURE_SECONDS. For a film `ms` is undefined, and `StoryMedia` gets the same `onEnd`.
  const ms = story?.mediaType === 'image' ? 1000 * (story.duration || PICTURE_SECONDS) : undefined
  useStoryClock({progress, look, ms, runs: plays && !screenReaderEnabled, onEnd})
  const sound = useStorySound({story, look, isOpen: isInFront, plays})
  const see = useSee()
  // Players are asked for as soon as a neighbour is a film, not just the story on show, and given
  // up when the screen is no longer in front.
  const hasFilms = [behind, story, ...ahead].some(one => one?.mediaType === 'video')
  const [player, nextPlayer] = useStoryPlayers(look, isInFront && hasFilms)

  useBackButton(leave, isInFront)
  const isEmpty = !story && !stories.isLoading
  // With no story there is no `StoryMedia` mounted, so the ready signal has to come from here.
  // This covers a failed load as well as an empty list.
  useEffect(() => {
    if (isEmpty) storyViewerReady()
  }, [isEmpty])

  const openProfile = (name: string) => {
    // The viewer goes first, so the profile lies over the page below and going back from it
    // doesn't return to the stories.
    goBack()
    setTimeout(navigate, PROFILE_FOLLOWS_MS, 'Profile', {name})
  }
  const press = (by: 1 | -1) => {
    // While someone types, a tap anywhere on the sides just puts the keyboard away. After a drag
    // or a long hold it does nothing, since the finger was not asking for another story.
    if (holds.has('types') || isKeyboardUp) dismissKeyboard()
    else if (!holds.has('drag') && !holds.has('finger')) go(by)
  }
  // Ground and story are styled apart: the ground only fades, while the story moves and shrinks
  // over it.
  const ground = useAnimatedStyle(() => ({opacity: place.opacity.get()}))
  const moved = useAnimatedStyle(() => ({
    transform: [{translateY: place.offset.get()}, {scale: place.scale.get()}],
  }))
  // Neighbours stay mounted beside the story on show and are keyed by id, so a step turns a
  // prepared one visible instead of mounting it anew.
  const near = [behind, story, ...ahead].filter(one => one !== undefined)
  // A failed load is left out because it has its own retry view, and leaving is left out so the
  // cover doesn't flash up during the exit.
  const isGone = !story && !stories.isLoading && !stories.hasFailed && !isLeaving
  const isBare = holds.has('finger') || isGone
  return (
    <View testID="storyViewer" style={a.flex_1}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.ground, ground]} />
      <GestureDetector gesture={pan}>
        <Animated.View style={[a.flex_1, moved, hasFlown && {opacity: 0}]}>
          <Sides onPress={press} onHold={isOn => hold('finger', isOn)} />
          {near.map(one => (
            <StoryMedia
              key={one.id}
              story={one}
              isShown={one === story}
              player={one === story ? player : one === ahead[0] ? nextPlayer : undefined}
              look={look}
              progress={progress}
              onEnd={onEnd}
              plays={mayPlay}
              onReady={() => {
                // Lets the clock run for this look. The story is marked as seen here too, when its
                // media is ready and not already on the step to it.
                setReadyLook(look)
                see(one)
              }}
            />
          ))}
          {!story &&
            (stories.isLoading ? (
              <Waiting />
            ) : (
              stories.hasFailed && <Failure onRetry={stories.retry} />
            ))}
          <Head isShown={!isBare}>
            <ProgressBar count={Math.max(1, stories.count)} at={stories.at} progress={progress} />
            <StoryHead
              did={did}
              story={story}
              sound={sound}
              onOpenProfile={openProfile}
              onOpenSound={soundSheet.open}
              onMenu={menu.open}
              onClose={leave}
            />
          </Head>
          {story && (
            <Foot key={look} isShown={!isBare} story={story} hold={hold} onViewers={viewers.open} />
          )}
        </Animated.View>
      </GestureDetector>
      {isGone && (
        <Cover
          testID="storyGone"
          title={t`There is nothing to see here any more`}
          ways={[{label: stories.isLast ? t`Close` : t`Next`, onPress: () => go(1)}]}
        />
      )}
      {story && (
        <StoryMenu
          key={story.id}
          control={menu}
          story={story}
          hold={hold}
          onOpenAuthor={() => openProfile(story.authorDid)}
          onDeleted={() => {
            // `count` covers this author alone: of three stories, deleting the one at 2 closes the
            // viewer, even if another author follows, while at 0 or 1 it stays open.
            if (stories.at === stories.count - 1) leave()
          }}
        />
      )}
      {story?.isOwn && <ViewersSheet control={viewers} story={story} />}
      {sound && (
        <SoundDetailSheet
          control={soundSheet}
          known={sound}
          postUri={''}
          videoUrl={''}
          fallbackTitle={t`Original sound`}
        />
      )}
    </View>
  )
}

/**
 * Takes no touches, so the sides beneath it can still be pressed during loading.
 */
const Waiting = () => (
  <View style={[StyleSheet.absoluteFill, a.align_center, a.justify_center, a.pointer_events_none]}>
    <LateLoader size="xl" fill="#FFFFFF" />
  </View>
)

const styles = StyleSheet.create({ground: {backgroundColor: '#000000'}})
