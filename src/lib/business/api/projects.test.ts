import {afterAll, afterEach, expect, test} from 'vitest'
import {having, id, need} from '@/atproto/lexicon/read'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {getMirvakApiClient, promised} = await import('@/lib/api/mirvak/client')
const {apiCall} = await import('@/lib/api/mirvak/request')
const {applyPlaybook, applyPlaybookSetup, getPlaybook, suggestPlaybooks} = await import(
  './playbooks'
)
const {searchServices} = await import('@/lib/bookings/api/services/services')
const {getProjectPages} = await import('./pages')
const api = await import('./projects')

afterEach(() => sandbox.faults.clear())
afterAll(() => sandbox.close())

function be(name: string) {
  const {did} = sandbox.accounts[name]!
  getMirvakApiClient().setAuth(did, backendToken(did))
  return did
}
const refusal = (call: Promise<unknown>) =>
  call.then(
    () => 'done',
    ({code}) => code as string,
  )

const setup = (project_id: string) => ({
  playbook_key: 'stay',
  project_id,
  shop_name: 'Dar Zineb',
  price_mode: 'take' as const,
  items: [
    {key: 'dorm-bed', remove: true as const},
    {key: 'standard-room', title: 'Sea', capacity: 2, take: 300},
    {key: 'family-room', title: 'Family', capacity: 4, take: 500},
  ],
  booking_policy: {
    confirmation_mode: 'auto' as const,
    check_in_time: '16:00:00',
    check_out_time: '10:00:00',
  },
  owner_timezone: 'Africa/Casablanca',
  currency: 'MAD',
  country: 'MA',
  city: 'Chefchaouen',
  team_slots: [
    {key: 'owner'},
    {key: 'room-1', name: 'Sea 1', skills: ['standard-room']},
    {key: 'room-2', name: 'Sea 2', skills: ['standard-room']},
    {key: 'room-3', name: 'Family', skills: ['family-room']},
  ],
})

async function book(serviceId: string, name: string) {
  be(name)
  const day = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10)
  const span = {starts_at: day(20), ends_at: day(22)}
  const body = {service_id: serviceId, party_size: 1, ...span}
  const hold = await apiCall('POST', '/api/v1/commerce/holds', body)
  return promised(having({id: need(id)}))(hold).id
}

test('a guesthouse is made once, and guests find and book what its owner set up', async () => {
  be('zineb')
  const about = {title: 'Dar Zineb', vertical: 'stay', requestKey: 'intent-1'}
  const project = await api.createProject(about)
  expect((await api.createProject(about)).id).toBe(project.id)
  expect(await api.getProjects()).toHaveLength(1)

  const first = await applyPlaybookSetup(setup(project.id))
  expect(first).toMatchObject({inventory: {rooms: 3, services: 2}})
  const again = await applyPlaybookSetup(setup(project.id))
  expect(again).toMatchObject({inventory: {rooms: 3, services: 2}})
  expect(await api.getRoomTypes(project.id)).toMatchObject([
    {title: 'Sea', guests: 2, rooms: 2, take: 300, price: 333.5},
    {title: 'Family', guests: 4, rooms: 1, take: 500},
  ])
  await api.updateProject(project.id, {settings: {placeKind: 'guesthouse'}})
  expect(await api.getProject(project.id)).toMatchObject({store: {kind: 'first'}})

  be('karim')
  const {services} = await searchServices({q: 'sea', city: 'Chefchaouen'})
  expect(services).toMatchObject([{title: 'Sea', price: 333.5, details: {kind: 'guesthouse'}}])
  const [sea] = services
  await book(sea!.id, 'karim')
  await book(sea!.id, 'tom')

  be('zineb')
  const change = (rooms: number) => api.changeRoomType(project.id, sea!.id, {rooms})
  expect(await refusal(change(1))).toBe('ROOMS_BOOKED')
  expect(await refusal(api.removeRoomType(project.id, sea!.id))).toBe('ROOM_TYPE_BOOKED')
  await change(3)
  await api.saveBookingPolicy(project.id, {confirmationMode: 'manual'})
  expect((await api.getRoomTypes(project.id))[0]).toMatchObject({rooms: 3})
  expect(await api.getBookingPolicy(project.id)).toEqual({
    confirmationMode: 'manual',
    checkInTime: '16:00:00',
    checkOutTime: '10:00:00',
  })
})

test('owners may do all, staff what their place allows, and others learn of nothing', async () => {
  const id = 'karim-surf'
  const calls = {
    read: () => api.getProject(id),
    rooms: () => api.getRoomTypes(id),
    write: () => api.updateProject(id, {settings: {menu: true}}),
    store: () => api.saveProjectStore(id, {address: 'South end'}),
    rules: () => api.saveBookingPolicy(id, {confirmationMode: 'auto'}),
    playbook: () => applyPlaybook({playbookKey: 'freelancer', projectId: id}),
  }
  const outcomes = async (name: string) => {
    be(name)
    const found = []
    for (const call of Object.values(calls)) found.push(await refusal(call()))
    return found
  }
  expect(await outcomes('karim')).toEqual(Array(6).fill('done'))
  const read = Array(2).fill('done')
  const change = Array(4).fill('FORBIDDEN')
  expect(await outcomes('houda')).toEqual([...read, ...change])
  expect(await outcomes('amina')).toEqual(Array(6).fill('NOT_FOUND'))
  expect(await refusal(api.getProject('..'))).toBe('INVALID_ID')
})

