/*
 * Keeps what a phone has heard about a match that runs elsewhere, and turns it into a view.
 * Messages pass through `hear` into one store, from which `viewOf` draws. `sit` and `play` answer
 * through `tell` and leave the table as it is until the next one comes.
 */
import {createStore} from '@/base/store'
import {
  type HandMessage,
  newOfferId,
  readHand,
  readKnock,
  readTable,
  type TableMessage,
  withHead,
} from '@/lib/live-table/wire'
import type {Card} from '@/lib/ronda/deck'
import type {RondaView} from '@/lib/ronda/view'

const ANSWER_MS = 6000

interface Watched {
  table: TableMessage | null
  hand: HandMessage | null
  /** The host offers a place. */
  offer: string | null
  /** The play that was not answered yet. */
  pending: string | null
}

/** The match of a live as another phone follows it. */
export class RondaWatcher {
  readonly store = createStore<Watched>({table: null, hand: null, offer: null, pending: null})
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(
    private readonly me: string | undefined,
    private readonly tell: (message: object) => void,
  ) {}

  private set = (change: Partial<Watched>) => this.store.set(now => ({...now, ...change}))

  /** Only the host's word counts. */
  hear(message: unknown) {
    const {me} = this
    const knock = me ? readKnock(message, me) : undefined
    if (knock) return this.set({offer: knock.id})
    const hand = me ? readHand(message, me) : undefined
    if (hand) return this.set({hand})
    const table = readTable(message)
    if (!table) return
    const {pending, offer} = this.store.get()
    const isSeated = table.dids[1] === me
    this.set({
      ...{table, offer: isSeated ? null : offer},
      pending: pending && table.answered === pending ? null : pending,
    })
  }

  sit = () => {
    const {offer} = this.store.get()
    if (offer) this.tell(withHead({sit: offer}))
    this.set({offer: null})
  }

  play = (card: Card) => {
    const {table, pending} = this.store.get()
    // One play at a time: further cards are dropped until a table names the pending id as
    // answered, or six seconds have passed.
    if (!table || pending) return
    const id = newOfferId()
    this.tell(withHead({key: table.key, id, seq: table.seq, card}))
    this.set({pending: id})
    // The timer of an answered play still runs. Played at 0 s and again at 2 s, the old one would
    // free the second play at 6 s instead of 8.
    clearTimeout(this.timer)
    this.timer = setTimeout(() => this.set({pending: null}), ANSWER_MS)
  }

  stop() {
    clearTimeout(this.timer)
  }
}

/** The match as this phone's owner sees it: from the guest's place, or from behind the host. */
export function viewOf({table, hand}: Watched, me: string | undefined): RondaView | null {
  if (!table) return null
  if (!me || table.dids[1] !== me) return table.view
  // Hand and table come as separate messages. A hand of seq 4 beside a table of seq 5 shows no
  // cards, rather than old ones.
  const isCurrent = hand?.key === table.key && hand.seq === table.seq
  const cards = isCurrent ? hand.cards : []
  const called = isCurrent ? hand.called : table.view.hand.called
  return {...table.view, me: 1, hand: {...table.view.hand, cards, called}}
}
