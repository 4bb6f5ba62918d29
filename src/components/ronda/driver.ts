import type {Card} from '@/lib/ronda/deck'
import type {RondaDriver} from '@/state/ronda/match/useLocalMatch'

/** One match, wherever it is run. */
export interface TableDriver extends Pick<RondaDriver, 'view' | 'events' | 'thinking'> {
  /** `false`: it was refused at once. */
  play(card: Card): boolean
  /** When the turn ends, by `performance.now()`. Against the house it never does. */
  clockUntil?: number | null
  /** Only where one deals oneself. */
  next?(): void
}
