/*
 * Runs the online tables: who is connected, who is at which table, invites and records. A socket
 * message goes from read through the pace check to handle, which either brings the phone to a
 * table with enter or passes the message to atTable. A Refusal thrown on that path goes back to
 * the phone as an error, while methods behind HTTP routes throw BackendError. Tables know their
 * people and each phone carries the code of its table, so both sides must be changed together. A
 * timer closes tables that have had no phone for a while.
 */
import {randomInt, randomUUID} from 'node:crypto'
import type {IncomingMessage} from 'node:http'
import type {Duplex} from 'node:stream'
import {SIG_INVITE_TTL_MS} from '@/lib/voz/engine/protocol'
import type {SigAction, Team} from '@/lib/voz/engine/types'
import type {SigInvite} from '@/lib/voz/table/invite'
import type {SigPerson} from '@/lib/voz/table/record'
import {Viewer} from '../../appview/viewer'
import {personOf} from '../../backend/commerce/views'
import {BackendError} from '../../http/errors'
import {isRecord} from '../../http/fields'
import {WebSocketServer} from '../../http/ws'
import {didOf} from '../../world/identities'
import {perWorld} from '../../world/per-world'
import type {World} from '../../world/world'
import {whoDials} from '../door'
import {SigPhone} from './phones'
import {type Around, Refusal, SigTable} from './table'

type Message = {t: string; [field: string]: unknown}

const LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ'
const LOOK_EVERY_MS = 1000
const EMPTY_MS = 60_000
const MESSAGES_A_SECOND = 20
const SAYS_A_SECOND = 2
const INVITES_AT_ONCE = 8

interface SigRecord {
  played: number
  won: number
  points: number
  kills: number
  sigs: number
  donkeys: number
}

/** The service of the online tables. */
class SigTables implements Around {
  /**
   * Keyed by the upper-case code.
   */
  readonly all = new Map<string, SigTable>()
  readonly invites = new Map<string, SigInvite>()
  readonly records = new Map<string, SigRecord>()
  private readonly phones = new Set<SigPhone>()
  /**
   * Kept by person and not dropped with the phone, so capsOf can still answer after a line is
   * lost.
   */
  private readonly caps = new Map<string, readonly string[]>()
  /**
   * Invites already made, by sender and request key.
   */
  private readonly made = new Map<string, SigInvite[]>()
  private readonly sockets = new WebSocketServer({noServer: true})
  private readonly look = setInterval(() => this.tidy(), LOOK_EVERY_MS)
  /**
   * Scales the waiting time for empty tables: 0.01 turns 60 seconds into 600 ms.
   */
  pace = 1
  nextSeed: number | undefined
  /** What the next message of a phone is answered with, whatever it says. */
  nextRefusal: string | undefined
  /** How many of the next phones are turned away at the door. */
  refusals = 0

  constructor(private readonly world: World) {
    this.look.unref()
    // Runs after the fields are set up, because it opens tables and writes records through them.
    seed(this)
  }

  person = (did: string): SigPerson => {
    const {displayName, handle, avatar} = personOf(this.world, did)
    return {did, name: displayName || handle, avatar: avatar ?? null}
  }
  /**
   * The fallback serves people who have never said hello, such as the seeded ones. An empty list
   * that was announced stays empty.
   */
  capsOf = (did: string) => this.caps.get(did) ?? ['edition-2', 'universal', 'oct-31']
  phonesAt = (code: string) => [...this.phones].filter(phone => phone.code === code)
  /**
   * A seat is enough, so seeded people count as on without any phone.
   */
  isOn = (did: string) =>
    [...this.phones].some(phone => phone.did === did) ||
    [...this.all.values()].some(table => table.seatOf(did) >= 0)
  tableOf = (did: string) => [...this.all.values()].find(table => table.hasSeated(did))

  /**
   * For callers that answer over HTTP. The socket path looks in `all` itself and throws a Refusal,
   * which read can send back.
   */
  get(code: string) {
    const table = this.all.get(code.toUpperCase())
    if (!table) throw new BackendError(404, 'There is no such table', 'NOT_FOUND')
    return table
  }

  /**
   * Of `more` only rules and sides are used. The table is named after its owner, or has an empty
   * name without one, and callers that want another name set it afterwards.
   */
  open(isPrivate: boolean, owner: string | null, more: Partial<SigTable> = {}, code = newCode()) {
    const table = new SigTable(code, isPrivate, this, more.rules, more.sides)
    Object.assign(table, {owner, name: owner ? this.person(owner).name : ''})
    this.all.set(table.code, table)
    return table
  }

