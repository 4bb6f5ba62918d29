import type {Job} from '@/lib/team/api/jobs'
import type {Duty} from '@/lib/team/duty'
import {didOf} from '../world/identities'
import type {Order} from '../world/market/market'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {diaryOf} from './bookings/diary'
import {newResource} from './bookings/rows'
import {kitchensOf} from './food/kitchens'
import {payloadOfJob, tell} from './news'
import {seedTeam} from './team-seed'

/** Nothing is left to do on such an order. */
const OVER = ['delivered', 'picked_up', 'completed', 'cancelled', 'refunded']

/** It has been cooked, or packed. */
const PREPARED = ['ready', 'shipped', 'out_for_delivery']

/** A job as the store keeps it. Nobody does those that wait for the owner. */
export type Given = Job & {did?: string; order: Order; duty: Duty}

type Seeded = [who: string | null, duty: Duty, status: string, of: (order: Order) => boolean]

const product = (id: string) => (order: Order) => order.productId === id
const meal = (number: number) => (order: Order) => order.id === `meal-${number}`

/** Who helps out in a gallery and in a kitchen, and what the owners gave them to do. */
const GIVEN: Seeded[] = [
  ['amina', 'delivery', 'assigned', product('harbour-etching')],
  ['amina', 'packing', 'assigned', product('small-sea')],
  ['youssef', 'prep', 'accepted', product('harbour-etching')],
  ['hafsa', 'packing', 'assigned', meal(1)],
  ['hafsa', 'delivery', 'accepted', meal(4)],
  // She has brought it, and has the money.
  ['hafsa', 'delivery', 'done', meal(6)],
  [null, 'delivery', 'needs_owner', meal(1)],
  ['youssef', 'packing', 'assigned', ({id}) => id === 'order-1'],
]

const NAMES: {[who: string]: string} = {amina: 'Amina', youssef: 'Youssef', hafsa: 'Hafsa'}

class Jobs {
  private given: Given[] = []
  /** By the resource of whoever takes them. */
  readonly duties = new Map<string, Duty[]>()
  private made = 0

  constructor(private readonly world: World) {}

  get all() {
    this.settle()
    return this.given
  }

  /** An order that ends takes along what was still to be done on it, and one that is ready its preparation. */
  settle() {
    for (const job of this.given) {
      if (OVER.includes(job.order.status)) this.end(job, 'cancelled')
      else if (job.duty === 'prep' && PREPARED.includes(job.order.status)) this.end(job, 'done')
    }
  }

  /** Whoever was to do it hears that nothing is left to do. */
  end(job: Given, status: 'cancelled' | 'done') {
    if (!['assigned', 'accepted', 'needs_owner'].includes(job.status)) return
    job.status = status
    if (job.did) tell(this.world, job.did, 'job.cancelled', payloadOfJob(job))
  }

  /** Whoever had them is gone: they wait for the owner. */
  reopen(isTheirs: (job: Given) => boolean): Given[] {
    const open = this.all.filter(
      job => (job.status === 'assigned' || job.status === 'accepted') && isTheirs(job),
    )
    return open.map(job => {
      job.status = 'handed_back'
      const {order, duty, storeName} = job
      return this.give(order, {duty, storeName, status: 'needs_owner'})
    })
  }

  drop(isIt: (job: Given) => boolean) {
    this.given = this.given.filter(job => !isIt(job))
  }

  /** Somebody of the shop brings it, or has brought it. */
  isBrought = (orderId: string) =>
    this.all.some(
      job =>
        job.orderId === orderId &&
        job.duty === 'delivery' &&
        ['assigned', 'accepted', 'done'].includes(job.status),
    )

  give(order: Order, told: Pick<Given, 'duty' | 'status' | 'did' | 'assignedName' | 'storeName'>) {
    const {id: orderId, sellerDid, paymentMethod} = order
    const isCod = paymentMethod === 'cod'
    this.made++
    const job = {id: `job-${this.made}`, order, orderId, sellerDid, isCod, ...told}
    this.given.unshift(job)
    return job
  }
}

export const jobsOf = perWorld((world): Jobs => {
  const jobs = new Jobs(world)
  // Kitchens bring their orders along.
  kitchensOf(world)
  const diary = diaryOf(world)
  const storeDid = didOf('darnaji')
  const staffDid = didOf('hafsa')
  const resource = newResource({
    id: 'hafsa-helps',
    seller_did: storeDid,
    name: 'Hafsa',
    kind: 'staff',
    staff_did: staffDid,
    linked_did: staffDid,
  })
  diary.resources.set(resource.id, resource)
  diary.staff.push({
    id: 'staff-hafsa',
    storeDid,
    staffDid,
    role: 'stylist',
    isActive: true,
    acceptedAt: resource.created_at,
    displayName: 'Hafsa',
    resourceId: resource.id,
  })
  jobs.duties.set(resource.id, ['packing', 'delivery'])
  seedTeam(diary, jobs.duties)
  for (const [who, duty, status, isIts] of GIVEN) {
    const order = world.market.orders.find(isIts)!
    const storeName = world.market.storeOf(order.sellerDid)?.storeName
    const person = who ? {did: didOf(who), assignedName: NAMES[who]} : {}
    jobs.give(order, {duty, status, storeName, ...person})
  }
  return jobs
})
