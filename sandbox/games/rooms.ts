/*
 * Keeps game rooms in memory and passes messages between the phones in them. A line comes in
 * through upgrade and serve, and its messages go through handle, which changes a room or relays to
 * others in it. Being a guest and having a phone are kept apart: a guest stays listed while their
 * line is lost, marked with awaySince, until tidy puts them out. Code that alters guests should
 * call changed afterwards, because phones learn of it only by being sent the whole room again.
 */
import {randomInt} from 'node:crypto'
import type {IncomingMessage} from 'node:http'
import type {Duplex} from 'node:stream'
import type {WebSocket} from 'ws'
import type {GameRoom, RoomEnd, RoomPerson} from '@/lib/games/api/rooms'
import {personOf} from '../backend/commerce/views'
import {isRecord} from '../http/fields'
import {WebSocketServer} from '../http/ws'
import {didOf} from '../world/identities'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {whoDials} from './door'

type Message = {t: string; [field: string]: unknown}

interface Guest {
  did: string
  team: 0 | 1 | null
  /** When their line was lost. */
  awaySince?: number
  /** Nobody knows what they are called. */
  isNameless?: boolean
}

interface Room {
  code: string
  game: string
  v: number
  host: string
  isPublic: boolean
  guests: Guest[]
  /** What its host told everybody last. */
  told?: unknown
  /** Stands without anybody's phone. */
  isSeeded?: boolean
}

/**
 * One connection, not one person: the same did can have several phones for a while. Its room is
 * the very object held in Rooms.all, and phonesIn compares by identity.
 */
interface Phone {
  did: string
  socket: WebSocket
  room?: Room
  cameAt?: number
  /** When its latest messages came. */
  heard: number[]
  /** Nothing reaches it, and nothing comes from it: a line that looks as if it stood. */
  isMuted?: boolean
}

/**
 * There are 32 symbols, without I, O, 0 and 1, which are easily misread. Six of them give 32^6,
 * about 1.07 billion codes.
 */
const LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'
const PLACES = 8
const MESSAGES_A_SECOND = 20
const LOOK_EVERY_MS = 1000
/** So long people wait in a room whose host has no phone. */
const HOSTLESS_MS = 10_000

/** Rooms that people host: the server tells who is there, and hands on what they say. */
export class Rooms {
  readonly all = new Map<string, Room>()
  private readonly phones = new Set<Phone>()
  /**
   * Maps a person's create request to the code of the room it made, so that a repeated request
   * finds the same room.
   */
  private readonly made = new Map<string, string>()
  private readonly sockets = new WebSocketServer({noServer: true})
  private readonly look = setInterval(() => this.tidy(), LOOK_EVERY_MS)
  /** How long somebody may be out of the line, for tests that can't wait. */
  awayLimitMs = 60_000
  /** How many of the next phones are turned away at the door. */
  refusals = 0
  /** While it is on, nobody hears that they are in. */
  holdsAnswers = false

  constructor(private readonly world: World) {
    // Without unref the timer alone would keep the process running.
    this.look.unref()
    for (const room of seeded()) this.all.set(room.code, room)
  }

  upgrade = (request: IncomingMessage, socket: Duplex, head: Buffer) => {
    // The first test keeps the count from going below zero. With refusals at 2, two dials are
    // passed on as refused and the third is not.
    const did = whoDials(this.world, request, socket, this.refusals > 0 && this.refusals-- > 0)
    if (!did) return
    this.sockets.handleUpgrade(request, socket, head, open => this.serve(open, did))
  }

  open = (game: string) =>
    [...this.all.values()].filter(room => room.isPublic && room.game === game).map(this.view)

  /**
   * An arrow property because open hands it to map, where a method would lose its `this`. The host
   * counts as away only while listed as a guest with awaySince set.
   */
  view = (room: Room): GameRoom => {
    const {code, v, host, guests} = room
    const people = guests.map(({did, team, awaySince, isNameless}): RoomPerson => {
      const {displayName: name, avatar} = personOf(this.world, did)
      return {did, name: (!isNameless && name) || '', avatar, away: !!awaySince, team}
    })
    return {code, v, host, hostAway: !!guests.find(one => one.did === host)?.awaySince, people}
  }

  /** Somebody without a phone opens a room. */
  openAs(did: string, game = 'sig') {
    const room = this.begin(did, game, true)
    // This host has no phone, and tidy doesn't hold seeded rooms to awayLimitMs.
    room.isSeeded = true
    return room.code
  }

