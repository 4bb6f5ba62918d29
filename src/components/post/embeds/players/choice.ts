import {type RefObject, useEffect, useId, useRef} from 'react'
import {Dimensions, type HostInstance} from 'react-native'
import {createStore} from '@/base/store'
import {updateActiveVideoViewAsync} from '@/components/List/active-video'
import {rectOf} from '@/components/media/rect-of'
import {onScrollRest} from '@/platform/scroll-rest'

interface Box {
  x: number
  y: number
  width: number
  height: number
}

/** A screen's head and bar lie over the upper and the lower edge of its lists. */
const COVERED = 64

/** How much of a length lies between two places. */
const inside = (start: number, length: number, from: number, to: number) =>
  Math.max(0, Math.min(start + length, to) - Math.max(start, from)) / length

const middleOf = ({y, height}: Box) => y + height / 2

/** Of the videos that can be seen by more than half, the one nearest the middle of the window. */
export function nearestMiddle<Video extends {box: Box}>(
  videos: Video[],
  window: {width: number; height: number},
): Video | undefined {
  const away = ({box}: Video) => Math.abs(middleOf(box) - window.height / 2)
  return videos
    .filter(
      ({box: {x, y, width, height}}) =>
        inside(x, width, 0, window.width) * inside(y, height, COVERED, window.height - COVERED) > 0.5,
    )
    .sort((one, other) => away(one) - away(other))[0]
}

interface Candidate {
  id: string
  view: RefObject<HostInstance | null>
  /** Whether it begins without a press. */
  mayStart(): boolean
}

/** Posts' videos that are drawn in front, whether they can be seen or not. */
const candidates = new Set<Candidate>()
/** The one that plays. There is never a second. */
const active = createStore<string | undefined>(undefined)

const LOOKS_EVERY_MS = 100
let timer: ReturnType<typeof setTimeout> | undefined

const measured = async () =>
  (
    await Promise.all(
      [...candidates].map(async candidate => {
        const box = await rectOf(candidate.view)
        return box ? [{candidate, box}] : []
      }),
    )
  ).flat()

/** Chooses as soon as nothing moves any more: what only flies past does not begin. */
function choose() {
  clearTimeout(timer)
  let before = ''
  const look = async () => {
    const videos = await measured()
    const places = videos.map(({candidate, box}) => `${candidate.id} ${box.x} ${box.y}`).join()
    if (places !== before) {
      before = places
      clearTimeout(timer)
      timer = setTimeout(look, LOOKS_EVERY_MS)
      return
    }
    const ready = videos.filter(
      ({candidate}) =>
        candidates.has(candidate) && (candidate.id === active.get() || candidate.mayStart()),
    )
    active.set(nearestMiddle(ready, Dimensions.get('window'))?.candidate.id)
  }
  timer = setTimeout(look)
}

updateActiveVideoViewAsync.fill(choose)
onScrollRest(choose)

/**
 * Takes part in the choice which video plays while `isInFront`. With `startsAlone` it begins as it comes to
 * rest in sight, else with `start`. What was interrupted goes on when it is back.
 */
export function useChosenVideo(
  view: RefObject<HostInstance | null>,
  isInFront: boolean,
  startsAlone: boolean,
) {
  const id = useId()
  const wasInterrupted = useRef(false)
  useEffect(() => {
    if (!isInFront) return
    const candidate = {id, view, mayStart: () => startsAlone || wasInterrupted.current}
    candidates.add(candidate)
    choose()
    return () => {
      candidates.delete(candidate)
      wasInterrupted.current = active.get() === id
      if (wasInterrupted.current) active.set(undefined)
      choose()
    }
  }, [id, view, isInFront, startsAlone])
  const isActive = active.useValue(now => now === id)
  return {
    isActive,
    start: () => active.set(id),
    stop() {
      wasInterrupted.current = false
      if (active.get() === id) active.set(undefined)
    },
  }
}
