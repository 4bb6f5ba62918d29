/*
 * Keeps the conversations in memory, with a seat for what differs from member to member and a log
 * of changes for each DID. The constructor replays the seeded chats through between and say, the
 * same path that live messages take. Revs come from nextTid and sort as strings by time, and they
 * order messages, conversations, read marks and the log. Saying something does not write to the
 * log: the caller does that afterwards.
 */
import {nextTid} from '@/atproto/ids/tid'
import type {LogEntry, MessageInput, ReactionView} from '@/atproto/lexicon/chat'
import {type Line, NETWORK_CHATS} from '../world/chats/network'
import {didOf} from '../world/identities'
import {fileCid} from '../world/ids'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'

export type Message = {
  id: string
  rev: string
  did: string
  input: MessageInput
  reactions: ReactionView[]
  sentAt: string
}

/** What one member sees of a conversation. */
type Seat = {
  /**
   * False makes the conversation a request for this member, until they accept it or write in it.
   */
  accepted: boolean
  muted: boolean
  left: boolean
  /** What was said by then went with the conversation, when the member left it. */
  leftAt: string
  /**
   * Rev of the last message read. The empty string sorts before any rev, so everything from others
   * is unread.
   */
  readUntil: string
  hidden: Set<string>
}

export type Convo = {
  id: string
  rev: string
  /**
   * Sorted and without duplicates, which lets find compare them as one joined string.
   */
  members: string[]
  messages: Message[]
  seats: Map<string, Seat>
}

const HOUR = 3600_000

export const convosOf = perWorld(world => new Convos(world))

type Listener = (convo: Convo, message: Message) => void

export class Convos {
  private readonly follows: World['network']['follows']
  private readonly all = new Map<string, Convo>()
  private readonly logs = new Map<string, LogEntry[]>()
  private readonly listeners: Listener[] = []

  constructor(world: World) {
    this.follows = world.network.follows
    const last = (lines: Line[]) => lines[lines.length - 1][1]
    // A line holds how many hours ago it was said, so the chat that has been quiet longest is
    // replayed first. Revs are given out during the replay, and the most recent chat must get the
    // highest.
    const chats = NETWORK_CHATS.toSorted((a, b) => last(b.lines) - last(a.lines))
    for (const {with: other, of = 'amina', lines} of chats) {
      const dids = [didOf(other), didOf(of)]
      const isAccepted =
        lines.some(([by]) => by === of) || Boolean(world.network.follows.get(dids[1], dids[0]))
      const convo = this.between(dids)
      for (const [by, ago, text] of lines) {
        const sentAt = new Date(Date.now() - ago * HOUR).toISOString()
        this.say(convo, didOf(by), {text}, sentAt)
      }
      // Set after the replay, because say changes the seat of whoever speaks. The owner has read
      // up to their own last line, so what the other said after it is unread.
      const seat = this.seat(convo, dids[1])
      seat.accepted = isAccepted
      seat.readUntil = convo.messages.findLast(({did}) => did === dids[1])?.rev ?? ''
    }
  }

  /** Told of every new message. */
  watch(listener: Listener) {
    this.listeners.push(listener)
  }

  get(id: string) {
    return this.all.get(id)
  }

  /** The conversation of exactly these people. */
  find(dids: string[]): Convo | undefined {
    const members = [...new Set(dids)].sort().join()
    return [...this.all.values()].find(one => one.members.join() === members)
  }

  of(did: string) {
    return [...this.all.values()]
      .filter(convo => convo.members.includes(did) && !this.seat(convo, did).left)
      .sort((a, b) => (a.rev < b.rev ? 1 : -1))
  }

  /** The same, begun when there is none. Whoever does not follow the one who opens it gets a request. */
  between(dids: string[], by?: string): Convo {
    const found = this.find(dids)
    if (found) {
      // Nobody has asked for anything yet.
      if (by && !found.messages.length) this.seat(found, by).accepted = true
      return found
    }
    const members = [...new Set(dids)].sort()
    const convo = {
      id: fileCid(members.join()).slice(-16),
      rev: nextTid(),
      members,
      messages: [],
      seats: new Map(),
    }
    this.all.set(convo.id, convo)
    if (!by) return convo
    for (const did of members) {
      // If Sami follows Hind, what Hind opens is accepted for Sami at once; from anyone else it
      // begins as a request.
      this.seat(convo, did).accepted = did === by || Boolean(this.follows.get(did, by))
    }
    return convo
  }

  seat(convo: Convo, did: string): Seat {
    const seat = convo.seats.get(did) ?? {
      accepted: true,
      muted: false,
      left: false,
      leftAt: '',
      readUntil: '',
      hidden: new Set(),
    }
    convo.seats.set(did, seat)
    return seat
  }

  say(convo: Convo, did: string, input: MessageInput, sentAt = new Date().toISOString()): Message {
    // The message and the conversation share this rev, so the conversation moves to the top of the
    // list.
    const rev = this.touch(convo)
    const message = {id: nextTid(), rev, did, input, reactions: [], sentAt}
    convo.messages.push(message)
    const seat = this.seat(convo, did)
    seat.accepted = true
    seat.readUntil = rev
    // A new message brings the conversation back to those who left. Their leftAt stays, so the
    // older messages remain hidden from them.
    for (const member of convo.members) this.seat(convo, member).left = false
    for (const listener of this.listeners) listener(convo, message)
    return message
  }

  unread(convo: Convo, did: string) {
    const {readUntil} = this.seat(convo, did)
    return convo.messages.filter(one => one.did !== did && one.rev > readUntil).length
  }

  touch(convo: Convo) {
    convo.rev = nextTid()
    return convo.rev
  }

  /** Every change is kept for each member, who asks for what is new. */
  log(convo: Convo, entry: LogEntry, to = convo.members) {
    for (const did of to) this.logs.set(did, [...(this.logs.get(did) ?? []), entry])
  }

  logSince(did: string, cursor: string) {
    // Strictly later, so the entry that the cursor came from is not sent twice.
    return (this.logs.get(did) ?? []).filter(({rev}) => rev > cursor)
  }
}
