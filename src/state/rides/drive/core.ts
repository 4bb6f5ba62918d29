import {createHeld, type DriveHands} from './held'
import {createReading} from './reading'
import {createRefresh} from './refresh'

/** The driver's work, read anew every few seconds. */
export function createCore(hands: DriveHands, everyMs?: number) {
  const held = createHeld(hands)
  const reading = createRefresh({
    pass: createReading(held),
    onTrouble: isTrouble => held.set({isTrouble}),
    everyMs,
  })
  return {
    ...held,
    ...reading,
    close() {
      held.close()
      reading.end()
    },
  }
}

export type Core = ReturnType<typeof createCore>
