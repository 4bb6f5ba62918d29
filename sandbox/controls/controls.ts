import {Hono} from 'hono'
import type {Realtime} from '../backend/socket'
import type {LoggedRequest} from '../http/listener'
import type {Account} from '../world/accounts'
import type {Message} from '../world/messages'
import {ROLES} from '../world/people'
import type {Faults} from './faults'

type Controlled = {
  faults: Faults
  requests: LoggedRequest[]
  outbox: Message[]
  accounts: Record<string, Account>
  realtime: Realtime
}

/** The same controls that a test holds in its hands, for tests in a browser. */
export function controls({faults, requests, outbox, accounts, realtime}: Controlled) {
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
  // Also lets go what is held.
  app.delete('/faults', c => {
    faults.clear()
    return c.json({})
  })
  return app
}
