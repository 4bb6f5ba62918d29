import type {BookingPolicy} from '@/lib/business/api/projects'
import {type Fields, isRecord} from '../../http/fields'
import {newId, newResource, newService, type Resource, type Service, STORE} from '../bookings/rows'
import {isZone, SHOPS_ZONE} from '../bookings/zones'
import {refused} from '../commerce/requests'
import {personOf} from '../commerce/views'
import {AUTO, clockTime, type Project, type Studio} from './studio'
import {CHECK_IN, CHECK_OUT, CURRENCY, type Said, type Template} from './templates'

const UNIT = /\s*\([^)]*\)$/

type Order = {
  studio: Studio
  owner: string
  project?: Project
  template: Template
  body: Fields
  say: (said: Said) => string
}

type Item = {key: string; title?: string; capacity?: number; take?: number; like?: string}
type Slot = {key?: string; name?: string; skills: string[]}

/** What the owner wants of each service: those that are to go, and those to make. */
function itemsOf({template, body, say}: Order) {
  const told = (body.has('items') ? body.list('items') : []).filter(isRecord)
  const known = new Map(template.services.map(service => [service.key, service]))
  const gone = new Set(told.filter(({remove}) => remove === true).map(({key}) => String(key)))
  const isTake = body.textOr('price_mode', 'take') === 'take'
  const changed = new Map<string, Item>()
  for (const {remove, kind, ...item} of told) {
    const {key, take, like, title, capacity} = item
    if (typeof key !== 'string' || (!known.has(key) && kind !== 'service')) {
      throw refused(`"${key}" is not part of this playbook`)
    }
    if (remove) continue
    if (typeof take !== 'number' || !(take >= 0)) throw refused('Each price must be 0 or more')
    if (kind === 'service' && !known.has(String(like))) throw refused('Say what it is like')
    if (title !== undefined && !String(title).trim()) throw refused('Each room needs a name')
    if (capacity !== undefined && !(Number(capacity) >= 1)) throw refused('Say how many can come')
    changed.set(key, item as Item)
  }
  const kept = template.services
    .filter(({key}) => !gone.has(key))
    .map(service => ({service, item: changed.get(service.key)}))
  const added = [...changed.values()].flatMap(item => {
    const service = known.has(item.key) ? undefined : known.get(item.like ?? '')
    return service ? {service, item} : []
  })
  return {
    gone,
    wanted: [...kept, ...added].map(({service, item}) => ({
      ...service,
      key: item?.key ?? service.key,
      title: item?.title?.trim() ?? say(service.title).replace(UNIT, ''),
      capacity: item?.capacity ?? service.capacity,
      take: isTake ? (item?.take ?? service.price) : service.price,
    })),
  }
}

function policyOf({body}: Order) {
  const told = body.has('booking_policy') ? body.record('booking_policy') : {}
  const time = (name: string) => clockTime((told[name] as string | undefined) ?? null)
  return {
    confirmationMode:
      told.confirmation_mode === 'manual' ? ('manual' as const) : AUTO.confirmationMode,
    checkInTime: time('check_in_time'),
    checkOutTime: time('check_out_time'),
  }
}

type Wanted = ReturnType<typeof itemsOf>['wanted'][number]

/** The parts of this playbook that the store has already. */
function partsOf({studio, owner, project, template}: Order) {
  const nameOf = (kind: string, key: string) =>
    [owner, project?.id ?? '', template.key, kind, key].join(' ')
  return {
    find: <Row>(rows: Map<string, Row>, kind: string, key: string) =>
      rows.get(studio.made.get(nameOf(kind, key)) ?? ''),
    keep<Row extends {id: string}>(rows: Map<string, Row>, kind: string, key: string, row: Row) {
      rows.set(row.id, row)
      studio.made.set(nameOf(kind, key), row.id)
      return row
    },
  }
}

type Terms = {policy: BookingPolicy; currency: string; zone: string}

