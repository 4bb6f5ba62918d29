import {Hono} from 'hono'
import {convosOf} from '../../chat/convos'
import {jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import {BackendError} from '../../http/errors'
import {pageBy} from '../../world/paging'
import type {ChatService} from './service'

const REASONS = ['spam', 'harassment', 'scam', 'other']
const MOST_DETAILS = 2000

/** Conversations as one member has them: found, read, put away, left. */
export function conversationRoutes(chat: ChatService) {
  const {conversations, views} = chat
  const app = new Hono<Signed>()

  app.get('/convo/list', c => {
    const query = queryOf(c)
    const did = c.get('did')
    const status = query.textOr('status', '')
    const all = conversations
      .of(did)
      .map(one => views.conversation(one, did))
      .filter(one => !status || one.status === status)
      .filter(one => !query.has('archived') || one.isArchived === query.flag('archived'))
      .filter(one => !query.has('pinned') || one.isPinned === query.flag('pinned'))
    const page = pageBy(all, query, ({id}) => id, 20)
    return ok(c, {convos: page.items, cursor: page.cursor})
  })

  /** The newest message of each conversation. */
  app.get('/convo/log', c => {
    const did = c.get('did')
    const last = conversations.of(did).flatMap(one => conversations.seen(one, did).slice(-1))
    const page = pageBy(last, queryOf(c), ({id}) => id)
    const logs = page.items.map(message => views.message(message, did))
    return ok(c, {logs, cursor: page.cursor})
  })

  app.get('/convo/:id', c => ok(c, views.conversation(chat.conversationOf(c), c.get('did'))))

  app.post('/convo', async c => {
    const members = (await jsonBody(c)).texts('members')
    return ok(c, views.conversation(chat.between(c.get('did'), members), c.get('did')))
  })

  app.post('/convo/from-rizazad', async c => {
    const body = await jsonBody(c)
    const rizazadConvoId = body.text('rizazadConvoId')
    const members = body.texts('participantDids')
    const convo = convosOf(chat.world).get(rizazadConvoId)
    const isTheirs =
      convo?.members.includes(c.get('did')) &&
      convo.members.join() === [...new Set(members)].sort().join()
    if (!isTheirs) throw new BackendError(404, 'Conversation not found', 'NOT_FOUND')
    const {id} = chat.between(c.get('did'), members)
    return ok(c, {id, rizazadConvoId})
  })

  app.post('/convo/:id/read', async c => {
    const conversation = chat.conversationOf(c)
    const messageId = (await jsonBody(c)).textOr('messageId', undefined)
    if (messageId && chat.messageOf(c, messageId).conversation !== conversation) {
      throw new BackendError(404, 'Message not found', 'NOT_FOUND')
    }
    chat.read(conversation, c.get('did'), messageId)
    return ok(c)
  })

  app.post('/convo/:id/accept', c => {
    const seat = chat.conversationOf(c).seats.get(c.get('did'))
    if (seat) seat.accepted = true
    return ok(c)
  })

  /** From a group one is gone; between two, the list is rid of it until somebody writes. */
  app.post('/convo/:id/leave', c => {
    const conversation = chat.conversationOf(c)
    const did = c.get('did')
    const seat = conversation.seats.get(did)
    if (conversation.type === 'group') chat.removeFromGroup(conversation, did, did)
    else if (seat) Object.assign(seat, {left: true, before: conversation.messages.length})
    return ok(c)
  })

  app.post('/convo/:id/report', async c => {
    const conversation = chat.conversationOf(c)
    const body = await jsonBody(c)
    const reportedDid = body.text('reportedDid')
    const reason = body.text('reason')
    const isMember = conversation.seats.has(reportedDid) || conversation.former.has(reportedDid)
    if (!isMember || reportedDid === c.get('did') || !REASONS.includes(reason)) {
      throw new BackendError(400, 'This can’t be reported', 'VALIDATION_ERROR')
    }
    if (body.textOr('details', '').length > MOST_DETAILS) {
      throw new BackendError(400, 'The details are too long', 'VALIDATION_ERROR')
    }
    if (body.has('messageId')) chat.messageOf(c, body.text('messageId'))
    return ok(c)
  })

  return app
}
