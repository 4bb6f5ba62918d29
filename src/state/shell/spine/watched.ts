import {createStore} from '@/base/store'
import {spineWatchDuration, spineWatchProgress} from './context'

type Seek = (fraction: number) => void

const player = createStore<{seek: Seek} | null>(null)

/** Whether the bar stands under a video whose position it can move. */
export const useHasWatched = () => player.useValue(held => held !== null)

/**
 * The player of the video in front, which mirrors its time by `mirrorWatch`, says how it is moved to a
 * fraction of its length. What it gets back ends that, unless another player has come since.
 */
export function bindWatchedPlayer(seek: Seek) {
  const mine = {seek}
  player.set(mine)
  return () => {
    if (player.get() !== mine) return
    player.set(null)
    spineWatchDuration.set(0)
    spineWatchProgress.set(0)
  }
}

export const seekWatched = (fraction: number) => player.get()?.seek(fraction)
