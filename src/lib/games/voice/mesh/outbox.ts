import {MOST_CANDIDATES, type VoiceWire, WIRE_VERSION, type WireIce} from '../wire'
import type {VoiceTiming} from './types'

export interface Entry {
  to: string
  data: VoiceWire
  /** The negotiation that it belongs to. */
  sid?: string
}

interface Options {
  timing: Pick<VoiceTiming, 'budget' | 'budgetMs'>
  send(to: string, data: VoiceWire): void
  /** What was overtaken by events while it waited doesn't leave. */
  isFresh(entry: Entry): boolean
}

const LEAST_WAIT_MS = 20

/** What waits for the table's own line, which the voice must not flood. */
export class Outbox {
  private waiting: Entry[] = []
  private sentAt: number[] = []
  private timer: ReturnType<typeof setTimeout> | undefined
  private isLineUp = true

  constructor(private readonly options: Options) {}

  get lineUp() {
    return this.isLineUp
  }

  set lineUp(isUp: boolean) {
    this.isLineUp = isUp
    this.pump()
  }

  post(to: string, data: VoiceWire, sid?: string) {
    if (data.k === 'ice' && 'cands' in data) this.add(to, data, sid)
    // A stranger who says hello without end gets one goodbye, not a place for each of them here.
    else if (sid || this.lastTo(to)?.data.k !== data.k) {
      this.waiting.push({to, data: {v: WIRE_VERSION, ...data}, sid})
    }
    this.pump()
  }

  /** Nothing leaves after this but the goodbyes: those that wait, and one to each of these. */
  close(dids: Iterable<string>) {
    clearTimeout(this.timer)
    const byes = this.waiting.filter(({data}) => data.k === 'bye').map(({to}) => to)
    this.waiting = []
    if (!this.isLineUp) return
    for (const to of new Set([...byes, ...dids])) {
      this.options.send(to, {v: WIRE_VERSION, k: 'bye'})
    }
  }

  private lastTo = (to: string) => this.waiting.findLast(entry => entry.to === to)

  /** Candidates join those that wait, but never overtake a description, nor outgrow what readers keep. */
  private add(to: string, {cands}: WireIce, sid: string | undefined) {
    for (const one of cands) {
      const last = this.lastTo(to)
      const room = last?.sid === sid && last?.data.k === 'ice' && 'cands' in last.data && last.data
      if (room && room.cands.length < MOST_CANDIDATES) room.cands.push(one)
      else {
        this.waiting.push({to, data: {v: WIRE_VERSION, k: 'ice', sid, cands: [one]}, sid})
      }
    }
  }

  private pump() {
    if (!this.isLineUp) return
    const {timing, send, isFresh} = this.options
    const now = Date.now()
    // A clock that is set back must not hold up the voices until it is that late again.
    this.sentAt = this.sentAt.filter(at => Math.abs(now - at) < timing.budgetMs)
    while (this.waiting.length && this.sentAt.length < timing.budget) {
      const entry = this.waiting.shift()!
      if (!isFresh(entry)) continue
      this.sentAt.push(now)
      send(entry.to, entry.data)
    }
    if (!this.waiting.length || this.timer) return
    const wait = Math.max(LEAST_WAIT_MS, this.sentAt[0]! + timing.budgetMs - now)
    this.timer = setTimeout(() => {
      this.timer = undefined
      this.pump()
    }, wait)
  }
}
