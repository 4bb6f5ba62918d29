import {useWindowDimensions} from 'react-native'
import {IS_WEB} from '@/env'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useListenPillRoom} from './listen-pill'
import {useSpacePlayerRoom} from './space-player'

const TALLEST = 75

const bottomBarHeight = (bottomInset: number) => Math.min(TALLEST, 60 + bottomInset)

const wide = {min: 800, desktop: 1300}

/** The kind of window, by its width. A phone stays a phone however it is turned. */
export function widthClassesOf(width: number, web = IS_WEB) {
  const isDesktop = web && width >= wide.desktop
  const isTablet = web && width >= wide.min && !isDesktop
  const isMobile = !isDesktop && !isTablet
  return {
    isDesktop,
    isTablet,
    isMobile,
    isTabletOrMobile: !isDesktop,
    isTabletOrDesktop: !isMobile,
  }
}

export const useWebMediaQueries = () => widthClassesOf(useWindowDimensions().width)

/** What the players that float above the bottom bar take. */
export const usePlayersRoom = () => useSpacePlayerRoom() + useListenPillRoom()

/** What a screen leaves free at its end, so that the bottom bar hides nothing. */
export function useBottomBarOffset(extra = 0): number {
  const {bottom} = useSafeAreaInsets()
  const {isTabletOrDesktop} = useWebMediaQueries()
  const players = usePlayersRoom()
  return (isTabletOrDesktop ? 0 : bottomBarHeight(bottom)) + players + extra
}

export const rowsThatFit = (space: number, rowHeight: number) =>
  Math.max(1, Math.floor(space / rowHeight))

/** How many rows a list draws at first. The app's lists count their rows by themselves. */
export function useInitialNumToRender({minItemHeight = 100, screenHeightOffset = 0} = {}): number {
  const {height} = useWindowDimensions()
  const {top} = useSafeAreaInsets()
  const bar = useBottomBarOffset()
  return rowsThatFit(height - screenHeightOffset - top - bar, minItemHeight)
}
