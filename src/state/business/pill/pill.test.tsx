import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {act} = await import('@testing-library/react')
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {pickProject, pickWorkplace} = await import('./choose')
const {useBusinessCount, useBusinessPill} = await import('./pill')
const {useWorkplaces} = await import('./workplaces')
const {preview} = await import('@/platform/preview')
const {useDoors} = await import('../doors/doors')
const {useWaiting} = await import('../doors/waiting')
const {useOrdersSeatCount} = await import('@/state/notifications/badges/orders-seat')
const {openBusinessStatus} = await import('../business')
const {noteBusinessIntent} = await import('../business-intent/intent')
const {keepDraft, forgetDraft} = await import('../drafts/kept')
const {useDeleteProjectMutation, useHideOnSiteMutation, useProjectsQuery} = await import(
  '../queries/projects'
)
const {useRoomTypes, useSaveRoomType} = await import('@/state/business/queries/manage')
const {BLANK_DRAFT} = await import('@/lib/business/draft/draft')
const {useBusinessSections} = await import('../sections')
const {createProject, makeProjectStore} = await import('@/lib/business/api/projects')
const {closeKitchen, reopenKitchen} = await import('@/state/food/with-restaurant')
const {readFoodSettings, saveFoodSettings} = await import('@/lib/food/api/requests')

type Project = NonNullable<Parameters<typeof pickProject>[0]>[number]
type Workplace = Parameters<typeof pickWorkplace>[0][number]

beforeEach(() => sandbox.faults.clear())
afterEach(() => {
  vi.restoreAllMocks()
  closeApp()
})
afterAll(() => sandbox.close())

const openRoom = () => {}
function usePill() {
  useBackend()
  const pill = useBusinessPill()
  return {
    pill,
    count: useBusinessCount(),
    waiting: useWaiting(),
    seat: useOrdersSeatCount(),
    doors: useDoors({openRoom}).rest,
  }
}

const project = (id: string, vertical: string | null, day: number): Project => ({
  id,
  vertical,
  title: id,
  store: null,
  settings: {},
  updatedAt: `2026-05-0${day}T10:00:00Z`,
})

test('work that waits decides, then what was looked at last, then what is new', () => {
  const all = [project('page', null, 9), project('riad', 'stay', 1), project('salon', 'salon', 2)]
  const bookings = [{key: 'bookings'}] as const
  expect(pickProject([], bookings)).toBeNull()
  expect(pickProject(all)).toMatchObject({project: {id: 'page'}, needy: false})
  expect(pickProject(all, bookings)).toMatchObject({project: {id: 'salon'}, needy: true})
  expect(pickProject(all, [{key: 'orders'}])).toMatchObject({project: {id: 'page'}, needy: false})

  const place = (name: string, jobs: number, pending = false) =>
    ({name, jobs: Array(jobs), pending}) as unknown as Workplace
  const idle = place('idle', 0)
  const asked = place('asked', 0, true)
  const busy = place('busy', 2)
  expect(pickWorkplace([idle, asked, busy], pickProject(all, bookings))).toBeUndefined()
  expect(pickWorkplace([idle, asked, busy], pickProject(all))).toBe(busy)
  expect(pickWorkplace([idle, asked], pickProject(all))).toBe(asked)
  expect(pickWorkplace([idle], pickProject(all))).toBeUndefined()
  expect(pickWorkplace([idle, asked], null)).toBe(asked)
  expect(pickWorkplace([idle], null)).toBe(idle)
})

test('a potter sees what waits in her shop, and counts the work at the gallery and the bookings besides', async () => {
  const app = await openApp(sandbox.accounts.amina, usePill)
  const {pill, waiting, seat} = await app.find(
    now =>
      now.pill?.kind === 'project' &&
      now.waiting.doors.some(({key, count}) => key === 'stock' && count === 1) &&
      now.count === now.waiting.count + 3 &&
      now,
  )
  expect(pill).toMatchObject({label: 'Bowls by Amina', several: true})
  const waits = (wanted: string) => waiting.doors.find(({key}) => key === wanted)!.count
  expect(pill).toMatchObject({count: waits('orders') + waits('disputes')})
  expect(waiting.count).toBe(seat.count + waits('disputes'))
  const toConfirm = waiting.doors
    .filter(({key}) => key === 'orders' || key === 'bookings')
    .reduce((sum, {count}) => sum + count, 0)
  expect(toConfirm).toBe(seat.count)
  act(() => openBusinessStatus('amina-notes'))
  expect(app.now.pill?.label).toBe('Bowls by Amina')
})

test('what is sold out in the own shop hides no work elsewhere', async () => {
  const none = (name: string) => ({times: 99, body: {success: true, data: {[name]: []}}})
  sandbox.faults.next('/api/v1/commerce/orders/seller', none('orders'))
  sandbox.faults.next('/api/v1/commerce/disputes', none('disputes'))
  const app = await openApp(sandbox.accounts.amina, usePill)
  await app.find(
    ({pill, waiting}) => pill?.kind === 'work' && waiting.doors.some(({key}) => key === 'stock'),
  )
})

