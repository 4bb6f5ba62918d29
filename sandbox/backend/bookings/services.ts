import {type Context, Hono} from 'hono'
import {plainText} from '@/lib/strings/plain'
import {accountOf, guestsRead, jsonBody, ok, queryOf, type Signed} from '../../http/backend'
import type {Fields} from '../../http/fields'
import {pageBy} from '../../world/paging'
import {namesOf} from '../../world/spelling'
import type {World} from '../../world/world'
import {forbidden, given, missing, refused} from '../commerce/requests'
import {checkSeller} from '../users'
import {type Diary, diaryOf} from './diary'
import {createQuoteRequest} from './quotes'
import {NEW_SERVICE, newId, newService, now, type Service} from './rows'
import {serviceReviews} from './service-reviews'
import {coveredDays, daysOf, slotsOn} from './times'
import {resourceView, reviewsOf, serviceView} from './views'
import {daysFrom, isDay, isZone, shiftDay} from './zones'

const MOST_POSTS = 25
const MOST_DAYS = 366

const FIELDS = {
  project_id: 'text',
  post_uri: 'text',
  post_cid: 'text',
  has_video: 'flag',
  title: 'text',
  description: 'text',
  images: 'texts',
  price: 'number',
  compare_at_price: 'number',
  currency: 'text',
  category_id: 'text',
  duration_minutes: 'number',
  buffer_before_minutes: 'number',
  buffer_after_minutes: 'number',
  capacity: 'number',
  requires_resource_assignment: 'flag',
  allows_resource_preference: 'flag',
  resource_selection: 'text',
  service_mode: 'text',
  location_note: 'text',
  payment_mode: 'text',
  deposit_type: 'text',
  deposit_value: 'number',
  cancellation_window_hours: 'number',
  non_refundable_deposit: 'flag',
  no_show_fee_cents: 'number',
  status: 'text',
  publish_to_website: 'flag',
  slug: 'text',
  meta_title: 'text',
  meta_description: 'text',
  // How it is booked.
  confirmation_mode: 'text',
  required_resource_kinds: 'texts',
  service_area_km: 'number',
  travel_buffer_minutes: 'number',
  booking_unit: 'text',
  accepts_quotes: 'flag',
  quotes_enabled: 'flag',
} as const

const CHOICES: Record<string, string[]> = {
  status: ['active', 'draft', 'archived'],
  service_mode: ['in_person', 'remote', 'phone', 'at_customer'],
  payment_mode: ['full', 'deposit', 'card_hold', 'on_arrival'],
  deposit_type: ['percent', 'fixed'],
  resource_selection: ['any_available', 'customer_choice'],
  confirmation_mode: ['auto', 'manual'],
  booking_unit: ['slot', 'day', 'night'],
}

function changesOf(body: Fields): Partial<Service> {
  const changes = given(body, FIELDS) as Record<string, unknown>
  for (const [name, known] of Object.entries(CHOICES)) {
    const value = changes[name]
    if (value !== undefined && !known.includes(value as string)) {
      throw refused(`"${name}" must be one of ${known.join(', ')}`)
    }
  }
  for (const [name, value] of Object.entries(changes)) {
    if (typeof value === 'number' && value < 0) throw refused(`"${name}" must not be below 0`)
    if (value === undefined) changes[name] = NEW_SERVICE[name as keyof typeof NEW_SERVICE] ?? null
  }
  return changes as Partial<Service>
}

function linkOf(diary: Diary, body: Fields): Partial<Service> {
  if (!body.has('linkedServiceId')) return {}
  return {linked_service_id: diary.service(body.text('linkedServiceId')).id}
}

/** The service that a post announces. Where it only leads there, the reader learns who recommends it. */
function serviceOfPost(diary: Diary, uri: string, reader: string) {
  const found = [...diary.services.values()].find(({post_uri}) => post_uri === uri)
  const service = found?.linked_service_id ? diary.services.get(found.linked_service_id) : found
  if (found?.status !== 'active' || service?.status !== 'active') return
  const view = serviceView(diary, service, reader)
  if (found.seller_did === service.seller_did) return view
  const affiliateLink = {isOwn: reader === service.seller_did, affiliateDid: found.seller_did}
  return {...view, affiliateLink}
}

