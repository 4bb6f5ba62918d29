/*
 * Runs English, French and Arabic sentences through the readers and checks the kind, name, town
 * and number of rooms that come out, then how a reading is laid over a draft. `kindOfLine` and
 * `kindFromWords` work on the words alone, while `readLine` also looks up towns, for which a small
 * table stands in for the geocoder. The last tests need no sentences: they hand finished readings
 * to `withReading` and plain counts to `withRoomCount`.
 */
import {expect, test, vi} from 'vitest'
import {BLANK_DRAFT, type ProjectDraft, type RoomLine} from '../draft/draft'
import {kindFromWords, kindOfLine} from './kind'
import {readLine, withReading, withRoomCount} from './reading'

/**
 * Vitest lifts `vi.mock` above the imports, so what its factory uses must be hoisted too, or it
 * would not exist yet.
 */
const {searchPlaces} = vi.hoisted(() => {
  // Some entries are traps. `ligne` finds a town that equals it once accents are folded, so "en
  // ligne à Fès" yields Fès only if `ligne` is not tried first. The Arabic words for Morocco and
  // for home are here for the same reason: a match on them would show up as a wrong town.
  const towns: Record<string, string> = {
    fez: 'Fez',
    fès: 'Fès',
    فاس: 'فاس',
    الداخلة: 'الداخلة',
    المغرب: 'المغرب',
    المنزل: 'المنزل',
    ligne: 'Ligné',
    'aït benhaddou': 'Ait Benhaddou',
  }
  const searchPlaces = async (text: string) => {
    const name = towns[text.toLowerCase()]
    // This hit comes first and never has the name that was asked for, so a reader that simply took
    // the first hit would fail. For unknown words it is the only hit, and the town stays
    // undefined.
    const near = {name: `${text} Beach`}
    return [near, ...(name ? [{name, lat: 34, lng: -5, countryCode: 'MA'}] : [])]
  }
  return {searchPlaces}
})
vi.mock('@/lib/places/geocode', () => ({searchPlaces}))

// Words inside a name don't count: "A shop called Grand Hotel" is a shop. Selling makes a shop
// even from a house, unless nights or rooms of the place are what is sold. The café rows cover
// capitals and an accent stored as a separate character.
test.each([
  ['A riad called Dar Lina in Fez', 'stay', 'riad'],
  ['A shop called Grand Hotel', 'shop'],
  ['My shop "Hotel California" in Fez', 'shop'],
  ['Une boutique nommée Le Riad à Fès', 'shop'],
  ['متجر اسمه رياض الورد في فاس', 'shop'],
  ['I have a room in my house', 'stay', 'room'],
  ['Une chambre chez l’habitant, dans ma maison', 'stay', 'room'],
  ['A guest house by the sea', 'stay', 'guesthouse'],
  ["Une maison d'hôtes", 'stay', 'guesthouse'],
  ['Une maison d’hôtes', 'stay', 'guesthouse'],
  ['A restaurant in a hotel', 'food'],
  ['A hotel with a restaurant', 'stay', 'hotel'],
  ['A café in Fez', 'food'],
  ['A cafe\u0301 in Fez', 'food'],
  ['Le CAFÉ du port', 'food'],
  ['Dar Lina', 'stay', 'guesthouse'],
  ['Dar Lina, a restaurant', 'food'],
  ['عندي فندق صغير', 'stay', 'hotel'],
  ['Je vends des gâteaux maison', 'shop'],
  ['Des gâteaux faits maison', null],
  ['I sell cakes from my apartment', 'shop'],
  ['I sell bread in my bakery', 'food'],
  ['I sell rugs at Dar Lina', 'shop'],
  ['I have a riad and sell rugs', 'stay', 'riad'],
  ['I sell nights in my riad', 'stay', 'riad'],
  ['Je vends des nuits dans mon riad', 'stay', 'riad'],
  ['Je vends des chambres d’hôtel', 'stay', 'hotel'],
  ['Je vends des nuits en riad', 'stay', 'riad'],
  ['Je vends une nuit dans mon riad', 'stay', 'riad'],
  ['Je vends des séjours dans mon riad', 'stay', 'riad'],
  ['I sell a night in my riad', 'stay', 'riad'],
  ['I want to sell rooms of my guesthouse', 'stay', 'guesthouse'],
  ['أبيع ليالي في فندق', 'stay', 'hotel'],
  ['أبيع ليلة في فندق', 'stay', 'hotel'],
  ['I sell living room furniture from my house', 'shop'],
  ['I sell cakes at night in my house', 'shop'],
  ['Je vends des lampes de chambre depuis ma maison', 'shop'],
  ['أبيع غرف النوم من المنزل', 'shop'],
  ['أبيع الخبز من المنزل', 'shop'],
  ['أحذية رياضية', null],
  ['رياض أطفال', null],
  ['تمور في الرياض', null],
  ['الرياض ديالي في مراكش', 'stay', 'riad'],
  ['My flatmate', null],
  ['Une éboutique', null],
])('%s', (line, kind, placeKind?: string) => {
  // A null kind expects null itself, not an object. Rows without a place kind also fail if the
  // reading names one.
  expect(kindOfLine(line)).toEqual(kind && {kind, ...(placeKind && {placeKind})})
})

