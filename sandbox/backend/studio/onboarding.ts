import {Hono} from 'hono'

import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {isRecord} from '../../http/fields'
import type {World} from '../../world/world'
import {newId, newService} from '../bookings/rows'
import {openHours} from './apply'
import {priceFor} from './prices'
import {type Project, type Studio, studioOf} from './studio'
import {CURRENCY, TEMPLATES} from './templates'

type Row = {title: string; take: number; currency?: string}
type Count = {made: number; failed: number}
type Ledger = {products: Count; services: Count}

/** What somebody has told so far of the shop that they are about to open. */
type Progress = {
  vertical?: string
  shopName?: string
  generatedProducts?: Row[]
  paymentMethod?: string
  ledger?: Ledger
}

const isRow = (value: unknown): value is Row =>
  isRecord(value) && typeof value.title === 'string' && typeof value.take === 'number'

/** A first shop, opened step by step. */
export function onboarding(world: World) {
  const studio = studioOf(world)
  const told = new Map<string, Progress>()
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.put('/', async c => {
    const body = await jsonBody(c)
    body.number('step')
    const rows = body.has('generatedProducts') ? body.list('generatedProducts').filter(isRow) : null
    told.set(c.get('did'), {
      ...told.get(c.get('did')),
      ledger: undefined,
      ...(body.has('vertical') && {vertical: body.text('vertical')}),
      ...(body.has('shopName') && {shopName: body.text('shopName')}),
      ...(body.has('paymentMethod') && {paymentMethod: body.text('paymentMethod')}),
      ...(rows && {generatedProducts: rows}),
    })
    return ok(c)
  })

  app.post('/finish', async c => {
    const did = c.get('did')
    studio.checkAge(did)
    const progress = told.get(did) ?? {}
    // Asked again, it opens no second shop.
    const ledger = progress.ledger ?? open(studio, did, progress)
    told.set(did, {...progress, ledger})
    return ok(c, {ledger})
  })
  return app
}

function open(studio: Studio, did: string, progress: Progress): Ledger {
  const {vertical = 'ecommerce', shopName, generatedProducts: rows = [], paymentMethod} = progress
  const project = projectFor(studio, did, vertical, shopName)
  const store = studio.openStore(did, project, {storeName: shopName, defaultCurrency: CURRENCY})
  store.cardPayEnabled = paymentMethod === 'stripe'
  const isBookable = TEMPLATES.some(one => one.vertical === vertical && one.services.length)
  if (isBookable) openHours(studio, did)
  for (const row of rows) {
    if (isBookable) addService(studio, project, row)
    else addProduct(studio, project, row)
  }
  const count = (is: boolean) => ({made: is ? rows.length : 0, failed: 0})
  return {products: count(!isBookable), services: count(isBookable)}
}

function projectFor(studio: Studio, did: string, vertical: string, title = 'My shop'): Project {
  const first = studio.projects.get(studio.world.market.firstProjects.get(did) ?? '')
  if (first) return first
  studio.checkRoom(did)
  const isBookable = TEMPLATES.some(one => one.vertical === vertical && one.services.length)
  const capabilities = ['commerce', 'link-in-bio', ...(isBookable ? ['services-booking'] : [])]
  const project = studio.add({owner: did, title, vertical, capabilities})
  studio.world.market.firstProjects.set(did, project.id)
  return project
}

function addService(studio: Studio, {owner, id, vertical}: Project, row: Row) {
  const service = newService({
    id: newId('service'),
    seller_did: owner,
    project_id: id,
    title: row.title,
    status: 'active',
    publish_to_website: true,
    vertical,
    currency: row.currency ?? CURRENCY,
    ...(vertical === 'stay' && {booking_unit: 'night', duration_minutes: 1440, capacity: 2}),
  })
  studio.setTake(service, row.take)
  studio.diary.services.set(service.id, service)
}

/** Still without a picture, so nobody sees it yet. */
function addProduct(studio: Studio, {owner, id: projectId}: Project, row: Row) {
  const id = newId('product')
  studio.world.market.products.set(id, {
    id,
    sellerDid: owner,
    projectId,
    title: row.title,
    description: '',
    images: [],
    price: priceFor(row.take, row.currency ?? CURRENCY),
    currency: row.currency ?? CURRENCY,
    stock: 1,
    status: 'draft',
    createdAt: new Date().toISOString(),
    saleCount: 0,
    variants: [],
    files: [],
    labels: [],
  })
}
