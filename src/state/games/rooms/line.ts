import {createStore} from '@/base/store'
import {isRecord} from '@/base/values'
import {
  type GameRoom,
  presenceOf,
  ROOM_CLIENT_PROTOCOL,
  ROOM_ENDS,
  type RoomEnd,
  type RoomPerson,
  readRoom,
  signInHolds,
  socketUrl,
} from '@/lib/games/api/rooms'
import {randomUUID} from '@/platform/random'
import {askedRoom, noteAskedRoom} from './kept'

/** Which room somebody wants to be in: one by its code, or a new one. */
export interface RoomWish {
  game: string
  code?: string
  create?: boolean
  public?: boolean
  /** When a new one was asked for: the same wish opens one room. */
  at?: number
}

export interface RoomState {
  room: GameRoom | null
  status: 'opening' | 'open' | 'lost'
  /** Why the room is over for the user. */
  end: RoomEnd | null
}

export const NO_ROOM: RoomState = {room: null, status: 'opening', end: null}

type Socket = Pick<
  WebSocket,
  'send' | 'close' | 'readyState' | 'onopen' | 'onmessage' | 'onclose' | 'onerror'
>

interface Means {
  token: () => string | null
  open?: (url: string) => Socket
  holds?: () => Promise<boolean>
}

type Heard = (data: unknown, from: string) => void

const REDIAL_MS = [500, 1000, 2000, 4000, 8000]
const GIVE_UP_MS = 60_000
const PING_MS = 10_000
const SILENCE_MS = 25_000
/** From the first knock until one is in. */
const ENTER_MS = 15_000
/** In which a line that was woken has to answer. */
const PROBE_MS = 2000
const REFUSALS = 2
const OPEN = 1

/** The line to one room. It heals by itself, until the room is over or the user leaves. */
export class RoomLine {
  private socket: Socket | undefined
  private code: string | undefined
  private isClosed = false
  /** Redials since the line last stood. */
  private tries = 0
  /** Handshakes in a row that did not come to anything. */
  private refused = 0
  private lostAt = Date.now()
  private heardAt = 0
  private redial: ReturnType<typeof setTimeout> | undefined
  private beat: ReturnType<typeof setInterval> | undefined
  private entering: ReturnType<typeof setTimeout> | undefined
  private probe: ReturnType<typeof setTimeout> | undefined
  private requestKey: string | undefined
  private readonly onGame = new Set<Heard>()
  private readonly onSignal = new Set<Heard>()

  constructor(
    private readonly wish: RoomWish,
    private readonly me: string,
    private readonly means: Means,
    readonly state = createStore<RoomState>(NO_ROOM),
  ) {
    this.code = wish.code
  }

  start() {
    this.lostAt = Date.now()
    this.dial()
  }

  /**
   * The app is in front again, or on another network: nobody waits for the next try, and the time away doesn't count.
   * A line that looks open may lead nowhere any more.
   */
  wake = () => {
    if (this.isClosed) return
    if (this.socket?.readyState === OPEN) {
      this.say({t: 'ping'})
      clearTimeout(this.probe)
      this.probe = setTimeout(() => this.lose(), PROBE_MS)
      return
    }
    this.lostAt = Date.now()
    if (this.redial) this.dial()
  }

  send = (data: unknown, to?: string) => this.say({t: 'game', data, to})
  signal = (to: string, data: unknown) => {
    if (this.isHere(to)) this.say({t: 'rtc', data, to})
  }
  onData = (listener: Heard) => added(this.onGame, listener)
  onRtc = (listener: Heard) => added(this.onSignal, listener)
  setTeam = (did: string, team: RoomPerson['team']) => this.say({t: 'team', did, team})
  kick = (did: string) => this.say({t: 'kick', did})

  /** For good: the others see the place free at once. */
  leave = () => {
    this.say({t: 'leave'})
    this.close()
  }

  /** The screen goes. For others one is away, until the server gives the place free. */
  close = () => {
    this.isClosed = true
    clearTimeout(this.redial)
    this.drop()
  }

  private isHere = (did: string) =>
    !!this.state.get().room?.people.some(person => person.did === did)

  private say(message: object) {
    if (this.socket?.readyState === OPEN) this.socket.send(JSON.stringify(message))
  }

