import {randomUUID} from 'node:crypto'
import type {LiveChatLine} from '@/lib/live/api/streaming/chat'
import type {GuestStatus} from '@/lib/live/api/streaming/guests'
import {personOf} from '../backend/commerce/views'
import {BackendError} from '../http/errors'
import {didOf} from '../world/identities'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {chatted} from './chatter'
import {type Doorman, type Frame, LiveLines} from './line'
import {tapesOf} from './tape'

export interface Poll {
  id: string
  question: string
  options: string[]
  endsAt: string
  votes: Map<string, number>
}

interface Goal {
  id: string
  title: string
  currentCoins: number
  targetCoins: number
}

export class Show {
  readonly roomId: string
  status: 'created' | 'live' | 'ended' = 'created'
  startedAt: string | undefined
  endedAt: string | undefined
  battle: unknown
  chatEnabled = true
  /** Who watches, and when they were heard of last. */
  readonly viewers = new Map<string, number>()
  readonly lines: LiveChatLine[] = []
  pinned: {name: string; text: string} | null = null
  readonly muted = new Set<string>()
  readonly blocked = new Set<string>()
  readonly moderators = new Set<string>()
  readonly keywords = new Set<string>()
  readonly guests = new Map<string, GuestStatus>()
  guestSettings: Record<string, unknown> = {}
  layout: string | undefined
  poll: Poll | undefined
  goals: Goal[] = []
  /** People who watch without a phone. */
  crowd = 0
  /** So many were there at once. */
  peak = 0
  isTaped = false

  constructor(
    readonly id: string,
    readonly broadcasterDid: string,
    public title: string,
    readonly type: 'video' | 'audio' = 'video',
    readonly kind?: string,
  ) {
    this.roomId = `room-${id}`
  }

  isOnStage(did: string) {
    const status = this.guests.get(did)
    return status === 'approved' || status === 'active'
  }
}

const BEAT_LIMIT_MS = 90_000
const HOST_LIMIT_MS = 60_000
const LOOK_EVERY_MS = 5000

/** Everything that is on air, was, or is about to be. */
export class Shows implements Doorman {
  readonly all = new Map<string, Show>()
  readonly lines: LiveLines
  private readonly joined = new Set<string[]>()
  private readonly hostGone = new Map<string, number>()
  private readonly look = setInterval(() => this.tidy(), LOOK_EVERY_MS)
  /** How long a host may be away, and a second of a battle's round, for tests that can't wait. */
  hostLimitMs = HOST_LIMIT_MS
  roundSecondMs = 1000
  /** Told what a running battle must know: `battles.ts` asks for it. */
  missedOf = (_show: Show): Frame[] => []

  constructor(readonly world: World) {
    this.lines = new LiveLines(world, this)
    this.look.unref()
    for (const show of seeded()) this.all.set(show.id, show)
  }

  get(id: string) {
    const show = this.all.get(id)
    if (!show) throw new BackendError(404, 'There is no such show', 'NOT_FOUND')
    return show
  }

  /** For what only the host may do, and those whom the host trusts where `orModerator` says so. */
  ledBy(id: string, did: string, orModerator = false) {
    const show = this.get(id)
    const may = show.broadcasterDid === did || (orModerator && show.moderators.has(did))
    if (!may) throw new BackendError(403, 'Only the host may do this', 'FORBIDDEN')
    return show
  }

  running = () => [...this.all.values()].filter(({status}) => status === 'live')

  activeOf = (did: string) =>
    [...this.all.values()].find(
      ({broadcasterDid, status}) => broadcasterDid === did && status !== 'ended',
    )

  inRoom = (roomId: string) => [...this.all.values()].find(show => show.roomId === roomId)

  start(show: Show) {
    if (show.status === 'created') show.startedAt = new Date().toISOString()
    show.status = 'live'
    this.changed(show, 'stream')
  }

  end(show: Show) {
    if (show.status === 'ended') return
    show.status = 'ended'
    show.endedAt = new Date().toISOString()
    this.hostGone.delete(show.id)
    this.onEnd(show)
    this.tell(show, {type: 'changed', what: 'stream', status: 'ended'})
  }

  /** Somebody no longer watches, and so has no place on the stage. */
  leave(show: Show, did: string) {
    show.viewers.delete(did)
    if (!show.isOnStage(did) && show.guests.get(did) !== 'requested') return
    show.guests.set(did, 'left')
    this.changed(show, 'guests')
  }

  tell(show: Show, frame: Frame, to?: {but?: string; only?: string}) {
    this.lines.tell(show.roomId, frame, to)
  }

  /** Phones that show it ask anew. */
  changed(show: Show, what: 'chat' | 'guests' | 'poll' | 'goals' | 'pins' | 'stream') {
    this.tell(show, {type: 'changed', what, status: show.status})
  }

  say(show: Show, line: Omit<LiveChatLine, 'id' | 'createdAt'>) {
    const said = {...line, id: `line-${randomUUID()}`, createdAt: new Date().toISOString()}
    show.lines.push(said)
    this.changed(show, 'chat')
    return said
  }

  /** Coins that were given: a line, and a step towards the goals. */
  give(
    id: string,
    did: string,
    gift: {name: string; emoji: string; quantity: number},
    cost: number,
  ) {
    const show = this.all.get(id)
    if (!show) return
    this.say(show, {did, kind: 'gift', text: '', gift})
    for (const goal of show.goals) goal.currentCoins += cost
    if (show.goals.length) this.changed(show, 'goals')
    this.onGift(show, cost)
  }

