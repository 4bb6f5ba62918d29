import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {closeBrowser, openPhone, openSandbox} from './phone'

const BOOKINGS = 150

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox({bookings: BOOKINGS})
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

async function openBookings(as: string) {
  const phone = await openPhone(sandbox, {as, path: '/shop-home'})
  await phone.page.getByRole('button', {name: 'Bookings', exact: true}).click()
  await phone.page.getByRole('tab', {name: 'Bookings', exact: true}).click()
  return phone
}

test('a booking is confirmed, and who booked reads it', async () => {
  const {page, problems, close} = await openBookings('amina')
  const row = page.getByTestId('booking-booking-wheel')
  const seat = page.getByRole('tab', {name: /^Orders/})
  const waiting = async () => Number((await seat.innerText()).match(/\d+/)?.[0] ?? 0)
  await row.waitFor()
  const before = await waiting()
  await row.getByRole('button', {name: 'Confirm Houda Raji’s booking'}).dblclick()
  await row.getByText('Confirmed', {exact: true}).waitFor()
  await expect.poll(waiting).toBe(before - 1)
  expect(sandbox.requests.filter(({path}) => path.endsWith('/confirm'))).toHaveLength(1)
  expect(problems).toEqual([])
  await close()

  const houda = await openPhone(sandbox, {as: 'houda', path: '/bookings/booking-wheel'})
  // Her orders, which are drawn ahead, have the same word.
  const booking = houda.page.getByTestId('myBookingScreen')
  await booking.getByText('Confirmed', {exact: true}).waitFor()
  await houda.close()
})

test('who walks in takes the time that they need from everybody else', async () => {
  const {diary} = sandbox
  diary.service('wheel').capacity = 1
  // Whenever this runs, the workshop is open, on a Sunday as well.
  const hours = diary.rules.filter(({id}) => id.startsWith('rule-amina'))
  for (const rule of hours) Object.assign(rule, {start_time: '00:00:00', end_time: '24:00:00'})
  diary.rules.push({...hours[0]!, id: 'rule-amina-sunday', weekday: 0})
  const free = async () => {
    const days = [0, 1].map(shift => new Date(Date.now() + shift * 24 * 3600_000).toISOString())
    const path = '/api/v1/commerce/services/wheel/availability?tz=UTC&date='
    const answers = await Promise.all(
      days.map(day => callsTo(sandbox).ask(path + day.slice(0, 10))),
    )
    return answers.flatMap(({data}) => data.slots).map(({starts_at}) => starts_at as string)
  }

  const {page, problems, close} = await openBookings('amina')
  await page.getByRole('button', {name: 'Record a walk-in'}).click()
  const save = page.getByTestId('walkInSave')
  await page.getByTestId('walkInName').fill('   ')
  expect(await save.isDisabled()).toBe(true)
  await page.getByTestId('walkInName').fill('Madame Tazi')
  sandbox.faults.next('*/bookings/walk-in', {
    status: 409,
    body: {success: false, error: {message: 'This time is taken'}},
  })
  await save.click()
  await page.getByText('That time is taken').waitFor()
  expect(await page.getByTestId('walkInName').inputValue()).toBe('Madame Tazi')
  sandbox.requests.length = 0
  await save.dblclick()
  await page.getByText('The walk-in is in your bookings').waitFor()
  await page.getByTestId('tabSlot-bookings').getByText('Madame Tazi').waitFor()
  expect(sandbox.requests.filter(({path}) => path.endsWith('/walk-in'))).toHaveLength(1)
  const {ends_at} = [...diary.bookings.values()].find(one => one.customer_name === 'Madame Tazi')!
  const until = Date.parse(ends_at)
  expect((await free()).filter(time => Date.parse(time) < until)).toEqual([])
  expect(problems.filter(one => !one.startsWith('Failed to load'))).toEqual([])
  await close()
})

