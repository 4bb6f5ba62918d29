import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const phone = vi.hoisted(() => ({hurry: 1}))
vi.mock('@/platform/time-zone', () => ({readTimeZone: () => 'America/New_York'}))
vi.mock('@/platform/settle', async original => {
  const {settleWithin} = await original<typeof import('@/platform/settle')>()
  const within = (limit: number, ...rest: [Promise<unknown>, unknown]) =>
    settleWithin(limit / phone.hurry, ...rest)
  return {settleWithin: within}
})

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {entrust} = await import('./entrust')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('an hour that nobody does is its seller’s, in whichever business, and a table or a night is nobody’s', async () => {
  const {accounts, diary, studio} = sandbox
  const {did} = accounts.amina
  const doers = (id: string) => diary.resourcesFor(id).map(({name}) => name)
  const service = (id: string, more: object) =>
    diary.services.set(id, {...diary.service('wheel'), id, ...more})
  await openApp(accounts.amina, useBackend)

  // Naima does it.
  await entrust('wheel')
  expect(doers('wheel')).toEqual(['Naima'])
  await entrust('glazing')
  expect(doers('glazing')).toEqual([])
  diary.service('glazing').status = 'active'
  diary.resources.get('team-naima')!.is_active = false
  await Promise.all(['glazing', 'wheel'].map(entrust))
  const [herself, ...others] = diary.resourcesFor('wheel')
  expect([herself, others]).toMatchObject([{staff_did: did, skills: ['glazing', 'wheel']}, []])

  const lessons = {...herself!, id: 'lessons', name: 'Teacher', project_id: 'school', skills: []}
  diary.resources.set(lessons.id, lessons)
  service('lesson', {project_id: 'school'})
  await entrust('lesson')
  expect(doers('lesson')).toEqual(['Teacher'])

  studio.add({id: 'bistro', owner: did, title: 'Bistro', vertical: 'restaurant'})
  service('table', {project_id: 'bistro'})
  service('court', {required_resource_kinds: ['court']})
  await Promise.all(['table', 'court'].map(entrust))
  expect([doers('table'), doers('court')]).toEqual([[], []])

  Object.assign(diary.service('wheel'), {booking_unit: 'night'})
  diary.resources.get('team-naima')!.is_active = true
  await entrust('wheel')
  expect(doers('wheel')).toEqual([])
  expect(herself!.skills).toEqual(['glazing'])
})

test('who begins alone does all of it, and a company without a team goes on with each thing by itself', async () => {
  const {accounts, diary} = sandbox
  const doers = (ids: string[]) => ids.map(id => diary.resourcesFor(id).length)
  await openApp(accounts.leila, useBackend)
  const lessons = ['school-help', 'exam-help', 'reading-help']
  for (const id of lessons.slice(1)) {
    diary.services.set(id, {...diary.service('school-help'), id})
    await entrust(id)
  }
  expect(doers(lessons)).toEqual([1, 1, 1])
  expect(new Set(lessons.flatMap(diary.resourcesFor)).size).toBe(1)
  closeApp()

  await openApp(accounts.thursday, useBackend)
  const trades = ['plumber', 'home-repairs', 'private-cook']
  for (const id of trades) await entrust(id)
  expect(doers(trades)).toEqual([0, 0, 0])
})

test('whoever puts something on sale from a journey works by the clocks at home', async () => {
  const {accounts, diary, faults} = sandbox
  const {did} = accounts.soukaina
  await openApp(accounts.soukaina, useBackend)
  faults.next('*/store/did*', {status: 503})
  await entrust('pastry-class')
  expect(diary.resourcesFor('pastry-class')).toMatchObject([
    {staff_did: did, timezone: 'Africa/Casablanca'},
  ])
})

const LESSONS = ['school-help', 'exam-help']

/** Two that nobody does, of somebody who was never named. */
function teachAnew() {
  const {diary} = sandbox
  diary.resources.clear()
  diary.services.delete('reading-help')
  diary.services.set('exam-help', {...diary.service('school-help'), id: 'exam-help'})
}

const doersOf = (ids: string[]) => ids.map(id => sandbox.diary.resourcesFor(id).length)

test.each([
  ['the seller is named', '*/commerce/resources', {lose: true}],
  ['the first is given', '*/skills', {status: 503}],
  ['the second is given', '*/skills', {status: 503, after: 1}],
])('a failure as %s leaves neither of two to nobody', async (_, path, fault) => {
  const {accounts, diary, faults} = sandbox
  teachAnew()
  await openApp(accounts.leila, useBackend)
  faults.next(path, {...fault, method: 'POST'})
  await entrust('exam-help')
  expect(doersOf(LESSONS)).toEqual([1, 1])
  expect(new Set(LESSONS.flatMap(diary.resourcesFor)).size).toBe(1)
})

test('nobody waits long for an answer that doesn’t come, and both are given all the same', async () => {
  const {accounts, diary, faults} = sandbox
  teachAnew()
  await openApp(accounts.leila, useBackend)
  faults.next('*/commerce/resources', {delayMs: 500, lose: true, method: 'POST'})
  phone.hurry = 40
  await entrust('exam-help')
  phone.hurry = 1
  expect(doersOf(LESSONS)).toEqual([0, 0])
  await vi.waitFor(() => expect(doersOf(LESSONS)).toEqual([1, 1]), 3000)
  expect(diary.resources.size).toBe(1)
})

test.each([
  ['can’t be given', '*/skills', {status: 409, method: 'POST'}],
  ['is gone by now', '*/services/school-help/resources', {status: 404}],
])('an older one that %s keeps the new one from nobody', async (_, path, fault) => {
  teachAnew()
  await openApp(sandbox.accounts.leila, useBackend)
  sandbox.faults.next(path, fault)
  await entrust('exam-help')
  expect(doersOf(LESSONS)).toEqual([0, 1])
})