  /** Somebody without a phone comes, and greets whoever is there. */
  visit(did: string, code: string) {
    const room = this.all.get(code)
    if (!room) return
    if (!room.guests.some(guest => guest.did === did)) room.guests.push({did, team: null})
    // The room goes out before the greeting, so phones know the newcomer by the time the hello
    // arrives. A second visit adds no second guest.
    this.changed(room)
    for (const phone of this.phonesIn(room))
      say(phone, {t: 'game', from: did, data: {say: 'hello'}})
  }

  /** As a tunnel would. */
  cut(did: string) {
    // Terminating fires the close handler in serve, which marks the guest as away just as a real
    // loss would.
    for (const phone of this.phones) if (phone.did === did) phone.socket.terminate()
  }

  mute(did: string, isMuted = true) {
    for (const phone of this.phones) if (phone.did === did) phone.isMuted = isMuted
  }

  /** A room is over for somebody, or with `did` left out for everybody. */
  end(code: string, reason: RoomEnd, did?: string) {
    const room = this.all.get(code)
    if (!room) return
    for (const phone of this.phonesIn(room)) {
      if (did && phone.did !== did) continue
      this.dismiss(phone, reason)
    }
    // The dismissed phones have lost their room by now, so changed reaches only those who stay.
    // Putting one of three guests out leaves two who are told; putting out the last deletes the
    // room.
    room.guests = did ? room.guests.filter(guest => guest.did !== did) : []
    if (room.guests.length) this.changed(room)
    else this.all.delete(code)
  }

  close() {
    clearInterval(this.look)
    for (const {socket} of this.phones) socket.terminate()
    this.sockets.close()
  }

  private begin(host: string, game: string, isPublic: boolean): Room {
    const code = Array.from({length: 6}, () => LETTERS[randomInt(LETTERS.length)]).join('')
    // The host is the first guest and has no team yet. Version 3 is the lowest in which handle
    // lets a host kick.
    const room: Room = {code, game, v: 3, host, isPublic, guests: [{did: host, team: null}]}
    this.all.set(code, room)
    return room
  }

  /**
   * Gives a fresh array, so callers can dismiss phones while they loop over it.
   */
  private phonesIn = (room: Room) => [...this.phones].filter(phone => phone.room === room)

  private changed(room: Room) {
    for (const phone of this.phonesIn(room)) this.tellRoom(phone, room)
  }

  private tellRoom(phone: Phone, room: Room) {
    if (!this.holdsAnswers) say(phone, {t: 'room', me: phone.did, room: this.view(room)})
  }

  /** A phone hears why it is out. */
  private dismiss(phone: Phone, reason: RoomEnd) {
    // Cleared before the socket closes, so that the close handler finds no room and doesn't mark
    // the guest as away. That matters in join, where the old phone is dismissed while the same
    // person stays in on a new one.
    phone.room = undefined
    say(phone, {t: 'end', reason})
    phone.socket.close()
  }

  private serve(socket: WebSocket, did: string) {
    const phone: Phone = {did, socket, heard: []}
    this.phones.add(phone)
    socket.on('close', () => {
      this.phones.delete(phone)
      const {room} = phone
      // The phone is already out of the set here, so only another line of the same person in this
      // room keeps them from being marked away.
      if (!room || this.phonesIn(room).some(other => other.did === did)) return
      const guest = room.guests.find(one => one.did === did)
      if (guest) guest.awaySince = Date.now()
      this.changed(room)
    })
    socket.on('message', data => {
      if (phone.isMuted) return
      const now = Date.now()
      // A sliding window of one second that includes this message. The twenty-first within it gets
      // the phone dismissed, and messages that turn out to be unreadable count too.
      phone.heard = [...phone.heard.filter(at => now - at < 1000), now]
      if (phone.heard.length > MESSAGES_A_SECOND) return this.dismiss(phone, 'limit')
      try {
        const message: unknown = JSON.parse(String(data))
        if (isRecord(message) && typeof message.t === 'string')
          this.handle(phone, message as Message)
      } catch {
        // No message.
      }
    })
  }

