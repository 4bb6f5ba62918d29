/*
 * Answers the chat calls of the network by reading and changing the conversations in Convos. A
 * call passes through `chat`, which turns away app passwords without chat access, then finds its
 * conversation with convoOf and answers with a view made for the viewer. Changes are also written
 * to the log, for all members or for the viewer alone, and clients fetch them with getLog. Sending
 * checks the message first, then stores it, then logs it under the same rev.
 */
import {nextTid} from '@/atproto/ids/tid'
import type {ConvoView, DeletedMessageView, MessageView} from '@/atproto/lexicon/chat'
import {embedView} from '../appview/embeds'
import {viewerOf} from '../appview/viewer'
import {XrpcError} from '../http/errors'
import {account, type Call, type Family} from '../http/xrpc'
import {lettersOf} from '../world/letters'
import {pageBy} from '../world/paging'
import {type Convo, type Convos, convosOf, type Message} from './convos'
import {closedTo} from './rules'

const MOST_REACTIONS = 5
const MOST_LETTERS = 1000

/** An app password opens the chats only when it was made for that. */
const chat = <Answer>(run: (call: Call, convos: Convos) => Answer) =>
  account((call): Answer => {
    if (call.claims?.scope === 'com.atproto.appPass') {
      throw new XrpcError('InvalidToken', 'Bad token method')
    }
    return run(call, convosOf(call.world))
  })

/**
 * Somebody who is not a member gets the same error as for an id that does not exist. The id is
 * read from the input unless the caller passes one, as a batch does for each item.
 */
function convoOf(call: Call, convos: Convos, id = call.input.text('convoId')): Convo {
  const convo = convos.get(id)
  if (!convo?.members.includes(call.viewer)) throw new XrpcError('InvalidConvo', 'Convo not found')
  return convo
}

function messageOf(call: Call, convo: Convo) {
  const id = call.input.text('messageId')
  const message = convo.messages.find(one => one.id === id)
  if (!message) throw new XrpcError('InvalidMessage', 'Message not found')
  return message
}

function messageView(call: Call, {id, rev, did, input, reactions, sentAt}: Message): MessageView {
  // Built for each viewer when the message is read, not stored with it. embedView takes an author
  // and a value, so the message is handed over as such a pair.
  const embed = input.embed && embedView(viewerOf(call), {did, value: input} as never, 0)
  return {
    $type: 'chat.zudi.convo.defs#messageView',
    id,
    rev,
    text: input.text,
    facets: input.facets,
    embed: embed as MessageView['embed'],
    reactions,
    sender: {did},
    sentAt,
  }
}

/**
 * Leaves out text, facets, embed and reactions, so nothing of the content reaches the one who
 * deleted it.
 */
const deletedView = ({id, rev, did, sentAt}: Message): DeletedMessageView => ({
  $type: 'chat.zudi.convo.defs#deletedMessageView',
  id,
  rev,
  sender: {did},
  sentAt,
})

/** A message as one member sees it: gone, when they deleted it for themselves. */
const shown = (call: Call, convos: Convos, convo: Convo, message: Message) =>
  convos.seat(convo, call.viewer).hidden.has(message.id)
    ? deletedView(message)
    : messageView(call, message)

function convoView(call: Call, convos: Convos, convo: Convo): ConvoView {
  const viewer = viewerOf(call)
  const seat = convos.seat(convo, call.viewer)
  // Undefined in a conversation where nothing has been said yet.
  const last = convo.messages.at(-1)
  return {
    id: convo.id,
    rev: convo.rev,
    members: convo.members.map(did => ({
      ...viewer.basic(did),
      $type: undefined,
      chatDisabled: call.world.accounts.get(did)?.chatDisabled,
    })),
    lastMessage: last && (shown(call, convos, convo, last) as ConvoView['lastMessage']),
    muted: seat.muted,
    status: seat.accepted ? 'accepted' : 'request',
    unreadCount: convos.unread(convo, call.viewer),
  }
}

const getConvo = chat((call, convos) => ({
  convo: convoView(call, convos, convoOf(call, convos)),
}))

/**
 * Gives the reason why these people can't be talked to, or undefined when they can.
 * getConvoForMembers turns it into an error, getConvoAvailability into canChat false.
 */
function refusal(call: Call, members: string[]) {
  const viewer = viewerOf(call)
  if (members.some(did => !call.world.accounts.get(did))) return 'Recipient not found'
  if (members.some(did => viewer.isBlockedEitherWay(did))) return 'Recipient is blocked'
}

/** Why a message is not taken. */
function sendingRefused(call: Call, convo: Convo, text: string) {
  // The order decides which reason is told: the sender's own account, then the length, then what
  // the recipients let in. A message of 1001 graphemes is refused for its length even where the
  // recipient would refuse it too.
  if (call.world.accounts.get(call.viewer)?.chatDisabled) return 'Account is disabled'
  if (lettersOf(text) > MOST_LETTERS) return `A message has at most ${MOST_LETTERS} graphemes`
  const others = convo.members.filter(did => did !== call.viewer)
  return others
    .map(did => {
      // Passed on because somebody who has written here can be answered even if their settings
      // would keep the sender out.
      const hasWritten = convo.messages.some(one => one.did === did)
      return closedTo(call.world, call.viewer, did, hasWritten)
    })
    .find(Boolean)
}

