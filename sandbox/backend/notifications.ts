import {Hono} from 'hono'
import type {MirvakNotificationPreferences} from '@/lib/notifications/api/notifications'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {Fields} from '../http/fields'
import {pageBy} from '../world/paging'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {jobsOf} from './jobs-seed'
import {newsOf} from './news'
import {earlierNews} from './news-seed'

const PREFERENCES: MirvakNotificationPreferences = {
  chatMessages: true,
  reactions: true,
  mentions: true,
  typing: false,
}

interface Phone {
  did: string
  token: string
  app?: string
}

/** The phones that pushes go to. Several accounts can share one: each has it for itself. */
export const pushTokensOf = perWorld(() => new Map<string, Phone>())

/** News of the own backend: orders, jobs and the like. */
export function notifications(world: World) {
  const news = newsOf(world)
  news.push(...earlierNews(world))
  const tokens = pushTokensOf(world)
  const preferences = new Map<string, MirvakNotificationPreferences>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/', c => {
    const query = queryOf(c)
    jobsOf(world).settle()
    const mine = news.filter(
      one => one.did === c.get('did') && !(query.flag('unreadOnly') && one.readAt),
    )
    const page = pageBy(mine, query, ({id}) => id, 20)
    return ok(c, page.items, {pagination: {cursor: page.cursor, hasMore: Boolean(page.cursor)}})
  })

  app.post('/mark-read', async c => {
    const body = await jsonBody(c)
    const ids = body.texts('notificationIds')
    const but = body.texts('excludeTypes')
    if (!body.flag('all') && !ids.length) throw invalid('Name notifications, or all')
    for (const one of news) {
      const isMeant = body.flag('all') ? !but.includes(one.type) : ids.includes(one.id)
      if (isMeant && one.did === c.get('did')) one.readAt ??= new Date().toISOString()
    }
    return ok(c)
  })

  app.get('/preferences', c => ok(c, preferences.get(c.get('did')) ?? PREFERENCES))
  app.put('/preferences', async c => {
    const wanted = new Fields((await jsonBody(c)).record('preferences'), invalid)
    const kept = Object.entries(PREFERENCES).map(([name, was]) => [name, wanted.flag(name, was)])
    preferences.set(c.get('did'), Object.fromEntries(kept))
    return ok(c, preferences.get(c.get('did')))
  })

  const own = (body: Fields, did: string) => {
    if (body.text('userDid') !== did) throw new BackendError(403, 'Not your account', 'FORBIDDEN')
    return body.text('token')
  }
  app.post('/tokens', async c => {
    const body = await jsonBody(c)
    for (const field of ['platform', 'deviceId']) body.text(field)
    const did = c.get('did')
    const token = own(body, did)
    tokens.set(`${did} ${token}`, {did, token, app: body.textOr('app', undefined)})
    return ok(c)
  })
  app.post('/tokens/unregister', async c => {
    const did = c.get('did')
    tokens.delete(`${did} ${own(await jsonBody(c), did)}`)
    return ok(c)
  })
  return app
}

const invalid = (message: string) => new BackendError(400, message, 'VALIDATION_ERROR')
