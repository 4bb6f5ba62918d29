import {type Context, Hono} from 'hono'
import {isFoodOrder} from '@/lib/food/order'
import {nextStepOf} from '@/lib/orders/next-step'
import type {Job} from '@/lib/team/api/jobs'
import {DUTIES, type Duty, isDuty} from '@/lib/team/duty'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import type {World} from '../world/world'
import {diaryOf} from './bookings/diary'
import {listedFor, orderOf} from './commerce/order-rights'
import {moveOn} from './commerce/order-steps'
import {forbidden, missing, refused} from './commerce/requests'
import {deliveriesOf} from './food/deliveries'
import {moveMeal} from './food/steps'
import {type Given, jobsOf} from './jobs-seed'
import {payloadOfJob, tell, tellOfOrder} from './news'

const view = ({did: _did, order: _order, ...job}: Given): Job => job

/** What the owners of stores give others to do on an order. */
export function jobs(world: World) {
  const kept = jobsOf(world)
  const diary = diaryOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const list = (c: Context<Signed>, isWanted: (job: Given) => boolean) => {
    const query = queryOf(c)
    const statuses = query.textOr('status', 'assigned,accepted').split(',')
    const orderId = query.textOr('orderId', '')
    const found = kept.all.filter(
      job =>
        isWanted(job) && statuses.includes(job.status) && (!orderId || job.orderId === orderId),
    )
    return ok(c, {jobs: found.slice(0, query.limit()).map(view)})
  }
  app.get('/mine', c => list(c, ({did}) => did === c.get('did')))
  app.get('/store', c => {
    const isOurs = listedFor(world, c, 'sellerDid')
    return list(c, ({orderId}) => isOurs(orderId))
  })

  /** Of whoever works in the store now. */
  const resourcesOf = (sellerDid: string) =>
    [...diary.resources.values()].filter(one => one.seller_did === sellerDid && one.is_active)

  app.get('/duties', c => {
    const sellerDid = queryOf(c).textOr('sellerDid', c.get('did'))
    listedFor(world, c, 'sellerDid')
    const rows = resourcesOf(sellerDid).flatMap(({id: resourceId}) =>
      (kept.duties.get(resourceId) ?? []).map(duty => ({resourceId, duty, isActive: true})),
    )
    return ok(c, {duties: rows})
  })
  app.put('/duties/:id', async c => {
    const resource = diary.resources.get(c.req.param('id'))
    if (!resource) throw missing('Resource')
    const did = c.get('did')
    const storeDid = resource.seller_did
    if (diary.membership(did, storeDid)?.role !== 'admin') diary.checkOwner(did, storeDid)
    const duties = (await jsonBody(c)).texts('duties')
    if (!duties.every(isDuty)) throw refused(`"duties" must be of ${DUTIES.join(', ')}`)
    kept.duties.set(resource.id, duties as Duty[])
    return ok(c)
  })

  const assign = (
    {order, duty, storeName}: Pick<Given, 'order' | 'duty' | 'storeName'>,
    resourceId?: string,
  ) => {
    const resource = resourceId ? diary.resources.get(resourceId) : undefined
    const member = diary.staff.find(one => one.resourceId === resourceId)
    const person = resource && {did: member?.staffDid, assignedName: resource.name}
    const status = person ? 'assigned' : 'needs_owner'
    const job = kept.give(order, {duty, storeName, status, ...person})
    const whose = person ? person.did : order.sellerDid
    if (whose) tell(world, whose, 'job.assigned', payloadOfJob(job))
  }

  app.post('/assign', async c => {
    const body = await jsonBody(c)
    const duty = body.text('duty')
    const resourceId = body.text('resourceId')
    const order = orderOf(world, c, 'sellerDid', body.text('orderId'))
    if (!isDuty(duty)) throw refused(`"duty" must be one of ${DUTIES.join(', ')}`)
    if (!resourcesOf(order.sellerDid).some(({id}) => id === resourceId)) throw missing('Resource')
    const isTaken = deliveriesOf(world).some(one => one.orderId === order.id && one.courierDid)
    if (duty === 'delivery' && isTaken) {
      throw new BackendError(409, 'A courier is bringing it already', 'TOO_LATE')
    }
    // Whoever had it before has it no more.
    kept.drop(one => one.order === order && one.duty === duty && one.status === 'needs_owner')
    for (const one of kept.all) {
      if (one.order === order && one.duty === duty) kept.end(one, 'cancelled')
    }
    assign({order, duty, storeName: world.market.storeOf(order.sellerDid)?.storeName}, resourceId)
    return ok(c)
  })

  /** Whoever was given it moves it on, as long as it has not gone further. */
  const move = (c: Context<Signed>, from: string[], to: string) => {
    const job = kept.all.find(({id}) => id === c.req.param('id'))
    if (!job) throw new BackendError(404, 'Job not found', 'NOT_FOUND')
    if (job.did !== c.get('did')) throw forbidden('Not your job')
    if (!from.includes(job.status)) throw new BackendError(409, 'This job has moved on', 'TOO_LATE')
    job.status = to
    return job
  }
  app.post('/:id/accept', c => ok(c, view(move(c, ['assigned'], 'accepted'))))
  app.post('/:id/hand-back', async c => {
    ;(await jsonBody(c)).textOr('reason', '')
    const job = move(c, ['assigned', 'accepted'], 'handed_back')
    // Somebody else who hears of it takes it over, or the owner has to find one.
    const other = resourcesOf(job.order.sellerDid).find(
      ({id, staff_did}) =>
        staff_did && staff_did !== job.did && kept.duties.get(id)?.includes(job.duty),
    )
    assign(job, other?.id)
    return ok(c, view(job))
  })
  app.post('/:id/complete', c => {
    const job = move(c, ['assigned', 'accepted'], 'done')
    const {order, duty, isCod} = job
    const bringsCash = isCod && (duty === 'delivery' || duty === 'cash_collection')
    // What is paid already is delivered with that; cash waits for the owner's word.
    if (duty === 'delivery' && !isCod && nextStepOf(order) === 'delivered') {
      if (isFoodOrder(order)) moveMeal(world, order, 'delivered')
      else moveOn(world, order, 'delivered')
    }
    tellOfOrder(world, order, duty === 'delivery' ? 'delivered' : `${duty}_done`, 'seller')
    const isOver = ['delivered', 'picked_up', 'completed'].includes(order.status)
    return ok(c, {awaitingCashConfirmation: bringsCash && !isOver})
  })
  return app
}