const getConvoForMembers = chat((call, convos) => {
  const members = call.input.texts('members', 10)
  const problem = refusal(call, members)
  if (problem) throw new XrpcError('InvalidRequest', problem)
  // Opens the conversation when there is none, and the viewer counts as the one who opened it.
  return {convo: convoView(call, convos, convos.between([...members, call.viewer], call.viewer))}
})

const getConvoAvailability = chat((call, convos) => {
  const members = call.input.texts('members', 10)
  if (refusal(call, members)) return {canChat: false}
  const wanted = [...members, call.viewer].sort().join()
  // Only looks and never begins one. A conversation that the viewer has left is not found either,
  // since `of` leaves it out.
  const convo = convos.of(call.viewer).find(one => one.members.join() === wanted)
  return {canChat: true, convo: convo && convoView(call, convos, convo)}
})

const listConvos = chat((call, convos) => {
  const status = call.input.textOr('status', '')
  const readState = call.input.textOr('readState', '')
  // Conversations are opened before anything is said, and those without a message stay out of the
  // list. Status and unread count are filtered on the finished view, and pages are cut last, so a
  // page is not thinned out by the filters.
  const all = convos
    .of(call.viewer)
    .filter(({messages}) => messages.length)
    .map(convo => convoView(call, convos, convo))
    .filter(convo => !status || convo.status === status)
    .filter(convo => readState !== 'unread' || convo.unreadCount)
  const page = pageBy(all, call.input, ({id}) => id)
  return {convos: page.items, cursor: page.cursor}
})

/** The newest ones first; `cursor` is the rev of a message or of any change, and older ones follow. */
const getMessages = chat((call, convos) => {
  const convo = convoOf(call, convos)
  const cursor = call.input.textOr('cursor', '')
  const {leftAt} = convos.seat(convo, call.viewer)
  // Two bounds: nothing from before the viewer left, and with a cursor only what is strictly older
  // than it.
  const older = convo.messages
    .filter(({rev}) => rev > leftAt && (!cursor || rev < cursor))
    .toReversed()
  // A cursor is given only while older messages remain. With four messages and a limit of two, the
  // first page has one and the second, which ends the list, has none.
  const page = older.slice(0, call.input.limit())
  return {
    messages: page.map(one => shown(call, convos, convo, one) as never),
    cursor: page.length < older.length ? page.at(-1)?.rev : undefined,
  }
})

function check(call: Call, convo: Convo, input: unknown) {
  const {text} = (input ?? {}) as {text?: unknown}
  // The input comes from the client as it is, so a missing message or a text that is not a string
  // is caught before the letters are counted.
  if (typeof text !== 'string') throw new XrpcError('InvalidRequest', 'A message needs a text')
  const problem = sendingRefused(call, convo, text)
  if (problem) throw new XrpcError('InvalidRequest', problem)
}

function send(call: Call, convos: Convos, convo: Convo, input: unknown): MessageView {
  check(call, convo, input)
  // The view is made from the stored message, which gives the log entry below the same rev as the
  // message itself.
  const view = messageView(call, convos.say(convo, call.viewer, input as Message['input']))
  convos.log(convo, {
    $type: 'chat.zudi.convo.defs#logCreateMessage',
    rev: view.rev,
    convoId: convo.id,
    message: view as never,
  })
  return view
}

const sendMessage = chat((call, convos) =>
  send(call, convos, convoOf(call, convos), call.input.record('message')),
)

const sendMessageBatch = chat((call, convos) => {
  const items = call.input.list('items') as {convoId: string; message: unknown}[]
  // An unknown conversation fails here, before the first message is stored.
  const targets = items.map(({convoId}) => convoOf(call, convos, convoId))
  // All of them, or none.
  for (const [index, {message}] of items.entries()) check(call, targets[index], message)
  return {items: items.map(({message}, index) => send(call, convos, targets[index], message))}
})

const deleteMessageForSelf = chat((call, convos) => {
  const convo = convoOf(call, convos)
  const message = messageOf(call, convo)
  // Marks the message in the viewer's seat and leaves it in the conversation, so the other members
  // still see it. The log entry goes to the viewer alone for the same reason.
  convos.seat(convo, call.viewer).hidden.add(message.id)
  const view = deletedView(message)
  const entry = {
    $type: 'chat.zudi.convo.defs#logDeleteMessage' as const,
    rev: convos.touch(convo),
    convoId: convo.id,
    message: view as never,
  }
  convos.log(convo, entry, [call.viewer])
  return view
})

/**
 * Adds or removes one reaction of the viewer; both ways share the lookup, the log entry and the
 * answer.
 */
