import {randomUUID} from 'node:crypto'
import type {ChatMember, Receipt, WireEmbed} from '@/lib/messages/api/types'
import {uuidOf} from '../../world/ids'

type Role = NonNullable<ChatMember['role']>

/** A message as it is kept. Readers get its files under addresses of their own. */
export type Message = {
  id: string
  conversationId: string
  did: string
  text: string
  embed: WireEmbed | null
  replyToId?: string
  isForwarded?: boolean
  editedAt?: string
  createdAt: string
  deletedAt?: string
  reactions: Record<string, string[]>
  receipts: Receipt[]
  clientId?: string
  /** Kept as the first version did: the embed's data as text, its address without a host. */
  isEarly?: boolean
}

/** What somebody says; everything else is the service's. */
export type Said = Partial<
  Pick<Message, 'text' | 'embed' | 'replyToId' | 'isForwarded' | 'clientId' | 'createdAt'>
>

/** What one member sees of a conversation. */
type Seat = {
  role: Role
  accepted: boolean
  /** Gone from the list until somebody writes again. */
  left: boolean
  isPinned: boolean
  isArchived: boolean
  isMuted: boolean
  /** How many messages are older than the member's time here, or were deleted with the conversation. */
  before: number
  /** How many messages there were when the member last read them. */
  read: number
  /** Deleted for this member alone. */
  hidden: Set<string>
}

export type Conversation = {
  id: string
  type: 'direct' | 'group'
  name?: string
  description?: string
  /** A file's address. */
  avatar?: string
  /** By DID, in the order in which they came. */
  seats: Map<string, Seat>
  /** Those who left the group, or were removed. */
  former: Set<string>
  messages: Message[]
  /** The network's conversation between the same people. */
  networkId?: string
}

export const newSeat = (more: Partial<Seat> = {}): Seat => ({
  role: 'member',
  accepted: true,
  left: false,
  isPinned: false,
  isArchived: false,
  isMuted: false,
  before: 0,
  read: 0,
  hidden: new Set(),
  ...more,
})

/** The address of the conversation between two people: the same at every start. */
export const idBetween = (members: string[]) =>
  uuidOf(`between ${[...new Set(members)].sort().join()}`)

/** The conversations of the own chat service. */
export class Conversations {
  /** `hears` says whether somebody wants to read what another one writes in a group. */
  constructor(private readonly hears: (did: string, by: string) => boolean) {}

  private readonly all = new Map<string, Conversation>()
  private readonly places = new Map<string, Conversation>()

  get(id: string) {
    return this.all.get(id)
  }

  /** The message with its conversation. */
  find(messageId: string) {
    const conversation = this.places.get(messageId)
    const message = conversation?.messages.find(({id}) => id === messageId)
    return conversation && message && {conversation, message}
  }

  /** All that a member's list shows, the newest first. */
  of(did: string) {
    const lastAt = ({messages}: Conversation) => messages.at(-1)?.createdAt ?? ''
    return [...this.all.values()]
      .filter(one => one.seats.get(did)?.left === false && this.seen(one, did).length)
      .sort((a, b) => (lastAt(a) < lastAt(b) ? 1 : -1))
  }

  between(members: string[]) {
    return this.all.get(idBetween(members))
  }

  beginBetween(members: string[]): Conversation {
    const id = idBetween(members)
    const seats = new Map(members.map(did => [did, newSeat()]))
    return this.add({id, type: 'direct', seats, former: new Set(), messages: []})
  }

  beginGroup(
    admin: string,
    members: string[],
    {id = randomUUID(), ...about}: Pick<Conversation, 'name' | 'description'> & {id?: string},
  ): Conversation {
    const seats = new Map([admin, ...members].map(did => [did, newSeat()]))
    seats.set(admin, newSeat({role: 'admin'}))
    return this.add({...about, id, type: 'group', seats, former: new Set(), messages: []})
  }

  say(conversation: Conversation, did: string, {createdAt, ...said}: Said): Message {
    const {messages, seats} = conversation
    const message: Message = {
      id: randomUUID(),
      conversationId: conversation.id,
      did,
      text: '',
      embed: null,
      reactions: {},
      receipts: [],
      ...said,
      createdAt: createdAt ?? this.now(conversation),
    }
    messages.push(message)
    this.places.set(message.id, conversation)
    for (const seat of seats.values()) seat.left = false
    const seat = seats.get(did)
    if (seat) seat.accepted = true
    // Nobody has to read what they said themselves.
    if (seat?.read === messages.length - 1) seat.read++
    return message
  }

  /** A line about the group itself. */
  note(conversation: Conversation, did: string, data: {action: string} & Record<string, unknown>) {
    return this.say(conversation, did, {embed: {type: 'system', data: {...data, actorDid: did}}})
  }

  /** The messages that a member may read, in the order of time. */
  seen(conversation: Conversation, did: string) {
    const {before = Number.POSITIVE_INFINITY} = conversation.seats.get(did) ?? {}
    return conversation.messages.slice(before).filter(one => this.shows(conversation, one, did))
  }

  /** Lines about a group itself are for everybody. */
  shows({type, seats}: Conversation, {id, did: by, embed}: Message, did: string) {
    if (seats.get(did)?.hidden.has(id)) return false
    return type === 'direct' || embed?.type === 'system' || by === did || this.hears(did, by)
  }

  unread(conversation: Conversation, did: string) {
    const {read = 0} = conversation.seats.get(did) ?? {}
    const isNew = new Set(conversation.messages.slice(read))
    return this.seen(conversation, did).filter(
      one => isNew.has(one) && one.did !== did && !one.deletedAt && one.embed?.type !== 'system',
    ).length
  }

  /** Everything up to a message, or to the last one. `isTold` leaves a receipt for the senders. */
  read(conversation: Conversation, did: string, until: string | undefined, isTold: boolean) {
    const {messages, seats} = conversation
    const seat = seats.get(did)
    const count = until ? messages.findIndex(({id}) => id === until) + 1 : messages.length
    if (!seat || count <= seat.read) return
    const readAt = new Date().toISOString()
    if (isTold) {
      for (const {did: by, receipts} of messages.slice(seat.read, count)) {
        if (by !== did) receipts.push({did, readAt})
      }
    }
    seat.read = count
    return readAt
  }

  /** No two messages of a conversation have the same time. */
  private now({messages}: Conversation) {
    const last = messages.at(-1)?.createdAt
    return new Date(Math.max(Date.now(), last ? Date.parse(last) + 1 : 0)).toISOString()
  }

  private add(conversation: Conversation) {
    this.all.set(conversation.id, conversation)
    return conversation
  }
}
