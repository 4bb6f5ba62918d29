import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {diaryOf} from './diary'
import {holdOf, takenBy} from './making'
import {checkReach} from './reach'

/** Times that are kept for a buyer who is about to pay. */
export function holds(world: World) {
  const diary = diaryOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.post('/', async c => {
    const body = await jsonBody(c)
    const service = diary.service(body.text('service_id'))
    checkReach(c, service, body)
    const taken = takenBy(diary, {service, customer: c.get('did'), body})
    const {id, service_id, starts_at, ends_at, resource_ids, expires_at} = holdOf(diary, taken)
    return ok(c, {id, service_id, starts_at, ends_at, resource_ids, expires_at})
  })

  app.delete('/:id', c => {
    const hold = diary.hold(c.req.param('id'))
    if (hold.customer_did === c.get('did') && !hold.booking_id) diary.holds.delete(hold.id)
    return ok(c)
  })

  return app
}
