import {Hono} from 'hono'
import type {Diary} from '../backend/bookings/diary'
import type {Visitors} from '../backend/commerce/analytics'
import type {KitchenAct} from '../backend/food/by-hand'
import {actOnRoad} from '../backend/rides/by-hand'
import type {Road} from '../backend/rides/road'
import type {Realtime} from '../backend/socket'
import type {Studio} from '../backend/studio/studio'
import type {Purse} from '../backend/wallet/purse'
import type {Plans} from '../creator/plans'
import type {Chips} from '../games/chips'
import type {Rooms} from '../games/rooms'
import type {LoggedRequest} from '../http/listener'
import type {LibraryMoods} from '../library/moods'
import type {AppStore} from '../outside/app-store'
import type {Account} from '../world/accounts'
import type {Message} from '../world/messages'
import {ROLES} from '../world/people'
import type {Faults} from './faults'
import type {OtherSide} from './other-side'

type Controlled = {
  faults: Faults
  requests: LoggedRequest[]
  outbox: Message[]
  accounts: Record<string, Account>
  realtime: Realtime
  diary: Diary
  purse: Purse
  appStore: AppStore
  studio: Studio
  chips: Chips
  rooms: Rooms
  road: Road
  otherSide: OtherSide
  visitors: Visitors
  library: LibraryMoods
  plans: Plans
  actInKitchens: (act: KitchenAct) => void
}

/** The same controls that a test holds in its hands, for tests in a browser. */
export function controls({faults, requests, outbox, accounts, realtime, ...more}: Controlled) {
  const {diary, purse, appStore, road, otherSide, actInKitchens, studio, chips, rooms} = more
  const {visitors, library, plans} = more
  const app = new Hono()
  app.get('/accounts', c => c.json(accounts))
  app.get('/roles', c => c.json(ROLES))
  app.get('/outbox', c => c.json(outbox))
  app.get('/requests', c => c.json(requests))
  app.delete('/requests', c => {
    requests.length = 0
    return c.json({})
  })
  app.post('/faults', async c => {
    const {path, hold, ...fault} = await c.req.json()
    if (typeof path !== 'string') return c.json({error: 'path must be a text'}, 400)
    if (hold) faults.hold(path, fault)
    else faults.next(path, fault)
    return c.json({})
  })
  app.post('/cut', async c => {
    const {did} = await c.req.json()
    realtime.cut(String(did))
    return c.json({})
  })
  // Whatever is held for a buyer is paid now, or has run out.
  app.post('/holds', async c => {
    const {are} = await c.req.json()
    for (const id of diary.holds.keys()) {
      if (are === 'paid') diary.pay(id)
      else diary.expire(id)
    }
    return c.json({})
  })
  // How the backend deals with money: see `Purse`. `identity` tells how far somebody's check is.
  app.post('/money', async c => {
    const {identity, paysPending, ...moods} = await c.req.json()
    if (identity) purse.identities.set(identity.did, identity.status)
    if (paysPending) appStore.payPending()
    Object.assign(purse, moods)
    return c.json({})
  })
  // Something happens to the latest request or ride of a rider: see `RoadAct`.
  app.post('/rides', async c => {
    actOnRoad(road, await c.req.json())
    return c.json({})
  })
  // See `KitchenAct`.
  app.post('/food', async c => {
    actInKitchens(await c.req.json())
    return c.json({})
  })
  // Stops or starts the clock of whoever acts by themselves, or takes a step: of one kind by its name, else of all.
  app.post('/other-side', async c => {
    const {running, step} = await c.req.json()
    if (running === true) otherSide.start()
    if (running === false) otherSide.stop()
    if (step) otherSide.step(step === true ? undefined : step)
    return c.json({})
  })
  // How the next playbooks turn out: see `Studio`. `born` tells when somebody was, or that nobody knows.
  app.post('/studio', async c => {
    const {born, ...moods} = await c.req.json()
    if (born) studio.setBirthDate(born.did, born.date)
    Object.assign(studio.moods, moods)
    return c.json({})
  })
  // Who looks round a shop: see `Visitors`.
  app.post('/visitors', async c => {
    Object.assign(visitors, await c.req.json())
    return c.json({})
  })
  // See `LibraryMoods`.
  app.post('/library', async c => {
    const {breaksOff = library.breaksOff, linksRunOut} = await c.req.json()
    library.breaksOff = breaksOff
    if (linksRunOut) library.linksRunOut()
    return c.json({})
  })
  // The time of a planned post is now.
  app.post('/plans', async c => {
    const {comes} = await c.req.json()
    await plans.comes(String(comes))
    return c.json({})
  })
  // The games: `opens` a room, `visits` the one with `code`, is `cut` from theirs or `muted`, a room `ends` for a
  // reason, the purse is `missing`, or the `nextDay` comes for somebody.
  app.post('/games', async c => {
    const {opens, visits, cut, muted, ends, missing, nextDay, code, reason, did} =
      await c.req.json()
    if (missing !== undefined) chips.isMissing = missing
    if (nextDay) chips.nextDay(nextDay)
    if (visits) rooms.visit(visits, code)
    if (cut) rooms.cut(cut)
    if (muted) rooms.mute(muted)
    if (ends) rooms.end(ends, reason, did)
    return c.json(opens ? {code: rooms.openAs(opens)} : {})
  })
  // Also lets go what is held.
  app.delete('/faults', c => {
    faults.clear()
    return c.json({})
  })
  return app
}