  /** Each room sees and hears the other's host, until what this gives back parts them. */
  join(one: Show, other: Show) {
    const pair = [one.roomId, other.roomId]
    this.joined.add(pair)
    const tellOf = (type: 'new-producer' | 'producer-closed') => {
      for (const [here, there] of [
        [one, other],
        [other, one],
      ] as const) {
        const both = [...this.lines.ownProducersOf(there.roomId), ...this.taped(there.roomId)]
        for (const {id: producerId, peerId} of both) {
          if (peerId !== there.broadcasterDid) continue
          this.tell(here, {type, producerId, peerId})
          if (type === 'producer-closed') this.lines.unhear(here.roomId, producerId)
        }
      }
    }
    tellOf('new-producer')
    return () => {
      if (this.joined.delete(pair)) tellOf('producer-closed')
    }
  }

  /** The rooms whose hosts are here, too. */
  joinedTo = (roomId: string) =>
    [...this.joined].flatMap(pair =>
      pair.includes(roomId) ? pair.filter(room => room !== roomId) : [],
    )

  /** A battle that runs counts it. */
  onGift = (_show: Show, _coins: number) => {}
  /** And is over when one of its sides is. */
  onEnd = (_show: Show) => {}

  countOf = ({viewers, crowd}: Show) => viewers.size + crowd

  /** Somebody is there, and still is when they say so again. */
  meet(show: Show, did: string) {
    if (show.broadcasterDid !== did) show.viewers.set(did, Date.now())
    show.peak = Math.max(show.peak, this.countOf(show))
  }

  view = (show: Show) => {
    const {id, roomId, title, broadcasterDid, status, type, kind, startedAt, battle} = show
    const {handle, displayName, avatar} = personOf(this.world, broadcasterDid)
    return {
      id,
      roomId,
      title,
      broadcasterDid,
      status,
      type,
      kind,
      startedAt,
      battle,
      visibility: 'public',
      chatEnabled: show.chatEnabled,
      viewerCount: this.countOf(show),
      broadcasterHandle: handle,
      broadcasterName: displayName,
      broadcasterAvatar: avatar,
    }
  }

  refusal(roomId: string, did: string) {
    const show = this.inRoom(roomId)
    if (!show) return 'There is no such room'
    if (show.status === 'ended') return 'The live is over'
    if (show.blocked.has(did)) return 'You were removed from this live'
  }

  maySend(roomId: string, did: string) {
    const show = this.inRoom(roomId)
    return !!show && (show.broadcasterDid === did || show.isOnStage(did))
  }

  isHost = (roomId: string, did: string) => this.inRoom(roomId)?.broadcasterDid === did

  missed(roomId: string) {
    const show = this.inRoom(roomId)
    return show ? this.missedOf(show) : []
  }

  isHostOf = (roomId: string, did: string) => this.inRoom(roomId)?.broadcasterDid === did

  taped(roomId: string) {
    const show = this.inRoom(roomId)
    return show?.isTaped ? tapesOf(show) : []
  }

  onPresence(roomId: string, did: string, isThere: boolean) {
    const show = this.inRoom(roomId)
    if (!show) return
    if (show.broadcasterDid === did) {
      if (isThere) this.hostGone.delete(show.id)
      else if (show.status === 'live') this.hostGone.set(show.id, Date.now())
    } else if (show.isOnStage(did)) {
      show.guests.set(did, isThere ? 'active' : 'approved')
      this.changed(show, 'guests')
    }
  }

  close() {
    clearInterval(this.look)
    this.lines.close()
  }

  private tidy() {
    for (const show of this.running()) {
      const gone = this.hostGone.get(show.id)
      if (gone && Date.now() - gone > this.hostLimitMs) this.end(show)
      for (const [did, beat] of show.viewers) {
        if (Date.now() - beat > BEAT_LIMIT_MS) this.leave(show, did)
      }
    }
  }
}

const FRIDAY = {daysAgo: 6, minutes: 54, peak: 86}

/** Shows that go on by themselves, and some that are over. */
function seeded() {
  const show = (
    name: string,
    title: string,
    type: 'video' | 'audio',
    crowd: number,
    kind?: string,
  ) => {
    const made = new Show(`stream-${name}`, didOf(name), title, type, kind)
    Object.assign(made, {status: 'live', startedAt: new Date().toISOString(), crowd, isTaped: true})
    return made
  }
  const over = show('tarik', 'A walk through the old town', 'video', 0)
  Object.assign(over, {status: 'ended', endedAt: new Date().toISOString(), isTaped: false})
  const began = Date.now() - FRIDAY.daysAgo * 24 * 3600_000
  const friday = Object.assign(chatted(show('amina', 'Friday at the wheel', 'video', 0)), {
    status: 'ended' as const,
    isTaped: false,
    poll: undefined,
    peak: FRIDAY.peak,
    startedAt: new Date(began).toISOString(),
    endedAt: new Date(began + FRIDAY.minutes * 60_000).toISOString(),
  })
  return [
    chatted(show('khadija', 'Tea, and whatever you want to ask', 'video', 248)),
    show('salma', 'Bread at six, as every day', 'video', 12),
    show('hugo', 'What we read this week', 'audio', 2, 'space'),
    Object.assign(show('driss', 'Ronda, and the loser sweeps the workshop', 'audio', 3), {
      battle: {kind: 'ronda'},
    }),
    over,
    friday,
  ]
}

export const showsOf = perWorld(world => new Shows(world))
