import type {Shout, Sweep} from '@/lib/mariass/match/shout'
import type {Seat} from '@/lib/mariass/seats'
import type {MariassAction, MariassEvent} from '@/lib/mariass/types'
import type {MariassView} from '@/lib/mariass/view'
import type {TableVoice} from '@/state/games/voice/voice'

export interface TableRoom {
  people: readonly {seat: Seat | null; did: string}[]
  /** Only for somebody who watches, where a seat is free. */
  onSit?: (seat: Seat) => void
  openSeats: readonly Seat[]
  micSeats: ReadonlySet<Seat>
  voice?: TableVoice
  /** Another player's face was tapped. */
  onFace?: (seat: Seat) => void
  /** What is on its way from one seat to another. */
  things: readonly {key: number; mark: string; from: Seat; to: Seat}[]
  onLanded: (key: number) => void
}

/** What a table needs to know of its match, wherever that runs. */
export interface TableDriver {
  me: Seat
  /** The player only looks on, from behind that seat. */
  watching: boolean
  view: MariassView
  /** What the last step brought. */
  events: {seq: number; list: readonly MariassEvent[]}
  /** The house player who is choosing. */
  thinking: Seat | null
  clock: {seat: Seat; until: number} | null
  shout: Shout | null
  sweep: Sweep | null
  /** Pictures, by seat. */
  faces: readonly (string | null | undefined)[]
  /** The kind of a short message over the table. */
  notice: {key: number; kind: string} | null
  room?: TableRoom
  act(action: MariassAction): boolean
  /** Lets the match stand still, where nobody else waits. */
  hold?(isHeld: boolean): void
}
