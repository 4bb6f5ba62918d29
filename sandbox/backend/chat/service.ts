import type {Context} from 'hono'
import type {ChatPrivacy} from '@/lib/messages/api/types'
import {convosOf} from '../../chat/convos'
import {closedTo, privacyOf, showsPresence} from '../../chat/rules'
import type {Signed} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {World} from '../../world/world'
import {diaryOf} from '../bookings/diary'
import type {Realtime} from '../socket'
import {ownUser} from '../users'
import {type Conversation, Conversations, type Message, type Said} from './conversations'
import {ChatFiles} from './files'
import {followNetwork, twinOf} from './twins'
import {Views} from './views'

type Listener = (conversation: Conversation, message: Message) => void

/** What the path families of the own chat do in common: who may, and whom to tell. */
export class ChatService {
  readonly conversations: Conversations
  readonly files: ChatFiles
  readonly views: Views
  readonly privacy: Map<string, ChatPrivacy>
  /** Some of the seeded people are never far from their phones. */
  readonly alwaysHere = new Set<string>()
  private readonly listeners: Listener[] = []

  constructor(
    readonly world: World,
    readonly realtime: Realtime,
  ) {
    const {blocks} = world.network
    this.conversations = new Conversations((did, by) => !blocks.get(did, by))
    this.privacy = privacyOf(world)
    this.files = new ChatFiles(world, this.conversations)
    this.views = new Views(world, this.conversations, this.files)
    realtime.guardConversations((did, id) => this.conversations.get(id)?.seats.has(did) ?? false)
    realtime.onPresence(did => this.tellPresence(did))
    followNetwork(this)
  }

  /** Told of every message that somebody sends here. */
  onMessage(listener: Listener) {
    this.listeners.push(listener)
  }

  conversationOf(c: Context<Signed>, id = c.req.param('id') ?? ''): Conversation {
    const found = this.conversations.get(id)
    if (found?.seats.has(c.get('did'))) return found
    if (found?.former.has(c.get('did'))) {
      throw new BackendError(403, 'You are no longer in this group', 'NOT_A_MEMBER')
    }
    throw new BackendError(404, 'Conversation not found', 'NOT_FOUND')
  }

  /** A message that the reader may see, wherever it stands. */
  messageOf(c: Context<Signed>, id = c.req.param('messageId') ?? '') {
    const found = this.conversations.find(id)
    const isSeen =
      found && this.conversations.seen(found.conversation, c.get('did')).includes(found.message)
    if (!isSeen) throw new BackendError(404, 'Message not found', 'NOT_FOUND')
    return found
  }

  /** Finds the conversation between two, or begins it with what they said on the network. */
  between(by: string, others: string[]): Conversation {
    const members = [...new Set([by, ...others])]
    if (members.length !== 2) {
      throw new BackendError(400, 'Name one other person', 'VALIDATION_ERROR')
    }
    this.checkOwn(members)
    const found = this.conversations.between(members)
    if (found) {
      // Nobody has asked for anything yet.
      if (!found.messages.length) found.seats.get(by)!.accepted = true
      return found
    }
    const begun = this.conversations.beginBetween(members)
    const twin = convosOf(this.world).find(members)
    if (twin) twinOf(this, begun, twin)
    else {
      for (const [did, seat] of begun.seats) seat.accepted = did === by || this.knows(did, by)
    }
    return begun
  }

  checkOwn(members: string[]) {
    if (members.every(did => ownUser(this.world, did))) return
    throw new BackendError(400, 'Somebody does not use this chat', 'NOT_A_USER')
  }

  /** Stores what somebody sends and tells it to all; a repeat is answered with what is stored. */
  post(conversation: Conversation, did: string, said: Said): Message {
    const known = conversation.messages.find(
      ({did: by, clientId}) => clientId && by === did && clientId === said.clientId,
    )
    if (known) return known
    this.checkOpen(conversation, did)
    const message = this.conversations.say(conversation, did, said)
    this.tell('chat:message', conversation, message)
    for (const listener of this.listeners) listener(conversation, message)
    return message
  }