test('somebody without a business is offered their draft, then a start', async () => {
  const zineb = sandbox.accounts.zineb
  noteBusinessIntent('test', 'stay')
  const app = await openApp(zineb, usePill)
  await app.find(({pill}) => pill?.kind === 'start' && pill.intent === 'stay')
  act(() => keepDraft(zineb.did, 2, {...BLANK_DRAFT, kind: 'stay', name: ' Dar Zineb '}))
  expect(app.now.pill).toMatchObject({
    kind: 'draft',
    of: 'stay',
    label: 'Continue with \u2068Dar Zineb\u2069',
  })
  act(() => forgetDraft('stay'))
  expect(app.now.pill?.kind).toBe('start')
  expect(app.now.count).toBe(0)
})

function useSites() {
  useBackend()
  return {
    projects: useProjectsQuery().data,
    reload: useProjectsQuery().refetch,
    remove: useDeleteProjectMutation().mutateAsync,
    hide: useHideOnSiteMutation().mutateAsync,
  }
}

test('two posts that are hidden at once both stay hidden', async () => {
  const app = await openApp(sandbox.accounts.amina, useSites)
  await app.find(({projects}) => projects?.length)
  const hide = (key: string) => app.now.hide({projectId: 'amina-pottery', key, hide: true})
  await act(() => Promise.all([hide('one'), hide('two')]))
  await app.find(({projects}) => {
    const shop = projects?.find(({id}) => id === 'amina-pottery')
    return shop?.settings.postsHidden?.join() === 'one,two'
  })
})

test('a project that can’t be deleted comes back', async () => {
  const app = await openApp(sandbox.accounts.amina, useSites)
  const ids = () => app.now.projects?.map(({id}) => id)
  await app.find(({projects}) => projects?.length === 2)
  const before = ids()
  const held = sandbox.faults.hold('/api/v1/studio/projects/amina-pottery', {method: 'DELETE'})
  const refused = app.now.remove('amina-pottery').catch(({code}) => code)
  await app.find(({projects}) => projects?.length === 1)
  held.letGo()
  expect(await refused).toBe('PROJECT_HOLDS_FIRST_STORE')
  await app.find(({projects}) => projects?.length === 2)
  expect(ids()).toEqual(before)
})

test('with the only restaurant its kitchen closes, and opens with the next one', async () => {
  const app = await openApp(sandbox.accounts.amina, useSites)
  await app.find(({projects}) => projects?.length)
  const kitchen = {title: 'Soup', vertical: 'restaurant', capabilities: ['commerce']}
  const {id} = await createProject({...kitchen, requestKey: 'soup'})
  expect((await saveFoodSettings({accepting_orders: true})).accepting_orders).toBe(true)
  await app.now.reload()
  await act(() => app.now.remove(id))
  const accepts = async () => (await readFoodSettings()).accepting_orders
  await expect.poll(accepts).toBe(false)
  await reopenKitchen()
  expect(await accepts()).toBe(true)
  // What its owner had closed before stays closed.
  await saveFoodSettings({accepting_orders: false})
  await closeKitchen()
  await reopenKitchen()
  expect(await accepts()).toBe(false)
})

const STAY = 'riad-zitoun'

function useRooms() {
  useBackend()
  return {rooms: useRoomTypes(STAY).data, save: useSaveRoomType(STAY).mutateAsync}
}

test('a kind of room whose answer was lost is seen, and made once', async () => {
  const app = await openApp(sandbox.accounts.riad, useRooms)
  const before = await app.find(({rooms}) => rooms?.length)
  const input = {title: 'Double', guests: 2, rooms: 5, take: 900, currency: 'MAD', photos: []}
  sandbox.faults.next('*/room-types', {method: 'POST', lose: true})
  await act(() => app.now.save({input}))
  await app.find(({rooms}) => rooms?.length === before + 1)
})

function useShops() {
  useBackend()
  const counts = useBusinessSections()?.sections.map(({key, count}) => [key, count])
  return {
    orders: counts && Object.fromEntries(counts).orders,
    pill: useBusinessPill(),
    projects: useProjectsQuery(),
  }
}

test('a second shop begins without the orders of the first', async () => {
  const app = await openApp(sandbox.accounts.amina, useShops)
  act(() => openBusinessStatus('amina-pottery'))
  await app.find(({orders}) => orders > 0)
  const wanted = {title: 'Amina’s seconds', vertical: 'ecommerce', capabilities: ['commerce']}
  const {id} = await createProject({...wanted, requestKey: 'seconds'} as never)
  await makeProjectStore(id, wanted.title)
  act(() => openBusinessStatus(id))
  await app.find(({orders}) => orders === 0)
  // What was looked at last is in front only where nothing waits elsewhere.
  void app.now.projects.refetch()
  const {pill} = await app.find(now => now.projects.data?.length === 3 && now)
  expect(pill).toMatchObject({kind: 'project', label: 'Bowls by Amina'})
})

test('an invitation to a team is there when somebody comes back to the app', async () => {
  const {lea, amina} = sandbox.accounts
  const app = await openApp(lea, () => {
    useBackend()
    return useWorkplaces()
  })
  await app.find(({loaded}) => loaded)
  expect(app.now.places).toEqual([])
  const {ask, backendToken} = callsTo(sandbox)
  const body = {displayName: 'Léa', preset: 'driver', handleOrDid: lea.did, storeDid: amina.did}
  await ask('/api/v1/commerce/team/invite', {token: await backendToken('amina'), body})
  const now = Date.now()
  vi.spyOn(Date, 'now').mockImplementation(() => now + 31_000)
  act(() => preview.appState.set('background'))
  act(() => preview.appState.set('active'))
  await app.find(({places}) => places.some(({pending}) => pending))
})
