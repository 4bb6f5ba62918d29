import {randomInt} from 'node:crypto'
import type {IncomingMessage} from 'node:http'
import type {Duplex} from 'node:stream'
import type {WebSocket} from 'ws'
import {THROWS} from '@/lib/mariass/table'
import type {MariassAction, MariassRules} from '@/lib/mariass/types'
import {personOf} from '../../backend/commerce/views'
import {isRecord} from '../../http/fields'
import {WebSocketServer} from '../../http/ws'
import {didOf} from '../../world/identities'
import {perWorld} from '../../world/per-world'
import type {World} from '../../world/world'
import {chipsOf, STAKES} from '../chips'
import {whoDials} from '../door'
import {type Around, MariassTable, type Opening, Refusal} from './table'

type Message = {t: string; [field: string]: unknown}

/** No letter and no digit that could be another one. */
const SIGNS = 'ACDEFHJKLMNPQRTUVWXY34679'
const EMPTY_MS = 60_000
const LOOK_EVERY_MS = 1000
const ACTS_A_SECOND = 5

class Phone {
  code: string | undefined
  acts: number[] = []

  constructor(
    readonly did: string,
    readonly socket: WebSocket,
    private readonly world: World,
  ) {}

  say(message: object) {
    if (this.socket.readyState === this.socket.OPEN) this.socket.send(this.world.written(message))
  }
}

/** The service of the Mariass tables. */
class MariassTables implements Around {
  readonly all = new Map<string, MariassTable>()
  pace = 1
  nextSeed: number | undefined
  /** What the next message is refused with, whatever it says. */
  nextRefusal: string | undefined
  /** The next table that is opened is never told of: its phone has to ask again. */
  losesAnswer = false
  private readonly phones = new Set<Phone>()
  /** The table that each request opened. */
  private readonly opened = new Map<string, string>()
  private readonly sockets = new WebSocketServer({noServer: true})
  private readonly look = setInterval(() => this.tidy(), LOOK_EVERY_MS)

  constructor(private readonly world: World) {
    this.look.unref()
    this.seed()
  }

  person = (did: string) => {
    const {displayName, handle, avatar} = personOf(this.world, did)
    return {did, name: displayName || handle, avatar}
  }
  isHere = (code: string, did: string) => this.phonesAt(code).some(phone => phone.did === did)
  phonesAt = (code: string) => [...this.phones].filter(phone => phone.code === code)
  take = (did: string, chips: number) => chipsOf(this.world).move(did, -chips, 'stake')
  give = (did: string, chips: number) => void chipsOf(this.world).move(did, chips, 'stake')
  onOver = () => {}

  tableOf = (did: string) =>
    [...this.all.values()].find(table => table.phase !== 'over' && table.seatOf(did) >= 0)

  upgrade = (request: IncomingMessage, socket: Duplex, head: Buffer) => {
    const did = whoDials(this.world, request, socket)
    if (!did) return
    this.sockets.handleUpgrade(request, socket, head, open =>
      this.welcome(new Phone(did, open, this.world)),
    )
  }

  private welcome(phone: Phone) {
    const {did, socket} = phone
    for (const other of this.phones) {
      if (other.did !== did) continue
      this.phones.delete(other)
      other.say({t: 'left', reason: 'elsewhere'})
      other.socket.close(4001)
    }
    this.phones.add(phone)
    socket.on('message', data => this.read(phone, String(data)))
    socket.on('close', () => {
      if (this.phones.delete(phone) && phone.code) this.all.get(phone.code)?.presence()
    })
    phone.say({t: 'welcome', me: {did}})
    const seated = this.tableOf(did)
    if (!seated) return
    // Who comes in person no longer sits in the world's own tables.
    if (seated.isSeeded && seated.isFigure(did)) return seated.leave(did)
    phone.code = seated.code
    seated.greet(phone)
    seated.presence()
  }