function check({title, duration_minutes, capacity, ...service}: Service) {
  if (!title.trim()) throw refused('Give the service a title')
  if (duration_minutes < 1) throw refused('Say how long it takes')
  if (!Number.isInteger(capacity) || capacity < 1) throw refused('Say how many can come')
  const {deposit_type, deposit_value, payment_mode, price} = service
  if (payment_mode !== 'deposit') return
  const most = deposit_type === 'percent' ? 100 : (price ?? 0)
  if (!deposit_value || deposit_value > most) throw refused('The deposit doesn’t fit the price')
}

export function services(world: World) {
  const diary = diaryOf(world)
  const app = new Hono<Signed>()
  app.use(guestsRead(world, '/by-post/bulk'))
  const view = (c: Context<Signed>, service: Service) => serviceView(diary, service, c.get('did'))
  const named = (c: Context<Signed>) => diary.service(c.req.param('id') ?? '')
  const isTeam = (c: Context<Signed>, {seller_did}: Service) =>
    seller_did === c.get('did') || Boolean(diary.membership(c.get('did'), seller_did))
  /** Strangers learn of a draft no more than of what was never there. */
  const shown = (c: Context<Signed>) => {
    const service = named(c)
    if (service.status !== 'active' && !isTeam(c, service)) throw missing('Service')
    if (isShutOut(c.get('did'), service)) throw missing('Service')
    return service
  }
  /** Whom a seller blocks finds only what they have booked before. */
  const isShutOut = (did: string, {id, seller_did}: Service) =>
    Boolean(world.network.blocks.get(seller_did, did)) &&
    ![...diary.bookings.values()].some(one => one.customer_did === did && one.service_id === id)
  const own = (c: Context<Signed>) => {
    const service = named(c)
    if (service.seller_did !== accountOf(c)) throw forbidden('This is not your service')
    return service
  }
  const page = (c: Context<Signed>, found: Service[]) => {
    const {items, cursor} = pageBy(found, queryOf(c), ({id}) => id, 20)
    return ok(
      c,
      items.map(one => view(c, one)),
      {cursor, hasMore: Boolean(cursor)},
    )
  }

  app.get('/search', c => page(c, search(diary, queryOf(c))))

  app.get('/summary', c => {
    const did = accountOf(c)
    const mine = diary.offered().filter(({seller_did}) => seller_did === did)
    return ok(c, {total: mine.length})
  })

  app.post('/by-post/bulk', async c => {
    const uris = (await jsonBody(c)).texts('uris', MOST_POSTS)
    const found = uris.map(uri => [uri, serviceOfPost(diary, uri, c.get('did'))])
    return ok(c, {services: Object.fromEntries(found.filter(([, service]) => service))})
  })

  app.get('/', c => {
    const did = accountOf(c)
    const query = queryOf(c)
    const seller = query.textOr('seller_did', did)
    const status = query.textOr('status', '')
    const isStaff = seller === did || Boolean(diary.membership(did, seller))
    const project = query.textOr('project_id', '')
    const found = diary
      .offered()
      .filter(({seller_did}) => seller_did === seller)
      .filter(one => (status ? one.status === status : true))
      .filter(one => isStaff || one.status === 'active')
      .filter(one => one.status !== 'archived' || status || query.flag('include_archived'))
      .filter(one => !project || world.market.isOf(seller, project, one.project_id))
      .toSorted((a, b) => (a.created_at < b.created_at ? 1 : -1))
    const number = query.number('page', 1)
    const limit = query.limit(20)
    const rows = found.slice((number - 1) * limit, number * limit)
    return ok(
      c,
      rows.map(one => view(c, one)),
      {hasMore: number * limit < found.length},
    )
  })

  app.post('/', async c => {
    const body = await jsonBody(c)
    const seller_did = accountOf(c)
    checkSeller(world, seller_did)
    const changes = changesOf(body)
    const store = world.market.storeOf(seller_did, changes.project_id ?? undefined)
    const service = newService({
      ...changes,
      ...linkOf(diary, body),
      id: newId('service'),
      seller_did,
      title: body.text('title'),
      seller_city: store?.city ?? null,
    })
    check(service)
    diary.services.set(service.id, service)
    return ok(c, view(c, service))
  })

  app.get('/:id', c => ok(c, view(c, shown(c))))

  app.patch('/:id', async c => {
    const service = own(c)
    const body = await jsonBody(c)
    const changed = {...service, ...changesOf(body), ...linkOf(diary, body), updated_at: now()}
    check(changed)
    Object.assign(service, changed)
    return ok(c, view(c, service))
  })

  const setStatus = (path: string, status: string) =>
    app.post(`/:id/${path}`, c => {
      Object.assign(own(c), {status, updated_at: now()})
      return ok(c)
    })
  setStatus('archive', 'archived')
  setStatus('restore', 'active')

  app.post('/:id/post', async c => {
    const body = await jsonBody(c)
    Object.assign(own(c), {post_uri: body.text('post_uri'), post_cid: body.text('post_cid')})
    return ok(c)
  })

  app.get('/:id/resources', c => {
    const service = shown(c)
    const {resourcesFor, bookableFor} = diary
    const found = (isTeam(c, service) ? resourcesFor : bookableFor)(service.id)
    return ok(
      c,
      found.map(one => resourceView(one, true)),
    )
  })

  app.get('/:id/availability', c => {
    const service = shown(c)
    const query = queryOf(c)
    const tz = query.textOr('tz', 'UTC')
    if (!isZone(tz)) throw refused(`Unknown time zone "${tz}"`)
    const resourceId = query.textOr('resource_id', undefined)
    const day = (name: string) => {
      const text = query.text(name)
      if (!isDay(text)) throw refused(`"${name}" must be a day`)
      return text
    }
    if (query.has('date')) {
      return ok(c, {slots: slotsOn(diary, service, day('date'), tz, {resourceId})})
    }
    const from = day('from')
    const to = day('to')
    if (to > shiftDay(from, MOST_DAYS)) throw refused(`Ask for ${MOST_DAYS} days at most`)
    return ok(c, daysOf(diary, service, daysFrom(from, to), {resourceId}))
  })

  app.post('/:id/quote-requests', async c =>
    ok(c, {quote_request: createQuoteRequest(world, shown(c), accountOf(c), await jsonBody(c))}),
  )

  app.route('/:id/reviews', serviceReviews(diary))
  return app
}

