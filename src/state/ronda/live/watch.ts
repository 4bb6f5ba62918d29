import {createStore} from '@/base/store'
import {
  type HandMessage,
  newOfferId,
  readHand,
  readKnock,
  readTable,
  type TableMessage,
  withHead,
} from '@/lib/games/live-table/wire'
import type {Card} from '@/lib/ronda/deck'
import type {RondaView} from '@/lib/ronda/view'

const ANSWER_MS = 6000
const ASK_MS = 1000

interface Watched {
  table: TableMessage | null
  /** The guest's own cards, for the step that the table shows. */
  hand: HandMessage | null
  /** When the turn ends, by this phone's `performance.now()`. */
  clockUntil: number | null
  /** The host offers a place. */
  offer: string | null
  /** The play that was not answered yet. */
  pending: string | null
}

type Timer = 'answer' | 'offer' | 'ask'

/** The match of a live as another phone follows it. */
export class RondaWatcher {
  readonly store = createStore<Watched>({
    table: null,
    hand: null,
    clockUntil: null,
    offer: null,
    pending: null,
  })
  private readonly timers = new Map<Timer, ReturnType<typeof setTimeout>>()
  /** Cards come a little before the step that they belong to. */
  private told: HandMessage | null = null
  /** The offer that was taken last. */
  private taken: string | undefined

  constructor(
    private readonly me: string | undefined,
    private readonly tell: (message: object) => void,
  ) {}

  private set = (change: Partial<Watched>) => this.store.set(now => ({...now, ...change}))

  private later(timer: Timer, ms: number, task: () => void) {
    clearTimeout(this.timers.get(timer))
    this.timers.set(timer, setTimeout(task, ms))
  }

  /** Only the host's word counts. */
  hear(message: unknown) {
    const {me} = this
    const knock = me ? readKnock(message, me) : undefined
    if (knock) {
      // The answer is still on its way, or was lost.
      if (knock.id === this.taken) return this.tell(withHead({sit: knock.id}))
      this.later('offer', knock.ms, () => this.set({offer: null}))
      return this.set({offer: knock.id})
    }
    const hand = me ? readHand(message, me) : undefined
    if (hand) {
      this.told = hand
      return this.join(this.store.get().table)
    }
    const table = readTable(message)
    if (!table) return
    const {clockMs} = table
    this.set({clockUntil: clockMs === null ? null : performance.now() + clockMs})
    this.join(table)
  }

  /** The table with the cards that belong to it. */
  private join(table: TableMessage | null) {
    if (!table) return
    const {told} = this
    const {pending, offer} = this.store.get()
    const isSeated = !!this.me && table.dids[1] === this.me
    const hand = isSeated && told?.key === table.key && told.seq === table.seq ? told : null
    this.set({
      table,
      hand,
      offer: isSeated ? null : offer,
      pending: pending && table.answered === pending ? null : pending,
    })
    if (!isSeated || hand) return clearTimeout(this.timers.get('ask'))
    this.later('ask', ASK_MS, () => this.tell(withHead({ask: true, key: table.key})))
  }

  sit = () => {
    const {offer} = this.store.get()
    if (!offer) return
    this.taken = offer
    this.tell(withHead({sit: offer}))
    this.set({offer: null})
  }

  /** One play at a time: the next one waits for the host's answer. */
  play = (card: Card): boolean => {
    const {table, pending} = this.store.get()
    if (!table || pending) return false
    const id = newOfferId()
    this.set({pending: id})
    this.later('answer', ANSWER_MS, () => this.set({pending: null}))
    this.tell(withHead({key: table.key, id, seq: table.seq, card}))
    return true
  }

  stop() {
    for (const timer of this.timers.values()) clearTimeout(timer)
  }
}

/** The match as this phone's owner sees it: from the guest's place, or from behind the host. */
export function viewOf({table, hand}: Watched, me: string | undefined): RondaView | null {
  if (!table) return null
  if (!me || table.dids[1] !== me) return table.view
  const {cards, called} = hand ?? {cards: [], called: table.view.hand.called}
  return {...table.view, me: 1, hand: {...table.view.hand, cards, called}}
}
