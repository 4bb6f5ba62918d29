import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {CONFIRM} from '../../pds/account'
import type {World} from '../../world/world'
import {refused} from './requests'

/** Digital things go to an address that its owner has confirmed, with the code of any such mail. */
export function emailVerification(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  const account = (did: string) => world.accounts.get(did)!

  app.get('/', c => {
    const {emailConfirmed: verified, email} = account(c.get('did'))
    return ok(c, {verified, email})
  })

  app.post('/verify', async c => {
    const found = account(c.get('did'))
    if (!world.codes.take(CONFIRM, found.did, (await jsonBody(c)).text('code'))) {
      throw refused('Wrong code', 'WRONG_CODE')
    }
    found.emailConfirmed = true
    return ok(c, {verified: true, email: found.email})
  })

  return app
}