test('whoever calls for another day is written down in the calendar', async () => {
  const quiet = await openSandbox()
  const {page, problems, close} = await openPhone(quiet, {as: 'karim', path: '/shop-home'})
  const toSaturday = async () => {
    await page.getByRole('button', {name: 'Bookings', exact: true}).click()
    await page
      .getByRole('button', {name: /^Saturday/})
      .last()
      .click()
  }
  await toSaturday()
  await page.getByTestId('hour-11').click()
  await page.getByTestId('walkInDay').getByText('Saturday').waitFor()
  await page.getByTestId('walkInName').fill('Rkia')
  await page.getByRole('button', {name: 'Surf lesson for first-timers'}).last().click()
  await page.getByTestId('walkInSave').click()
  await page.getByRole('button', {name: /^11:00.*Rkia/}).waitFor()

  // Who comes to the same lesson stands in one block with her.
  const rkia = [...quiet.diary.bookings.values()].find(one => one.customer_name === 'Rkia')!
  const friends = {id: 'friends', customer_name: 'Omar', party_size: 2}
  quiet.diary.bookings.set('friends', {...rkia, ...friends})
  await page.reload()
  await toSaturday()
  await page.getByRole('button', {name: /^11:00.*3 people.*Omar/}).click()
  await page.getByTestId(`booking-${rkia.id}`).waitFor()
  await page.getByTestId('booking-friends').waitFor()
  expect(problems).toEqual([])
  await close()
  await quiet.close()
})

test('what was done although its answer was lost is not done twice', async () => {
  // There is room for several at the same time: nothing else would stop a second one.
  const counter = await openBookings('karim')
  const {page} = counter
  await page.getByRole('button', {name: 'Record a walk-in'}).click()
  await page.getByTestId('walkInName').fill('Rkia')
  await page.getByRole('button', {name: 'Surf lesson for first-timers'}).last().click()
  const save = page.getByTestId('walkInSave')
  // Neither the answer comes back nor can anybody look.
  sandbox.faults.next('*/bookings/walk-in', {lose: true})
  sandbox.faults.next('/api/v1/commerce/bookings', {drop: true, times: 9})
  await save.click()
  await expect.poll(() => save.isEnabled()).toBe(true)
  sandbox.faults.clear()
  await save.click()
  await page.getByText('The walk-in is in your bookings').waitFor()
  const made = [...sandbox.diary.bookings.values()].filter(one => one.customer_name === 'Rkia')
  expect(made).toHaveLength(1)
  await counter.close()

  made[0].status = 'pending_confirmation'
  const desk = await openBookings('karim')
  const row = desk.page.getByTestId(`booking-${made[0].id}`)
  sandbox.faults.next('*/confirm', {lose: true})
  await row.getByRole('button', {name: 'Confirm Rkia’s booking'}).click()
  await row.getByText('Confirmed', {exact: true}).waitFor()
  await desk.close()
})

test('one of many bookings is found by name, and moved', async () => {
  const {page, problems, close} = await openBookings('karim')
  const first = page.getByTestId(/^booking-booking-/).first()
  const other = page.getByTestId((await first.getAttribute('data-testid'))!)
  await page.getByRole('button', {name: 'Search bookings'}).click()
  await page.getByRole('textbox', {name: 'Search bookings'}).fill('hugo 140')
  await page.getByTestId('booking-booking-140').waitFor()
  await other.waitFor({state: 'detached'})

  const before = sandbox.diary.bookings.get('booking-140')!.starts_at
  await page.getByRole('button', {name: 'More about Hugo 140’s booking'}).click()
  await page.getByRole('menuitem', {name: 'Move'}).click()
  const sheet = page.getByTestId('moveBooking')
  await sheet.getByRole('button', {name: 'Next month'}).click()
  await sheet
    .getByRole('button', {name: /^(Mon|Tues|Wednes)day/, disabled: false})
    .last()
    .click()
  await sheet
    .getByRole('button', {name: /^(09|10|11):[03]0/})
    .first()
    .click()
  await sheet.getByRole('button', {name: 'Move', exact: true}).dblclick()
  await page.getByText('The booking was moved').waitFor()
  const moved = [...sandbox.diary.bookings.values()].filter(
    ({reschedule_root_id}) => reschedule_root_id === 'booking-140',
  )
  expect(moved).toHaveLength(1)
  expect(moved[0].starts_at > before).toBe(true)
  // Both stand in the list of all: the old one says what became of it.
  await page.getByRole('tab', {name: 'All', exact: true}).click()
  await page.getByTestId('booking-booking-140').getByText('Moved', {exact: true}).waitFor()
  // Its own page can move it, too, begins with its day, and goes on with the new one.
  await page.getByTestId(`booking-${moved[0].id}`).getByRole('button').first().click()
  await page.getByTestId('sale-move').click()
  await sheet
    .getByRole('button', {name: /^(14|15|16):[03]0/})
    .first()
    .click()
  await sheet.getByRole('button', {name: 'Move', exact: true}).click()
  await page
    .getByTestId('v1SaleDetail')
    .getByText(/1[456]:[03]0/)
    .waitFor()
  await page.getByTestId('sale-move').waitFor()
  expect(problems).toEqual([])
  await close()
})
