import {type Context, Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {missing, refused} from '../commerce/requests'
import {newRecordId, recordsOf} from './records'

const ROLES = ['user', 'assistant']

/** Conversations belong to whoever had them. */
export function conversations(world: World) {
  const records = recordsOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const named = (c: Context<Signed>) => {
    const found = records.conversations.find(({id}) => id === c.req.param('id'))
    if (found?.owner !== c.get('did')) throw missing('Conversation')
    return found
  }

  app.get('/', c => {
    const mine = records.conversations
      .filter(({owner}) => owner === c.get('did'))
      .toSorted((a, b) => (a.updated_at < b.updated_at ? 1 : -1))
    return ok(c, {conversations: mine.map(({owner, messages, ...told}) => told)})
  })

  app.post('/', async c => {
    const title = (await jsonBody(c)).text('title')
    const id = newRecordId('chat')
    const updated_at = new Date().toISOString()
    records.conversations.push({id, owner: c.get('did'), title, updated_at, messages: []})
    return ok(c, {id})
  })

  app.delete('/:id', c => {
    const dropped = named(c)
    records.conversations = records.conversations.filter(one => one !== dropped)
    return ok(c)
  })

  app.get('/:id/messages', c => ok(c, {messages: named(c).messages}))

  app.post('/:id/messages', async c => {
    const conversation = named(c)
    const body = await jsonBody(c)
    const role = body.text('role')
    const content = body.text('content')
    if (!ROLES.includes(role)) throw refused(`Unknown role "${role}"`)
    const created_at = new Date().toISOString()
    const cards = body.has('cards') ? body.list('cards') : undefined
    conversation.messages.push({id: newRecordId('message'), role, content, cards, created_at})
    conversation.updated_at = created_at
    return ok(c)
  })

  return app
}

/** What the assistant changed for somebody. */
export function ledger(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/', c => {
    const projectId = queryOf(c).textOr('projectId', '')
    const entries = recordsOf(world)
      .changes.filter(one => one.owner === c.get('did'))
      .filter(one => !projectId || one.projectId === projectId)
      .map(({owner, undo, ...told}) => ({...told, canUndo: Boolean(undo)}))
    return ok(c, {entries})
  })
  return app
}

/** What it knows of them. */
export function memory(world: World) {
  const records = recordsOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/', c => {
    const mine = records.facts.filter(({owner}) => owner === c.get('did'))
    return ok(c, {items: mine.map(({owner, ...told}) => told)})
  })
  const drop = (did: string, mkey: string) => {
    const rest = records.facts.filter(one => one.owner !== did || one.mkey !== mkey)
    const hasFound = rest.length < records.facts.length
    records.facts = rest
    return hasFound
  }
  app.post('/', async c => {
    const body = await jsonBody(c)
    const mkey = body.text('key').trim()
    const value = body.text('value').trim()
    if (!mkey || !value) throw refused('Say what to remember')
    drop(c.get('did'), mkey)
    records.facts.unshift({owner: c.get('did'), mkey, value, source: 'user'})
    return ok(c)
  })
  app.delete('/:key', c => {
    if (!drop(c.get('did'), c.req.param('key'))) throw missing('Fact')
    return ok(c)
  })
  return app
}
