import {createSlot} from '@/base/slot'

/** Asks for the choice anew which video plays, after those on the screen have moved. */
export const updateActiveVideoViewAsync = createSlot<[], void>(
  'updateActiveVideoViewAsync',
  undefined,
  'the videos that play as one scrolls',
)
