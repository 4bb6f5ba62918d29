import {usePanGesture} from 'react-native-gesture-handler'
import {
  cancelAnimation,
  type SharedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {closeHomeCamera, homeCameraAt, openHomeCamera} from '@/state/home/camera'
import {exploreTabAt, exploreTabDir} from '@/state/home/explore/scroll'
import {pulled, restingPage} from '../opening'
import {NO_JUMP, type PagerValues, TURN} from './motion'
import type {Parts} from './useParts'

const SLOP = 10
/** A pull past the last page by this much leads on to the next room, and brings the camera in. */
const FAR_ENOUGH = 0.3
/** A part of the last page follows the finger by so much: the next one takes its place, not its side. */
const PART_FOLLOWS = 0.25

interface Options {
  values: PagerValues
  parts: SharedValue<Parts | null>
  last: number
  width: number
  /** A finger has taken hold of this page. */
  onTake: (page: number) => void
  /** This one will be seen in a moment. */
  onComing: (page: number) => void
  onStep: (by: number) => void
  onBeyond: () => void
}

function alongParts(parts: Parts | null, moved: number): number {
  'worklet'
  return parts ? Math.min(parts.last, Math.max(0, parts.at + moved)) : 0
}

/** A finger that moves the pages, a part of the last one, or the camera beside the first. */
export function useDrag({values, parts, last, width, ...on}: Options) {
  const {pos, jump, coming} = values
  const {onTake, onComing, onStep, onBeyond} = on
  const from = useSharedValue(0)
  const pulls = useSharedValue<'?' | 'pages' | 'camera' | 'steps'>('?')
  /** How far a finger has pulled a part of the last page, in pages. */
  const part = useSharedValue(0)
  const way = -useReading().sign / width
  const pan = usePanGesture({
    activeOffsetX: [-SLOP, SLOP],
    failOffsetY: [-SLOP, SLOP],
    onActivate: () => {
      'worklet'
      cancelAnimation(pos)
      const {page} = jump.get()
      if (page >= 0) {
        jump.set(NO_JUMP)
        pos.set(page)
      }
      from.set(pos.get())
      scheduleOnRN(onTake, Math.round(from.get()))
      pulls.set('?')
    },
    onUpdate: ({translationX}) => {
      'worklet'
      const moved = way * translationX
      const start = Math.round(from.get())
      if (pulls.get() === '?' && moved !== 0) {
        const isCamera = start === 0 && moved < 0
        pulls.set(isCamera ? 'camera' : parts.get() && start === last ? 'steps' : 'pages')
        // A page that was still on its way comes to rest by itself when something else is pulled.
        if (pulls.get() !== 'pages') pos.set(withTiming(start, TURN))
      }
      if (pulls.get() === 'camera') {
        homeCameraAt.set(Math.min(1, Math.max(0, -moved)))
        return
      }
      if (pulls.get() === 'steps') {
        part.set(moved * PART_FOLLOWS)
        exploreTabAt.set(alongParts(parts.get(), moved))
        return
      }
      // The page that the finger pulls in is there before it can be seen whole.
      const next = start + Math.sign(moved)
      if (next !== start && next >= 0 && next <= last && next !== coming.get().page) {
        coming.set({page: next})
        scheduleOnRN(onComing, next)
      }
      pos.set(pulled(from.get() + moved, last))
      exploreTabDir.set(Math.sign(pos.get() - from.get()))
    },
    onDeactivate: ({translationX, velocityX, canceled}) => {
      'worklet'
      // A drag that the phone took over has decided nothing.
      const moved = canceled ? 0 : way * translationX
      const speed = canceled ? 0 : way * velocityX
      if (pulls.get() === 'camera') {
        scheduleOnRN(-moved - 0.2 * speed > FAR_ENOUGH ? openHomeCamera : closeHomeCamera)
        return
      }
      if (pulls.get() === 'steps') {
        const by = Math.min(1, Math.max(-1, Math.round(moved + 0.2 * speed)))
        part.set(withTiming(0, TURN))
        exploreTabAt.set(withTiming(alongParts(parts.get(), by), TURN))
        if (by !== 0) scheduleOnRN(onStep, by)
        return
      }
      const start = Math.round(from.get())
      if (start === last && moved + 0.2 * speed > FAR_ENOUGH) scheduleOnRN(onBeyond)
      const at = canceled ? start : pos.get()
      pos.set(withTiming(restingPage(start, at, speed, last), TURN))
    },
  })
  return {pan, part}
}
