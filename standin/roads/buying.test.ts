import {expect, test} from 'vitest'
import {openWorld} from './open'

const LATER_MS = 10 * 60_000
const DAY_MS = 24 * 60 * 60_000

test('the market bears a service without a price, also for who comes back to it', async () => {
  const {openPhone} = await openWorld()
  const phone = await openPhone({as: 'amina'})
  const {hand} = phone
  await hand.press('todayMarketDoor')
  await hand.press('Services')
  await hand.scroll('marketGrid')
  await phone.follow('service/murals')
  await hand.see('On request')
  await phone.back()
  // What was loaded has become old, and is loaded anew.
  phone.passTime(LATER_MS)
  await hand.press('Search the shops')
  await phone.back()
  await hand.see('marketGrid')
})

test('two things of two shops are paid by card, once', async () => {
  const {sandbox, openPhone} = await openWorld()
  const phone = await openPhone({as: 'amina'})
  const {hand} = phone
  const before = sandbox.orders.length
  for (const id of ['pierced-lamp', 'thyme-honey']) {
    await phone.follow(`product/${id}`)
    await hand.press('Add to the basket')
    await hand.see('Added to your basket')
  }
  await phone.follow('basket')
  await hand.press('Check out')
  await hand.press('Card')
  await hand.press('Place the order', {isHasty: true})
  await hand.see('orderConfirmationScreen')
  const charged = [...sandbox.cards.intents.values()].filter(({status}) => status === 'succeeded')
  expect(charged).toHaveLength(1)
  // Each shop has an order of its own.
  expect(sandbox.orders.length).toBe(before + 2)
  await hand.press('Your purchases')
  await hand.see(/412 trous/)
})

test('what was paid as the phone ended the app is told at the next start', async () => {
  const {openPhone, restart} = await openWorld()
  const phone = await openPhone({as: 'amina'})
  const {hand, engine} = phone
  await phone.follow('product/pierced-lamp')
  await hand.press('Add to the basket')
  await phone.follow('basket')
  await hand.press('Check out')
  await hand.press('Card')
  const sheet = phone.modules.get('StripeSdk')
  const pay = sheet.presentPaymentSheet
  let isPaid = false
  sheet.presentPaymentSheet = engine.realm.native(async () => {
    await pay(engine.realm.give({}))
    isPaid = true
    return new Promise(() => {})
  })
  await hand.press('Place the order')
  await hand.until(() => isPaid, 'The payment')
  const next = await restart(phone)
  await next.hand.see('Your payment has arrived')
  await next.hand.press('OK')
  // It is told once.
  const last = await restart(next)
  await last.hand.see('v1Seat-you')
  await last.hand.rest(1000, 5000)
  expect(last.hand.named('Your payment has arrived')).toBeUndefined()
})

test('an hour is booked for two with a few taps, and a hasty finger holds it once', async () => {
  const {sandbox, openPhone} = await openWorld()
  const phone = await openPhone({as: 'amina'})
  const {hand} = phone
  const before = sandbox.diary.bookings.size
  await phone.follow('service/surf-lesson')
  await hand.see(/At the blue hut/)
  await hand.press('Book')
  const day = new Date(Date.now() + 20 * DAY_MS)
  if (day.getDay() === 0) day.setDate(day.getDate() + 1)
  if (day.getMonth() !== new Date().getMonth()) await hand.press('Next month')
  const words = {weekday: 'long', day: 'numeric', month: 'long'} as const
  await hand.press(new RegExp(day.toLocaleDateString('en-GB', words).replace(',', '')))
  await hand.press(/\b10:00/)
  await hand.press('One more')
  expect(hand.byId('bookName')?.props.text).toBe('Amina Haddad')
  await hand.press('bookButton', {isHasty: true})
  await hand.see('See you there.')
  expect(sandbox.diary.bookings.size).toBe(before + 1)
  const asked = sandbox.requests.map(({path}) => path.split('/').at(-1))
  expect(asked.filter(name => name === 'holds')).toHaveLength(1)
  // The hold runs out meanwhile: nothing is asked between it and its payment.
  expect(asked.slice(asked.indexOf('holds'), asked.indexOf('prepare-payment'))).not.toContain(
    'availability',
  )
  await hand.press('Your booking')
  await hand.see('People')
  // It can be cancelled there: nothing behind it still says that it is booked.
  await phone.back()
  await hand.see('Book')
  expect(hand.named('See you there.')).toBeUndefined()
})
