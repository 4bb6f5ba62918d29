import {isCardSurfaceEnabled} from '@/lib/money/card-settlement'
import {BackendError} from '../../http/errors'
import {perWorld} from '../../world/per-world'
import type {World} from '../../world/world'
import {forbidden, missing} from '../commerce/requests'
import {
  type Booking,
  type Exception,
  type Hold,
  isOpen,
  type Membership,
  type QuoteRequest,
  type Resource,
  type Review,
  type Rule,
  type Service,
  type Taken,
} from './rows'
import {seedDiary} from './seed'
import {SHOPS_ZONE} from './zones'

/** Everything that can be booked here, when it is free, and who has booked it. */
export class Diary {
  readonly services = new Map<string, Service>()
  readonly resources = new Map<string, Resource>()
  rules: Rule[] = []
  exceptions: Exception[] = []
  readonly holds = new Map<string, Hold>()
  readonly bookings = new Map<string, Booking>()
  readonly quotes = new Map<string, QuoteRequest>()
  staff: Membership[] = []
  readonly reviews: Review[] = []
  /** Sellers who take cards although they have no shop that says so. */
  readonly cardSellers = new Set<string>()
  /** Where a seller's clocks are set otherwise than here. */
  readonly zones = new Map<string, string>()

  constructor(readonly world: World) {}

  zoneOf = (sellerDid: string) => this.zones.get(sellerDid) ?? SHOPS_ZONE

  /** Who was invited to a team, and hasn't said yes. */
  private isAsked = (id: string) =>
    this.staff.some(({resourceId, acceptedAt}) => resourceId === id && !acceptedAt)

  /** The active resources that are named for a service. */
  resourcesFor = (serviceId: string) =>
    [...this.resources.values()]
      .filter(({skills, is_active}) => is_active && skills.includes(serviceId))
      .sort((a, b) => a.sort_order - b.sort_order)

  /** Those of them that can be booked now. By the hour, what only people who are invited are to do is the owner's till then. */
  bookableFor = (serviceId: string) => {
    const named = this.resourcesFor(serviceId)
    const able = named.filter(({id}) => !this.isAsked(id))
    const isByHour = this.services.get(serviceId)?.booking_unit === 'slot'
    const owner = isByHour && !able.length && named[0] && this.ownerOf(named[0])
    return owner ? [owner] : able
  }

  private ownerOf = ({seller_did}: Resource) =>
    [...this.resources.values()].find(
      one => one.is_active && one.staff_did === seller_did && one.seller_did === seller_did,
    )

  /** What sellers offer themselves. */
  offered = () => [...this.services.values()].filter(one => !one.linked_service_id)

  service(id: string): Service {
    const found = this.services.get(id)
    if (!found) throw missing('Service')
    return found
  }

  membership = (did: string, sellerDid: string) =>
    this.staff.find(
      ({staffDid, storeDid, isActive, acceptedAt, role}) =>
        staffDid === did && storeDid === sellerDid && isActive && acceptedAt && role !== 'none',
    )

  /** The seller, and whoever works there. */
  checkReader(did: string, sellerDid: string) {
    if (did !== sellerDid && !this.membership(did, sellerDid)) {
      throw forbidden('You don’t work in this store')
    }
  }

  /** The same, without those who may only look on. */
  checkWorker(did: string, sellerDid: string) {
    this.checkReader(did, sellerDid)
    if (this.membership(did, sellerDid)?.role === 'viewer') throw forbidden('You may only look on')
  }

  checkOwner(did: string, sellerDid: string) {
    if (did !== sellerDid) throw forbidden('Only the owner may change this')
  }

  takesCards(sellerDid: string) {
    const store = this.world.market.storeOf(sellerDid)
    return isCardSurfaceEnabled(store) || this.cardSellers.has(sellerDid)
  }

  /** Somebody serves in several businesses or shops, each time as another resource, and has one calendar. */
  private calendarOf = (resourceId: string) => {
    const did = this.resources.get(resourceId)?.staff_did
    if (!did) return [resourceId]
    return [...this.resources.values()].flatMap(({id, staff_did}) => (staff_did === did ? id : []))
  }

  private isThere = (id: string) => !!this.resources.get(id)?.is_active && !this.isAsked(id)

  /** What was booked with nobody, or with somebody who has left, is the owner's, or else whoever's does it now. */
  private whoServes({resource_ids, service_id}: Taken): string[] {
    const still = resource_ids.filter(this.isThere)
    if (still.length) return still
    const able = this.bookableFor(service_id)
    const next = able.find(({staff_did, seller_did}) => staff_did === seller_did) ?? able[0]
    return next ? [next.id] : []
  }

  /** One that its seller ended ahead takes place all the same. Of an hour that had begun, the rest is free. */
  private keepsTime = (booking: Booking) => {
    const {status, booking_unit, completed_at, starts_at, ends_at} = booking
    const isOver =
      booking_unit === 'slot' && Date.parse(completed_at ?? '') >= Date.parse(starts_at)
    return (
      isOpen(booking) || (status === 'completed' && !isOver && Date.parse(ends_at) > Date.now())
    )
  }

  /** What a hold or a booking leaves to nobody else. */
  taken(): Taken[] {
    const live = [...this.holds.values()].filter(
      hold => !hold.booking_id && Date.parse(hold.expires_at) > Date.now(),
    )
    return [...live, ...[...this.bookings.values()].filter(this.keepsTime)].map(one => ({
      ...one,
      resource_ids: this.whoServes(one).flatMap(this.calendarOf),
    }))
  }

  /** Whoever has left can't be booked there any more. What only they did by the hour is the owner's. */
  letGo(gone: Resource) {
    gone.is_active = false
    const left = gone.skills.filter(
      id => this.services.get(id)?.booking_unit === 'slot' && !this.resourcesFor(id).length,
    )
    this.ownerOf(gone)?.skills.push(...left)
  }

  /** For tests: the payment of a hold went through. */
  pay(holdId: string) {
    const hold = this.hold(holdId)
    Object.assign(hold, {
      paid: true,
      expires_at: new Date(Date.now() + 24 * 3600_000).toISOString(),
    })
  }

  /** For tests: its time is over. */
  expire(holdId: string) {
    this.hold(holdId).expires_at = new Date(0).toISOString()
  }

  hold(id: string): Hold {
    const found = this.holds.get(id)
    if (!found) throw new BackendError(404, 'This booking hold not found', 'HOLD_NOT_FOUND')
    return found
  }
}

export const diaryOf = perWorld(world => {
  const diary = new Diary(world)
  seedDiary(diary)
  return diary
})
