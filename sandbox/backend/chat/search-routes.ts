import {Hono} from 'hono'
import {plainText} from '@/lib/strings/plain'
import {Viewer} from '../../appview/viewer'
import {ok, queryOf, type Signed} from '../../http/backend'
import {pageBy} from '../../world/paging'
import {ownUser} from '../users'
import type {Conversation} from './conversations'
import type {ChatService} from './service'

/** Finds messages by their words, and people by their names. */
export function searchRoutes(chat: ChatService) {
  const {conversations, views, world} = chat
  const app = new Hono<Signed>()

  const found = (within: Conversation[], did: string, q: string) =>
    within
      .flatMap(one => conversations.seen(one, did))
      .filter(({text}) => plainText(text).includes(plainText(q)))
      .sort((a, b) => (a.createdAt < b.createdAt ? 1 : -1))

  app.get('/messages/search/all', c => {
    const query = queryOf(c)
    const did = c.get('did')
    const q = query.text('q')
    const only = query.textOr('conversationId', undefined)
    const within = only ? [chat.conversationOf(c, only)] : conversations.of(did)
    const page = pageBy(found(within, did, q), query, ({id}) => id, 20)
    const named = conversations
      .of(did)
      .map(one => views.conversation(one, did))
      .filter(({name = '', members}) =>
        [name, ...members.filter(one => one.did !== did).map(one => one.displayName ?? '')].some(
          text => plainText(text).includes(plainText(q)),
        ),
      )
    return ok(c, {
      messages: page.items.map(message => views.message(message, did)),
      conversations: query.has('cursor') ? [] : named,
      cursor: page.cursor,
      hasMore: Boolean(page.cursor),
    })
  })

  app.get('/messages/:id/search', c => {
    const query = queryOf(c)
    const did = c.get('did')
    const messages = found([chat.conversationOf(c)], did, query.text('q'))
    const page = pageBy(messages, query, ({id}) => id, 20)
    const results = page.items.map(message => views.message(message, did))
    return ok(c, {results, cursor: page.cursor, hasMore: Boolean(page.cursor)})
  })

  app.get('/conversations/users/search', c => {
    const query = queryOf(c)
    const q = plainText(query.text('q'))
    const viewer = new Viewer(world, 'pds', c.get('did'))
    const users = world.accounts
      .all()
      .filter(({did, status}) => did !== c.get('did') && !status && ownUser(world, did))
      .filter(({did}) => !viewer.isBlockedEitherWay(did))
      .map(({did}) => viewer.basic(did))
      .filter(({handle, displayName = ''}) =>
        [handle, displayName].some(name => plainText(name).includes(q)),
      )
      .slice(0, query.limit(20))
      .map(({did, handle, displayName, avatar}) => ({did, handle, displayName, avatar}))
    return ok(c, {users})
  })

  return app
}
