import {randomUUID} from 'node:crypto'
import {findPreference} from '@/atproto/preferences/read'
import type {BookingPolicy} from '@/lib/business/api/projects'
import type {Section} from '@/lib/web-store/kinds'

import {BackendError} from '../../http/errors'
import {isOlderThan} from '../../world/age'
import {OWN_DOMAIN} from '../../world/identities'
import type {Product, Store} from '../../world/market/market'
import {perWorld} from '../../world/per-world'
import type {World} from '../../world/world'
import {type Diary, diaryOf} from '../bookings/diary'
import type {Resource, Service} from '../bookings/rows'
import {forbidden, missing, refused} from '../commerce/requests'
import {personOf} from '../commerce/views'
import {priceFor, takeFrom} from './prices'
import {seedStudio} from './seed'

export type Page = {
  id: string
  /** Empty for the home page. */
  slug: string
  title: string
  published: boolean
  /** None until somebody builds the page. */
  sections?: Section[]
}

export type Project = {
  id: string
  owner: string
  title: string
  description?: string
  vertical: string | null
  capabilities: string[]
  settings: Record<string, unknown>
  thumbnailUrl?: string
  behaviorSignals: {signal: string; value: unknown; metadata?: unknown; at: string}[]
  updatedAt: string
  conversations: {id: string; title?: string}[]
  /** For what is still to come; what can be booked already carries its own. */
  policy: BookingPolicy
  /** The site's name under the own domain. */
  site: string
  pages: Page[]
}

const MOST_PROJECTS = 10
const ADULT_YEARS = 18

const refusedAs = (code: string, message: string) => new BackendError(409, message, code)
export const AUTO: BookingPolicy = {confirmationMode: 'auto'}

type NewProject = Partial<Project> & Pick<Project, 'owner' | 'title'>

/** The businesses that people run here, with their stores, rooms and web pages. */
export class Studio {
  readonly projects = new Map<string, Project>()
  /** Which one each account has open. */
  readonly current = new Map<string, string>()
  /** What came of the parts of a playbook, by store and part: applied again, it makes nothing twice. */
  readonly made = new Map<string, string>()
  /** For tests: so many of the next playbooks make no rooms, or leave a service out. */
  moods = {withoutRooms: 0, failingServices: 0}
  private readonly takes = new Map<string, {take: number; price: number}>()

  constructor(
    readonly world: World,
    readonly diary: Diary,
  ) {}

  add({owner, title, ...more}: NewProject): Project {
    const id = more.id ?? `project-${randomUUID()}`
    const project: Project = {
      vertical: null,
      capabilities: [],
      settings: {},
      behaviorSignals: [],
      updatedAt: new Date().toISOString(),
      conversations: [],
      policy: AUTO,
      pages: [{id: `${id}-home`, slug: '', title, published: false}],
      site: this.siteFor(title),
      ...more,
      id,
      owner,
      title,
    }
    this.projects.set(id, project)
    this.current.set(owner, id)
    return project
  }

  /** A name that no other site has. */
  private siteFor(title: string) {
    const plain = title.normalize('NFKD').replace(/\p{M}/gu, '').toLowerCase()
    const name = plain.replace(/[^a-z0-9]+/g, '-').replace(/^-+|-+$/g, '') || 'site'
    const taken = new Set([...this.projects.values()].map(({site}) => site))
    let site = name
    for (let number = 2; taken.has(site); number++) site = `${name}-${number}`
    return site
  }

  /** Newest first. */
  of = (did: string) =>
    [...this.projects.values()]
      .filter(({owner}) => owner === did)
      .toSorted((a, b) => (a.updatedAt < b.updatedAt ? 1 : -1))

  checkRoom(did: string) {
    if (this.of(did).length < MOST_PROJECTS) return
    throw refusedAs('PROJECT_LIMIT_REACHED', `You can have ${MOST_PROJECTS} projects at most`)
  }

  /** Owners may do all; whoever works there reads, and an admin also changes. Nobody else learns of it. */
  project(did: string, id: string, right: 'read' | 'change' | 'own' = 'change'): Project {
    const project = this.projects.get(id)
    const role = project && this.diary.membership(did, project.owner)?.role
    if (!project || (project.owner !== did && !role)) throw missing('Project')
    const may = right === 'read' || (right === 'change' && role === 'admin')
    if (project.owner !== did && !may) throw forbidden('This is up to the owner')
    return project
  }

  storeOf = ({owner, id}: Project): Store | undefined => this.world.market.storeOf(owner, id)

  /** Whether something of the owner's belongs to the project. */
  private has = ({owner, id}: Project, did: string, projectId?: string | null) =>
    did === owner && this.world.market.isOf(owner, id, projectId)

  services = (project: Project): Service[] =>
    this.diary
      .offered()
      .filter(one => one.status !== 'archived' && this.has(project, one.seller_did, one.project_id))

  rooms = (project: Project) => this.services(project).filter(one => one.booking_unit === 'night')

  /** The rooms themselves, behind the kinds of room. */
  roomsOf = (project: Project): Resource[] =>
    [...this.diary.resources.values()].filter(
      one =>
        one.kind === 'room' && one.is_active && this.has(project, one.seller_did, one.project_id),
    )

  /** Somebody is there, or still to come. */
  isBooked = (resourceId: string) =>
    this.diary
      .taken()
      .some(one => one.resource_ids.includes(resourceId) && Date.parse(one.ends_at) > Date.now())

  products = (project: Project): Product[] =>
    [...this.world.market.products.values()].filter(one =>
      this.has(project, one.sellerDid, one.projectId),
    )

