import {createContext, useContext} from 'react'
import type {SharedValue} from 'react-native-reanimated'
import {createStore, type Store, useStore} from '@/base/store'
import {isCovered} from '@/components/moderation/ContentHider'
import {useA11y} from '@/state/device/a11y'
import {useAutoplayDisabled} from '@/state/preferences'
import type {VideoFeedItem} from '@/state/videos/items'

/** What the viewer last wanted of the page in front: that its video plays, or stands. */
interface Wish {
  key: string
  plays: boolean
}

/** What the pages of a feed have in common. */
export interface FeedPlace {
  width: number
  height: number
  /** What lies over the upper and lower end of each page. */
  top: number
  foot: number
  /** It stands in Home's room. */
  isEmbedded: boolean
  /** A bar below shows how far the video is. */
  mirrorToSpine: boolean
  /** The key of the screen that the assistant takes it to be. */
  askTarget: string
  feedDescriptor?: string
  wish: Store<Wish | undefined>
  /** 0 to 1: a finger moves the pages. */
  isDragging: SharedValue<number>
  commentsProgress: SharedValue<number>
  /** What the comments leave free at the top of the screen. */
  miniVideoHeight: number
  openComments: (item: VideoFeedItem) => void
}

const Place = createContext<FeedPlace | null>(null)
Place.displayName = 'VideoFeedPlace'
export const FeedPlaceProvider = Place.Provider
export const useFeedPlace = () => useContext(Place)!

export const createWish = () => createStore<Wish | undefined>(undefined)

/** What covers a page's picture, if anything does. */
export function coverOf({moderation}: Pick<VideoFeedItem, 'moderation'>) {
  const view = moderation.ui('contentView')
  if (isCovered(view)) return view
  const media = moderation.ui('contentMedia')
  return isCovered(media) ? media : undefined
}

/** Whether pages begin by themselves. */
export function useStartsItself() {
  const isQuiet = useAutoplayDisabled()
  const {reduceMotionEnabled} = useA11y()
  return !isQuiet && !reduceMotionEnabled
}

/** Whether a page's video is to play while it is in front. */
export function usePlays(wish: FeedPlace['wish'], item: VideoFeedItem | undefined) {
  const startsItself = useStartsItself()
  const wished = useStore(wish)
  if (!item) return false
  if (wished?.key === item._reactKey) return wished.plays
  return startsItself && !coverOf(item)
}
