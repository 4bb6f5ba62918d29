import {createTyped} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {NO_ANSWERS} from '@/lib/rides/drive/application'
import type {HapticStyle} from '@/platform/haptics'
import {type DriveEvent, type DriveState, next, START} from './next'

/** What the desk does to the page. */
export interface DriveHands {
  haptic: (style: HapticStyle) => void
  money: (amount: number, currency?: string) => string
}

/** What somebody tells of themselves to sign up, until it is sent. */
export const typed = createTyped(() => NO_ANSWERS)

/** The driver's work as it is known, until the page is closed. */
export function createHeld(hands: DriveHands) {
  const store = createStore(START)
  let isClosed = false
  const set = (change: Partial<DriveState>) => {
    if (!isClosed) store.set(state => ({...state, ...change}))
  }
  return {
    hands,
    now: store.get,
    subscribe: store.subscribe,
    set,
    tell(event: DriveEvent) {
      if (!isClosed) store.set(next(store.get(), event))
    },
    say: (line: string) => set({line}),
    isClosed: () => isClosed,
    close() {
      isClosed = true
    },
  }
}

export type Held = ReturnType<typeof createHeld>