function react(call: Call, convos: Convos, adds: boolean) {
  const convo = convoOf(call, convos)
  const message = messageOf(call, convo)
  const value = call.input.text('value')
  const mine = message.reactions.filter(({sender}) => sender.did === call.viewer)
  // Counts the viewer's own reactions on this message, not those of others, and removing is
  // possible at the limit.
  if (adds && mine.length >= MOST_REACTIONS) {
    throw new XrpcError('ReactionLimitReached', 'Too many reactions')
  }
  const reaction = {value, sender: {did: call.viewer}, createdAt: new Date().toISOString()}
  // Takes out the same reaction by the same person first. Adding it twice leaves one, with the
  // later time, and removing one that is not there changes no reaction.
  message.reactions = message.reactions.filter(
    one => one.sender.did !== call.viewer || one.value !== value,
  )
  if (adds) message.reactions.push(reaction)
  const view = messageView(call, message)
  convos.log(convo, {
    $type: `chat.zudi.convo.defs#log${adds ? 'Add' : 'Remove'}Reaction`,
    rev: convos.touch(convo),
    convoId: convo.id,
    message: view as never,
    reaction,
  })
  return {message: view}
}

/** A change of the own seat, told to the account's other devices. */
function changeSeat(
  call: Call,
  convos: Convos,
  kind: 'Accept' | 'Leave' | 'Mute' | 'Unmute',
  change: Partial<ReturnType<Convos['seat']>>,
) {
  const convo = convoOf(call, convos)
  Object.assign(convos.seat(convo, call.viewer), change)
  // A fresh rev for the log only. The conversation keeps its own, so muting or accepting does not
  // move it up in the list.
  const rev = nextTid()
  const entry = {$type: `chat.zudi.convo.defs#log${kind}Convo` as const, rev, convoId: convo.id}
  convos.log(convo, entry, [call.viewer])
  return {convo, rev}
}

const muteConvo = (muted: boolean) =>
  chat((call, convos) => {
    const {convo} = changeSeat(call, convos, muted ? 'Mute' : 'Unmute', {muted})
    return {convo: convoView(call, convos, convo)}
  })

const updateRead = chat((call, convos) => {
  const convo = convoOf(call, convos)
  // Without a messageId everything is read. A message further back sets the mark back too, and
  // later ones from others count as unread again.
  const until = call.input.has('messageId') ? messageOf(call, convo) : convo.messages.at(-1)
  convos.seat(convo, call.viewer).readUntil = until?.rev ?? ''
  return {convo: convoView(call, convos, convo)}
})

const updateAllRead = chat((call, convos) => {
  const status = call.input.textOr('status', '')
  // Only conversations with something unread are touched, so updatedCount is the number that
  // really changed.
  const unread = convos
    .of(call.viewer)
    .filter(convo => convos.unread(convo, call.viewer))
    .filter(convo => !status || convoView(call, convos, convo).status === status)
  // The conversation's rev is never older than its last message, so this covers all of them.
  for (const convo of unread) convos.seat(convo, call.viewer).readUntil = convo.rev
  return {updatedCount: unread.length}
})

const getLog = chat((call, convos) => {
  const cursor = call.input.textOr('cursor', '')
  // The first call gets no history, just a point in time to ask from.
  if (!cursor) return {cursor: nextTid(), logs: []}
  const logs = convos.logSince(call.viewer, cursor)
  // With nothing new the cursor stays where it was, so the client can ask again with it.
  return {cursor: logs.at(-1)?.rev ?? cursor, logs}
})

export const chats: Family = {
  'chat.zudi.convo.getConvo': getConvo,
  'chat.zudi.convo.getConvoForMembers': getConvoForMembers,
  'chat.zudi.convo.getConvoAvailability': getConvoAvailability,
  'chat.zudi.convo.listConvos': listConvos,
  'chat.zudi.convo.getMessages': getMessages,
  'chat.zudi.convo.getLog': getLog,
  'chat.zudi.convo.sendMessage': sendMessage,
  'chat.zudi.convo.sendMessageBatch': sendMessageBatch,
  'chat.zudi.convo.deleteMessageForSelf': deleteMessageForSelf,
  'chat.zudi.convo.addReaction': chat((call, convos) => react(call, convos, true)),
  'chat.zudi.convo.removeReaction': chat((call, convos) => react(call, convos, false)),
  'chat.zudi.convo.acceptConvo': chat((call, convos) => ({
    rev: changeSeat(call, convos, 'Accept', {accepted: true}).rev,
  })),
  'chat.zudi.convo.leaveConvo': chat((call, convos) => {
    // A new rev is later than all messages so far, which hides them from this member for good. A
    // later message clears `left` but not `leftAt`.
    const change = {left: true, leftAt: nextTid()}
    const {convo, rev} = changeSeat(call, convos, 'Leave', change)
    return {convoId: convo.id, rev}
  }),
  'chat.zudi.convo.muteConvo': muteConvo(true),
  'chat.zudi.convo.unmuteConvo': muteConvo(false),
  'chat.zudi.convo.updateRead': updateRead,
  'chat.zudi.convo.updateAllRead': updateAllRead,
}
