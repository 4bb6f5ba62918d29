import {makeMutable} from 'react-native-reanimated'

/** The basket's strip above the bottom bar, where it shows. */
export const CART_STRIP_HEIGHT = 50

/** Read for every frame on the UI thread, so they live outside any view. 0 until the shell is measured. */
export const shellLayout = {
  headerHeight: makeMutable(0),
  /** What the bottom bar takes from the window's lower edge, the system's own bar included. */
  footerHeight: makeMutable(0),
  /** What the basket's strip takes above it right now. */
  cartStripHeight: makeMutable(0),
}

/** 0 is the full shell, 1 the minimal one; between them the bars follow a finger. */
export const minimalShellMode = {
  headerMode: makeMutable(0),
  footerMode: makeMutable(0),
}

export const useShellLayout = () => shellLayout
export const useMinimalShellMode = () => minimalShellMode
