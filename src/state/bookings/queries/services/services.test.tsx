import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const bookings = await import('@/state/bookings/queries/bookings')
const {useCreateQuoteRequestMutation, useQuoteRequestsQuery} = await import(
  '@/state/quotes/queries/quotes'
)
const availability = await import('./availability')
const hours = await import('./hours')
const services = await import('./services')
const {useServiceByPostUri} = await import('./by-post')
const {usePlaceZone} = await import('./place-zone')
const {linkServicePost} = await import('@/lib/bookings/api/services/services')
const {askPlaceZone} = await import('@/lib/bookings/place-zone')

const {amina, karim, leila} = sandbox.accounts

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

/** In so many days; nobody surfs on Sundays. */
const MONDAY = 42 + ((8 - new Date().getDay()) % 7)
const dayKey = (days: number) =>
  new Date(Date.now() + days * 24 * 3600_000).toISOString().slice(0, 10)
const asked = (end: string) => sandbox.requests.filter(({path}) => path.endsWith(end)).length

test('a hold has fresh times when it is there, a failed one asks for nothing', async () => {
  // A weekday that is neither a Sunday nor the day off.
  const date = [2, 3, 4].map(dayKey).find(day => new Date(`${day}T12:00Z`).getUTCDay() !== 0)!
  const app = await openApp(leila, () => {
    useBackend()
    return {
      day: availability.useAvailabilityQuery({serviceId: 'surf-lesson', date}).data,
      range: availability.useRangeAvailabilityQuery({
        serviceId: 'olive-room',
        from: date,
        to: dayKey(9),
      }).data,
      week: availability.useWeeklyAvailabilityQuery({serviceId: 'surf-lesson'}).data,
      idle: availability.useAvailabilityQuery({serviceId: 'surf-lesson'}).fetchStatus,
      hold: bookings.useCreateHoldMutation().mutateAsync,
    }
  })
  const {day} = await app.find(now => now.day && now.range && now.week && now)
  expect(app.now.idle).toBe('idle')
  const [slot] = day!
  const before = {times: asked('/availability'), weeks: asked('/weekly-availability')}
  const party = {serviceId: 'surf-lesson', partySize: 7, ...slot}
  await expect(app.now.hold(party)).rejects.toThrow('places are left')
  expect(asked('/availability')).toBe(before.times)
  await app.now.hold({...party, partySize: 1})
  expect(asked('/availability')).toBe(before.times + 2)
  expect(asked('/weekly-availability')).toBe(before.weeks)
})

test('what was made although its answer was lost is not made again', async () => {
  const app = await openApp(leila, () => {
    useBackend()
    return {
      hold: bookings.useCreateHoldMutation().mutateAsync,
      ask: useCreateQuoteRequestMutation().mutateAsync,
      quotes: useQuoteRequestsQuery({role: 'customer'}).data,
    }
  })
  const {holds, quotes} = sandbox.diary
  await app.find(now => now.quotes)
  const time = {
    startsAt: `${dayKey(MONDAY + 3)}T10:00:00.000Z`,
    endsAt: `${dayKey(MONDAY + 3)}T12:00:00.000Z`,
  }
  const before = [holds.size, quotes.size]
  for (const make of [
    () => app.now.hold({serviceId: 'surf-lesson', ...time}),
    () => app.now.ask({serviceId: 'murals', input: {description: 'A ceiling with stars'}}),
  ]) {
    sandbox.faults.next('*', {method: 'POST', lose: true})
    await expect(make()).rejects.toMatchObject({status: 0})
    await make()
  }
  expect([holds.size, quotes.size]).toEqual(before.map(count => count + 1))
})

test('whoever is in their own way reads it', async () => {
  const app = await openApp(leila, () => {
    useBackend()
    return {hold: bookings.useCreateHoldMutation().mutateAsync}
  })
  const hold = (nights: number) =>
    app.now.hold({
      serviceId: 'olive-room',
      bookingUnit: 'night',
      startsAt: `${dayKey(MONDAY)}T14:00:00.000Z`,
      endsAt: `${dayKey(MONDAY + nights)}T10:00:00.000Z`,
    })
  sandbox.faults.next('*/holds', {method: 'POST', lose: true})
  await expect(hold(3)).rejects.toMatchObject({status: 0})
  for (const _ of ['once', 'again']) {
    await expect(hold(4)).rejects.toThrow('may still be held for you')
  }
})

test('a time that can’t be given back just now keeps nobody from another one', async () => {
  const app = await openApp(leila, () => {
    useBackend()
    return {
      hold: bookings.useCreateHoldMutation().mutateAsync,
      giveBack: bookings.useDeleteHoldMutation().mutateAsync,
    }
  })
  const hold = (days: number) =>
    app.now.hold({
      serviceId: 'surf-lesson',
      startsAt: `${dayKey(days)}T10:00:00.000Z`,
      endsAt: `${dayKey(days)}T12:00:00.000Z`,
    })
  const {id} = await hold(MONDAY)
  sandbox.faults.next(`*/holds/${id}`, {method: 'DELETE', status: 500, times: 2})
  void app.now.giveBack(id)
  await expect.poll(() => asked(id)).toBe(1)
  await hold(MONDAY + 1)
  expect(sandbox.diary.holds.has(id)).toBe(true)
  await hold(MONDAY + 2)
  expect(sandbox.diary.holds.has(id)).toBe(false)
})

