import {makeMutable} from 'react-native-reanimated'
import {createStore} from '@/base/store'

/** How far the home drawer is open. */
export const homeDrawerAt = makeMutable(0)
/** The door that it opens from, in the window. */
export const doorRect = makeMutable({x: 0, y: 0, w: 0, h: 0})
/** The drawer's share of the screen, and how much of Home shows beside it. */
export const DRAWER_SHARE = 1
export const SCREEN_STRIP = 8

const open = createStore(false)
export const openHomeDrawer = () => open.set(true)
export const closeHomeDrawer = () => open.set(false)
export const isHomeDrawerOpen = open.get
export const useHomeDrawerOpen = () => open.useValue()
