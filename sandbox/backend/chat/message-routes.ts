import {type Context, Hono} from 'hono'
import type {WireEmbed} from '@/lib/messages/api/types'
import {jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {Fields} from '../../http/fields'
import {lettersOf} from '../../world/letters'
import {pageBy} from '../../world/paging'
import type {Conversation, Message, Said} from './conversations'
import type {ChatService} from './service'

const MOST_LETTERS = 5000

export const invalid = (message: string) => new BackendError(400, message, 'VALIDATION_ERROR')

export function checkedText(text: string) {
  if (lettersOf(text) > MOST_LETTERS) {
    throw invalid(`A message has at most ${MOST_LETTERS} letters`)
  }
  return text
}

/** Messages: read, sent, changed, taken back, reacted to. */
export function messageRoutes(chat: ChatService) {
  const {conversations, views} = chat
  const app = new Hono<Signed>()

  const sent = (c: Context<Signed>, conversation: Conversation, said: Said) =>
    ok(c, views.message(chat.post(conversation, c.get('did'), said), c.get('did')))

  const changed = (c: Context<Signed>, conversation: Conversation, message: Message) => {
    chat.tell('chat:changed', conversation, message)
    return ok(c, views.message(message, c.get('did')))
  }

  /** What a message carries; lines about the group are the service's own. */
  const embedIn = (body: Fields, did: string, conversation: Conversation) => {
    if (!body.has('embed')) return null
    const {type, data} = body.record('embed')
    if (typeof type !== 'string' || type === 'system') throw invalid('No such embed')
    return chat.files.handedOn({type, data} as WireEmbed, did, conversation.id)
  }

  const contentsOf = (body: Fields, did: string, conversation: Conversation) => {
    const text = checkedText(body.textOr('text', ''))
    const embed = embedIn(body, did, conversation)
    if (!text.trim() && !embed) throw invalid('A message needs words or something else')
    return {text, embed}
  }

  app.get('/messages/:id', c => {
    const conversation = chat.conversationOf(c)
    const did = c.get('did')
    const newestFirst = conversations.seen(conversation, did).toReversed()
    const page = pageBy(newestFirst, queryOf(c), ({id}) => id)
    const messages = page.items.map(message => views.message(message, did))
    return ok(c, messages, {cursor: page.cursor, hasMore: Boolean(page.cursor)})
  })

  app.post('/messages/:id', async c => {
    const conversation = chat.conversationOf(c)
    const body = await jsonBody(c)
    const replyToId = body.textOr('replyToId', undefined)
    const forwardedFromId = body.textOr('forwardedFromId', undefined)
    if (replyToId && chat.messageOf(c, replyToId).conversation !== conversation) {
      throw invalid('The answered message stands elsewhere')
    }
    if (forwardedFromId) chat.messageOf(c, forwardedFromId)
    return sent(c, conversation, {
      ...contentsOf(body, c.get('did'), conversation),
      replyToId,
      isForwarded: forwardedFromId !== undefined,
      clientId: body.textOr('clientId', undefined),
    })
  })

  app.post('/messages/:id/location', async c => {
    const conversation = chat.conversationOf(c)
    const body = await jsonBody(c)
    const latitude = body.number('latitude')
    const longitude = body.number('longitude')
    if (Math.abs(latitude) > 90 || Math.abs(longitude) > 180) throw invalid('No such place')
    const name = body.textOr('name', undefined)
    const address = body.textOr('address', undefined)
    return sent(c, conversation, {
      text: checkedText(body.textOr('caption', '')),
      embed: {type: 'location', data: {latitude, longitude, name, address}},
      clientId: body.textOr('clientId', undefined),
    })
  })

  /** `id` is empty for a message of the network's chat. */
  app.post('/messages/:id/forward', async c => {
    const conversation = chat.conversationOf(c)
    const body = await jsonBody(c)
    const id = body.text('id')
    if (id) chat.messageOf(c, id)
    const contents = contentsOf(body, c.get('did'), conversation)
    return sent(c, conversation, {...contents, isForwarded: true})
  })

  const messageHere = (c: Context<Signed>) => {
    const found = chat.messageOf(c)
    if (found.conversation === chat.conversationOf(c)) return found
    throw new BackendError(404, 'Message not found', 'NOT_FOUND')
  }

  /** Only who wrote a message may change it; lines about the group stay as they are. */
  const ownMessage = (c: Context<Signed>) => {
    const found = messageHere(c)
    const {did, embed} = found.message
    if (did === c.get('did') && embed?.type !== 'system') return found
    throw new BackendError(403, 'Only its author may do that', 'FORBIDDEN')
  }

  app.patch('/messages/:id/:messageId', async c => {
    const {conversation, message} = ownMessage(c)
    const text = checkedText((await jsonBody(c)).text('text'))
    if (message.deletedAt) throw invalid('This message was deleted')
    if (!text.trim() && !message.embed) throw invalid('A message needs words')
    Object.assign(message, {text, editedAt: new Date().toISOString()})
    return changed(c, conversation, message)
  })

  app.delete('/messages/:id/:messageId', c => {
    if (queryOf(c).flag('forEveryone')) {
      const {conversation, message} = ownMessage(c)
      const deletedAt = message.deletedAt ?? new Date().toISOString()
      Object.assign(message, {text: '', embed: null, reactions: {}, deletedAt})
      return changed(c, conversation, message)
    }
    const {conversation, message} = messageHere(c)
    conversation.seats.get(c.get('did'))?.hidden.add(message.id)
    return ok(c)
  })

  const react = (c: Context<Signed>, emoji: string, adds: boolean) => {
    const {conversation, message} = chat.messageOf(c)
    if (message.deletedAt || lettersOf(emoji) !== 1 || !/\p{Emoji}/u.test(emoji)) {
      throw invalid('This reaction is not possible')
    }
    const others = (message.reactions[emoji] ?? []).filter(did => did !== c.get('did'))
    const dids = adds ? [...others, c.get('did')] : others
    const {[emoji]: _, ...rest} = message.reactions
    message.reactions = dids.length ? {...message.reactions, [emoji]: dids} : rest
    return changed(c, conversation, message)
  }
  app.post('/reactions/:messageId', async c => react(c, (await jsonBody(c)).text('emoji'), true))
  app.delete('/reactions/:messageId', async c => react(c, (await jsonBody(c)).text('emoji'), false))

  return app
}