  private read(phone: Phone, text: string) {
    let message: unknown
    try {
      message = JSON.parse(text)
    } catch {
      return
    }
    if (!isRecord(message) || typeof message.t !== 'string') return
    try {
      if (this.nextRefusal && message.t !== 'ping') {
        const code = this.nextRefusal
        this.nextRefusal = undefined
        throw new Refusal(code, typeof message.seq === 'number' ? message.seq : undefined)
      }
      this.handle(phone, message as Message)
    } catch (error) {
      if (!(error instanceof Refusal)) throw error
      phone.say({t: 'error', code: error.code, message: '', seq: error.seq})
    }
  }

  private handle(phone: Phone, message: Message) {
    const {did} = phone
    switch (message.t) {
      case 'ping':
        return phone.say({t: 'pong'})
      case 'quick':
      case 'create':
        return this.open(phone, message)
      case 'join':
      case 'watch': {
        const table = this.all.get(String(message.code).toUpperCase())
        if (!table || (table.phase === 'over' && table.seatOf(did) < 0)) {
          throw new Refusal('no_table')
        }
        // Whoever a place is kept for has come to take it.
        const isAwaited = table.places.some(place => place.held === did)
        if (message.t === 'join' || isAwaited) table.join(did)
        return this.enter(phone, table)
      }
    }
    const table = phone.code ? this.all.get(phone.code) : undefined
    if (!table) throw new Refusal('no_table')
    this.atTable(phone, table, message)
  }

  /** The same request opens one table, however often it comes. */
  private open(phone: Phone, {t, requestKey, ...asked}: Message) {
    const {did} = phone
    const key = `${did} ${requestKey}`
    const live = typeof asked.live === 'string' ? asked.live : undefined
    const before = typeof requestKey === 'string' ? this.opened.get(key) : undefined
    // A live has its own table, wherever its host still sits.
    const seated = live ? undefined : this.tableOf(did)
    const known = (before && this.all.get(before)) || seated
    if (known) {
      if (known.seatOf(did) < 0) known.join(did)
      return this.enter(phone, known)
    }
    const stake = STAKES.includes(Number(asked.stake)) ? Number(asked.stake) : 0
    if (stake > chipsOf(this.world).chestOf(did).chips) throw new Refusal('no_chips')
    const table =
      (live && this.ofLive(live)) ||
      (t === 'quick' ? this.waitingFor(asked.mode, stake) : undefined) ||
      this.make(readRules(t === 'quick' ? {mode: asked.mode} : asked.rules), {
        stake,
        live,
        isPrivate: t === 'create' && asked.private === true,
        ...(t === 'create' && {owner: did, name: String(asked.name ?? '').slice(0, 40)}),
      })
    if (requestKey) this.opened.set(key, table.code)
    table.join(did)
    if (this.losesAnswer) {
      this.losesAnswer = false
      return phone.socket.terminate()
    }
    this.enter(phone, table)
  }

  ofLive = (live: string) => [...this.all.values()].find(table => table.opening.live === live)

  private waitingFor = (mode: unknown, stake: number) =>
    [...this.all.values()].find(({phase, opening, rules, places}) => {
      const isOpen = phase === 'waiting' && !opening.isPrivate && (opening.stake ?? 0) === stake
      return isOpen && rules.mode === mode && places.some(place => !place.did && !place.held)
    })

  private make(rules: Partial<MariassRules>, opening: Opening, code = newCode()) {
    const table = new MariassTable(code, rules, opening, this)
    this.all.set(code, table)
    return table
  }

  private enter(phone: Phone, table: MariassTable) {
    for (const other of this.all.values()) if (other !== table) other.leave(phone.did)
    phone.code = table.code
    table.greet(phone)
    table.presence()
    if (!table.opening.owner) table.goOn()
  }