/** As search text: everything. */
const BROWSE = '__browse__'

const ORDERS: Record<string, (a: Service, b: Service) => number> = {
  newest: (a, b) => (a.created_at < b.created_at ? 1 : -1),
  price_asc: (a, b) => (a.price ?? 0) - (b.price ?? 0),
  price_desc: (a, b) => (b.price ?? 0) - (a.price ?? 0),
}

function search(diary: Diary, query: Fields): Service[] {
  const text = query.text('q').trim()
  const words = text === BROWSE ? [] : plainText(text).split(/\s+/)
  const least = query.number('minPrice', 0)
  const most = query.number('maxPrice', Number.MAX_VALUE)
  const [unit, from, to] = ['booking_unit', 'from', 'to'].map(name => query.textOr(name, ''))
  const city = plainText(query.textOr('city', ''))
  const guests = query.number('guests', 1)
  if ((from && !isDay(from)) || (to && !isDay(to))) throw refused('"from" and "to" must be days')
  const isFree = (service: Service) => {
    if (!from || !to || service.booking_unit === 'slot') return true
    const days = coveredDays(service.booking_unit, from, to)
    return daysOf(diary, service, days).every(({available}) => available)
  }
  const isAsked = (name: string, value: string | null) =>
    !query.has(name) || query.text(name) === value
  const sort = query.textOr('sort', '')
  const order = sort ? ORDERS[sort] : byRating(diary)
  if (!order) throw refused(`"sort" must be one of ${Object.keys(ORDERS).join(', ')}`)
  return diary
    .offered()
    .filter(service => {
      const {title, description, seller_city, price, capacity, currency, category_id} = service
      const shop = diary.world.market.storeOf(service.seller_did, service.project_id ?? undefined)
      const about = plainText([title, description, seller_city, shop?.storeName].join(' '))
      return (
        service.status === 'active' &&
        words.every(word => namesOf(word).some(name => about.includes(plainText(name)))) &&
        (price ?? 0) >= least &&
        (price ?? 0) <= most &&
        (!unit || service.booking_unit === unit) &&
        (!city || plainText(seller_city ?? '') === city) &&
        capacity >= guests &&
        isAsked('category', category_id) &&
        isAsked('currency', currency) &&
        isFree(service)
      )
    })
    .toSorted(order)
}

/** What people like best comes first. */
function byRating(diary: Diary) {
  const stars = (service: Service) =>
    reviewsOf(diary, service.id).reduce((sum, {rating}) => sum + rating, 0)
  return (a: Service, b: Service) => stars(b) - stars(a)
}
