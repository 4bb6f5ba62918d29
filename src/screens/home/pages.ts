import type {ComponentType} from 'react'
import {late} from '@/components/late'
import type {HomeRoomKey} from '@/state/home/home-rooms/rooms'

export interface RoomPageProps {
  /** Whether the room is the one that shows. */
  active: boolean
  /** What the header covers; a list keeps that much free above its first row. */
  headerHeight: number
  /** Shows the room after this one. */
  onNext?: () => void
}

type RoomPage = ComponentType<RoomPageProps> & {preload(): Promise<unknown>}

/** The rooms' pages, each loaded when it is first shown. A room that is not listed says what it is for. */
export const ROOM_PAGES: {[room in HomeRoomKey]?: RoomPage} = {
  explore: late(() => import('./explore/ExplorePage'), 'default'),
  listen: late(() => import('./listen/ListenRoom'), 'default'),
  foryou: late(() => import('@/screens/feeds/Feed/ForYouPage'), 'default'),
  watch: late(() => import('@/screens/videos/VideoFeed/WatchPage'), 'default'),
  live: late(() => import('./live/LivePage'), 'default'),
  read: late(() => import('./read/ReadPage'), 'default'),
  shop: late(() => import('@/screens/shop/Market/ShopRoom'), 'default'),
}
