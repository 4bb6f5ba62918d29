import {createSlot} from '@/base/slot'
import type {LiveStreamRecord} from '@/lib/api/mirvak/streaming/streams'

/** Opens a show that is on the air. */
export const watchLive = createSlot<[LiveStreamRecord], void>(
  'watchLive',
  undefined,
  'the room of a live show',
)