  private atTable(phone: Phone, table: MariassTable, message: Message) {
    const {did} = phone
    const {isPrivate, owner} = table.opening
    if (['start', 'seat'].includes(message.t) && owner !== did) throw new Refusal('not_owner')
    switch (message.t) {
      case 'act': {
        const seq = Number(message.seq)
        const now = Date.now()
        phone.acts = [...phone.acts.filter(at => now - at < 1000), now]
        if (phone.acts.length > ACTS_A_SECOND) throw new Refusal('rate_limited', seq)
        if (!isRecord(message.action)) throw new Refusal('internal', seq)
        return table.act(did, message.action as MariassAction, seq)
      }
      case 'start':
        return table.start()
      case 'seat':
        table.hold(Number(message.seat), String(message.did))
        // Whoever is there sits down at once.
        for (const one of this.phonesAt(table.code)) {
          if (one.did !== message.did) continue
          table.join(one.did)
          table.greet(one)
        }
        return table.changed()
      case 'sit':
        table.join(did, Number(message.seat))
        table.greet(phone)
        return table.presence()
      case 'leave':
        phone.code = undefined
        table.leave(did)
        return phone.say({t: 'left', reason: 'left'})
      case 'say': {
        const {kind, value, to} = message
        const seat = table.seatOf(did)
        if (kind !== 'throw' || !THROWS.includes(value as (typeof THROWS)[number])) return
        return table.tell({t: 'said', from: did, seat: seat < 0 ? null : seat, kind, value, to})
      }
      case 'mic':
        return isPrivate && table.tell({t: 'mic', did, on: message.on === true})
      case 'rtc': {
        const other = this.phonesAt(table.code).find(one => one.did === message.to)
        return other?.say({t: 'rtc', from: did, data: message.data})
      }
    }
  }

  private tidy() {
    const now = Date.now()
    for (const table of this.all.values()) {
      if (table.isSeeded || this.phonesAt(table.code).length > 0) {
        table.emptySince = undefined
        continue
      }
      table.emptySince ??= now
      if (now - table.emptySince > EMPTY_MS * this.pace) this.shut(table.code)
    }
  }

  // For tests

  cut(did: string) {
    for (const phone of this.phones) if (phone.did === did) phone.socket.terminate()
  }
  shut(code: string) {
    const table = this.all.get(code)
    if (!table) return
    for (const phone of this.phonesAt(code)) {
      phone.say({t: 'left', reason: 'closed'})
      phone.code = undefined
    }
    table.close()
    this.all.delete(code)
  }

  closeAll() {
    clearInterval(this.look)
    for (const table of this.all.values()) table.close()
    for (const {socket} of this.phones) socket.terminate()
    this.sockets.close()
  }

  /** Tables that are there already. */
  private seed() {
    const table = (code: string, name: string, ...names: (string | undefined)[]) => {
      const made = this.make({mode: 'billet', target: 101}, {name}, code)
      made.isSeeded = true
      for (const [seat, who] of names.entries()) {
        made.places[seat] = who === 'house' ? {house: true} : who ? {did: didOf(who)} : {}
      }
      return made
    }
    table('KILN44', 'The loser makes tea', 'khadija', 'hafsa')
    table('MINT42', '', 'salma', undefined, 'house')
    table('TEA34', 'Youssef’s corner', 'youssef')
    table('SALT77', 'Thursday, table 14', 'leila', 'omar', 'soukaina', 'driss').phase = 'playing'
    table('RUG67', 'After dinner', 'riad', 'anas', 'house', 'nour').phase = 'playing'
    table('OLD49', 'Yesterday', 'amina', 'youssef').phase = 'over'
  }
}

function readRules(asked: unknown): Partial<MariassRules> {
  const {mode, target, emji, sleepCard, teisEndsMatch} = isRecord(asked) ? asked : {}
  const flags = {emji, sleepCard, teisEndsMatch}
  return {
    mode: mode === 'turnike' ? 'turnike' : 'billet',
    target: typeof target === 'number' && target >= 51 && target <= 1000 ? target : 101,
    ...Object.fromEntries(Object.entries(flags).filter(([, value]) => typeof value === 'boolean')),
  }
}

const newCode = () => Array.from({length: 5}, () => SIGNS[randomInt(SIGNS.length)]).join('')

export const mariassTablesOf = perWorld(world => new MariassTables(world))
