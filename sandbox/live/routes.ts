import {randomUUID} from 'node:crypto'
import {type Context, Hono} from 'hono'
import {forbidden, missing, refused} from '../backend/commerce/requests'
import {personOf} from '../backend/commerce/views'
import type {Realtime} from '../backend/socket'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import type {World} from '../world/world'
import {guestRoutes} from './guests'
import {pollRoutes} from './polls'
import {reasonFor} from './reasons'
import {Show, showsOf} from './shows'

const MOST_LETTERS = 200

/** Who is live in the app itself, and all that people do there. */
export function streams(world: World, realtime: Realtime) {
  const shows = showsOf(world)
  realtime.addUpgrade('/ws/streaming', shows.lines.upgrade)
  const created = new Map<string, Show>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const showOf = (c: Context<Signed>) => shows.get(c.req.param('id') ?? '')
  const both = (show: Show) => ({stream: shows.view(show), room: {id: show.roomId}})

  app.get('/rooms/live', c => {
    const type = queryOf(c).textOr('type', undefined)
    const running = shows.running().filter(show => !type || show.type === type)
    return ok(c, running.map(shows.view))
  })
  app.get('/following/live', c => {
    const followed = world.network.follows.from(c.get('did'))
    const running = shows.running().filter(({broadcasterDid}) => followed.has(broadcasterDid))
    return ok(c, running.map(shows.view))
  })
  app.get('/active', c => {
    const show = shows.activeOf(c.get('did'))
    return ok(c, show ? {active: true, ...both(show)} : {active: false})
  })
  app.get('/mine', c => {
    const status = queryOf(c).textOr('status', undefined)
    const mine = [...shows.all.values()].filter(
      show => show.broadcasterDid === c.get('did') && (!status || show.status === status),
    )
    return ok(c, {streams: mine.reverse().map(shows.view)})
  })

  app.post('/', async c => {
    const body = await jsonBody(c)
    const key = body.textOr('requestKey', randomUUID())
    const before = created.get(c.get('did') + key)
    if (before) return ok(c, both(before))
    if (shows.activeOf(c.get('did'))) {
      throw new BackendError(409, reasonFor(c, 'live'), 'ALREADY_LIVE')
    }
    const type = body.text('type') === 'audio' ? 'audio' : 'video'
    const kind = body.textOr('kind', undefined)
    const show = new Show(`stream-${randomUUID()}`, c.get('did'), body.text('title'), type, kind)
    shows.all.set(show.id, show)
    created.set(c.get('did') + key, show)
    return ok(c, both(show))
  })

  app.get('/:id', c => ok(c, both(showOf(c))))
  app.patch('/:id', async c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'))
    const body = await jsonBody(c)
    show.title = body.textOr('title', show.title)
    if ('battle' in body.all) show.battle = body.all.battle
    const chatEnabled = body.flag('chatEnabled', show.chatEnabled)
    if (chatEnabled !== show.chatEnabled) {
      show.chatEnabled = chatEnabled
      shows.tell(show, {type: 'chat-settings-changed', chatEnabled})
    }
    shows.changed(show, 'stream')
    return ok(c, shows.view(show))
  })
  app.delete('/:id', c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'))
    shows.end(show)
    shows.all.delete(show.id)
    return ok(c)
  })
  app.post('/:id/start', c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'))
    shows.start(show)
    return ok(c, shows.view(show))
  })
  app.post('/:id/stop', c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'))
    shows.end(show)
    return ok(c, shows.view(show))
  })

  const isHere = (c: Context<Signed>) => {
    const show = showOf(c)
    if (show.blocked.has(c.get('did'))) throw forbidden(reasonFor(c, 'removed'))
    shows.meet(show, c.get('did'))
    return ok(c)
  }
  app.post('/:id/join', isHere)
  app.post('/:id/heartbeat', isHere)
  app.post('/:id/leave', c => {
    shows.leave(showOf(c), c.get('did'))
    return ok(c)
  })
  app.get('/:id/viewers', c => ok(c, {count: shows.countOf(showOf(c))}))

  app.get('/:id/chat', c => ok(c, {messages: showOf(c).lines}))
  app.post('/:id/chat', async c => {
    const show = showOf(c)
    const did = c.get('did')
    const body = await jsonBody(c)
    const text = body.text('message').trim()
    const clientId = body.textOr('clientId', undefined)
    const known = show.lines.find(
      line => clientId && line.clientId === clientId && line.did === did,
    )
    if (known) return ok(c, known)
    const isHost = show.broadcasterDid === did
    if (show.muted.has(did) || show.blocked.has(did)) {
      throw forbidden(reasonFor(c, 'silenced'))
    }
    if (!show.chatEnabled && !isHost) throw forbidden(reasonFor(c, 'closed'))
    if (!text || text.length > MOST_LETTERS) throw refused(reasonFor(c, 'length'))
    const isUnwanted = [...show.keywords].some(word => text.toLowerCase().includes(word))
    if (isUnwanted && !isHost) throw forbidden(reasonFor(c, 'unwanted'))
    return ok(c, shows.say(show, {did, kind: 'chat', text, clientId}))
  })
  app.delete('/:id/chat/:line', c => {
    const show = showOf(c)
    const did = c.get('did')
    const at = show.lines.findIndex(({id}) => id === c.req.param('line'))
    const line = show.lines[at]
    if (!line) throw missing('Message')
    if (line.did !== did) shows.ledBy(show.id, did, true)
    show.lines.splice(at, 1)
    shows.changed(show, 'chat')
    return ok(c)
  })
  app.post('/:id/reactions', async c => {
    const emoji = (await jsonBody(c)).text('emoji')
    shows.tell(showOf(c), {type: 'reaction', emoji, fromDid: c.get('did')})
    return ok(c)
  })

  app.get('/:id/pinned', c => ok(c, {pinned: showOf(c).pinned}))
  app.put('/:id/pinned', async c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'), true)
    const messageId = (await jsonBody(c)).text('messageId')
    const line = show.lines.find(({id}) => id === messageId)
    if (!line) throw missing('Message')
    const name = personOf(world, line.did).displayName ?? ''
    show.pinned = {name, text: line.text}
    shows.tell(show, {type: 'pinned-comment'})
    return ok(c, {pinned: show.pinned})
  })
  app.delete('/:id/pinned', c => {
    const show = shows.ledBy(c.req.param('id'), c.get('did'), true)
    show.pinned = null
    shows.tell(show, {type: 'unpin-comment'})
    return ok(c)
  })

  app.get('/:id/moderation', c => {
    const {muted, blocked, chatEnabled} = showOf(c)
    return ok(c, {muted: [...muted], blocked: [...blocked], chatEnabled})
  })
  app.get('/:id/moderators', c => ok(c, {moderators: [...showOf(c).moderators]}))
  app.get('/:id/keywords', c => ok(c, {keywords: [...showOf(c).keywords]}))
  for (const list of ['muted', 'blocked', 'moderators', 'keywords'] as const) {
    const change = async (c: Context<Signed>, isOn: boolean) => {
      const isTrusted = list === 'muted' || list === 'blocked'
      const show = shows.ledBy(c.req.param('id') ?? '', c.get('did'), isTrusted)
      const value = (await jsonBody(c)).text(list === 'keywords' ? 'keyword' : 'did')
      if (isOn) show[list].add(list === 'keywords' ? value.toLowerCase() : value)
      else show[list].delete(list === 'keywords' ? value.toLowerCase() : value)
      const told = {muted: isOn ? 'viewer-muted' : 'viewer-unmuted', blocked: 'viewer-blocked'}
      if (isTrusted && (list === 'muted' || isOn)) {
        shows.tell(show, {type: told[list], viewerDid: value})
      }
      if (list === 'blocked' && isOn) {
        show.viewers.delete(value)
        show.guests.delete(value)
        shows.lines.silence(show.roomId, value, true)
      }
      return ok(c, list === 'keywords' ? {keywords: [...show.keywords]} : null)
    }
    app.post(`/:id/${list}`, c => change(c, true))
    app.delete(`/:id/${list}`, c => change(c, false))
  }
  guestRoutes(app, shows)
  pollRoutes(app, shows)
  return app
}
