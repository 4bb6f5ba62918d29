import {Hono} from 'hono'
import {holdsFile} from '@/lib/orders/goods'
import {canCallOff, sellerCanCancel} from '@/lib/orders/rights'
import {Viewer} from '../appview/viewer'
import {backendToken, jsonBody, ok, queryOf, type Signed, signedIn} from '../http/backend'
import {BackendError} from '../http/errors'
import {bearer, isExpired, isOutdated, readToken} from '../http/tokens'
import type {Account} from '../world/accounts'
import {isOlderThan} from '../world/age'
import {perWorld} from '../world/per-world'
import {TOWNS} from '../world/towns'
import type {World} from '../world/world'
import {diaryOf} from './bookings/diary'
import {cancelBooking} from './bookings/ending'
import {isOpen} from './bookings/rows'
import {callOff, moveOn} from './commerce/order-steps'
import {kitchensOf} from './food/kitchens'
import {jobsOf} from './jobs-seed'
import {payloadOfJob, tell, tellOfOrder} from './news'
import {leaveRoad} from './rides/leave'
import {endSubscription} from './wallet/creator-subscriptions'
import {purseOf} from './wallet/purse'

const ADULT_YEARS = 18

/** The backend's own record of a user: made at the first registration, then mirrored by the app. */
type User = Record<string, unknown> & {did: string; handle: string}

/** Where each account said last that it is. */
export const townsOf = perWorld(() => new Map<string, string>())

const registeredOf = perWorld(() => new Map<string, User>())

/** The backend's record of an account; nothing for one that has never used the own services. */
export function ownUser(world: World, did: string): User | undefined {
  const account = world.accounts.get(did)
  const told = registeredOf(world).get(did)
  // What the profile says by now counts.
  return account?.host === 'own' ? {...told, ...newUser(world, account)} : told
}

export function users(world: World) {
  const registered = registeredOf(world)
  const deleted = new Set<string>()
  const app = new Hono<Signed>()
  const view = (did: string) => {
    const user = ownUser(world, did)
    return {isMirvakUser: Boolean(user), user: user ?? null}
  }

  app.post('/register', async c => {
    const body = await jsonBody(c)
    const did = body.text('did')
    const claims = readToken(body.text('accessJwt'))
    const account = world.accounts.get(did)
    const isSession = claims?.scope && claims.scope !== 'com.atproto.refresh'
    if (!account || !isSession || claims.sub !== did) {
      throw new BackendError(401, 'The access token is not of this account', 'INVALID_TOKEN')
    }
    if (isExpired(claims) || isOutdated(world, claims)) {
      throw new BackendError(401, 'The access token expired', 'TOKEN_EXPIRED')
    }
    const user = {...registered.get(did), ...newUser(world, account)}
    registered.set(did, user)
    return ok(c, {...user, token: backendToken(did, account.passwords), isAdult: isAdult(account)})
  })

  app.get('/:did/profile', c => {
    const {did} = c.req.param()
    if (!world.accounts.get(did)) throw new BackendError(404, 'Account not found', 'NOT_FOUND')
    const {handle, displayName, avatar} = new Viewer(world, 'backend').basic(did)
    return ok(c, {did, handle, displayName, avatar})
  })

  app.delete('/account', async (c, next) => {
    // Everything else refuses the token of an account that is gone.
    const did = readToken(bearer(c.req.header('authorization')) ?? '')?.sub
    if (did && deleted.has(did)) throw new BackendError(410, 'Already deleted', 'ALREADY_DELETED')
    await next()
  })

  app.use(signedIn(world))

  app.get('/check', c => ok(c, view(queryOf(c).text('did'))))

  app.post('/check-bulk', async c => {
    const dids = (await jsonBody(c)).texts('dids')
    return ok(c, {users: Object.fromEntries(dids.map(did => [did, view(did)]))})
  })

  app.get('/me', c => ok(c, view(c.get('did')).user))

  app.patch('/me', async c => {
    const did = c.get('did')
    const user = {...view(did).user, ...(await jsonBody(c)).all, did} as User
    registered.set(did, user)
    return ok(c, user)
  })

  /** Where the user is; the answer names the nearest town of this world. */
  app.put('/me/place', async c => {
    const body = await jsonBody(c)
    const city = nearestTown(body.number('lat'), body.number('lng'))
    if (city) townsOf(world).set(c.get('did'), city)
    else townsOf(world).delete(c.get('did'))
    return ok(c, {city})
  })

  app.post('/push-token', async c => {
    const body = await jsonBody(c)
    body.text('deviceToken')
    body.text('devicePlatform')
    return ok(c)
  })

  app.delete('/account', c => {
    const did = c.get('did')
    deleted.add(did)
    closeShop(world, did)
    endCharges(world, did)
    endAgreements(world, did)
    leaveTeams(world, did)
    leaveRoad(world, did)
    if (world.accounts.get(did)?.host === 'own') {
      world.repos.deleteAll(did)
      world.accounts.remove(did)
    }
    return ok(c)
  })

  app.post('/account/cancel-deletion', async c => {
    await jsonBody(c)
    deleted.delete(c.get('did'))
    return ok(c)
  })

  return app
}

