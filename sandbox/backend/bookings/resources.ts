import {type Context, Hono} from 'hono'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import type {Fields} from '../../http/fields'
import type {World} from '../../world/world'
import {given, missing, refused} from '../commerce/requests'
import {diaryOf} from './diary'
import {resourceHours} from './hours'
import {NEW_RESOURCE, newId, newResource, now, type Resource} from './rows'
import {resourceView} from './views'
import {isZone} from './zones'

const FIELDS = {
  project_id: 'text',
  kind: 'text',
  name: 'text',
  avatar_url: 'text',
  bio: 'text',
  email: 'text',
  phone: 'text',
  timezone: 'text',
  color: 'text',
  is_active: 'flag',
  sort_order: 'number',
  linked_did: 'text',
  staff_did: 'text',
} as const

function changesOf(body: Fields): Partial<Resource> {
  const changes = Object.fromEntries(
    Object.entries(given(body, FIELDS)).map(([name, value]) => [
      name,
      value ?? NEW_RESOURCE[name as keyof typeof NEW_RESOURCE] ?? null,
    ]),
  ) as Partial<Resource>
  if (changes.timezone && !isZone(changes.timezone)) throw refused('Unknown time zone')
  if (changes.name !== undefined && !changes.name?.trim()) throw refused('Give it a name')
  return changes
}

/** Those who do the work, and the rooms and things that it takes. */
export function resources(world: World) {
  const diary = diaryOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const named = (c: Context<Signed>, change = false) => {
    const resource = diary.resources.get(c.req.param('id') ?? '')
    if (!resource) throw missing('Resource')
    if (change) diary.checkWorker(c.get('did'), resource.seller_did)
    else diary.checkReader(c.get('did'), resource.seller_did)
    return resource
  }

  app.get('/', c => {
    const query = queryOf(c)
    const seller = query.textOr('sellerDid', c.get('did'))
    diary.checkReader(c.get('did'), seller)
    const kind = query.textOr('kind', '')
    const project = query.textOr('project_id', '')
    const found = [...diary.resources.values()]
      .filter(({seller_did}) => seller_did === seller)
      .filter(one => one.is_active || query.flag('include_inactive'))
      .filter(one => !kind || one.kind === kind)
      .filter(one => !project || world.market.isOf(seller, project, one.project_id))
      .sort((a, b) => a.sort_order - b.sort_order)
    return ok(
      c,
      found.map(one => resourceView(one)),
    )
  })

  app.post('/', async c => {
    const body = await jsonBody(c)
    const about = {id: newId('resource'), seller_did: c.get('did'), name: body.text('name')}
    const resource = newResource({...changesOf(body), ...about})
    diary.resources.set(resource.id, resource)
    return ok(c, resourceView(resource))
  })

  app.get('/:id', c => ok(c, resourceView(named(c))))

  app.patch('/:id', async c => {
    const resource = named(c, true)
    Object.assign(resource, changesOf(await jsonBody(c)), {updated_at: now()})
    return ok(c, resourceView(resource))
  })

  app.delete('/:id', c => {
    named(c, true).is_active = false
    return ok(c)
  })

  app.get('/:id/skills', c => ok(c, named(c).skills))

  app.post('/:id/skills', async c => {
    const resource = named(c, true)
    const service = diary.service((await jsonBody(c)).text('service_id'))
    if (service.seller_did !== resource.seller_did) throw missing('Service')
    if (!resource.skills.includes(service.id)) resource.skills.push(service.id)
    return ok(c)
  })

  app.delete('/:id/skills/:serviceId', c => {
    const resource = named(c, true)
    resource.skills = resource.skills.filter(id => id !== c.req.param('serviceId'))
    return ok(c)
  })

  resourceHours(diary, app)
  return app
}
