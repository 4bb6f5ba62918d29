import {Hono} from 'hono'
import {jsonBody, ok, type Signed} from '../http/backend'
import {BackendError} from '../http/errors'
import {numberCode} from '../world/messages'
import {givePhoneTicket} from '../world/phone-tickets'
import type {World} from '../world/world'

const ABOUT = 'Your sign-up code'
const PHONE = /^\+[1-9]\d{7,14}$/

/** Proves a phone number before there is an account: the ticket goes with the sign-up. */
export function signUpPhone(world: World) {
  const app = new Hono<Signed>()

  app.post('/code', async c => {
    const phone = (await jsonBody(c)).text('phone')
    if (!PHONE.test(phone)) throw new BackendError(400, 'Invalid phone number', 'INVALID_PHONE')
    if (world.accounts.all().some(account => account.phone === phone)) {
      throw new BackendError(409, 'This number already has an account', 'PHONE_TAKEN')
    }
    world.codes.send(ABOUT, phone, phone, numberCode())
    return ok(c)
  })

  app.post('/verify', async c => {
    const body = await jsonBody(c)
    const phone = body.text('phone')
    if (!world.codes.take(ABOUT, phone, body.text('code'))) {
      throw new BackendError(400, 'Wrong code', 'WRONG_CODE')
    }
    return ok(c, {ticket: givePhoneTicket(world, phone)})
  })

  return app
}
