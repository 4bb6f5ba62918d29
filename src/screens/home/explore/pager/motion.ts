import {Easing, type SharedValue} from 'react-native-reanimated'

export const TURN = {duration: 280, easing: Easing.out(Easing.cubic)}

/** Where the pages stand, on the UI thread. */
export interface PagerValues {
  /** The page in front; between two while they move. */
  pos: SharedValue<number>
  /** A page far away comes in beside the one in front. */
  jump: SharedValue<{page: number; slot: number}>
  /** The page that is about to be seen. */
  coming: SharedValue<{page: number}>
}

export const NO_JUMP = {page: -1, slot: -1}
