import {i18n} from '@lingui/core'
import {createOnce} from '@/base/once'
import {backendWords} from '@/lib/errors/texts'
import {callOffRide, moveRide, type RideStage} from '@/lib/rides/api/ride'
import {type Core, createCore} from './core'
import type {DriveHands} from './held'
import {NOT_MOVED} from './lines'
import {createOffering} from './offering'
import {createSignUp} from './sign-up'
import {createSwitches} from './switches'

/** Takes the ride that runs one step further, or calls it off. */
const createMoving = ({hands, now, set, tell, say, during, wasHeard, settled}: Core) =>
  createOnce(async (stage: RideStage | 'cancel') => {
    const {ride} = now()
    if (!ride) return
    hands.haptic('Medium')
    set({line: undefined})
    try {
      await during(async () => {
        if (stage !== 'cancel') return moveRide(ride.id, stage)
        await callOffRide(ride.id)
        tell({is: 'called off', ride})
      })
    } catch (error) {
      const isOver = stage === 'cancel' || stage === 'done'
      const isMoved = () => (isOver ? now().ride?.id !== ride.id : now().ride?.status === stage)
      if (!(await wasHeard(error, isMoved))) say(backendWords(error) ?? i18n._(NOT_MOVED))
      else if (stage === 'cancel') tell({is: 'called off', ride})
    }
    await settled()
  })

/**
 * The work of a driver from the sign-up to the fare. The page draws its state. What an event makes of the work stands
 * in `next`; here it is carried out.
 */
export function createDriveDesk(hands: DriveHands, everyMs?: number) {
  const core = createCore(hands, everyMs)
  const {now, set, refresh, settled} = core
  return {
    ...createSignUp(core),
    ...createSwitches(core),
    ...createOffering(core),
    get: now,
    subscribe: core.subscribe,
    refresh,
    moveOn: createMoving(core),

    /** Of a meal that has moved on: what was said before is over. Settles once everything was read anew. */
    reload() {
      set({line: undefined})
      refresh()
      return settled()
    },

    /** The meal is in other hands now. */
    dropOwn(id: string) {
      set({own: now().own.filter(one => one.id !== id), line: undefined})
      refresh()
    },

    close: core.close,
  }
}

export type DriveDesk = ReturnType<typeof createDriveDesk>
