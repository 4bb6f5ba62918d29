import {type Convo, convosOf, type Message as NetworkMessage} from '../../chat/convos'
import type {Conversation, Said} from './conversations'
import type {ChatService} from './service'

/** A message of the network in the own form: a quoted post travels as a link. */
function saidThere({input, sentAt}: NetworkMessage): Said {
  const uri = input.embed?.record.uri
  return {text: input.text, embed: uri ? {type: 'link', data: {url: uri}} : null, createdAt: sentAt}
}

/** Begins an own conversation with the lines of the one that it mirrors. */
export function twinOf({conversations, world}: ChatService, twin: Conversation, convo: Convo) {
  const convos = convosOf(world)
  twin.networkId = convo.id
  for (const message of convo.messages) conversations.say(twin, message.did, saidThere(message))
  for (const [did, seat] of twin.seats) {
    const {accepted, muted, left, leftAt} = convos.seat(convo, did)
    const read = convo.messages.length - convos.unread(convo, did)
    const before = convo.messages.filter(({rev}) => rev <= leftAt).length
    Object.assign(seat, {accepted, left, isMuted: muted, read, before})
  }
}

/** What is said on the network later, is said in the own conversation, too. */
export function followNetwork(chat: ChatService) {
  convosOf(chat.world).watch((convo, message) => {
    const twin = chat.conversations.between(convo.members)
    if (!twin) return
    twin.networkId = convo.id
    const {createdAt, ...said} = saidThere(message)
    chat.tell('chat:message', twin, chat.conversations.say(twin, message.did, said))
  })
}
