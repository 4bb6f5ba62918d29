import {createContext, type ReactNode, useContext, useState} from 'react'
import {type SharedValue, useSharedValue} from 'react-native-reanimated'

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

const WatchPageActiveStateContext = createContext(false)
WatchPageActiveStateContext.displayName = 'WatchPageActiveStateContext'
const WatchPageActiveSetContext = createContext<(active: boolean) => void>(() => {})
WatchPageActiveSetContext.displayName = 'WatchPageActiveSetContext'
const WatchPageDragContext = createContext<HomeDrag | undefined>(undefined)
WatchPageDragContext.displayName = 'WatchPageDragContext'

export function WatchPageActiveProvider({children}: {children: ReactNode}) {
  const [active, setActive] = useState(false)
  const [watchPageIndex, setWatchPageIndex] = useState(HOME_WATCH_PAGE_INDEX)
  const [pages, setPages] = useState<RoomPages>({foryou: HOME_FORYOU_PAGE_INDEX, last: 2})
  const progress = useSharedValue(HOME_FORYOU_PAGE_INDEX)
  const setRoomPages = (next: RoomPages) =>
    setPages(now => (now.foryou === next.foryou && now.last === next.last ? now : next))

  const drag: HomeDrag = {
    progress,
    watchPageIndex,
    setWatchPageIndex,
    foryouPageIndex: pages.foryou,
    lastPageIndex: pages.last,
    setRoomPages,
  }
  return (
    <WatchPageActiveStateContext.Provider value={active}>
      <WatchPageActiveSetContext.Provider value={setActive}>
        <WatchPageDragContext.Provider value={drag}>{children}</WatchPageDragContext.Provider>
      </WatchPageActiveSetContext.Provider>
    </WatchPageActiveStateContext.Provider>
  )
}

export const useIsWatchPageActive = () => useContext(WatchPageActiveStateContext)
export const useSetIsWatchPageActive = () => useContext(WatchPageActiveSetContext)
export const useHomeDragProgress = () => useContext(WatchPageDragContext)