function termsOf(order: Order): Terms {
  const {body} = order
  const zone = body.textOr('owner_timezone', SHOPS_ZONE)
  if (!isZone(zone)) throw refused(`Unknown time zone "${zone}"`)
  const given = body.textOr('currency', '') || body.textOr('currency_override', '')
  return {policy: policyOf(order), zone, currency: given.trim().toUpperCase() || CURRENCY}
}

/** Sets a store up as a playbook says, with the owner's own prices and rooms where they gave some. */
export function applyTemplate(order: Order) {
  const {studio, owner, project, body} = order
  const {gone, wanted} = itemsOf(order)
  const slots = slotsOf(order)
  const terms = termsOf(order)

  studio.openStore(owner, project, {
    storeName: body.textOr('shop_name', undefined),
    storeDescription: body.textOr('description', undefined),
    country: body.textOr('country', undefined),
    city: body.textOr('city', undefined),
    defaultCurrency: terms.currency,
  })
  openHours(studio, owner, terms.zone)
  if (project) project.policy = terms.policy

  const fails = studio.moods.failingServices > 0 && wanted.length > 0
  if (fails) studio.moods.failingServices--
  const done = fails ? wanted.slice(0, -1) : wanted
  const services = makeServices(order, done, terms)
  withdraw(order, gone)
  const hasNoRooms = studio.moods.withoutRooms > 0 && order.template.key === 'stay'
  if (hasNoRooms) studio.moods.withoutRooms--
  const resources = makeResources(order, hasNoRooms ? [] : slots, services.all, terms)
  if (project) studio.tellGuests(project)
  return answerOf(order, terms, {services, resources, failed: fails ? 1 : 0})
}

function makeServices(order: Order, wanted: Wanted[], {policy, currency}: Terms) {
  const {studio, owner, project, template, body} = order
  const {services} = studio.diary
  const parts = partsOf(order)
  const all = new Map<string, Service>()
  const made: Service[] = []
  for (const {key, title, capacity, take, minutes, unit = 'slot'} of wanted) {
    const before = parts.find(services, 'service', key)
    if (before) all.set(key, before)
    // What the owner changed since stays, unless they say it anew.
    if (before && !body.has('items')) continue
    const service = before ?? newService({id: newId('service'), seller_did: owner, title})
    const times = unit === 'night' && {
      category_id: 'stay',
      check_in_time: policy.checkInTime ?? CHECK_IN,
      check_out_time: policy.checkOutTime ?? CHECK_OUT,
    }
    Object.assign(service, {
      title,
      capacity,
      currency,
      duration_minutes: minutes,
      booking_unit: unit,
      status: 'active',
      publish_to_website: true,
      project_id: project?.id ?? null,
      confirmation_mode: policy.confirmationMode,
      vertical: template.vertical,
      ...times,
    })
    studio.setTake(service, take)
    all.set(key, parts.keep(services, 'service', key, service))
    if (!before) made.push(service)
  }
  return {all, made}
}

/** Made by an earlier try, and no longer wanted. */
function withdraw(order: Order, gone: Set<string>) {
  for (const key of gone) {
    const service = partsOf(order).find(order.studio.diary.services, 'service', key)
    if (service) service.status = 'archived'
  }
}

function makeResources(
  order: Order,
  slots: Slot[],
  services: Map<string, Service>,
  {zone}: Terms,
): {all: Set<string>; made: Resource[]} {
  const {studio, owner, project, template, body, say} = order
  const {resources} = studio.diary
  const parts = partsOf(order)
  const all = new Set<string>()
  const made: Resource[] = []
  for (const slot of slots) {
    const known = template.resources.find(({key}) => key === slot.key)
    const isOwner = slot.key === 'owner'
    const ownName = isOwner && personOf(studio.world, owner).displayName
    const name = ownName || slot.name || (known ? say(known.name) : '')
    const key = slot.key ?? `own ${name}`
    const before = parts.find(resources, 'resource', key)
    const resource = before ?? newResource({id: newId('resource'), seller_did: owner, name})
    all.add(parts.keep(resources, 'resource', key, resource).id)
    if (!before) made.push(resource)
    if (before && !body.has('team_slots')) continue
    Object.assign(resource, {
      name,
      kind: known?.kind ?? 'room',
      timezone: zone,
      project_id: project?.id ?? null,
      is_active: true,
      sort_order: all.size,
      staff_did: isOwner ? owner : null,
      skills: slot.skills.flatMap(skill => services.get(skill)?.id ?? []),
    })
  }
  // The rooms that were named are all there are.
  for (const one of body.has('team_slots') && project ? studio.roomsOf(project) : []) {
    if (!all.has(one.id) && !studio.isBooked(one.id)) one.is_active = false
  }
  return {all, made}
}