  /**
   * The store of an account, or of one of its projects; a new one when there is none. The first store goes
   * to the first project that sells. Where something was sold before, that stays outside of the project.
   */
  openStore(owner: string, project?: Project, {storeName, ...told}: Partial<Store> = {}): Store {
    const {market} = this.world
    const isOpen = market.stores.some(one => one.sellerDid === owner && one.projectId)
    if (project && !isOpen && !market.firstProjects.has(owner) && !this.sellsAlone(owner)) {
      market.firstProjects.set(owner, project.id)
    }
    const before = market.storeOf(owner, project?.id)
    const name = storeName || project?.title || personOf(this.world, owner).displayName
    const store = before ?? {
      sellerDid: owner,
      codEnabled: true,
      projectId: project && market.firstProjects.get(owner) !== project.id ? project.id : undefined,
    }
    if (!before) market.stores.push(store)
    for (const [field, value] of Object.entries({...told, storeName: name})) {
      const known = store[field as keyof Store]
      if (value && !known) Object.assign(store, {[field]: value})
    }
    return store
  }

  /** Something is on offer that belongs to no project. */
  private sellsAlone = (owner: string) =>
    [...this.world.market.products.values()].some(
      ({sellerDid, projectId}) => sellerDid === owner && !projectId,
    ) || this.diary.offered().some(one => one.seller_did === owner && !one.project_id)

  /**
   * Guests find a house by its town, and see what kind it is. What is done elsewhere stays there when the shop,
   * which was at `before`, moves.
   */
  tellGuests(project: Project, before?: string) {
    const store = this.storeOf(project)
    const kind = project.settings.placeKind
    for (const service of this.services(project)) {
      if (store?.city) service.seller_city = store.city
      // One that is done elsewhere now can have been in the shop before, and come back to it.
      const isAtShop = service.location_note
        ? service.location_note === before
        : service.service_mode === 'in_person'
      if (store?.address && isAtShop) service.location_note = store.address
      if (kind && service.booking_unit === 'night') service.details = {...service.details, kind}
    }
  }

  /** What the owner asked for a night or an hour: the price alone can lose a cent of it. */
  setTake(service: Service, take: number) {
    service.price = priceFor(take, service.currency)
    this.takes.set(service.id, {take, price: service.price})
  }

  takeOf({id, price}: Service): number {
    const set = this.takes.get(id)
    return set && set.price === price ? set.take : takeFrom(price ?? 0)
  }

  policyOf(project: Project): BookingPolicy {
    const [first] = [...this.rooms(project), ...this.services(project)]
    if (!first) return project.policy
    const {confirmation_mode, check_in_time, check_out_time} = first
    return {
      confirmationMode: confirmation_mode,
      checkInTime: check_in_time,
      checkOutTime: check_out_time,
    }
  }

  /** Only grown-ups open shops, and only those of whom that is known. */
  checkAge(did: string) {
    const {birthDate} = this.detailsOf(did) ?? {}
    if (!birthDate) {
      throw new BackendError(403, 'Tell us when you were born', 'DOB_REQUIRED')
    }
    if (!isOlderThan(birthDate, ADULT_YEARS)) {
      throw new BackendError(403, 'Shops are for adults', 'UNDER_18')
    }
  }

  private detailsOf = (did: string) =>
    findPreference(
      this.world.accounts.get(did)?.preferences ?? [],
      'app.zudi.actor.defs#personalDetailsPref',
    )

  /** For tests: somebody's date of birth, or that nobody knows it. */
  setBirthDate(did: string, birthDate: string | null) {
    const details = this.detailsOf(did)
    if (details) Object.assign(details, {birthDate: birthDate ?? undefined})
  }

  remove(project: Project) {
    const {market} = this.world
    const {id, owner} = project
    if (market.firstProjects.get(owner) === id) {
      throw refusedAs('PROJECT_HOLDS_FIRST_STORE', 'This project holds your first store')
    }
    const isOnSale =
      this.products(project).some(({status}) => status === 'active' || status === 'sold_out') ||
      this.services(project).some(({status}) => status === 'active')
    if (isOnSale) {
      throw refusedAs('PROJECT_STORE_NOT_EMPTY', 'Something is still on sale in its store')
    }
    for (const product of this.products(project)) market.remove(product)
    for (const service of this.services(project)) service.status = 'archived'
    const store = market.stores.findIndex(({projectId}) => projectId === id)
    if (store >= 0) market.stores.splice(store, 1)
    this.projects.delete(id)
    const [next] = this.of(owner)
    if (next) this.current.set(owner, next.id)
    else this.current.delete(owner)
  }

  view = (project: Project) => {
    const {owner, policy: _policy, site, pages, ...told} = project
    const store = this.storeOf(project)
    const isFirst = store === this.world.market.storeOf(owner)
    const [home] = pages
    return {
      ...told,
      type: typeOf(project),
      status: 'active',
      store: store ? {kind: isFirst ? 'first' : 'project'} : null,
      publicUrl: home?.published ? `https://${site}.${OWN_DOMAIN}` : undefined,
    }
  }
}

export const typeOf = ({capabilities}: Project) =>
  capabilities.includes('services-booking')
    ? 'bookable'
    : capabilities.includes('commerce')
      ? 'shop'
      : 'site'

/** "15:00:00", or nothing. */
export function clockTime(value: string | null): string | null {
  if (value && !/^([01]\d|2[0-3]):[0-5]\d:[0-5]\d$/.test(value)) {
    throw refused('A time is written like "15:00:00"')
  }
  return value
}

export const studioOf = perWorld(world => {
  const studio = new Studio(world, diaryOf(world))
  seedStudio(studio)
  return studio
})
