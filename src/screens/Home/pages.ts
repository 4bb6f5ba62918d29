import {type ComponentType, type LazyExoticComponent, lazy} from 'react'
import type {HomeRoomKey} from '@/state/shell/home-rooms/rooms'

export interface RoomPageProps {
  /** Whether the room is the one that shows. */
  active: boolean
  /** What the header covers; a list keeps that much free above its first row. */
  headerHeight: number
}

type LoadPage = () => Promise<{default: ComponentType<RoomPageProps>}>

const pages = new Map<HomeRoomKey, LazyExoticComponent<ComponentType<RoomPageProps>>>()

/** A feature gives a room of Home its page, which is loaded when the room is first opened. */
export function registerRoomPage(room: HomeRoomKey, load: LoadPage) {
  pages.set(room, lazy(load))
}

export const roomPage = (room: HomeRoomKey) => pages.get(room)