// Here a fixed order decides, not the grammar: "a shop in a hotel" speaks of both, and `stay`
// stands before `shop`. `parcours` counts as services because `cours` is sought inside words as
// well.
test.each([
  ['a shop in a hotel', 'stay'],
  ['Le Café', 'food'],
  ['parcours', 'services'],
  ['sellers', null],
  ['نبيع الخبز', 'shop'],
  ['أبيع المحار في الداخلة', 'shop'],
  ['ابيع المحار بالداخلة', 'shop'],
  ['بعد أسابيع', null],
  ['بعد اسابيع', null],
  ['كنبيع الزيتون', 'shop'],
  ['سأبيع الزيتون', 'shop'],
  ['Je vends des huîtres à Dakhla', 'shop'],
  ['أبيع أحذية رياضية', 'shop'],
  ['أبيع التمر في الرياض', 'shop'],
  ['ouvert le vendredi', null],
  ['my portfolio', 'page'],
])('any words: %s', (words, kind) => expect(kindFromWords(words)).toBe(kind))

// Each row gives name, town and room count. The lower-case "ait benhaddou" finds no town because
// the table has that key only with its accent; the row in capitals matches it once lowered.
test.each([
  ['A riad called Dar Lina in Fez with 5 rooms', 'Dar Lina', 'Fez', 5],
  ['A riad called "Dar Lina" in Fez with 5 rooms', 'Dar Lina', 'Fez', 5],
  ['A riad in Fez with 5 rooms, called "Dar Lina"', 'Dar Lina', 'Fez', 5],
  ['A riad with 5 rooms in Fez named “Dar Lina”', 'Dar Lina', 'Fez', 5],
  ['Un riad appelé Dar Lina à Fès avec cinq chambres', 'Dar Lina', 'Fès', 5],
  ['رياض اسمه دار لينا في فاس مع ٥ غرف', 'دار لينا', 'فاس', 5],
  ['رياض اسمه دار لينا في فاس به خمس غرف', 'دار لينا', 'فاس', 5],
  ['فندق في فاس بغرفتين', undefined, 'فاس', 2],
  ['ابيع المحار بالداخلة', undefined, 'الداخلة', undefined],
  ['متجر في الداخلة بالمغرب', undefined, 'الداخلة', undefined],
  ['رياض فالداخلة بخمس غرف', undefined, 'الداخلة', 5],
  ['حلاقة بالمنزل', undefined, undefined, undefined],
  ['حلاقة في الداخلة بالمنزل', undefined, 'الداخلة', undefined],
  ['Une boutique en ligne à Fès', undefined, 'Fès', undefined],
  ['فندق في فاس بـ5 غرف', undefined, 'فاس', 5],
  ['فندق فيه ثلاث عشرة غرفة', undefined, undefined, 13],
  ['Nineteen rooms in my house in Fez.', undefined, 'Fez', 19],
  ['Dix-sept belles chambres', undefined, undefined, 17],
  ['A house at the gate in ait benhaddou, 1 room', undefined, undefined, 1],
  ['A house in AÏT BENHADDOU, 12 guest rooms', undefined, 'Ait Benhaddou', 12],
  ['A shop "Made in Fez" at home', 'Made in Fez', undefined, undefined],
])('%s', async (line, name, town, roomCount) => {
  const reading = await readLine(line)
  expect([reading.name, reading.town?.name, reading.roomCount]).toEqual([name, town, roomCount])
})

const room = (key: string, rooms: number): RoomLine => ({
  key,
  title: key,
  guests: 2,
  take: 100,
  rooms,
  seeded: true,
})
/**
 * No reading below has a place kind, so these labels only fill the parameter.
 */
const words = {apartment: '', house: '', privateRoom: '', tent: '', familyTent: ''}

test('what is said stands in the draft, and the rest of it stays', () => {
  const draft: ProjectDraft = {
    ...BLANK_DRAFT,
    kind: 'stay',
    cover: 'https://a.test/1.jpg',
    place: {city: 'Fe', address: '3 Derb', country: 'MA', sure: false},
    rooms: [room('standard-room', 3)],
  }
  // Only the fields that this test needs, hence the cast. `latinCity` wins over `name`, and
  // without a `countryCode` the draft keeps its own MA.
  const town = {name: 'Salé', latinCity: 'Sale', lat: 34, lng: -6} as never
  // The name of 80 characters is cut to 60. The single row of rooms takes the whole count: one,
  // and the 3 that are left.
  const next = withReading(draft, {name: 'x'.repeat(80), town, roomCount: 4}, words)
  expect(next).toEqual({
    ...draft,
    name: 'x'.repeat(60),
    place: {city: 'Sale', address: '3 Derb', country: 'MA', lat: 34, lng: -6, sure: true},
    rooms: [room('standard-room', 4)],
    roomsEdited: true,
  })
  // A street that came with the last town goes with it.
  const place = {...next.place!, offered: true}
  expect(withReading({...next, place}, {town}, words).place).toEqual({...next.place, address: ''})
  // The count is passed over, as the draft of a shop has no rooms to spread it on.
  expect(withReading(next, {kind: 'shop', roomCount: 4}, words)).toMatchObject({
    kind: 'shop',
    playbook: 'ecommerce',
    cover: draft.cover,
    rooms: [],
  })
})

test.each([
  [6, [5, 1]],
  [1, [1]],
  [60, [50, 10]],
])('%i rooms of two kinds', (count, expected) => {
  const draft = {...BLANK_DRAFT, rooms: [room('a', 2), room('b', 7)]}
  // The old counts of 2 and 7 play no part. For 60, each kind gets one and 58 are left; the first
  // takes 49 of them, up to its limit of 50, and the second the other 9, which makes 10. For 1,
  // the second kind is dropped.
  expect(withRoomCount(draft, count).rooms.map(({rooms}) => rooms)).toEqual(expected)
})
