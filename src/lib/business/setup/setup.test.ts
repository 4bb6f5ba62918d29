import {expect, test} from 'vitest'
import {BLANK_DRAFT, type ProjectDraft, type RoomLine} from '../draft/draft'
import {detailsOf, newProjectOf, planOf} from './plan'
import {playbookSetupOf, roomSlots, setUpOf} from './playbook'

const room = (key: string, title: string, rooms = 1, seeded = true): RoomLine => ({
  key,
  title,
  guests: 2,
  take: 300,
  rooms,
  seeded,
})
const night = (key: string) => ({key, bookingUnit: 'night'})
const playbook = {
  services: [night('standard-room'), night('family-room'), night('dorm-bed'), {key: 'breakfast'}],
  resources: [
    {key: 'owner', kind: 'person'},
    {key: 'one', kind: 'room', skills: ['standard-room']},
    {key: 'dorm', kind: 'room', skills: ['dorm-bed']},
    {key: 'big', kind: 'room', skills: ['family-room']},
  ],
}
const stay: ProjectDraft = {
  ...BLANK_DRAFT,
  kind: 'stay',
  name: ' Dar Zineb ',
  playbook: 'stay',
  placeKind: 'guesthouse',
  place: {city: 'Chefchaouen', address: ' 12 Derb ', country: 'MA', sure: true},
  rooms: [room('standard-room', 'Sea', 2), room('family-room', 'Family')],
  seedRooms: [room('standard-room', 'Standard room'), room('family-room', 'Family room')],
  priceCurrency: 'MAD',
  requestKey: 'key',
}

test('a stay is set up with its own rooms, and without those that it lacks', () => {
  const around = {projectId: 'p', timezone: 'Africa/Casablanca', country: 'FR'}
  const request = playbookSetupOf(stay, playbook, around)
  const of = {capacity: 2, take: 300}
  expect(request).toEqual({
    playbook_key: 'stay',
    project_id: 'p',
    shop_name: 'Dar Zineb',
    price_mode: 'take',
    items: [
      {key: 'dorm-bed', remove: true},
      {key: 'standard-room', title: 'Sea', ...of},
      {key: 'family-room', title: 'Family', ...of},
    ],
    booking_policy: {
      confirmation_mode: 'auto',
      check_in_time: '15:00:00',
      check_out_time: '11:00:00',
    },
    owner_timezone: 'Africa/Casablanca',
    currency: 'MAD',
    country: 'MA',
    city: 'Chefchaouen',
    team_slots: [
      {key: 'owner'},
      {key: 'one', name: 'Sea 1', skills: ['standard-room']},
      {name: 'Sea 2', kind: 'room', skills: ['standard-room']},
      {key: 'big', name: 'Family', skills: ['family-room']},
    ],
  })
  const own = {...stay, rooms: [room('standard-room', ' '), room('room-2', 'Loft', 1, false)]}
  expect(playbookSetupOf(own, playbook, around).items.slice(2)).toEqual([
    {key: 'standard-room', title: 'Standard room', ...of},
    {key: 'room-2', kind: 'service', title: 'Loft', ...of, like: 'standard-room'},
  ])
})

test('no two rooms have one name', () => {
  const rooms = [
    room('a', 'Sea', 2),
    room('b', 'Sea'),
    room('c', 'sea'),
    room('d', ' '),
    room('e', ''),
  ]
  const names = roomSlots(undefined, rooms).map(slot => 'name' in slot && slot.name)
  expect(names).toEqual(['Sea 1', 'Sea 2', 'Sea', 'sea (2)', 'Room', 'Room (2)'])
})

const offers = [
  {key: 'cut', title: 'Cut', take: 80, minutes: 30, on: true},
  {key: 'dye', title: 'Dye', take: 0, minutes: 90, on: false},
]
const salon: ProjectDraft = {...stay, kind: 'services', playbook: 'salon', rooms: [], offers}

