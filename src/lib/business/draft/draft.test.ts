/*
 * Pins down the functions that change and judge a draft: switching its kind, deciding whether a
 * step can be left, filling it from a playbook, fitting rooms to a place and changing its
 * currency. Most cases spread a few changes over one filled-in stay, so a result shows just what
 * those changes did. Where nothing should change, `toBe` checks that the very same object comes
 * back, not an equal copy.
 */
import {expect, test} from 'vitest'
import {
  BLANK_DRAFT,
  type DraftPlace,
  draftForKind,
  draftPriced,
  type OfferLine,
  type ProjectDraft,
  pricedIn,
  type RoomLine,
  readyToLeave,
  type WizardStep,
} from './draft'
import {draftFieldsOf, roomsForPlace, withPlaceKind, withPlaybook} from './playbook'

const words = {
  apartment: 'Flat',
  house: 'House',
  privateRoom: 'Private',
  tent: 'Tent',
  familyTent: 'Big tent',
}
/**
 * Leaving out `take` gives a room without a price, which is enough to make a stay fail
 * `draftPriced`.
 */
const room = (key: string, take = 0): RoomLine => ({
  key,
  title: key,
  guests: 2,
  take,
  rooms: 2,
  seeded: true,
})
const offer = (take: number, on = true): OfferLine => ({
  key: 'cut',
  title: 'Cut',
  take,
  minutes: 30,
  on,
})
const fez: DraftPlace = {city: 'Fez', address: '3 Derb', country: 'MA', lat: 1, lng: 2, sure: true}

/**
 * Its one room has a take of 0, so as it stands this stay can leave neither 'rooms' nor 'review'.
 * The offers, `roomsEdited` and the 16:00 check-in differ from the blank draft, so that a test can
 * tell what is cleared from what is kept.
 */
const stay: ProjectDraft = {
  ...draftForKind(BLANK_DRAFT, 'stay'),
  name: 'Dar Zineb',
  place: fez,
  placeKind: 'riad',
  playbook: 'stay',
  rooms: [room('a')],
  seedRooms: [room('a')],
  offers: [offer(1)],
  roomsEdited: true,
  priceCurrency: 'MAD',
  checkIn: '16:00',
  cover: 'https://a.test/1.jpg',
}

test('another kind keeps what is true of any business', () => {
  const services = draftForKind({...stay, about: 'Old', does: ['menu']}, 'services')
  // Comparing the whole draft also catches a field that should have been cleared but stayed. The
  // request key is random, so it is taken from the result here and only checked below to be a new
  // one.
  expect(services).toEqual({
    ...stay,
    kind: 'services',
    playbook: null,
    placeKind: null,
    priceCurrency: null,
    requestKey: services.requestKey,
    rooms: [],
    seedRooms: [],
    offers: [],
    roomsEdited: false,
  })
  expect(services.requestKey).not.toBe(stay.requestKey)
  const page = {...stay, kind: 'page', about: 'A line', postsHere: true} as const
  expect(draftForKind(page, 'custom')).toMatchObject({about: '', postsHere: false, place: fez})
  expect(draftForKind(stay, 'page').place).toBeNull()
  expect(draftForKind(stay, 'stay')).toBe(stay)
})

// Each row is spread over the stay, so what it leaves out still counts: the shop passes 'type'
// without a place kind because the playbook is still set. For a shop or a custom business the town
// may be left blank, but one that is typed must also be sure. An offer that is switched off needs
// no price, yet at least one must be on. Food passes 'review' because only stays and services are
// checked for prices.
test.each<[WizardStep, Partial<ProjectDraft>, boolean]>([
  ['kind', {kind: null}, false],
  ['type', {placeKind: null}, false],
  ['type', {kind: 'shop', placeKind: null}, true],
  ['name', {name: '  '}, false],
  ['place', {place: {...fez, sure: false}}, false],
  ['place', {place: null}, false],
  ['place', {kind: 'shop', place: null}, true],
  ['place', {kind: 'shop', place: {...fez, sure: false}}, false],
  ['place', {kind: 'custom', place: {...fez, city: ' ', sure: false}}, true],
  ['rooms', {}, false],
  ['rooms', {rooms: [room('a', 300)]}, true],
  ['rooms', {rooms: [room('a', 300), room('b')]}, false],
  ['rooms', {rooms: []}, false],
  ['offer', {kind: 'services', offers: [offer(50), offer(0, false)]}, true],
  ['offer', {kind: 'services', offers: [offer(50, false)]}, false],
  ['offer', {kind: 'services', offers: [offer(0)]}, false],
  ['does', {does: []}, true],
  ['review', {}, false],
  ['review', {kind: 'food'}, true],
])('%s with %j can be left: %s', (step, changes, isReady) => {
  expect(readyToLeave(step, {...stay, ...changes})).toBe(isReady)
})

