import {CAPTURE_MS, MS} from './look'
import type {Players} from './seats'
import type {DarbaLevel, RondaEvent} from './types'

type Deal = Pick<Extract<RondaEvent, {type: 'deal'}>, 'size' | 'table'>

/** How long cards are on their way from the dealer. */
export const dealMs = ({size, table}: Deal, players: Players) =>
  (size * players + table.length) * MS.dealStep + MS.dealCard

/** The time that a catch's stamp takes. */
export function stampHold(darba: DarbaLevel, missa: boolean): number {
  if (darba >= 2) return 1200
  return darba === 1 || missa ? 750 : 0
}

function holdOf(event: RondaEvent, players: Players): number {
  switch (event.type) {
    case 'deal':
      return dealMs(event, players) + 260
    case 'calls':
      return 1500
    case 'play': {
      const {capture} = event.play
      if (!capture) return MS.play + 160
      return CAPTURE_MS + 120 + stampHold(capture.darba, capture.missa)
    }
    case 'duty':
      return 1300
    case 'lastTake':
      return MS.takeWait + MS.gather + 400
    default:
      return 0
  }
}

/** How long the table shows what has happened. */
export const holdFor = (events: readonly RondaEvent[], players: Players) =>
  events.reduce((sum, event) => sum + holdOf(event, players), 0)