  onResult(table: SigTable, winner: Team | null) {
    for (const {person, team} of table.seats) {
      // Seats without a person earn nobody anything. In a two against two won by team 0, all four
      // get a match more, and the two winners one win and 3 points each.
      if (!person) continue
      const record = this.recordOf(person.did)
      record.played++
      if (team === winner) Object.assign(record, {won: record.won + 1, points: record.points + 3})
    }
  }

  recordOf(did: string): SigRecord {
    const found = this.records.get(did) ?? {
      played: 0,
      won: 0,
      points: 0,
      kills: 0,
      sigs: 0,
      donkeys: 0,
    }
    // Stored at once, so the returned object is the live record, and onResult can change it in
    // place.
    this.records.set(did, found)
    return found
  }

  rankOf(did: string) {
    const {points} = this.recordOf(did)
    // One more than the number of people with more points, so equals share a rank. In the seeded
    // records, amina's 63 points have three people above them, which makes her fourth; a second
    // person with 63 would be fourth too, and the next one sixth.
    return 1 + [...this.records.values()].filter(other => other.points > points).length
  }

  upgrade = (request: IncomingMessage, socket: Duplex, head: Buffer) => {
    const did = whoDials(this.world, request, socket, this.refusals > 0 && this.refusals-- > 0)
    if (!did) return
    this.sockets.handleUpgrade(request, socket, head, open => {
      // Runs before the new phone joins the set, so it closes only older lines of the same person.
      // Those stay in the set until their close event, when gone checks whether the person has
      // another phone at the table.
      for (const other of this.phones) if (other.did === did) other.socket.close(4001)
      const phone = new SigPhone(did, open, this.world)
      this.phones.add(phone)
      open.on('message', data => this.read(phone, String(data)))
      open.on('close', () => this.gone(phone))
    })
  }

  // For tests

  cut(did: string) {
    for (const phone of this.phones) if (phone.did === did) phone.socket.terminate()
  }
  mute(did: string, isMuted = true) {
    for (const phone of this.phones) if (phone.did === did) phone.isMuted = isMuted
  }
  /** With 4001, 4002 or 1012. */
  shut(did: string, code: number) {
    for (const phone of this.phones) if (phone.did === did) phone.socket.close(code)
  }
  restart(inMs: number) {
    for (const phone of this.phones) phone.say({t: 'restarting', inMs})
  }
  vanish(code: string) {
    // The phones are told while they still carry the code, which close takes from them.
    const table = this.all.get(code)
    if (!table) return
    table.tell({t: 'left', reason: 'closed'})
    this.close(table)
  }
  /** Somebody without a phone comes and sits down. */
  visit(did: string, code: string) {
    // No phone is tied to the table here, so this visitor doesn't keep it from counting as empty.
    const table = this.get(code)
    table.join(did)
    table.changed()
  }
  says(did: string, code: string, id: string, kind = 'emote') {
    const table = this.get(code)
    table.tell({t: 'said', from: did, seat: seatOrNull(table, did), kind, id})
  }

  closeAll() {
    clearInterval(this.look)
    for (const table of this.all.values()) table.close()
    for (const {socket} of this.phones) socket.terminate()
    this.sockets.close()
  }

  private close(table: SigTable) {
    table.close()
    this.all.delete(table.code)
    // The phones stay connected and can go to another table.
    for (const phone of this.phonesAt(table.code)) phone.code = undefined
  }

  private gone(phone: SigPhone) {
    // Taken out first, so the check below finds only other lines. The table loses the person only
    // when none of theirs is left there.
    this.phones.delete(phone)
    const table = phone.code && this.all.get(phone.code)
    if (table && !this.phonesAt(table.code).some(({did}) => did === phone.did))
      table.lose(phone.did)
  }

  private tidy() {
    const now = Date.now()
    for (const table of this.all.values()) {
      // Seeded tables stand without phones and never count as empty.
      const isEmpty = !this.phonesAt(table.code).length && !table.isSeeded
      if (!isEmpty) table.emptySince = undefined
      else {
        // Keeps the time of the first empty look. At pace 1 the table closes at the first look
        // more than 60 seconds after that, and any phone there in between starts the count anew.
        table.emptySince ??= now
        if (now - table.emptySince > EMPTY_MS * this.pace) this.close(table)
      }
    }
  }