test('a playbook answers what it can', () => {
  // Untidy on purpose: a price as text becomes 90, minus 5 minutes become 0, and a capacity of 0
  // becomes 1 guest. The tour comes first with its own check-in, yet the times must come from the
  // night service; "noon" can't be read, so check-out falls back to 11:00.
  const playbook = {
    defaultCurrency: 'mad',
    services: [
      {key: 'tour', title: 'Tour', price: '90' as never, durationMinutes: -5, checkInTime: '08:00'},
      {
        key: 'standard-room',
        title: 'Standard (Per Night)',
        bookingUnit: 'night',
        price: 300,
        capacity: 0,
        checkInTime: '9:30:00',
        checkOutTime: 'noon',
        confirmationMode: 'manual',
      },
    ],
    resources: [
      {key: 'r1', kind: 'room', skills: ['standard-room']},
      {key: 'owner', kind: 'person', skills: ['standard-room']},
      {key: 'r2', kind: 'room', skills: ['standard-room', 'family-room']},
    ],
  }
  // The helper's two rooms match r1 and r2, which both serve this key. The owner has the skill too
  // but is a person, so isn't counted.
  const rooms = [{...room('standard-room', 300), title: 'Standard', guests: 1}]
  expect(draftFieldsOf(playbook)).toEqual({
    rooms,
    seedRooms: rooms,
    priceCurrency: 'MAD',
    offers: [{key: 'tour', title: 'Tour', take: 90, minutes: 0, on: true}],
    checkIn: '09:30',
    checkOut: '11:00',
    instant: false,
  })
  const bare = {checkIn: '15:00', checkOut: '11:00', instant: true, priceCurrency: null}
  expect(draftFieldsOf({services: 'none' as never, defaultCurrency: ''})).toMatchObject(bare)
})

test.each([
  ['apartment', 0, [['Flat', 4, 1, 480]]],
  ['house', 500, [['House', 6, 1, 500]]],
  ['room', 500, [['Private', 2, 1, 300]]],
  [
    'camp',
    500,
    [
      ['Tent', 2, 3, 300],
      ['Big tent', 4, 1, 500],
    ],
  ],
  [
    null,
    500,
    [
      ['standard-room', 2, 2, 300],
      ['family-room', 2, 2, 500],
    ],
  ],
] as const)('the rooms of a place of the kind %s', (placeKind, family, expected) => {
  // The dorm bed is in the seeds of every case and must never show up beside a standard room. With
  // a family take of 0, the flat costs 300 × 1.6 = 480.
  const seeds = [room('dorm-bed', 90), room('standard-room', 300), room('family-room', family)]
  const rooms = roomsForPlace(placeKind, seeds, words)
  expect(rooms.map(({title, guests, rooms, take}) => [title, guests, rooms, take])).toEqual(
    expected,
  )
  // Without a standard room there is nothing to reshape, so the seeds come back as they are, less
  // the dorm bed, whatever the place.
  expect(roomsForPlace(placeKind, [seeds[0], room('suite')], words)).toEqual([room('suite')])
})

test('rooms follow the kind of place until the owner has changed them', () => {
  const fields = draftFieldsOf({
    services: [{key: 'standard-room', title: 'Standard', bookingUnit: 'night', price: 300}],
  })
  // The stay starts with `roomsEdited` true. Loading a playbook resets it, and without that the
  // next line would keep the old rooms.
  const loaded = withPlaybook(stay, 'stay', fields, words)
  const flat = withPlaceKind(loaded, 'apartment', words)
  expect(flat.rooms).toMatchObject([{key: 'standard-room', title: 'Flat', take: 480}])
  const edited = {...flat, rooms: [room('own', 90)], roomsEdited: true}
  expect(withPlaceKind(edited, 'camp', words).rooms).toEqual([room('own', 90)])
})

test('prices of another currency are asked for anew', () => {
  const draft = {...stay, rooms: [room('a', 300)], seedRooms: [room('a', 300)], offers: [offer(50)]}
  const abroad = pricedIn(draft, 'EUR')
  // The seeds must lose their amounts too, or another kind of place would bring the old currency's
  // prices back.
  expect([abroad.rooms[0].take, abroad.seedRooms[0].take, abroad.offers[0].take]).toEqual([0, 0, 0])
  expect([abroad.priceCurrency, draftPriced(abroad)]).toEqual(['EUR', false])
  expect(pricedIn(draft, 'MAD')).toBe(draft)
  // With no currency set yet there is nothing to convert from, so the amounts stay and simply take
  // on the new one.
  expect(pricedIn({...draft, priceCurrency: null}, 'EUR').rooms[0].take).toBe(300)
})
