import {type Context, Hono} from 'hono'
import {isSent, payableWays} from '@/lib/orders/goods'
import {inLanguageOf, jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {thingsOf} from './basket'
import {keepRows} from './requests'
import {totalsOf, type Wanted} from './selling'

const NAMES = {
  post: ['Post', 'Poste', 'البريد العادي'],
  courier: ['Courier', 'Livreur', 'عامل التوصيل'],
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
    const rates = ratesFor(world, things, body.text('country'))
    return ok(
      c,
      rates.map(rate => ({...rate, rateName: rateNameOf(c, rate)})),
    )
  })

  app.get('/tracking/:number', c =>
    ok(c, {
      status: 'in_transit',
      events: [{status: 'in_transit', place: 'Casablanca', at: new Date()}],
    }),
  )

  keepRows(app, '/zones', {
    shelf: world.market.zones,
    what: 'Zone',
    fields: ZONE,
    fresh: body => ({isActive: body.flag('isActive', true)}),
  })

  return app
}

/** As the shop calls it, or in the caller's language. */
export const rateNameOf = (c: Context, {id, rateName}: Rate) =>
  rateName ?? inLanguageOf(c, NAMES[id as keyof typeof NAMES])

/** What has to be brought to somebody's door. */
export const parcelOf = (things: Wanted[]) => things.find(({product}) => isSent(product))

interface Rate {
  id: string
  /** Of the shop's own rates. */
  rateName?: string
  rateAmount: number
  currency: string
  estimatedDaysMin?: number
  estimatedDaysMax?: number
}

/** What the shop itself has set for a country; nothing at all where it sends as usual. */
function ownRates(world: World, things: Wanted[], country: string): Rate[] | undefined {
  const {sellerDid, projectId} = parcelOf(things)!.product
  const zones = world.market.zones.of(sellerDid).filter(one => one.isActive !== false)
  if (!zones.length)
    return world.market.storeOf(sellerDid, projectId)?.sendsAsUsual ? undefined : []
  const code = country.toUpperCase()
  const zone =
    zones.find(one => !one.isRestOfWorld && one.countries.includes(code)) ??
    zones.find(one => one.isRestOfWorld)
  const sums = totalsOf(
    things.filter(({product}) => product.sellerDid === sellerDid && isSent(product)),
  )
  return (zone?.rates ?? []).map(({rateType, freeThreshold = 0, ...rate}, index) => {
    const worth = sums.find(({currency}) => currency === rate.currency)?.amount ?? 0
    const isEnough = freeThreshold > 0 && worth >= freeThreshold
    const isFree = rateType === 'free' || (rateType === 'free_above' && isEnough)
    return {...rate, id: `${zone!.id}-${index}`, rateAmount: isFree ? 0 : Number(rate.rateAmount)}
  })
}

/** Ways to send things, the free one first. Files, and what is fetched, need none. */
export function ratesFor(world: World, things: Wanted[], country: string): Rate[] {
  const parcel = parcelOf(things)
  if (!parcel) return []
  const own = ownRates(world, things, country)
  if (own) return payableWays(own, [parcel]).toSorted((a, b) => a.rateAmount - b.rateAmount)
  const {currency} = parcel.product
  const isNear = country.toUpperCase() === HOME
  const dirhams = isNear ? 35 : 180
  const rateAmount = currency === 'MAD' ? dirhams : Math.round(dirhams / 10)
  const days = (estimatedDaysMin: number, estimatedDaysMax: number) => ({
    estimatedDaysMin,
    estimatedDaysMax,
  })
  return [
    {id: 'post', rateAmount: 0, currency, ...(isNear ? days(3, 5) : days(8, 14))},
    {id: 'courier', rateAmount, currency, ...(isNear ? days(1, 2) : days(3, 5))},
  ]
}
