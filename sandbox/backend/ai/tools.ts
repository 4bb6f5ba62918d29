import {type Context, Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import {Fields, isRecord} from '../../http/fields'
import type {World} from '../../world/world'
import {bookings} from '../bookings/bookings'
import {diaryOf} from '../bookings/diary'
import {holds} from '../bookings/holds'
import {totalOf} from '../bookings/money'
import type {Booking} from '../bookings/rows'
import {isDay, isZone} from '../bookings/zones'
import {checkout} from '../commerce/checkout'
import {missing, refused} from '../commerce/requests'
import {priceOf, wantedOf} from '../commerce/selling'
import {personOf} from '../commerce/views'
import {talksOf} from './account'
import {availabilityCard, bookingCard, type Card, orderCard} from './cards'
import {asTheUser} from './inner'

type Tool = (
  c: Context<Signed>,
  args: Fields,
  timezone: string,
) => Promise<{cards: Card[]; result?: object}>

/** What the cards of an answer have done. A tool that books or buys does so on a clear yes alone. */
export function tools(world: World) {
  const diary = diaryOf(world)
  const hold = asTheUser(world, holds)
  const book = asTheUser(world, bookings)
  const buy = asTheUser(world, checkout)

  const checkYes = (args: Fields) => {
    if (!args.flag('confirmed')) throw refused('Nobody has confirmed this', 'NOT_CONFIRMED')
  }

  const known: Record<string, Tool> = {
    async get_availability(_, args) {
      const date = args.text('date')
      const tz = args.text('tz')
      if (!isDay(date) || !isZone(tz)) throw refused('Say for which day')
      const card = availabilityCard(diary, diary.service(args.text('service_id')), date, tz)
      return {cards: [card], result: {slots: card.slots}}
    },

    async hold_slot(c, args, timezone) {
      const did = c.get('did')
      const service = diary.service(args.text('service_id'))
      const earlier = [...diary.holds.values()].filter(one => {
        return one.customer_did === did && one.service_id === service.id && !one.booking_id
      })
      for (const {id} of earlier) diary.holds.delete(id)
      const made = await hold(c, 'POST', '/', args.all).catch(error => {
        for (const one of earlier) diary.holds.set(one.id, one)
        throw error
      })
      const {id: hold_id, service_id, starts_at, ends_at} = made
      const amount = totalOf(service, diary.hold(String(hold_id))) / 100
      const when = spanIn(
        String(starts_at),
        String(ends_at),
        talksOf(world).languageOf(did),
        timezone,
      )
      const card = {
        type: 'confirmation',
        action: 'create_booking',
        args: {hold_id, service_id, starts_at, ends_at},
        summary: {
          title: service.title,
          when,
          where: (service.service_mode === 'in_person' && service.location_note) || undefined,
          who: personOf(world, service.seller_did).displayName,
          ...(amount && {amount, currency: service.currency}),
        },
      }
      return {cards: [card], result: {hold: {id: hold_id}}}
    },

    async create_booking(c, args, timezone) {
      checkYes(args)
      const booking = await book(c, 'POST', '/', {hold_id: args.text('hold_id'), timezone})
      return {cards: [bookingCard(booking as unknown as Booking)], result: {id: booking.id}}
    },

    async create_order(c, args) {
      checkYes(args)
      const productId = args.text('product_id')
      const variantId = args.textOr('variant_id', undefined)
      const quantity = args.number('quantity', 1)
      const price = priceOf(wantedOf(world, {productId, variantId, quantity}))
      if (args.number('price', price) !== price) {
        throw new BackendError(409, `The price is ${price} now. Ask again.`, 'PRICE_CHANGED')
      }
      const addresses = world.market.addresses.of(c.get('did'))
      const shippingAddress = addresses.find(({isDefault}) => isDefault) ?? addresses[0]
      if (!shippingAddress) throw refused('Save an address first', 'ADDRESS_REQUIRED')
      const order = {productId, variantId, quantity, paymentMethod: 'cod', shippingAddress}
      const {orderId} = await buy(c, 'POST', '/', order)
      return {cards: [orderCard(world, String(orderId))], result: {id: orderId}}
    },
  }

  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.post('/run', async c => {
    const body = await jsonBody(c)
    const name = body.text('name')
    const tool = Object.hasOwn(known, name) ? known[name] : undefined
    if (!tool) throw missing(`Tool "${name}"`)
    const args = new Fields(isRecord(body.all.args) ? body.all.args : {}, refused)
    const {cards, result = null} = await tool(c, args, body.text('timezone'))
    return ok(c, {cards, result})
  })
  return app
}

function spanIn(from: string, to: string, language: string, timeZone: string) {
  const day = {weekday: 'long', day: 'numeric', month: 'long'} as const
  const time = {hour: '2-digit', minute: '2-digit', hourCycle: 'h23'} as const
  const format = new Intl.DateTimeFormat(language, {...day, ...time, timeZone})
  return format.formatRange(new Date(from), new Date(to))
}
