/*
 * Holds the position, scale and ground opacity of the viewer and runs its exit. `leave` moves the
 * phase on from 'open' once, either to 'falls', where the screen slides down, or to 'flies' and
 * then 'flown', where a separate picture takes over. Both ways end in `goBack`.
 */
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent, useState} from 'react'
import {useWindowDimensions} from 'react-native'
import {useSharedValue, withDelay, withTiming} from 'react-native-reanimated'
import {scheduleOnRN, scheduleOnUI} from 'react-native-worklets'
import {closeStoryWithFlight, storyPictureRect} from '@/components/stories/flight'
import {knownAspect} from '@/lib/media/aspects'
import type {StoryRecord} from '@/lib/stories/api/stories'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {pictureKeyOf} from '@/state/stories/opening'
import {storyMediaUrlOptions} from '@/state/stories/queries/stories'

interface Options {
  did: string
  story: StoryRecord | undefined
  /** Its picture came out of a face, and goes back into it. */
  flies: boolean
}

const COMES = {duration: 160}
const FALLS = {duration: 250}
const FADES = {duration: 200}
/** By then the picture that flies can be seen in the place of the story's own. */
const TAKES_OFF_MS = 50

/** Where the viewer is while a finger draws it, and how it goes. */
export function useLeaving({did, story, flies}: Options) {
  const queryClient = useQueryClient()
  const screen = useWindowDimensions()
  const goBack = useGoBack()
  const offset = useSharedValue(0)
  const scale = useSharedValue(1)
  /** Of the ground: the page below shows through. */
  const opacity = useSharedValue(flies ? 1 : 0)
  const [phase, setPhase] = useState<'open' | 'falls' | 'flies' | 'flown'>('open')
  // Fades the ground in, unless it flies: then it starts at 1 and this changes nothing.
  useEffect(() => opacity.set(withTiming(1, COMES)), [opacity])

  const fall = () => {
    'worklet'
    offset.set(
      withTiming(screen.height, FALLS, finished => {
        // An interrupted slide reports false and doesn't go back.
        if (finished) scheduleOnRN(goBack)
      }),
    )
    scale.set(withTiming(0.8, FALLS))
    opacity.set(withTiming(0, FADES))
  }

  const key = story && pictureKeyOf(story)
  const leave = () => {
    // Further calls are ignored, so `goBack` isn't set off twice.
    if (phase !== 'open') return
    dismissKeyboard()
    // Read from the cache without fetching: a picture that isn't there yet means falling instead
    // of waiting.
    const picture = key ? queryClient.getQueryData(storyMediaUrlOptions(key).queryKey) : undefined
    if (!flies || !picture) {
      setPhase('falls')
      scheduleOnUI(fall)
      return
    }
    // The flight has to start where the drawn-down picture is. Scaling works around the screen's
    // centre and the offset is added unscaled: with height 800, `rest.y` 40, scale 0.9 and offset
    // 100, y is 400 - 324 + 100 = 176.
    const rest = storyPictureRect(screen, knownAspect(picture))
    const by = scale.get()
    const x = screen.width / 2
    const y = screen.height / 2
    const from = {
      x: x + (rest.x - x) * by,
      y: y + (rest.y - y) * by + offset.get(),
      width: rest.width * by,
      height: rest.height * by,
    }
    closeStoryWithFlight({did, picture, screen, from})
    opacity.set(withDelay(TAKES_OFF_MS, withTiming(0, FADES)))
    setPhase('flies')
  }

  // Calls the latest `goBack` without making it a dependency that would restart the timers.
  const end = useEffectEvent(goBack)
  useEffect(() => {
    // 50 ms to 'flown' and 200 more to `goBack` add up to the delay and length of the ground's
    // fade.
    if (phase === 'flies') {
      const timer = setTimeout(setPhase, TAKES_OFF_MS, 'flown')
      return () => clearTimeout(timer)
    }
    if (phase === 'flown') {
      const timer = setTimeout(end, FADES.duration)
      return () => clearTimeout(timer)
    }
  }, [phase])
  return {
    place: {offset, scale, opacity},
    isLeaving: phase !== 'open',
    /** The picture is on its way by itself. */
    hasFlown: phase === 'flown',
    leave,
  }
}

export type Place = ReturnType<typeof useLeaving>['place']
