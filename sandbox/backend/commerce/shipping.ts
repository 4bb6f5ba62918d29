import {Hono} from 'hono'
import type {ShippingZone} from '@/lib/api/mirvak/commerce/shipping'
import {inLanguageOf, jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {Shelf} from '../../world/market/shelf'
import type {World} from '../../world/world'
import {thingsOf} from './basket'
import {keepRows} from './requests'
import {isDigital, type Wanted} from './selling'

const NAMES = {
  post: ['Post', 'Poste', 'البريد'],
  courier: ['Courier', 'Coursier', 'ساعٍ'],
} as const
const HOME = 'MA'
const ZONE = {
  zoneName: 'text',
  isRestOfWorld: 'flag',
  isActive: 'flag',
  countries: 'texts',
  rates: 'rows',
} as const

export function shipping(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.post('/rates', async c => {
    const body = await jsonBody(c)
    const {things} = thingsOf(world, c.get('did'), body)
    const rates = ratesFor(things, body.text('country'))
    return ok(
      c,
      rates.map(rate => ({...rate, rateName: inLanguageOf(c, NAMES[rate.id])})),
    )
  })

  app.get('/tracking/:number', c =>
    ok(c, {
      status: 'in_transit',
      events: [{status: 'in_transit', place: 'Casablanca', at: new Date()}],
    }),
  )

  const zones = new Shelf<ShippingZone>()
  keepRows(app, '/zones', {shelf: zones, what: 'Zone', fields: ZONE})

  return app
}

/** What has to be brought to somebody's door. */
export const parcelOf = (things: Wanted[]) => things.find(({product}) => !isDigital(product))

/** Ways to send things, the free one first. Files need none. */
export function ratesFor(things: Wanted[], country: string) {
  const parcel = parcelOf(things)
  if (!parcel) return []
  const {currency} = parcel.product
  const isNear = country.toUpperCase() === HOME
  const dirhams = isNear ? 35 : 180
  const rateAmount = currency === 'MAD' ? dirhams : Math.round(dirhams / 10)
  const days = (estimatedDaysMin: number, estimatedDaysMax: number) => ({
    estimatedDaysMin,
    estimatedDaysMax,
  })
  return [
    {id: 'post' as const, rateAmount: 0, currency, ...(isNear ? days(3, 5) : days(8, 14))},
    {id: 'courier' as const, rateAmount, currency, ...(isNear ? days(1, 2) : days(3, 5))},
  ]
}
