import {type Context, Hono} from 'hono'
import {plainText} from '@/lib/strings/plain'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import type {World} from '../../world/world'
import {forbidden, missing, refused} from '../commerce/requests'
import {personOf} from '../commerce/views'
import {jobsOf} from '../jobs-seed'
import {payloadOfJob, tell} from '../news'
import {diaryOf} from './diary'
import {type Membership, newId, newResource, now} from './rows'

const ROLES = ['stylist', 'admin', 'viewer']
const MOST_FOUND = 20

/** Who works in whose store. */
export function staff(world: World) {
  const diary = diaryOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const membership = ({staffDid: _, resourceId: __, ...told}: Membership) => told

  app.get('/', c => {
    const store = queryOf(c).textOr('sellerDid', c.get('did'))
    diary.checkReader(c.get('did'), store)
    return ok(
      c,
      diary.staff.filter(({storeDid, declinedAt}) => storeDid === store && !declinedAt),
    )
  })

  app.get('/me', c =>
    ok(
      c,
      diary.staff
        .filter(({staffDid, declinedAt}) => staffDid === c.get('did') && !declinedAt)
        .map(membership),
    ),
  )

  app.get('/search', c => {
    const q = plainText(queryOf(c).text('q'))
    const found = [...world.accounts.all()]
      .filter(({did, status}) => did !== c.get('did') && !status)
      .map(({did}) => personOf(world, did))
      .filter(({handle, displayName = ''}) => plainText(`${handle} ${displayName}`).includes(q))
      .slice(0, MOST_FOUND)
    return ok(
      c,
      found.map(({did, handle, displayName, avatar}) => ({did, handle, displayName, avatar})),
    )
  })

  app.post('/', async c => {
    const did = c.get('did')
    const body = await jsonBody(c)
    const staffDid = body.text('staffDid')
    const role = body.text('role')
    if (!ROLES.includes(role)) throw refused(`"role" must be one of ${ROLES.join(', ')}`)
    if (!world.accounts.get(staffDid)) throw missing('Account')
    if (staffDid === did) throw refused('You work here already')
    const known = diary.staff.find(one => one.staffDid === staffDid && one.storeDid === did)
    if (known && !known.declinedAt) {
      throw new BackendError(409, 'They are invited already', 'ALREADY_INVITED')
    }
    diary.staff = diary.staff.filter(one => one !== known)
    const {handle, displayName = handle} = personOf(world, staffDid)
    const name = body.textOr('displayName', displayName)
    let resourceId: string | null = null
    if (body.flag('createResource')) {
      const resource = newResource({
        id: newId('resource'),
        seller_did: did,
        staff_did: staffDid,
        linked_did: staffDid,
        name: body.textOr('resourceName', name),
        color: body.textOr('resourceColor', null),
        timezone: body.textOr('resourceTimezone', 'UTC'),
      })
      diary.resources.set(resource.id, resource)
      resourceId = resource.id
    }
    diary.staff.push({
      id: newId('staff'),
      storeDid: did,
      staffDid,
      role,
      isActive: true,
      acceptedAt: null,
      displayName: name,
      resourceId,
    })
    return ok(c, {resourceId})
  })

  const invited = (c: Context<Signed>) => {
    const found = diary.staff.find(({id}) => id === c.req.param('id'))
    if (found?.staffDid !== c.get('did')) throw missing('Invitation')
    return found
  }
  app.post('/:id/accept', c => {
    invited(c).acceptedAt ??= now()
    return ok(c)
  })
  app.post('/:id/decline', c => {
    const member = invited(c)
    // Somebody who has worked there leaves it so, too.
    Object.assign(member, {declinedAt: now(), acceptedAt: null})
    const {staffDid, storeDid, resourceId} = member
    const resource = diary.resources.get(resourceId ?? '')
    if (resource) diary.letGo(resource)
    for (const job of jobsOf(world).reopen(
      ({did, order}) => did === staffDid && order.sellerDid === storeDid,
    )) {
      tell(world, storeDid, 'job.assigned', payloadOfJob(job))
    }
    return ok(c)
  })

  app.delete('/:id', c => {
    const found = diary.staff.find(({id}) => id === c.req.param('id'))
    if (!found) throw missing('Member')
    if (found.storeDid !== c.get('did')) throw forbidden('Only the owner may do this')
    diary.staff = diary.staff.filter(one => one !== found)
    const resource = diary.resources.get(found.resourceId ?? '')
    if (resource) resource.is_active = false
    return ok(c)
  })

  return app
}
