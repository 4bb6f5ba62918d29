import {Hono} from 'hono'
import {accountOf, guestsRead, jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import type {Store} from '../../world/market/market'
import type {World} from '../../world/world'
import {studioOf} from '../studio/studio'
import {given, missing} from './requests'
import {storeView} from './views'

const FIELDS = {
  storeName: 'text',
  storeDescription: 'text',
  logoUrl: 'text',
  coverImageUrl: 'text',
  address: 'text',
  city: 'text',
  whatsappNumber: 'text',
  storeLanguage: 'text',
  paymentInstructions: 'text',
  country: 'text',
  sellerCountry: 'text',
  defaultCurrency: 'text',
  storefrontSlug: 'text',
  customDomain: 'text',
  returnPolicy: 'text',
  codEnabled: 'flag',
  cardPayEnabled: 'flag',
  settlementModePref: 'text',
} as const

/** An account's shop, and those of its projects. */
export function store(world: World) {
  const {market} = world
  const studio = studioOf(world)
  const app = new Hono<Signed>()
  app.use(guestsRead(world))
  /** Whoever has no shop yet gets an empty record. */
  const view = (sellerDid: string, projectId?: string) =>
    storeView(world, market.storeOf(sellerDid, projectId) ?? {sellerDid, projectId})

  app.get('/', c => {
    const did = accountOf(c)
    const projectId = queryOf(c).textOr('projectId', '')
    if (!projectId) return ok(c, view(did))
    const project = studio.project(did, projectId, 'read')
    return studio.storeOf(project) ? ok(c, view(project.owner, projectId)) : ok(c)
  })

  app.put('/', async c => {
    const did = accountOf(c)
    const body = await jsonBody(c)
    const projectId = body.textOr('projectId', '')
    const project = projectId ? studio.project(did, projectId) : undefined
    const changes = given(body, FIELDS) as Partial<Store>
    const found = studio.openStore(project?.owner ?? did, project, changes)
    const {address} = found
    Object.assign(found, changes)
    // A project's shop can also be the account's own: it is changed without its name.
    const isMoved = changes.address || changes.city
    const holder = found.projectId ?? market.firstProjects.get(did) ?? ''
    const moved = project ?? (isMoved ? studio.projects.get(holder) : undefined)
    if (moved) studio.tellGuests(moved, address)
    return ok(c, storeView(world, found))
  })

  /** One that is there already is an answer, too. */
  app.post('/', async c => {
    const body = await jsonBody(c)
    const project = studio.project(accountOf(c), body.text('projectId'))
    studio.checkAge(project.owner)
    const storeName = body.textOr('storeName', undefined)
    return ok(c, storeView(world, studio.openStore(project.owner, project, {storeName})))
  })

  app.get('/:did', c => {
    const {did} = c.req.param()
    if (!world.accounts.get(did)) throw missing('Store')
    return ok(c, view(did))
  })

  return app
}
