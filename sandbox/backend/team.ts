import {type Context, Hono} from 'hono'
import type {Duty} from '../../src/lib/team/duty'
import {
  ASSIGNABLE_ACCESS_ROLES,
  type MemberPreset,
  presetOf,
  type TeamMember,
} from '../../src/lib/team/members'
import {jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import type {World} from '../world/world'
import {diaryOf} from './bookings/diary'
import {type Membership, newId, newResource, type Resource} from './bookings/rows'
import {forbidden, missing, refused} from './commerce/requests'
import {personOf} from './commerce/views'
import {jobsOf} from './jobs-seed'

/** What somebody begins with. */
const DUTIES: Record<MemberPreset, Duty[]> = {
  driver: ['delivery', 'cash_collection'],
  cashier: ['cash_collection'],
  kitchen: ['prep'],
  stylist: [],
  freelancer: [],
  custom: [],
}
const BOOKABLE: MemberPreset[] = ['stylist', 'freelancer']
/** They belong to the team, and see nothing of the store. */
const NO_ACCESS = 'none'

/** The team of a store: the same people as its staff, its resources and its jobs. */
export function team(world: World) {
  const diary = diaryOf(world)
  // They come from the orders, which are there later than these routes.
  const jobs = () => jobsOf(world)
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  const isAdmin = (did: string, storeDid: string) =>
    diary.membership(did, storeDid)?.role === 'admin'
  const checkManager = (did: string, storeDid: string) => {
    if (did !== storeDid && !isAdmin(did, storeDid)) {
      throw forbidden('Only the owner and admins may change the team')
    }
  }

  const ofResource = (resource: Resource | undefined) => ({
    isBookable: !!resource?.is_active && resource.skills.length > 0,
    duties: resource ? (jobs().duties.get(resource.id) ?? []) : [],
    resourceId: resource?.id ?? null,
  })

  const ofStaff = (member: Membership): TeamMember => {
    const resource = diary.resources.get(member.resourceId ?? '')
    return {
      id: member.id,
      status: member.declinedAt ? 'declined' : member.acceptedAt ? 'accepted' : 'invited',
      // As whoever books reads it.
      displayName: resource?.name ?? member.displayName,
      hasAccount: true,
      memberDid: member.staffDid,
      storeDid: member.storeDid,
      preset: member.preset,
      accessRole: member.role === NO_ACCESS ? null : member.role,
      avatar: personOf(world, member.staffDid).avatar ?? null,
      ...ofResource(resource),
    }
  }

  const ofNobody = (resource: Resource): TeamMember => ({
    id: resource.id,
    status: 'accepted',
    displayName: resource.name,
    hasAccount: false,
    storeDid: resource.seller_did,
    accessRole: null,
    avatar: resource.avatar_url,
    ...ofResource(resource),
  })

  const ownerOf = (storeDid: string): TeamMember => {
    const {handle, displayName = handle, avatar} = personOf(world, storeDid)
    const own = [...diary.resources.values()].find(
      ({seller_did, staff_did}) => seller_did === storeDid && staff_did === storeDid,
    )
    return {
      id: `owner-${storeDid}`,
      status: 'accepted',
      displayName,
      hasAccount: true,
      memberDid: storeDid,
      storeDid,
      accessRole: 'owner',
      avatar: avatar ?? null,
      ...ofResource(own),
    }
  }

  app.get('/', c => {
    const storeDid = queryOf(c).textOr('storeDid', c.get('did'))
    diary.checkReader(c.get('did'), storeDid)
    const staff = diary.staff.filter(one => one.storeDid === storeDid)
    const nobodies = [...diary.resources.values()].filter(
      ({seller_did, kind, is_active, staff_did}) =>
        seller_did === storeDid && kind === 'staff' && is_active && !staff_did,
    )
    return ok(c, [ownerOf(storeDid), ...staff.map(ofStaff), ...nobodies.map(ofNobody)])
  })

  app.post('/invite', async c => {
    const body = await jsonBody(c)
    const storeDid = body.textOr('storeDid', c.get('did'))
    checkManager(c.get('did'), storeDid)
    const wanted = body.text('handleOrDid')
    const account =
      world.accounts.get(wanted) ?? [...world.accounts.all()].find(({handle}) => handle === wanted)
    if (!account) throw missing('Account')
    if (account.did === storeDid) throw refused('The owner is in the team already')
    const preset = presetOf(body.textOr('preset', undefined))
    const known = diary.staff.find(one => one.storeDid === storeDid && one.staffDid === account.did)
    if (known) {
      if (known.acceptedAt) throw new BackendError(409, 'They work here already', 'ALREADY_MEMBER')
      known.declinedAt = undefined
      const before = diary.resources.get(known.resourceId ?? '')
      if (before) before.is_active = true
      return ok(c, ofStaff(known))
    }
    const {handle, displayName = handle} = personOf(world, account.did)
    const name = body.textOr('displayName', displayName)
    const resource = newResource({
      id: newId('resource'),
      seller_did: storeDid,
      name,
      staff_did: account.did,
      linked_did: account.did,
    })
    diary.resources.set(resource.id, resource)
    jobs().duties.set(resource.id, DUTIES[preset])
    const member: Membership = {
      id: newId('staff'),
      storeDid,
      staffDid: account.did,
      displayName: name,
      preset,
      isActive: true,
      acceptedAt: null,
      resourceId: resource.id,
      role: BOOKABLE.includes(preset) ? 'stylist' : NO_ACCESS,
    }
    diary.staff.push(member)
    return ok(c, ofStaff(member))
  })

  const named = (c: Context<Signed>) => {
    const id = c.req.param('id') ?? ''
    if (id.startsWith('owner-')) throw forbidden('Nobody changes the owner')
    const member = diary.staff.find(one => one.id === id)
    const resource = diary.resources.get(member?.resourceId ?? id)
    const storeDid = member?.storeDid ?? resource?.seller_did
    if (!storeDid) throw missing('Member')
    checkManager(c.get('did'), storeDid)
    return {member, resource, storeDid}
  }

  app.patch('/:id', async c => {
    const {member, storeDid} = named(c)
    if (!member) throw refused('Only somebody with an account can have access')
    const role = (await jsonBody(c)).textOr('accessRole', null)
    if (role !== null && !ASSIGNABLE_ACCESS_ROLES.some(one => one === role)) {
      throw refused(`"accessRole" must be one of ${ASSIGNABLE_ACCESS_ROLES.join(', ')}`)
    }
    const touchesAdmins = role === 'admin' || member.role === 'admin'
    if (touchesAdmins && c.get('did') !== storeDid) throw forbidden('Only the owner makes admins')
    member.role = role ?? NO_ACCESS
    return ok(c, ofStaff(member))
  })

  app.delete('/:id', c => {
    const {member, resource, storeDid} = named(c)
    if (member?.role === 'admin' && c.get('did') !== storeDid) {
      throw forbidden('Only the owner removes admins')
    }
    diary.staff = diary.staff.filter(one => one !== member)
    if (resource) resource.is_active = false
    const open = jobs().reopen(
      ({order, did, assignedName}) =>
        order.sellerDid === storeDid &&
        (member ? did === member.staffDid : !did && assignedName === resource?.name),
    )
    return ok(c, {jobsHandedBack: open.length})
  })
  return app
}
