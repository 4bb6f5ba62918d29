import {type ComponentType, type LazyExoticComponent, lazy} from 'react'
import type {HomeRoomKey} from '@/state/shell/home-rooms/rooms'

export interface RoomPageProps {
  /** Whether the room is the one that shows. */
  active: boolean
  /** What the header covers; a list keeps that much free above its first row. */
  headerHeight: number
  /** Shows the room after this one. */
  onNext?: () => void
}

type RoomPage = LazyExoticComponent<ComponentType<RoomPageProps>>

/** The rooms' pages, each `lazy(() => import(…))`. A room that is not listed says what it is for. */
export const ROOM_PAGES: {[room in HomeRoomKey]?: RoomPage} = {
  explore: lazy(() => import('./explore/ExplorePage')),
  foryou: lazy(() => import('@/screens/Feed/ForYouPage')),
}
