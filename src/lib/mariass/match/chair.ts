import type {Card} from '../deck'

type ChairSheet = 'menu' | 'scores' | 'emji' | 'voices'

/** A short message over the table: the kind of a notice, or words of its own. */
type Said = {kind: string} | {words: string}

/** What a player has before them beside the match itself. */
export interface Chair {
  /** The card that the next tap plays. */
  lifted: Card | null
  /** The card that the house would play. */
  hinted: Card | null
  sheet: ChairSheet | null
  said: Said | null
  /** How many messages there were. */
  told: number
  /** The hand and phase of which the player has seen enough. */
  agreed: string | null
  /** The result has waited for what is shown before it. */
  isBoardDue: boolean
}

export const EMPTY_CHAIR: Chair = {
  lifted: null,
  hinted: null,
  sheet: null,
  said: null,
  told: 0,
  agreed: null,
  isBoardDue: false,
}

/** The match, as far as a chair goes by it. */
interface Moment {
  /** Hand and phase. */
  stage: string
  /** What may be played now; null out of turn. */
  legal: ReadonlySet<Card> | null
  mayAccuse: boolean
  isOver: boolean
}

export type ChairEvent =
  | ({type: 'match'} & Moment)
  /** New cards come. */
  | {type: 'deal'}
  | {type: 'lift' | 'hint'; card: Card | null}
  | {type: 'open'; sheet: ChairSheet | null}
  | {type: 'say'; said: Said}
  | {type: 'hush'}
  | {type: 'agree'; stage: string}
  | {type: 'board'}

/** A chair after something happened at it. What changes nothing gives the same one. */
export function chairAfter(chair: Chair, event: ChairEvent): Chair {
  switch (event.type) {
    case 'match':
      return withMatch(chair, event)
    case 'deal':
      return {...chair, lifted: null, hinted: null}
    case 'lift':
      return {...chair, lifted: event.card}
    case 'hint':
      return chair.hinted === event.card ? chair : {...chair, hinted: event.card}
    case 'open':
      return {...chair, sheet: event.sheet}
    case 'say':
      return {...chair, said: event.said, told: chair.told + 1}
    case 'hush':
      return {...chair, said: null}
    case 'agree':
      return {...chair, agreed: event.stage}
    case 'board':
      return {...chair, isBoardDue: true}
  }
}

function withMatch(chair: Chair, {stage, legal, mayAccuse, isOver}: Moment): Chair {
  const {lifted, sheet, agreed, isBoardDue} = chair
  const changes: Partial<Chair> = {}
  // Lifted before the turn came, it would only lie over the cards that may be played.
  if (lifted && legal && !legal.has(lifted)) changes.lifted = null
  // The next match has a hand of the same number.
  if (agreed !== null && agreed !== stage) changes.agreed = null
  if (isBoardDue && !isOver) changes.isBoardDue = false
  const kept = Object.keys(changes).length ? {...chair, ...changes} : chair
  if (sheet !== 'emji' || mayAccuse) return kept
  return chairAfter({...kept, sheet: null}, {type: 'say', said: {kind: 'emji_late'}})
}
