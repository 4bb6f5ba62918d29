import {makeMutable} from 'react-native-reanimated'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** The search of the screen in front, which the spine's field serves while it is lent. */
export interface SpineSearchContext {
  kind: 'room'
  placeholder: string
  /** What is searched for already. */
  query: string
  autoFocus: boolean
  onQueryChange: (query: string) => void
  onClearQuery: () => void
  onClose: () => void
}

const search = createStore<SpineSearchContext | null>(null)
let toTop: (() => void) | null = null

export const setSpineSearchContext = (context: SpineSearchContext | null) => search.set(context)
export const useSpineSearchContext = () => search.useValue()

/** The feed in front says how it scrolls to its top, and takes it back with null. */
export function setSpineToTopContext(scroll: (() => void) | null) {
  toTop = scroll
}
/** For a bar with a way to the top; the app's own road is the seat of the open tab, `emitSoftReset`. */
export const scrollSpineToTop = () => toTop?.()

registerAccountReset('spine context', () => setSpineSearchContext(null))

/** The watched video, which plays on the UI thread as the bar scrubs it there. */
export const spineWatchDuration = makeMutable(0)
/** From 0 to 1. */
export const spineWatchProgress = makeMutable(0)
/** The finger has the position: the player leaves it alone. */
export const spineSeekActive = makeMutable(false)

/** A player that mirrors itself to the spine calls it with every change of its time, in seconds. */
export function mirrorWatch(time: number, duration: number) {
  'worklet'
  if (!(duration > 0)) return
  spineWatchDuration.set(duration)
  if (!spineSeekActive.get()) spineWatchProgress.set(Math.min(1, Math.max(0, time / duration)))
}
