import {createSlot} from '@/base/slot'
import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'

export interface NewTalk {
  title: string
  /** Of the planned live that it is. */
  planId?: string
}

/** A talk that goes on while one uses the app. Tells whether it began. */
export const startSpace = createSlot<[NewTalk], Promise<boolean>>(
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