test('what can’t be done is refused by its name', async () => {
  be('amina')
  expect(await refusal(api.deleteProject('amina-pottery'))).toBe('PROJECT_HOLDS_FIRST_STORE')
  const {id} = await api.createProject({title: 'Side', requestKey: 'side', vertical: 'salon'})
  await applyPlaybook({playbookKey: 'salon', projectId: id})
  expect((await api.getProject(id)).store?.kind).toBe('project')
  expect(await refusal(api.deleteProject(id))).toBe('PROJECT_STORE_NOT_EMPTY')
  for (let number = 4; number <= 10; number++) {
    await api.createProject({title: `Idea ${number}`, requestKey: `idea-${number}`})
  }
  const more = api.createProject({title: 'One more', requestKey: 'more'})
  expect(await refusal(more)).toBe('PROJECT_LIMIT_REACHED')

  sandbox.studio.setBirthDate(be('mehdi'), null)
  const open = () => applyPlaybook({playbookKey: 'salon'})
  expect(await refusal(open())).toBe('DOB_REQUIRED')
  sandbox.studio.setBirthDate(be('mehdi'), '2015-05-05')
  expect(await refusal(open())).toBe('UNDER_18')
  sandbox.studio.setBirthDate(be('mehdi'), '1990-05-05')
  expect(await refusal(open())).toBe('done')
})

test('one site at a time shows the posts', async () => {
  be('amina')
  await api.choosePostsSite('amina-notes')
  await api.choosePostsSite('amina-pottery')
  const shown = (await api.getProjects()).filter(({settings}) => settings.postsOnWeb)
  expect(shown.map(({id}) => id)).toEqual(['amina-pottery'])
})

test('playbooks are found by what people call their business, and an apply tells what it made', async () => {
  be('leila')
  const best = async (text: string) => (await suggestPlaybooks(text))[0]?.key
  expect(await Promise.all(['maison d’hôtes à Fès', 'a barber', 'مطعم'].map(best))).toEqual([
    'stay',
    'salon',
    'restaurant',
  ])
  expect(await getPlaybook('stay')).toMatchObject({defaultCurrency: 'MAD', vertical: 'stay'})
  const made = await applyPlaybook({playbookKey: 'spa', ownerTimezone: 'Africa/Casablanca'})
  expect(made).toMatchObject({skippedServices: 0, madeChanges: true, playbookVertical: 'spa'})
  expect([made.createdServiceIds.length, made.createdResourceIds.length]).toEqual([3, 1])
  expect(await applyPlaybook({playbookKey: 'spa'})).toMatchObject({
    createdServiceIds: [],
    skippedServices: 3,
    madeChanges: false,
  })
  sandbox.faults.next('playbooks/apply', {body: {success: false}})
  await expect(applyPlaybook({playbookKey: 'spa'})).rejects.toThrow('Request failed')
})

test('a site keeps its home page, and its address lives as long as that is online', async () => {
  be('leila')
  const {id} = await api.createProject({title: 'Sunday books', requestKey: 'books'})
  const {pages} = await getProjectPages(id)
  const page = `/api/v1/pages/${pages[0]!.id}`
  expect(await apiCall('GET', page)).toMatchObject({sections: [{title: 'Sunday books'}]})
  expect((await api.getProject(id)).publicUrl).toBeUndefined()
  await apiCall('POST', `${page}/publish`)
  expect((await api.getProject(id)).publicUrl).toBe('https://sunday-books.mirvak.test')
  const refusals = [
    apiCall('POST', `${page}/unpublish`),
    apiCall('DELETE', page),
    apiCall('PATCH', page, {title: ' '}),
  ]
  expect(await Promise.all(refusals.map(refusal))).toEqual([
    'CANNOT_UNPUBLISH_HOME',
    'CANNOT_DELETE_HOME',
    'TITLE_INVALID',
  ])
  be('tom')
  expect(await refusal(apiCall('GET', page))).toBe('NOT_FOUND')
})

test('a first shop opens once, with what was told on the way', async () => {
  be('hicham')
  const ONBOARDING = '/api/v1/commerce/onboarding'
  await apiCall('PUT', ONBOARDING, {step: 1, vertical: 'salon'})
  const generatedProducts = [{title: 'Haircut', take: 90}]
  await apiCall('PUT', ONBOARDING, {step: 4, shopName: 'Short', generatedProducts})
  const finish = () => apiCall('POST', `${ONBOARDING}/finish`, {})
  expect([await finish(), await finish()]).toEqual(
    Array(2).fill({ledger: {services: {made: 1, failed: 0}, products: {made: 0, failed: 0}}}),
  )
  expect(await api.getProjects()).toMatchObject([{vertical: 'salon', store: {kind: 'first'}}])
})
