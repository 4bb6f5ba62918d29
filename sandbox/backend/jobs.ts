import {type Context, Hono} from 'hono'
import type {Duty, Job} from '@/lib/api/mirvak/jobs'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {didOf} from '../world/identities'
import type {Order} from '../world/market/market'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'

type Given = Job & {did: string; order: Order}

/** Who helps out in a gallery, and what the owner gave them to do. */
const GIVEN: [name: string, did: string, productId: string, duty: Duty, status: string][] = [
  ['Amina', 'amina', 'harbour-etching', 'delivery', 'assigned'],
  ['Amina', 'amina', 'small-sea', 'packing', 'assigned'],
  ['Youssef', 'youssef', 'harbour-etching', 'prep', 'accepted'],
]

export const jobsOf = perWorld(({market}): Given[] =>
  GIVEN.map(([assignedName, name, productId, duty, status], index) => {
    const order = market.orders.find(one => one.productId === productId)!
    const {id: orderId, sellerDid, paymentMethod} = order
    return {
      id: `job-${index + 1}`,
      did: didOf(name),
      order,
      orderId,
      sellerDid,
      storeName: market.storeOf(sellerDid)?.storeName,
      assignedName,
      isCod: paymentMethod === 'cod',
      duty,
      status,
    }
  }),
)

const view = ({did: _did, order: _order, ...job}: Given): Job => job

export function jobs(world: World) {
  const all = jobsOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.get('/mine', c => {
    const query = queryOf(c)
    const statuses = query.textOr('status', 'assigned,accepted').split(',')
    const mine = all.filter(({did, status}) => did === c.get('did') && statuses.includes(status))
    return ok(c, {jobs: mine.slice(0, query.limit()).map(view)})
  })

  /** Whoever was given it moves it on, as long as it has not gone further. */
  const move = (c: Context<Signed>, from: string[], to: string) => {
    const job = all.find(({id}) => id === c.req.param('id'))
    if (!job) throw new BackendError(404, 'Job not found', 'NOT_FOUND')
    if (job.did !== c.get('did')) throw new BackendError(403, 'Not your job', 'FORBIDDEN')
    if (!from.includes(job.status)) throw new BackendError(409, 'This job has moved on', 'TOO_LATE')
    job.status = to
    return ok(c, view(job))
  }
  app.post('/:id/accept', c => move(c, ['assigned'], 'accepted'))
  app.post('/:id/hand-back', async c => {
    ;(await jsonBody(c)).textOr('reason', '')
    return move(c, ['assigned', 'accepted'], 'handed_back')
  })
  return app
}
