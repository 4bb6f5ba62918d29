import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import type {Fields} from '../../http/fields'
import {sectionsIn} from '../../storefront/sections-in'
import type {World} from '../../world/world'
import {recordsOf} from '../ai/records'
import {given, missing, refused} from '../commerce/requests'
import {rooms} from './rooms'
import {homeSections, pagesOf} from './site-pages'
import {type Project, studioOf, typeOf} from './studio'

const FIELDS = {
  title: 'text',
  description: 'text',
  vertical: 'text',
  capabilities: 'texts',
  thumbnailUrl: 'text',
} as const

const VERTICALS = [
  'salon',
  'spa',
  'ecommerce',
  'restaurant',
  'stay',
  'freelancer',
  'creator',
  'trades',
  'automotive',
  'other',
]
const CAPABILITIES = ['commerce', 'services-booking', 'link-in-bio', 'newsletter', 'seo', 'blog']

function changesOf(body: Fields): Partial<Project> {
  const changes = given(body, FIELDS)
  const {title, vertical, capabilities = []} = changes
  if ('title' in changes && !title?.trim()) throw refused('Give the project a name')
  if (vertical && !VERTICALS.includes(vertical)) throw refused(`Unknown vertical "${vertical}"`)
  const unknown = capabilities.find(one => !CAPABILITIES.includes(one))
  if (unknown) throw refused(`Unknown capability "${unknown}"`)
  return changes as Partial<Project>
}

/** What people run here. */
export function studio(world: World) {
  const studio = studioOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const {view} = studio
  const touch = (project: Project) => {
    project.updatedAt = new Date().toISOString()
    return project
  }

  app.get('/projects', c => ok(c, studio.of(c.get('did')).map(view)))
  app.post('/projects', async c => {
    const owner = c.get('did')
    const body = await jsonBody(c)
    body.text('requestKey')
    const changes = changesOf(body)
    const title = body.text('title').trim()
    studio.checkRoom(owner)
    return ok(c, view(studio.add({...changes, title, owner})))
  })

  app.get('/projects/me', c => {
    const current = studio.projects.get(studio.current.get(c.get('did')) ?? '')
    return ok(c, current ? view(current) : null)
  })
  app.put('/projects/me/vertical', async c => {
    const current = studio.projects.get(studio.current.get(c.get('did')) ?? '')
    if (!current) throw missing('Project')
    Object.assign(touch(current), changesOf(await jsonBody(c)))
    return ok(c, {vertical: current.vertical})
  })

  app.get('/projects/:id', c => {
    const project = studio.project(c.get('did'), c.req.param('id'), 'read')
    return ok(c, {...view(project), sections: homeSections(project)})
  })
  app.put('/projects/:id', async c => {
    const project = studio.project(c.get('did'), c.req.param('id'))
    const body = await jsonBody(c)
    const changes = changesOf(body)
    const settings = body.has('settings') ? body.record('settings') : {}
    if (body.has('sections')) project.pages[0].sections = sectionsIn(body)
    Object.assign(touch(project), changes, {settings: {...project.settings, ...settings}})
    studio.tellGuests(project)
    return ok(c, view(project))
  })
  app.delete('/projects/:id', c => {
    studio.remove(studio.project(c.get('did'), c.req.param('id'), 'own'))
    return ok(c)
  })

  app.post('/projects/:id/capabilities', async c => {
    const project = studio.project(c.get('did'), c.req.param('id'))
    const body = await jsonBody(c)
    const enable = body.texts('enable')
    const disable = body.texts('disable')
    const unknown = [...enable, ...disable].find(one => !CAPABILITIES.includes(one))
    if (unknown) throw refused(`Unknown capability "${unknown}"`)
    const all = new Set([...project.capabilities, ...enable]).difference(new Set(disable))
    touch(project).capabilities = [...all]
    return ok(c, {capabilities: project.capabilities, type: typeOf(project)})
  })

  app.post('/projects/:id/signals', async c => {
    const project = studio.project(c.get('did'), c.req.param('id'))
    const {signal, value, metadata} = (await jsonBody(c)).all
    if (typeof signal !== 'string') throw refused('"signal" must be a string')
    const at = new Date().toISOString()
    project.behaviorSignals.push({signal, value, metadata, at})
    return ok(c, {signals: project.behaviorSignals})
  })

  app.post('/projects/:id/conversations', async c => {
    const project = studio.project(c.get('did'), c.req.param('id'))
    const id = (await jsonBody(c)).text('conversationId')
    const chat = recordsOf(world).conversations.find(one => one.id === id)
    if (chat?.owner !== c.get('did')) throw missing('Conversation')
    // A chat is kept with one project.
    for (const other of studio.of(project.owner)) {
      other.conversations = other.conversations.filter(one => one.id !== id)
    }
    touch(project).conversations.unshift({id, title: chat.title})
    return ok(c)
  })

  app.get('/projects/:id/pages', c =>
    ok(c, {pages: pagesOf(studio.project(c.get('did'), c.req.param('id'), 'read'))}),
  )
  app.route('/projects/:id', rooms(studio))
  return app
}
