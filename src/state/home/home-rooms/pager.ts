import type {ReactNode} from 'react'
import {makeMutable, type SharedValue} from 'react-native-reanimated'
import {createStore} from '@/base/store'

export const HOME_FORYOU_PAGE_INDEX = 1
export const HOME_WATCH_PAGE_INDEX = 2

interface RoomPages {
  foryou: number
  last: number
}

/** The position of Home's pager, for chrome that follows the finger. Indices count rooms. */
interface HomeDrag {
  /** In pages; fractional while dragged, beyond the last page while pulled over the end. */
  progress: SharedValue<number>
  watchPageIndex: number
  setWatchPageIndex: (index: number) => void
  foryouPageIndex: number
  lastPageIndex: number
  setRoomPages: (pages: RoomPages) => void
}

const isWatchActive = createStore(false)
const isFollowed = createStore(false)
const drag = createStore<HomeDrag>({
  progress: makeMutable<number>(HOME_FORYOU_PAGE_INDEX),
  watchPageIndex: HOME_WATCH_PAGE_INDEX,
  setWatchPageIndex: watchPageIndex => change({watchPageIndex}),
  foryouPageIndex: HOME_FORYOU_PAGE_INDEX,
  lastPageIndex: 2,
  setRoomPages: ({foryou, last}) => change({foryouPageIndex: foryou, lastPageIndex: last}),
})

/** Another record only with other pages: the chrome is drawn for it. */
function change(next: Partial<HomeDrag>) {
  const names = Object.keys(next) as (keyof HomeDrag)[]
  drag.set(now => (names.every(name => now[name] === next[name]) ? now : {...now, ...next}))
}

export const useIsWatchPageActive = () => isWatchActive.useValue()
export const useSetIsWatchPageActive = () => isWatchActive.set
/** Whether the bar takes part in what the pager does: once it does, it goes on to. */
export const useIsPagerFollowed = () => isFollowed.useValue()
export const followPager = () => isFollowed.set(true)
export const useHomeDragProgress = () => drag.useValue()

/** What it gives stands in stores, which need no provider. */
export const WatchPageActiveProvider = ({children}: {children: ReactNode}) => children