  private handle(phone: Phone, message: Message) {
    const {t, data, to} = message
    // Ping, create and join work without a room; whatever comes after them is ignored from a phone
    // that is in none.
    if (t === 'ping') return say(phone, {t: 'pong'})
    if (t === 'create') return this.create(phone, message)
    if (t === 'join') return this.join(phone, this.all.get(String(message.code)))
    const {room} = phone
    if (!room) return
    const isHost = room.host === phone.did
    const someone = room.guests.find(({did}) => did === message.did)
    switch (t) {
      case 'leave':
        // Cleared first, so the one who leaves isn't told about the room again. When it is the
        // host, the others hear 'closed' and this phone keeps its line.
        phone.room = undefined
        return this.leave(room, phone.did)
      case 'team':
        if (!isHost || !someone) return
        // Anything but 0 or 1 takes the guest out of both teams.
        someone.team = message.team === 0 || message.team === 1 ? message.team : null
        return this.changed(room)
      case 'kick':
        // Rooms below version 3 ignore a kick, and a host can't kick themselves.
        if (isHost && room.v >= 3 && someone && someone.did !== phone.did) {
          this.end(room.code, 'kicked', someone.did)
        }
        return
      case 'game':
      case 'rtc': {
        // An 'rtc' message must name its receiver, while 'game' without one goes to everybody else
        // in the room.
        if (t === 'rtc' && typeof to !== 'string') return
        if (t === 'game' && isHost && to === undefined) room.told = data
        for (const other of this.phonesIn(room)) {
          if (other !== phone && (to === undefined || other.did === to)) {
            say(other, {t, from: phone.did, data})
          }
        }
      }
    }
  }

  private create(phone: Phone, {game, requestKey, public: isPublic}: Message) {
    const key = `${phone.did} ${requestKey}`
    // The old room is reused only while it still stands. Once it is deleted the lookup finds
    // nothing, and the same key makes a new room and is pointed at that. Without a requestKey
    // nothing is stored.
    const before = this.all.get(this.made.get(key) ?? '')
    const room = before ?? this.begin(phone.did, String(game ?? 'sig'), isPublic === true)
    if (requestKey) this.made.set(key, room.code)
    this.join(phone, room)
  }

  private join(phone: Phone, room: Room | undefined) {
    if (!room) return this.dismiss(phone, 'gone')
    const guest = room.guests.find(({did}) => did === phone.did)
    // Only newcomers are held to the limit: with eight guests a ninth is turned away, but one of
    // the eight can come back.
    if (!guest && room.guests.length >= PLACES) return this.dismiss(phone, 'full')
    // One phone per person in a room, and the newest wins. The older one goes before phone.room is
    // set and the room is sent round.
    for (const other of this.phonesIn(room)) {
      if (other.did === phone.did && other !== phone) this.dismiss(other, 'elsewhere')
    }
    if (guest) guest.awaySince = undefined
    else room.guests.push({did: phone.did, team: null})
    phone.room = room
    phone.cameAt = Date.now()
    this.changed(room)
  }

  private leave(room: Room, did: string) {
    // The host can't leave a room behind: it closes for everybody.
    if (did === room.host) return this.end(room.code, 'closed')
    room.guests = room.guests.filter(guest => guest.did !== did)
    this.changed(room)
  }

  /** Nobody is there who could give a seat, so the room closes for who has come. */
  private closeBefore({code, host}: Room) {
    if ([...this.phones].some(({did, room}) => did === host && room?.code === code)) return
    for (const {did, room, cameAt = Date.now()} of [...this.phones]) {
      // A phone without cameAt counts as just come. Since tidy looks once a second, a guest is
      // sent off about ten to eleven seconds after joining.
      const isWaiting = room?.code === code && did !== host && Date.now() - cameAt > HOSTLESS_MS
      if (isWaiting) this.end(code, 'closed', did)
    }
  }

  /** Whoever stays away is out, and a room goes with its host. */
  private tidy() {
    for (const room of this.all.values()) {
      if (room.isSeeded) {
        if (HOSTLESS.includes(room.code)) this.closeBefore(room)
        continue
      }
      // Loops over a copy, as ending or leaving changes the guests on the way.
      for (const {did, awaySince} of [...room.guests]) {
        if (!awaySince || Date.now() - awaySince < this.awayLimitMs) continue
        if (did === room.host) this.end(room.code, 'gone')
        else this.leave(room, did)
      }
    }
  }
}

function say({socket, isMuted}: Phone, message: object) {
  // A message for a muted or closing line is dropped, not kept for later.
  if (!isMuted && socket.readyState === socket.OPEN) socket.send(JSON.stringify(message))
}

/**
 * Seeded rooms that visitors are sent out of when the host has no phone in them.
 */
const HOSTLESS = ['DUNE55', 'SAND24']

function seeded(): Room[] {
  const room = (code: string, v: number, ...names: string[]): Room => {
    const dids = names.map(didOf)
    const guests = dids.map((did): Guest => ({did, team: null}))
    return {code, game: 'sig', v, host: dids[0], isPublic: true, guests, isSeeded: true}
  }
  // At version 2 a kick does nothing here. The first name is the host, whose name the view leaves
  // empty.
  const nameless = room('DUNE55', 2, 'sami', 'omar')
  nameless.guests[0].isNameless = true
  return [nameless, room('SAND24', 3, 'mehdi', 'leila', 'ilyas')]
}

export const roomsOf = perWorld(world => new Rooms(world))