test('other businesses name their offers, and nothing of a house', () => {
  const request = playbookSetupOf({...salon, place: null, instant: false}, playbook, {
    projectId: 'p',
  })
  expect(request.items).toEqual([
    {key: 'cut', take: 80},
    {key: 'dye', remove: true},
  ])
  const henna = {key: 'own-1', title: ' Henna ', take: 150, minutes: 60, on: true}
  const own = {...salon, ownOffers: true, offers: [henna]}
  const services = [{key: 'hour'}, {key: 'day'}]
  expect(playbookSetupOf(own, {services}, {projectId: 'p'}).items).toEqual([
    {key: 'hour', remove: true},
    {key: 'day', remove: true},
    {key: 'own-1', kind: 'service', title: 'Henna', capacity: 1, take: 150, like: 'hour'},
  ])
  expect(request.booking_policy).toEqual({confirmation_mode: 'manual'})
  expect(Object.keys(request)).not.toEqual(expect.arrayContaining(['team_slots', 'country']))
})

test.each([
  [stay, {inventory: {rooms: 3}}, {rooms: 3, services: null, complete: true}],
  [stay, {ledger: {inventory: {rooms: 0}}}, {rooms: 0, services: null, complete: false}],
  [
    stay,
    {inventory: {rooms: '3'}, ledger: {resources: {failed: 1}}},
    {rooms: 3, services: null, complete: false},
  ],
  [stay, {ledger: {products: {failed: 'x'}}}, {rooms: null, services: null, complete: true}],
  [salon, {inventory: {rooms: 0, services: 0}}, {rooms: 0, services: 0, complete: false}],
  [{...salon, offers: []}, {inventory: {services: 0}}, {rooms: null, services: 0, complete: true}],
])('an answer is short or complete', (draft, answer, expected) => {
  expect(setUpOf(draft, answer)).toEqual(expected)
})

const custom: ProjectDraft = {...BLANK_DRAFT, kind: 'custom', name: 'Atelier', requestKey: 'key'}
const page: ProjectDraft = {...custom, kind: 'page', about: ' Letters '}

test.each<[ProjectDraft, object, string[]]>([
  [stay, {vertical: 'stay'}, ['store', 'setup', 'details']],
  [salon, {vertical: 'salon'}, ['store', 'setup', 'details']],
  [
    {...stay, kind: 'food', playbook: 'restaurant'},
    {vertical: 'restaurant'},
    ['store', 'setup', 'details'],
  ],
  [page, {description: 'Letters'}, []],
  [{...page, postsHere: true}, {description: 'Letters'}, ['posts']],
  [custom, {vertical: 'other', capabilities: ['link-in-bio']}, []],
  [
    {...custom, does: ['menu', 'catalog', 'posts']},
    {vertical: 'other', capabilities: ['commerce', 'blog', 'link-in-bio']},
    ['store', 'posts', 'details'],
  ],
])('$kind $does: what is made', (draft, what, plan) => {
  const {capabilities, ...project} = newProjectOf(draft)
  expect({...project, ...('capabilities' in what && {capabilities})}).toEqual({
    title: draft.name.trim(),
    requestKey: 'key',
    ...what,
  })
  expect(planOf(draft)).toEqual(plan)
})

test('what is known of a business is written where it belongs', () => {
  const cover = 'https://a.test/1.jpg'
  expect(detailsOf({...stay, cover})).toEqual({
    store: {address: '12 Derb', coverImageUrl: cover},
    project: {thumbnailUrl: cover, settings: {placeKind: 'guesthouse'}},
  })
  expect(detailsOf({...custom, place: stay.place, does: ['menu']})).toEqual({
    store: {city: 'Chefchaouen', country: 'MA', address: '12 Derb'},
    project: {settings: {menu: true}},
  })
  expect(detailsOf({...custom, place: stay.place, does: ['posts']})).toBeNull()
})
