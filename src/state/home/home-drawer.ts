/** For a drawer that opens from Home's door; the app's own is `DrawerLayout`. */
import {makeMutable} from 'react-native-reanimated'
import {createStore} from '@/base/store'

/** Of the screen's width. */
export const DRAWER_SHARE = 1
/** As wide is what stays of the screen beside it. */
export const SCREEN_STRIP = 8

/** How far it is open. */
export const homeDrawerAt = makeMutable(0)
/** Where the door stands in the window. */
export const doorRect = makeMutable({x: 0, y: 0, w: 0, h: 0})

const open = createStore(false)

export const openHomeDrawer = () => open.set(true)
export const closeHomeDrawer = () => open.set(false)
export const isHomeDrawerOpen = open.get
export const useHomeDrawerOpen = () => open.useValue()
