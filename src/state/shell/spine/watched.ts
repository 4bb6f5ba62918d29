import {createSlot} from '@/base/slot'
import {createStore} from '@/base/store'
import {spineWatchDuration, spineWatchProgress} from './context'

/** Moves the watched video to a fraction of its length. */
export const seekWatched = createSlot<[number], void>('seekWatched', undefined, 'a video in front')
const hasWatched = createStore(false)

/** Whether the bar stands under a video whose position it can move. */
export const useHasWatched = () => hasWatched.useValue()

/**
 * The player of the video in front, which mirrors its time by `mirrorWatch`, says how it is moved to a
 * fraction of its length. What it gets back ends that, unless another player has come since.
 */
export function bindWatchedPlayer(seek: (fraction: number) => void) {
  const takeOut = seekWatched.fill(fraction => seek(fraction))
  hasWatched.set(true)
  return () => {
    takeOut()
    if (seekWatched.isFilled()) return
    hasWatched.set(false)
    spineWatchDuration.set(0)
    spineWatchProgress.set(0)
  }
}