type Result = {
  services: ReturnType<typeof makeServices>
  resources: ReturnType<typeof makeResources>
  failed: number
}

function answerOf({studio, owner, project, template, say}: Order, terms: Terms, result: Result) {
  const {services, resources, failed} = result
  const {diary, world} = studio
  const isHere = ({seller_did, project_id}: {seller_did: string; project_id: string | null}) =>
    seller_did === owner && (!project || world.market.isOf(owner, project.id, project_id))
  const rooms = [...diary.resources.values()].filter(
    one => isHere(one) && one.kind === 'room' && one.is_active && one.skills.length,
  )
  const newServices = services.made.length
  const newResources = resources.made.length
  return {
    playbookKey: template.key,
    createdServiceIds: services.made.map(({id}) => id),
    createdResourceIds: resources.made.map(({id}) => id),
    createdProductIds: [],
    skippedServices: services.all.size - newServices,
    skippedResources: resources.all.size - newResources,
    madeChanges: newServices + newResources > 0,
    playbook_title: say(template.title),
    playbook_icon: template.icon,
    playbook_vertical: template.vertical,
    tagline: say(template.tagline),
    owner_name: personOf(world, owner).displayName ?? null,
    currency: terms.currency,
    services: [...services.all].map(([key, {id, title, duration_minutes, price, currency}]) => ({
      id,
      title,
      duration_minutes,
      price,
      currency,
      emoji: template.services.find(one => one.key === key)?.emoji ?? template.icon,
    })),
    weekly_hours: diary.rules
      .filter(one => one.seller_did === owner && one.resource_id === STORE)
      .map(({weekday, start_time, end_time}) => ({weekday, start_time, end_time})),
    booking_link: null,
    store_link: null,
    created_services_count: newServices,
    created_resources_count: newResources,
    inventory: {
      rooms: rooms.length,
      services: diary.offered().filter(one => isHere(one) && one.status === 'active').length,
    },
    ledger: {
      services: {made: newServices, failed},
      resources: {made: newResources, failed: 0},
      products: {made: 0, failed: 0},
    },
  }
}

/** Who and what it takes: the rooms that the owner named, else those of the playbook. */
function slotsOf({template, body}: Order): Slot[] {
  if (!body.has('team_slots')) return template.resources.map(({key, skills}) => ({key, skills}))
  return body
    .list('team_slots')
    .filter(isRecord)
    .map(({key, name, skills}) => {
      const known = template.resources.find(one => one.key === key)
      if (key !== undefined && !known) throw refused(`There is no room "${key}" in this playbook`)
      if (!known && (typeof name !== 'string' || !name.trim())) throw refused('Name each room')
      return {
        key: known?.key,
        name: typeof name === 'string' ? name.trim() : undefined,
        skills: Array.isArray(skills) ? skills.map(String) : (known?.skills ?? []),
      }
    })
}

/** Monday to Saturday, where nobody has said anything yet. */
export function openHours({diary}: Studio, owner: string, zone = SHOPS_ZONE) {
  const place = {seller_did: owner, resource_id: STORE}
  if (diary.rules.some(one => one.seller_did === owner && one.resource_id === STORE)) return
  diary.zones.set(owner, zone)
  for (const weekday of [1, 2, 3, 4, 5, 6]) {
    diary.rules.push({
      ...place,
      id: newId('rule'),
      rule_type: 'weekly',
      weekday,
      override_date: null,
      start_time: '09:00:00',
      end_time: '18:00:00',
      valid_from: null,
      valid_until: null,
    })
  }
}