  private dial() {
    clearTimeout(this.redial)
    this.redial = undefined
    this.drop()
    const token = this.means.token()
    if (!token) return this.lose()
    let hasOpened = false
    const socket = (this.means.open ?? openSocket)(socketUrl(token))
    this.socket = socket
    // A handshake, or an answer to it, can stay away without a word.
    this.entering = setTimeout(() => this.lose(), ENTER_MS)
    // Of an older one nothing counts any more.
    const current = (run: () => void) => () => {
      if (this.socket === socket) run()
    }
    socket.onopen = current(() => {
      hasOpened = true
      this.refused = 0
      this.heardAt = Date.now()
      this.beat = setInterval(() => this.keepAlive(), PING_MS)
      this.say(this.greeting())
    })
    socket.onmessage = ({data}) => {
      if (this.socket === socket) this.hear(data)
    }
    socket.onerror = () => {}
    socket.onclose = current(() => {
      if (!hasOpened) this.refused++
      this.lose()
    })
  }

  private greeting() {
    const {game, public: isPublic = false, at} = this.wish
    if (this.code) return {t: 'join', code: this.code, v: ROOM_CLIENT_PROTOCOL}
    this.requestKey ??= keyOf(at)
    const {requestKey} = this
    return {t: 'create', game, public: isPublic, v: ROOM_CLIENT_PROTOCOL, requestKey}
  }

  private keepAlive() {
    if (Date.now() - this.heardAt > SILENCE_MS) this.lose()
    else this.say({t: 'ping'})
  }

  private drop() {
    clearInterval(this.beat)
    clearTimeout(this.entering)
    clearTimeout(this.probe)
    const {socket} = this
    this.socket = undefined
    socket?.close()
  }

  private lose() {
    this.drop()
    if (this.isClosed) return
    const {room, status} = this.state.get()
    if (status === 'open') {
      this.lostAt = Date.now()
      this.tries = 0
    }
    this.state.set(now => ({...now, status: room ? 'lost' : 'opening'}))
    if (Date.now() - this.lostAt >= GIVE_UP_MS) return this.finish('timeout')
    const wait = REDIAL_MS[Math.min(this.tries++, REDIAL_MS.length - 1)]
    this.redial = setTimeout(() => void this.again(), wait)
  }

  /** A line that is turned away again and again may be one that the backend no longer knows. */
  private async again() {
    this.redial = undefined
    if (this.refused >= REFUSALS) {
      this.refused = 0
      const holds = await (this.means.holds ?? signInHolds)()
      if (this.isClosed) return
      if (!holds) return this.finish('auth')
    }
    this.dial()
  }

  private finish(end: RoomEnd) {
    this.state.set(now => ({...now, status: 'lost', end}))
    this.close()
  }

  private hear(text: unknown) {
    this.heardAt = Date.now()
    clearTimeout(this.probe)
    const message = parse(text)
    switch (message?.t) {
      case 'room': {
        const room = readRoom(message.room)
        if (room) this.enter(room)
        return
      }
      case 'game':
      case 'rtc': {
        const {from, data} = message
        if (typeof from !== 'string' || from === this.me || !this.isHere(from)) return
        const listeners = message.t === 'game' ? this.onGame : this.onSignal
        for (const listener of [...listeners]) listener(data, from)
        return
      }
      case 'end':
        return this.finish(ROOM_ENDS.find(end => end === message.reason) ?? 'closed')
    }
  }

  private enter(room: GameRoom) {
    this.code = room.code
    this.tries = 0
    clearTimeout(this.entering)
    const now = this.state.get()
    if (now.status === 'open' && now.room && signOf(now.room) === signOf(room)) return
    this.state.set({room, status: 'open', end: null})
  }
}

/** Views are drawn anew when it changes. */
const signOf = (room: GameRoom) =>
  `${room.code} ${presenceOf(room)} ${room.people.map(({team}) => team ?? '-').join('')}`

const openSocket = (url: string): Socket => new WebSocket(url)

/** The same wish has the same key, also when the app starts anew before an answer came. */
function keyOf(at: number | undefined): string {
  if (at === undefined) return randomUUID()
  const asked = askedRoom(at)
  if (isRecord(asked) && typeof asked.requestKey === 'string') return asked.requestKey
  const requestKey = randomUUID()
  noteAskedRoom(at, {requestKey})
  return requestKey
}

function added<T>(set: Set<T>, one: T) {
  set.add(one)
  return () => {
    set.delete(one)
  }
}

function parse(text: unknown) {
  try {
    const message: unknown = JSON.parse(String(text))
    return isRecord(message) ? message : undefined
  } catch {
    return
  }
}
