import {createSlot} from '@/base/slot'
import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'

/** A talk that goes on while one uses the app. Tells whether it began. */
export const startSpace = createSlot<[{title: string}], Promise<boolean>>(
  'startSpace',
  Promise.resolve(false),
  'the talks over the app',
)

/** Listens to somebody's talk, over whatever screen is open. */
export const joinSpace = createSlot<[LiveStreamRecord], void>(
  'joinSpace',
  undefined,
  'the talks over the app',
)