  private read(phone: SigPhone, text: string) {
    // Comes before the pace check, so what a muted phone sends isn't counted.
    if (phone.isMuted) return
    let message: unknown
    try {
      message = JSON.parse(text)
    } catch {
      return
    }
    if (!isRecord(message) || typeof message.t !== 'string') return
    const seq = typeof message.seq === 'number' ? message.seq : undefined
    try {
      // Comes before nextRefusal, so a message over the limit doesn't use up the planned refusal.
      this.checkPace(phone)
      if (this.nextRefusal) {
        const code = this.nextRefusal
        // Cleared before the throw, so that one message is refused and no more.
        this.nextRefusal = undefined
        throw new Refusal(code, '', seq)
      }
      this.handle(phone, message as Message)
    } catch (error) {
      // Only refusals are meant for the phone; any other error goes on up.
      if (!(error instanceof Refusal)) throw error
      phone.say({t: 'error', code: error.code, message: error.message, seq: error.seq})
    }
  }

  private checkPace(phone: SigPhone) {
    const now = Date.now()
    // Counts before it checks, so refused messages fill the window too, and a phone that keeps
    // sending stays refused. The twenty-first message within a second is the first to fail, and
    // the line stays open.
    phone.heard = [...phone.heard.filter(at => now - at < 1000), now]
    if (phone.heard.length > MESSAGES_A_SECOND) throw new Refusal('rate_limited')
  }

  private handle(phone: SigPhone, message: Message) {
    const {did} = phone
    // These cases need no table. Any other kind falls through to the end, where the phone must be
    // at a table that still stands.
    switch (message.t) {
      case 'ping':
        return phone.say({t: 'pong'})
      case 'hello': {
        phone.caps = Array.isArray(message.caps) ? message.caps.map(String) : []
        this.caps.set(did, phone.caps)
        // Who comes in person no longer sits in the world's own tables.
        const figure = this.tableOf(did)
        if (figure?.isSeeded) figure.leave(did, true)
        // Asked again, because leaving a seeded table can change the answer. The code in resume
        // tells the phone where it still has a seat.
        const seated = this.tableOf(did)
        const caps = ['atyar-now', 'say-2', 'emote-2']
        return phone.say({t: 'welcome', me: this.person(did), resume: seated?.code ?? '', caps})
      }
      case 'quick':
        return this.quick(phone, message)
      case 'create': {
        const table = this.open(true, did)
        const {sides, pieces, rules, name} = message
        // Laid out before enter, so the greeting already comes from the table as it was asked for.
        table.layout({sides, pieces, rules, ...(name ? {name} : {})})
        return this.enter(phone, table)
      }
      case 'join':
      case 'watch': {
        const table = this.all.get(String(message.code).toUpperCase())
        if (!table) throw new Refusal('no_table')
        const {team} = message
        return this.enter(
          phone,
          table,
          message.t === 'watch',
          team === 0 || team === 1 ? team : undefined,
        )
      }
    }
    const table = phone.code ? this.all.get(phone.code) : undefined
    if (!table) throw new Refusal('no_table')
    this.atTable(phone, table, message)
  }

  /** Whoever wants the same plays together; after a while the house takes the free seats. */
  private quick(phone: SigPhone, {side, openStart = false}: Message) {
    const seated = this.tableOf(phone.did)
    // Somebody who has a seat is taken back to it, whatever size they ask for now.
    if (seated) return this.enter(phone, seated)
    // Brings any input into 1 to 4: 9 becomes 4, -3 becomes 1, and a missing value or text that is
    // no number becomes 1.
    const size = Math.min(4, Math.max(1, Number(side) || 1))
    const waiting = [...this.all.values()].find(
      ({isPrivate, phase, sides, rules, seats}) =>
        !isPrivate &&
        phase === 'waiting' &&
        sides[0] === size &&
        rules.openStart === openStart &&
        seats.some(({person}) => !person),
    )
    const table = waiting ?? this.open(false, null)
    if (!waiting) {
      table.layout({sides: [size, size], rules: {openStart}})
      // Only for a new table, so later arrivals don't set the wait going again.
      table.fillSoon()
    }
    this.enter(phone, table)
    // No need to wait for the house once the last free seat is taken.
    if (table.seats.every(({person}) => person)) table.start()
  }

