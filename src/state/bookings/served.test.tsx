import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const BOOKINGS = 150
const sandbox = await startSandbox({port: 0, bookings: BOOKINGS})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useAllBookingsQuery} = await import('@/state/bookings/queries/window')
const {setStoreDid} = await import('@/state/studio/rooms/stores')
const {bookingsWindow} = await import('@/lib/bookings/filters')
const {countBookedWithMe} = await import('./booked-then')
const {useServedStore} = await import('./useServedStore')

const {karim, houda} = sandbox.accounts

afterEach(closeApp)
afterAll(() => sandbox.close())

function useBookings() {
  useBackend()
  const {sellerDid, mine, isKnown, canServe} = useServedStore()
  const {data} = useAllBookingsQuery({
    role: 'seller',
    sellerDid,
    mine,
    enabled: isKnown,
    name: 'both',
    between: () => bookingsWindow('all', new Date()),
  })
  return {ids: data?.map(({id}) => id), canServe}
}

test('a list reads its whole stretch of time, however many come', async () => {
  const app = await openApp(karim, useBookings)
  const ids = await app.find(({ids}) => ids)
  expect(ids.filter(id => /^booking-\d+$/.test(id))).toHaveLength(BOOKINGS)
  expect(new Set(ids).size).toBe(ids.length)
})

test('who serves customers at somebody’s store sees their own, and a viewer changes nothing', async () => {
  const {diary} = sandbox
  diary.bookings.get('booking-surf-nadia')!.resource_ids = ['houda-teaches']
  const open = async () => {
    const app = await openApp(houda, useBookings)
    setStoreDid(karim.did)
    return app.find(({ids, canServe}) => ids?.includes('booking-surf-nadia') && {ids, canServe})
  }
  expect(await open()).toEqual({ids: ['booking-surf-nadia'], canServe: true})
  closeApp()
  diary.staff.find(({staffDid}) => staffDid === houda.did)!.role = 'viewer'
  const seen = await open()
  expect(seen.canServe).toBe(false)
  expect(seen.ids.length).toBeGreaterThan(BOOKINGS)
})

test('whoever helps out without access has no bookings there to ask about', async () => {
  sandbox.diary.staff.find(({staffDid}) => staffDid === houda.did)!.role = 'none'
  await openApp(houda, useBackend)
  expect(await countBookedWithMe(karim.did)).toBe(0)
})