  /** A line about the group, which its members see in the conversation. */
  note(conversation: Conversation, did: string, data: {action: string} & Record<string, unknown>) {
    this.tell('chat:message', conversation, this.conversations.note(conversation, did, data))
  }

  /** Who is removed learns it by the same line. The last admin hands the group to the oldest member. */
  removeFromGroup(group: Conversation, did: string, by: string) {
    const action = did === by ? 'member_left' : 'member_removed'
    this.note(group, by, {action, ...(did !== by && {targetDid: did})})
    group.seats.delete(did)
    group.former.add(did)
    this.realtime.leaveConversation(did, group.id)
    const seats = [...group.seats.values()]
    if (seats.length && !seats.some(({role}) => role === 'admin')) seats[0].role = 'admin'
  }

  /** To every phone of every member, also with the conversation closed. */
  tell(event: 'chat:message' | 'chat:changed', conversation: Conversation, message: Message) {
    for (const did of conversation.seats.keys()) {
      if (!this.conversations.shows(conversation, message, did)) continue
      const view = this.views.message(message, did)
      this.realtime.emit(did, event, {conversationId: conversation.id, message: view})
    }
  }

  read(conversation: Conversation, did: string, until?: string) {
    const isTold =
      conversation.seats.get(did)?.accepted === true &&
      this.privacy.get(did)?.readReceipts !== false
    const readAt = this.conversations.read(conversation, did, until, isTold)
    if (!readAt) return
    const told = isTold ? [...conversation.seats.keys()] : [did]
    for (const member of told) {
      this.realtime.emit(member, 'chat:read', {conversationId: conversation.id, did, readAt})
    }
  }

  presence(did: string, reader: string) {
    if (!showsPresence(this.world, did, reader)) return {status: 'offline', lastActiveAt: null}
    const isHere = this.realtime.isOnline(did) || this.alwaysHere.has(did)
    return {
      status: isHere ? 'online' : 'offline',
      lastActiveAt: this.realtime.lastSeen(did) ?? this.lastSaid(did),
    }
  }

  private lastSaid(did: string) {
    const said = this.conversations
      .of(did)
      .map(({messages}) => messages.findLast(one => one.did === did)?.createdAt ?? '')
    return said.sort().at(-1) || null
  }

  private tellPresence(did: string) {
    const others = this.conversations.of(did).flatMap(({seats}) => [...seats.keys()])
    for (const other of new Set(others)) {
      if (other === did) continue
      this.realtime.emit(other, 'chat:presence', {did, ...this.presence(did, other)})
    }
  }

  private knows(did: string, other: string) {
    return Boolean(this.world.network.follows.get(did, other))
  }

  /** Whom strangers seat in a group is asked first. */
  joins(did: string, by: string) {
    const talks = [this.conversations.between([did, by]), convosOf(this.world).find([did, by])]
    const isTalking = talks.some(talk => talk?.messages.length && talk.seats.get(did)?.accepted)
    return this.knows(did, by) || isTalking
  }

  /** One of them has ordered or booked something of the other. */
  private deals(did: string, other: string) {
    const isBetween = (buyer: string | null, seller: string) =>
      (buyer === did && seller === other) || (buyer === other && seller === did)
    return (
      this.world.market.orders.some(one => isBetween(one.buyerDid, one.sellerDid)) ||
      [...diaryOf(this.world).bookings.values()].some(one =>
        isBetween(one.customer_did, one.seller_did),
      )
    )
  }

  /**
   * Between two, a block ends it. Who takes no messages gets none until they have written, but for those of an order or
   * a booking.
   */
  private checkOpen({type, messages, seats}: Conversation, did: string) {
    if (type === 'group') return
    for (const other of seats.keys()) {
      if (other === did) continue
      const isKnown = messages.some(one => one.did === other) || this.deals(did, other)
      const reason = closedTo(this.world, did, other, isKnown)
      if (reason) throw new BackendError(403, 'You can’t write to this person', 'CLOSED')
    }
  }
}