  private enter(phone: SigPhone, table: SigTable, watches = false, team?: Team) {
    const {did} = phone
    // Nobody sits at two tables, whichever line they came by.
    for (const before of this.all.values()) {
      // The table being entered is passed over, so coming back to it doesn't give up the seat.
      // Seeded ones are left to hello.
      if (before === table || before.isSeeded) continue
      if (before.hasSeated(did) || before.watchers.has(did)) before.leave(did)
    }
    // A private table without an owner goes to the first who comes to play, not to somebody who
    // watches.
    if (table.isPrivate && !watches) table.owner ??= did
    if (watches && table.seatOf(did) < 0) table.watchers.add(did)
    else table.join(did, team)
    // Set before the greeting and the update, so that phonesAt already finds this phone.
    phone.code = table.code
    table.greet(phone)
    table.changed()
    const mine = [...this.invites.values()].filter(({code}) => code === table.code)
    phone.say({t: 'invites', invites: mine})
  }

  private atTable(phone: SigPhone, table: SigTable, message: Message) {
    const {did} = phone
    const {t} = message
    // The owner's own messages. Tables made by quick are not private and have no owner, so nobody
    // can use these there.
    if (['kick', 'seat', 'layout', 'start', 'atyar'].includes(t)) {
      if (table.owner !== did || !table.isPrivate) throw new Refusal('not_owner')
    }
    switch (t) {
      case 'act':
        return table.act(did, message.action as SigAction, Number(message.seq))
      case 'back':
        return table.back(did)
      case 'say': {
        const now = Date.now()
        // The window already holds this message and counts every kind, not just 'say'. With 20 / 2
        // = 10, a 'say' is refused when it is the eleventh message or later within a second.
        const recent = phone.heard.filter(at => now - at < 1000).length
        if (recent > MESSAGES_A_SECOND / SAYS_A_SECOND) throw new Refusal('rate_limited', 'say')
        const {kind, id} = message
        return table.tell({t: 'said', from: did, seat: seatOrNull(table, did), kind, id})
      }
      case 'mic':
        if (message.on === true) table.speaking.add(did)
        else table.speaking.delete(did)
        return table.tell({t: 'mic', did, on: message.on === true})
      case 'rtc': {
        // Looks only at this table, so nobody can reach a phone elsewhere.
        const other = this.phonesAt(table.code).find(one => one.did === message.to)
        if (!other) throw new Refusal('not_here')
        return other.say({t: 'rtc', from: did, data: message.data})
      }
      case 'leave':
        // Cleared first, so the phone no longer counts as being at the table while leave runs.
        phone.code = undefined
        return table.leave(did)
      case 'side':
        table.placeInTeam(did, message.team as Team | null)
        return table.changed()
      case 'sit':
        table.sit(did, Number(message.seat))
        // The match as seen from there.
        table.greet(phone)
        return table.changed()
      case 'seat':
        table.placeInTeam(String(message.did), message.team as Team | null)
        return table.changed()
      case 'kick': {
        const gone = String(message.did)
        if (!table.isHere(gone)) throw new Refusal('not_here')
        table.kicked.add(gone)
        table.leave(gone, true)
        // The table has dropped the person, but their phones still carry its code. Each is
        // detached and told why, and its line stays open.
        for (const other of this.phonesAt(table.code)) {
          if (other.did !== gone) continue
          other.code = undefined
          other.say({t: 'left', reason: 'kicked'})
        }
        return
      }
      case 'layout':
        table.layout(message)
        return table.changed()
      case 'start':
        return table.start()
      case 'atyar':
        return table.atyar()
    }
  }

  // Invites

  invite(from: string, code: string, dids: string[], key: string): SigInvite[] {
    // Comes before every check, so a repeated request gets the same list and makes no second set,
    // even if the sender has left the table since.
    const known = this.made.get(from + key)
    if (known) return known
    const table = this.get(code)
    if (table.seatOf(from) < 0 && !table.watchers.has(from)) {
      throw new BackendError(403, 'You are not at this table', 'NOT_SEATED')
    }
    if (dids.length > INVITES_AT_ONCE) throw new BackendError(429, 'Too many at once', 'TOO_MANY')
    const viewer = new Viewer(this.world, 'pds', from)
    // Blocked people are left out without a word as long as somebody remains: three names with one
    // blocked give two invites. Only when all are blocked does the request fail, and an empty list
    // gives an empty answer.
    const open = dids.filter(did => !viewer.isBlockedEitherWay(did))
    if (dids.length && !open.length) {
      throw new BackendError(403, 'You can’t invite them', 'BLOCKED')
    }
    const made = open.map(did => this.addInvite(from, did, table))
    this.made.set(from + key, made)
    this.tellInvites(table)
    return made
  }

