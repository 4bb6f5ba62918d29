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

/** The videos that can be seen by more than half, the one nearest the middle of the window first. */
export function videosInSight<Video extends {box: Box}>(
  videos: Video[],
  window: {width: number; height: number},
): Video[] {
  const away = ({box}: Video) => Math.abs(middleOf(box) - window.height / 2)
  return videos
    .filter(
      ({box: {x, y, width, height}}) =>
        inside(x, width, 0, window.width) * inside(y, height, COVERED, window.height - COVERED) >
        0.5,
    )
    .sort((one, other) => away(one) - away(other))
}

/** How many may play at once: of posts only one, which may sound. */
const MOST = {post: 1, tile: 2}
type Kind = keyof typeof MOST

interface Candidate {
  id: string
  kind: Kind
  view: RefObject<HostInstance | null>
  /** Whether it begins without a press. */
  mayStart(): boolean
}

/** Posts' videos that are drawn in front, whether they can be seen or not. */
const candidates = new Set<Candidate>()
/** Those that play. */
const active = createStore<readonly string[]>([])
const isActiveNow = (id: string) => active.get().includes(id)
const drop = (id: string) => active.set(now => now.filter(one => one !== id))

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
        candidates.has(candidate) && (isActiveNow(candidate.id) || candidate.mayStart()),
    )
    const seen = videosInSight(ready, Dimensions.get('window')).map(({candidate}) => candidate)
    const first = (kind: Kind) => seen.filter(one => one.kind === kind).slice(0, MOST[kind])
    active.set([...first('post'), ...first('tile')].map(({id}) => id))
  }
  timer = setTimeout(look)
}

updateActiveVideoViewAsync.fill(choose)
onScrollRest(choose)

/**
 * Takes part in the choice which video plays while `isInFront`. With `startsAlone` it begins as it comes to
 * rest in sight, else with `start`. What was interrupted goes on when it is back.
 */
export const useChosenVideo = (view: View, isInFront: boolean, startsAlone: boolean) =>
  useChoice('post', view, isInFront, startsAlone)

/** Whether a tile of a grid plays. It begins by itself, or not at all. */
export const useIsChosenTile = (view: View, isWanted: boolean) =>
  useChoice('tile', view, isWanted, true).isActive

type View = RefObject<HostInstance | null>

function useChoice(kind: Kind, view: View, isInFront: boolean, startsAlone: boolean) {
  const id = useId()
  const wasInterrupted = useRef(false)
  useEffect(() => {
    if (!isInFront) return
    const candidate = {id, kind, view, mayStart: () => startsAlone || wasInterrupted.current}
    candidates.add(candidate)
    choose()
    return () => {
      candidates.delete(candidate)
      wasInterrupted.current = isActiveNow(id)
      drop(id)
      choose()
    }
  }, [id, kind, view, isInFront, startsAlone])
  const isActive = active.useValue(now => now.includes(id))
  return {
    isActive,
    start: () => active.set([id]),
    stop() {
      wasInterrupted.current = false
      drop(id)
    },
  }
}
