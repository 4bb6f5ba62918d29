import {makeMutable} from 'react-native-reanimated'

/** How far the story tray is scrolled sideways: the faces take off from where they are seen. */
export const trayScrollX = makeMutable(0)
