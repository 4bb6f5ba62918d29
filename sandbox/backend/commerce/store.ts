import {Hono} from 'hono'
import {accountOf, guestsRead, jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import type {Store} from '../../world/market/market'
import type {World} from '../../world/world'
import {given, missing} from './requests'
import {storeView} from './views'

const FIELDS = {
  storeName: 'text',
  storeDescription: 'text',
  logoUrl: 'text',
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
  const app = new Hono<Signed>()
  app.use(guestsRead(world))
  /** Whoever has no shop yet gets an empty record. */
  const view = (sellerDid: string, projectId?: string) =>
    storeView(world, market.storeOf(sellerDid, projectId) ?? {sellerDid, projectId})

  app.get('/', c => {
    const did = accountOf(c)
    const projectId = queryOf(c).textOr('projectId', undefined)
    if (projectId && !market.storeOf(did, projectId)) return ok(c)
    return ok(c, view(did, projectId))
  })

  app.put('/', async c => {
    const did = accountOf(c)
    const body = await jsonBody(c)
    const projectId = body.textOr('projectId', undefined)
    const found: Store = market.storeOf(did, projectId) ?? {sellerDid: did, projectId}
    if (!market.stores.includes(found)) market.stores.push(found)
    Object.assign(found, given(body, FIELDS))
    return ok(c, view(did, projectId))
  })

  app.get('/:did', c => {
    const {did} = c.req.param()
    if (!world.accounts.get(did)) throw missing('Store')
    return ok(c, view(did))
  })

  return app
}