/** Nobody finds what somebody sold any more. Their buyers' orders keep it. */
function closeShop(world: World, did: string) {
  for (const product of world.market.products.values()) {
    if (product.sellerDid === did) product.status = 'archived'
  }
  for (const service of diaryOf(world).services.values()) {
    if (service.seller_did === did) service.status = 'archived'
  }
  const kitchen = kitchensOf(world).of(did)
  if (kitchen) kitchen.menus = []
}

/** Nobody pays any more each month: neither the account, nor others for it or for its things. */
function endCharges(world: World, did: string) {
  const {products, subscriptions} = world.market
  for (const one of subscriptions.all()) {
    const isTheirs = subscriptions.get(one.id)?.owner === did
    if (isTheirs || products.get(one.productId ?? '')?.sellerDid === did) one.status = 'cancelled'
  }
  const fans = purseOf(world).subscriptions
  for (const one of fans.all()) {
    if (fans.get(one.id)?.owner === did || one.creatorDid === did) endSubscription(world, one)
  }
}

/** Whoever waits for the account hears that it won't come, and has their money back; so do those who wait at its side. */
function endAgreements(world: World, did: string) {
  for (const booking of diaryOf(world).bookings.values()) {
    const isAhead = isOpen(booking) && Date.parse(booking.starts_at) > Date.now()
    const isSeller = booking.seller_did === did
    if (isAhead && (isSeller || booking.customer_did === did)) {
      cancelBooking(world, booking, isSeller)
    }
  }
  for (const order of world.market.orders) {
    if (order.sellerDid === did && sellerCanCancel(order) && !holdsFile(order)) {
      moveOn(world, order, 'cancelled')
    } else if (order.buyerDid === did && canCallOff(order)) {
      callOff(world, order)
      tellOfOrder(world, order, 'cancelled', 'seller')
    }
  }
}

/** What they had to do for other shops waits for its owner, who hears of it. */
function leaveTeams(world: World, did: string) {
  const diary = diaryOf(world)
  diary.staff = diary.staff.filter(({staffDid}) => staffDid !== did)
  for (const resource of diary.resources.values()) {
    if (resource.staff_did === did) diary.letGo(resource)
  }
  for (const job of jobsOf(world).reopen(one => one.did === did)) {
    tell(world, job.order.sellerDid, 'job.assigned', payloadOfJob(job))
  }
}

function newUser(world: World, {did, handle, createdAt}: Account): User {
  const {displayName, avatar} = new Viewer(world, 'pds').basic(did)
  return {did, handle, displayName, avatar, createdAt}
}

/** Whoever is known to be younger sells nothing. */
export function checkSeller(world: World, did: string) {
  const account = world.accounts.get(did)
  if (!account || isAdult(account) !== false) return
  throw new BackendError(403, 'Selling is for adults', 'UNDER_18')
}

/** From the birth date that the account's preferences hold; nothing when there is none. */
function isAdult(account: Account): boolean | undefined {
  const details = account.preferences.find(
    entry => entry.$type === 'app.zudi.actor.defs#personalDetailsPref',
  )
  if (typeof details?.birthDate !== 'string') return
  return isOlderThan(details.birthDate, ADULT_YEARS)
}

/** In degrees: further away there is no town. */
const REACH = 0.7

function nearestTown(lat: number, lng: number) {
  const away = (town: (typeof TOWNS)[number]) => Math.hypot(town.lat - lat, town.lng - lng)
  const [nearest] = TOWNS.toSorted((a, b) => away(a) - away(b))
  return away(nearest) < REACH ? nearest.name : null
}