  /**
   * Makes and stores one invite without any check or notice; invite does both around it, and seed
   * needs neither. Team and seat stay null when the table has nothing to offer.
   */
  addInvite(from: string, to: string, table: SigTable): SigInvite {
    const {code, name, sides} = table
    const at = Date.now()
    const {team = null, seat = null} = table.offerTo(from) ?? {}
    const invite: SigInvite = {
      id: `invite-${randomUUID()}`,
      code,
      from: this.person(from),
      to: this.person(to),
      state: 'pending',
      team,
      seat,
      at,
      expiresAt: at + SIG_INVITE_TTL_MS,
      table: {name, sides},
    }
    this.invites.set(invite.id, invite)
    return invite
  }

  answer(did: string, id: string, answer: 'accepted' | 'declined' | 'cancelled') {
    const invite = this.invites.get(id)
    // Only the sender can cancel and only the invited can accept or decline. Anybody else gets the
    // same 404 as for an unknown id.
    const by = answer === 'cancelled' ? invite?.from : invite?.to
    if (!invite || by?.did !== did) throw new BackendError(404, 'No such invite', 'NOT_FOUND')
    if (invite.state !== 'pending') throw new BackendError(409, 'It was answered', 'ANSWERED')
    // Nothing changes the state when time runs out, so an expired invite still reads 'pending' and
    // the clock decides.
    if (Date.now() >= invite.expiresAt) throw new BackendError(410, 'It is over', 'EXPIRED')
    // Accepting only records the answer. It gives no seat: the phone joins the table with a
    // message of its own.
    invite.state = answer
    const table = this.all.get(invite.code)
    if (!table) throw new BackendError(410, 'The table is gone', 'EXPIRED')
    this.tellInvites(table)
  }

  /**
   * Sends the table's whole list, answered ones included, so phones can replace what they have.
   * Invited people who aren't at the table hear nothing from here.
   */
  private tellInvites({code}: SigTable) {
    const invites = [...this.invites.values()].filter(invite => invite.code === code)
    for (const phone of this.phonesAt(code)) phone.say({t: 'invites', invites})
  }
}

/**
 * seatOf gives a negative number for people without a seat, such as watchers; phones get null.
 */
const seatOrNull = (table: SigTable, did: string) => {
  const at = table.seatOf(did)
  return at < 0 ? null : at
}

const newCode = () => Array.from({length: 4}, () => LETTERS[randomInt(LETTERS.length)]).join('')

/** Tables that are there already: some wait, one is full, one plays, one has a name in Arabic. */
/** Matches, wins, points, pieces taken, sigs, donkeys. */
const RECORDS: Record<string, [number, number, number, number, number, number]> = {
  amina: [38, 21, 63, 240, 71, 12],
  youssef: [112, 64, 192, 803, 240, 31],
  khadija: [57, 33, 99, 410, 118, 9],
  salma: [4, 1, 3, 17, 6, 2],
  riad: [9, 5, 15, 44, 13, 3],
  anas: [2, 0, 0, 5, 2, 1],
  hafsa: [1284, 702, 2106, 9120, 2544, 388],
}

function seed(tables: SigTables) {
  for (const [name, [played, won, points, kills, sigs, donkeys]] of Object.entries(RECORDS)) {
    tables.records.set(didOf(name), {played, won, points, kills, sigs, donkeys})
  }
  const table = (
    code: string,
    isPrivate: boolean,
    people: string[],
    more: {sides?: [number, number]; name?: string; plays?: boolean; watches?: string[]} = {},
  ) => {
    // The first name owns a private table.
    const [host] = people.map(didOf)
    const made = tables.open(isPrivate, isPrivate ? host : null, {sides: more.sides}, code)
    // Without this, tidy would close the table after a minute, since nobody here has a phone.
    made.isSeeded = true
    for (const name of people) made.join(didOf(name))
    for (const name of more.watches ?? []) made.watchers.add(didOf(name))
    if (more.name) made.name = more.name
    // Comes last, when everybody has sat down.
    if (more.plays) made.start()
    return made
  }
  const tea = table('TEAA', true, ['khadija'], {name: 'شاي بعد العصر', sides: [2, 2]})
  tables.addInvite(didOf('khadija'), didOf('amina'), tea)
  // Three places for two people, so this one still waits for somebody.
  table('SAND', true, ['sami', 'salma'], {sides: [1, 2]})
  table('MINT', true, ['omar', 'leila'], {name: 'Two old friends'})
  table('DUNE', true, ['hafsa', 'ilyas'], {plays: true, watches: ['driss', 'meryem']})
}

export const sigTablesOf = perWorld(world => new SigTables(world))
