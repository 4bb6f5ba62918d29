import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {Viewer} from '../appview/viewer'
import {ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {didOf} from '../world/identities'
import {pageBy} from '../world/paging'
import type {World} from '../world/world'

const HOUR = 3600_000

type Line = [by: string, hoursAgo: number, text: string]

/** Groups, which the network's own chat does not know. */
const GROUPS: {name: string; members: string[]; unread: number; lines: Line[]}[] = [
  {
    name: 'Thursday, table 14',
    members: ['amina', 'youssef', 'leila', 'omar', 'soukaina'],
    unread: 2,
    lines: [
      ['leila', 27, 'Qui apporte le livre ?'],
      ['omar', 26.5, 'I bring eleven. You choose one, I take ten home. Like every Thursday.'],
      ['amina', 26, 'Last time you took twelve home.'],
      ['soukaina', 2, 'J’ai fait trop de cornes de gazelle. Ce n’est pas un accident.'],
      ['youssef', 1.5, 'I’ll bring the plates. And a second stomach.'],
    ],
  },
  {
    name: 'جيران الدرب',
    members: ['amina', 'khadija', 'hafsa', 'ilyas'],
    unread: 0,
    lines: [
      ['khadija', 51, 'من ترك القدر عند بابي؟ القدر جميل، وفيه عدس.'],
      ['ilyas', 50, 'أنا. أردت أن أعتذر عن تمرين البارحة.'],
      ['khadija', 49, 'تمرّن كل ليلة يا ولدي.'],
    ],
  },
]

/** The own backend's conversations, so far to be read only. */
export function ownChat(world: World) {
  const convos = GROUPS.map(({name, members, unread, lines}) => {
    const id = randomUUID()
    const messages = lines.map(([by, ago, text]) => ({
      id: randomUUID(),
      conversationId: id,
      sender: {did: didOf(by)},
      text,
      createdAt: new Date(Date.now() - ago * HOUR).toISOString(),
    }))
    return {id, name, members: members.map(didOf), unread, messages}
  })
  const of = (did: string) => convos.filter(({members}) => members.includes(did))

  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/convo/list', c => {
    const query = queryOf(c)
    const did = c.get('did')
    const viewer = new Viewer(world, 'pds', did)
    const wanted = ['archived', 'pinned'].some(name => query.flag(name)) ? [] : of(did)
    const isAsked = query.textOr('status', 'accepted') === 'accepted'
    const page = pageBy(isAsked ? wanted : [], query, ({id}) => id, 20)
    const views = page.items.map(({id, name, members, unread, messages}) => {
      const lastMessage = messages[messages.length - 1]
      return {
        id,
        type: 'group',
        name,
        members: members.map(member => {
          const {handle, displayName, avatar} = viewer.basic(member)
          return {did: member, handle, displayName, avatar}
        }),
        lastMessage,
        lastMessageAt: lastMessage.createdAt,
        unreadCount: lastMessage.sender.did === did ? 0 : unread,
        status: 'accepted',
        isPinned: false,
        isArchived: false,
      }
    })
    return ok(c, {convos: views, cursor: page.cursor})
  })

  app.get('/messages/:id', c => {
    const convo = of(c.get('did')).find(({id}) => id === c.req.param('id'))
    if (!convo) throw new BackendError(404, 'Conversation not found', 'NOT_FOUND')
    const page = pageBy(convo.messages.toReversed(), queryOf(c), ({id}) => id)
    return ok(c, page.items, {cursor: page.cursor, hasMore: Boolean(page.cursor)})
  })

  return app
}