test('a confirmed booking leaves the list of those that wait', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    const waiting = {role: 'seller', status: 'pending_confirmation', limit: 20} as const
    return {
      waiting: bookings.useBookingsQuery(waiting).data?.bookings,
      confirm: bookings.useConfirmBookingMutation().mutateAsync,
      quotes: useQuoteRequestsQuery({role: 'customer'}).data,
    }
  })
  const [booking] = await app.find(({waiting}) => (waiting?.length ? waiting : undefined))
  expect(booking.serviceTitle).toBe('An afternoon at the wheel')
  const quotes = await app.find(now => now.quotes)
  expect(quotes.map(({status}) => status)).toEqual(['requested', 'quoted'])
  await app.now.confirm(booking.id)
  await app.find(({waiting}) => waiting?.length === 0)
})

test('the service of a post is asked for again after a failure, and as its seller changes it', async () => {
  const id = 'surf-lesson'
  const postUri = `at://${karim.did}/app.zudi.feed.post/waves`
  sandbox.faults.next('*/by-post/bulk', {status: 500})
  const app = await openApp(karim, () => {
    useBackend()
    return {
      offer: useServiceByPostUri(postUri),
      change: services.useUpdateServiceMutation().mutateAsync,
    }
  })
  await app.find(({offer}) => offer.isError)
  await linkServicePost(id, {postUri, postCid: 'cid'})
  await app.now.change({id, input: {title: 'Big waves'}})
  await app.find(({offer}) => offer.data?.title === 'Big waves')
})

test('what a seller changes or takes away is so in the own shop and in the market, too', async () => {
  const app = await openApp(karim, () => {
    useBackend()
    const shop = services.useSellerPublicServicesQuery({sellerDid: karim.did}).data
    const found = services.useServiceSearchQuery('waves').data
    return {
      shown: [shop?.services, found?.pages.flatMap(page => page.services)].map(list =>
        list?.some(({title}) => title === 'Small waves'),
      ),
      change: services.useUpdateServiceMutation().mutateAsync,
      archive: services.useArchiveServiceMutation().mutateAsync,
      restore: services.useRestoreServiceMutation().mutateAsync,
    }
  })
  await app.find(({shown}) => shown.every(is => is === false))
  await app.now.change({id: 'surf-lesson', input: {title: 'Small waves'}})
  await app.find(({shown}) => shown.every(Boolean))
  await app.now.archive('surf-lesson')
  await app.find(({shown}) => shown.every(is => is === false))
  await app.now.restore('surf-lesson')
  await app.find(({shown}) => shown.every(Boolean))
})

test('hours that a seller changes are seen by buyers at once', async () => {
  const app = await openApp(karim, () => {
    useBackend()
    return {
      rules: hours.useStoreAvailabilityQuery().data,
      own: services.useServicesQuery().data,
      remove: hours.useDeleteStoreAvailabilityMutation().mutateAsync,
    }
  })
  expect((await app.find(now => now.own)).map(({id}) => id)).toContain('surf-lesson')
  const rules = await app.find(now => now.rules)
  await app.now.remove(rules[0].id)
  await app.find(now => now.rules?.length === rules.length - 1)
})

test('whoever takes their only service off the list can’t be booked any more', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return {
      canBook: services.useBookableSummaryQuery({did: amina.did}).data?.hasService,
      archive: services.useArchiveServiceMutation().mutateAsync,
    }
  })
  await app.find(({canBook}) => canBook)
  await app.now.archive('wheel')
  await app.find(({canBook}) => canBook === false)
})

test.each([
  ['those that it was booked by', 'Pacific/Kiritimati', false],
  ['the phone’s, which are named', null, true],
])('what was booked of a service that is gone has the clocks %s', async (_, timezone, isPhones) => {
  const gone = {timezone, isServiceOpen: false}
  const {now} = await openApp(undefined, () => usePlaceZone(undefined, gone))
  expect([now.timeZone === timezone, now.isPhones]).toEqual([!isPhones, isPhones])
})

test('what was booked of one that is there has none but those of its place', async () => {
  const there = {id: 'surf-lesson', sellerDid: leila.did}
  const known = {timezone: 'Pacific/Kiritimati'}
  const app = await openApp(undefined, () => usePlaceZone(there, known))
  // Meanwhile its page need not jump.
  expect(app.now.timeZone).toBe(known.timezone)
  await app.find(({timeZone}) => timeZone !== known.timezone)
})

test('where nobody knows a shop’s clocks, its page has those that lists tell', async () => {
  const nobodys = {status: 200, body: {success: true, data: []}, times: 9}
  sandbox.faults.next('*/services/surf-lesson/resources', nobodys)
  sandbox.faults.next('*/store/*', {status: 404, times: 9})
  const there = {id: 'surf-lesson', sellerDid: leila.did}
  const timezone = 'Pacific/Kiritimati'
  const app = await openApp(undefined, () => usePlaceZone(there, {timezone}))
  await app.find(({isPhones}) => isPhones)
  expect(app.now.timeZone).toBe(timezone)
  sandbox.faults.clear()
})

test('only a service that is gone has no place whose clocks can be told', async () => {
  await openApp(leila, useBackend)
  expect(await askPlaceZone('no-such')).toBeUndefined()
  sandbox.faults.next('*/services/surf-lesson/resources', {status: 404})
  expect(await askPlaceZone('surf-lesson')).toBe('Africa/Casablanca')
})
