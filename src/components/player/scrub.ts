import {usePanGesture, useTapGesture} from 'react-native-gesture-handler'
import {makeMutable, useDerivedValue, useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {fractionAt} from '@/components/spine/position'
import {useAudioPlayerStore, useAudioTimeStore} from '@/state/player/AudioPlayerProvider'
import {audioProgressSV} from '@/state/player/stage'

const NOBODY = -1

/** The share of the voice at which a finger holds it; below 0 while none does. */
export const heldAt = makeMutable(NOBODY)

/** What every line of the player shows: the finger's place before the voice's own. */
export const useShownProgress = () =>
  useDerivedValue(() => (heldAt.get() < 0 ? audioProgressSV.get() : heldAt.get()))

const SLOP = 6

/** A finger along a line as long as the voice shows where that would be, and the voice goes there after it. */
export function useScrub() {
  const {rtl} = useReading()
  const player = useAudioPlayerStore()
  const time = useAudioTimeStore()
  const width = useSharedValue(0)

  const commit = async (fraction: number) => {
    const {durationMs} = time.get()
    if (durationMs) await player.get().seekToSeconds((fraction * durationMs) / 1000)
    // Until now the phone told where the voice was before.
    if (heldAt.get() === fraction) heldAt.set(NOBODY)
  }
  const move = (x: number) => {
    'worklet'
    heldAt.set(fractionAt(x, width.get(), rtl))
  }
  const pan = usePanGesture({
    activeOffsetX: [-SLOP, SLOP],
    failOffsetY: [-2 * SLOP, 2 * SLOP],
    shouldCancelWhenOutside: false,
    onActivate: ({x}) => {
      'worklet'
      move(x)
    },
    onUpdate: ({x}) => {
      'worklet'
      move(x)
    },
    onDeactivate: ({canceled}) => {
      'worklet'
      if (canceled) heldAt.set(NOBODY)
      else scheduleOnRN(commit, heldAt.get())
    },
  })
  const tap = useTapGesture({
    onActivate: ({x}) => {
      'worklet'
      move(x)
      scheduleOnRN(commit, heldAt.get())
    },
  })
  return {pan, tap, width}
}
