import {expect, test} from 'vitest'
import type {SentenceAction} from './action'
import {newAction} from './begin'
import {hearSlots} from './heard'

/** A Friday, ten in the morning. */
const NOW = new Date(2026, 11, 25, 10)
const at = (day: number, hour: number) => ({iso: new Date(2026, 11, day, hour).toISOString()})
const sure = <T>(value: T) => ({value, weak: false})
const said = (name: string) => sure({name, said: name})
const TONIGHT = sure({from: '2026-12-25', to: '2026-12-26'})

test.each<[SentenceAction['key'], SentenceAction['editing'], string, object | undefined]>([
  [
    'stay',
    null,
    'in Fes from monday to thursday',
    {where: said('Fes'), nights: sure({from: '2026-12-28', to: '2026-12-31'})},
  ],
  ['stay', 'where', 'essaouira for 3', {where: said('essaouira'), guests: sure(3)}],
  ['stay', null, '2 nights', {nights: sure({from: '2026-12-25', to: '2026-12-27'})}],
  ['stay', null, '2 more nights', {nights: sure({from: '2026-12-25', to: '2026-12-28'})}],
  [
    'stay',
    null,
    '2 nights, less than 500 dh',
    {nights: sure({from: '2026-12-25', to: '2026-12-27'})},
  ],
  ['stay', null, 'encore une nuit', {nights: sure({from: '2026-12-25', to: '2026-12-27'})}],
  ['stay', null, 'زيد ليلتين', {nights: sure({from: '2026-12-25', to: '2026-12-28'})}],
  ['ride', 'at', 'tomorrow at 6am', {at: sure(at(26, 6))}],
  ['ride', 'where', 'gare agdal tomorrow at 6am', {where: said('gare agdal'), at: sure(at(26, 6))}],
  [
    'ride',
    null,
    'from home to the station at noon',
    {from: said('home'), where: said('the station'), at: sure(at(25, 12))},
  ],
  ['eat', 'what', 'couscous at 8pm', {what: sure('couscous'), at: sure(at(25, 20))}],
  ['ride', 'where', 'pour mes parents', {where: said('mes parents')}],
  // who is asked where they are says so
  ['ride', 'from', '12 rue Atlas', {from: said('12 rue Atlas')}],
  ['ride', 'from', 'au bureau', {from: said('bureau')}],
  ['ride', 'from', 'at the station', {from: said('the station')}],
  ['ride', 'from', 'to the station', {where: said('the station')}],
  ['ride', 'where', 'للمطار', {where: said('المطار')}],
  ['stay', 'guests', 'trois', {guests: sure(3)}],
  ['ride', null, 'hello', undefined],
])('to a %s whose open word is %s, “%s” says', (key, editing, words, slots) => {
  const heard = hearSlots({key, editing, slots: {nights: TONIGHT}}, words, NOW)
  expect(heard?.slots).toEqual(slots)
})

test('what was said of days and names none is asked for, and never guessed', () => {
  const heard = hearSlots({key: 'stay', editing: null, slots: {}}, 'sometime in March', NOW)
  expect(heard).toEqual({slots: {}, asks: ['nights']})
  const known = {memory: {}, point: null}
  const stay = newAction('stay', {nights: undefined}, known, false, NOW)
  expect([stay.slots.nights, stay.asks]).toEqual([undefined, ['nights']])
  expect(newAction('stay', {}, known, false, NOW).slots.nights?.weak).toBe(true)
})

test.each([
  'cancel my taxi at 8',
  'annule le taxi de 8h',
  'pas de taxi demain',
  'lghi taxi dyal 8',
  'cancel my taxi at 8:30, thanks',
  'cancel my ride, I’m staying home',
])('“%s” books nothing', words => {
  expect(hearSlots({key: 'ride', editing: 'where', slots: {}}, words, NOW)).toBeUndefined()
})

test('what is asked for in place of something called off is heard', () => {
  const ride = (words: string) =>
    hearSlots({key: 'ride', editing: null, slots: {}}, words, NOW)?.slots
  const said = 'I don’t want the station, take me to the airport'
  expect(ride(said)?.where?.value.name).toBe('the airport')
  const {at} = ride('annule le taxi de 8h et mets 9h')!
  expect(new Date(at!.value.iso!).getHours()).toBe(9)
})

test('a place that nobody has understood is asked for, and is not where the last ride went', () => {
  const where = {value: {name: 'Airport'}, weak: true}
  const ride = (isWeak: boolean) =>
    hearSlots(
      {key: 'ride', editing: null, slots: {where: {...where, weak: isWeak}}},
      'taxi marjane 18h',
      NOW,
    )
  expect(ride(true)?.asks).toEqual(['where'])
  expect(ride(false)?.asks).toEqual([])
})

test('a picture of a taxi is a part of no name', () => {
  const heard = hearSlots({key: 'ride', editing: 'where', slots: {}}, '🚕 Agdal', NOW)
  expect(heard?.slots.where?.value.name).toBe('Agdal')
})

test('which hour is meant depends on what was chosen before', () => {
  const hourOf = (slots: SentenceAction['slots'], key: SentenceAction['key'], words: string) => {
    const iso = hearSlots({key, editing: null, slots}, words, NOW)?.slots.at?.value.iso
    return iso && new Date(iso).getHours()
  }
  expect(hourOf({where: said('Rabat-Salé airport')}, 'ride', 'tomorrow at 5')).toBe(5)
  expect(hourOf({where: said('Agdal')}, 'ride', 'tomorrow at 5')).toBe(17)
  expect(hourOf({where: said('Rabat-Salé airport')}, 'ride', 'to Agdal tomorrow at 5')).toBe(17)
  expect(hourOf({what: sure('meal:dinner')}, 'eat', 'tomorrow at 8')).toBe(20)
  expect(hourOf({what: sure('meal:breakfast')}, 'eat', 'tomorrow at 8')).toBe(8)
})

/** A Wednesday, ten in the morning. */
const WEDNESDAY = new Date(2026, 11, 30, 10)
const today = (hour: number, minutes = 0) => new Date(2026, 11, 30, hour, minutes).toISOString()
const tomorrow = (hour: number) => new Date(2026, 11, 31, hour).toISOString()

test.each<[words: string, what: string | undefined, door?: string, at?: string]>([
  // English
  ['Breakfast tomorrow at 9', 'meal:breakfast', undefined, tomorrow(9)],
  ['dinner at 8', 'meal:dinner', undefined, today(20)],
  ['lunch at 1', 'meal:lunch', undefined, today(13)],
  ['a snack', 'meal:snack'],
  ['something late', 'meal:late'],
  ['I want lunch at the office at 12:30', 'meal:lunch', 'the office', today(12, 30)],
  ['pizza for dinner', 'pizza'],
  ['a breakfast burrito at 9', 'breakfast burrito', undefined, tomorrow(9)],
  ['2 salads', 'salads'],
  ['3 burgers at home at 8pm', 'burgers', 'home', today(20)],
  ['pizza lila', 'pizza', undefined, today(20)],
  ['pizza chez moi avec ma tante', 'pizza', 'chez moi'],
  ['pizza to my home, not my office', 'pizza', 'my home'],
  ['pizza pas au bureau à la maison', 'pizza', 'la maison'],
  ['بيتزا للدار ماشي للخدمة', 'بيتزا', 'الدار'],
  ['dîner à deux ce soir à 20h', 'meal:dinner', undefined, today(20)],
  ['couscous to 12 Atlas Street at 7pm', 'couscous', '12 Atlas Street', today(19)],
  ['tacos in Gueliz tomorrow at 1pm', 'tacos', 'Gueliz', tomorrow(13)],
  ['eat pizza in an hour', 'pizza', undefined, today(11)],
  ['dinner for 4 at my place tonight at 9', 'meal:dinner', 'my place', today(21)],
  ['midnight snack', 'meal:late'],
  ['home made pizza at 8', 'home made pizza', undefined, today(20)],
  ['tacos XL, 12 Atlas Street, 8pm', 'tacos XL', '12 Atlas Street', today(20)],
  ['a pizza for 3 tonight at 9', 'a pizza', undefined, today(21)],
  ['a 12 inch pizza at 8pm', 'a 12 inch pizza', undefined, today(20)],
  ['burger and 7up', 'burger and 7up'],
  ['pizza at 8, no, a burger', 'a burger', undefined, today(20)],
  ['a pizza at home, actually, at the office at 1pm', 'a pizza', 'the office', today(13)],
  ['two coffees to room 204 at 11', 'coffees', 'room 204', today(11)],
  // French
  ['une pizza à la maison à 13h, non, deux tacos', 'tacos', 'la maison', today(13)],
  ['deux burgers pour 3 au 12 rue Atlas à 19h', 'burgers', '12 rue Atlas', today(19)],
  ['un poulet frites chez ma mère à 20h', 'un poulet frites', 'ma mère', today(20)],
  ['une pizza à ma façon à 20h', 'une pizza à ma façon', undefined, today(20)],
  ['une pizza plus tard', 'une pizza'],
  ['Salade au bureau à 13h', 'Salade', 'bureau', today(13)],
  ['2 salades', 'salades'],
  ['deux pizzas à la maison à 20h', 'pizzas', 'la maison', today(20)],
  ['petit-déjeuner demain à 9h', 'meal:breakfast', undefined, tomorrow(9)],
  ['le dîner à 8h', 'meal:dinner', undefined, today(20)],
  ['déjeuner au travail à midi', 'meal:lunch', 'travail', today(12)],
  ['un goûter chez moi à 16h', 'meal:snack', 'chez moi', today(16)],
  [
    'je voudrais un tajine au citron au 25 boulevard Zerktouni à 13h',
    'un tajine au citron',
    '25 boulevard Zerktouni',
    today(13),
  ],
  ['tarte à la crème', 'tarte à la crème'],
  ['un goûter pour les enfants à 16h', 'meal:snack', undefined, today(16)],
  ['plutôt le dîner', 'meal:dinner'],
  ['harira demain à 13h, rue Atlas 8', 'harira', 'rue Atlas 8', tomorrow(13)],
  ['harira demain rue Atlas 8 à 13h', 'harira', 'rue Atlas 8', tomorrow(13)],
  ['harira demain rue Atlas 8 svp', 'harira', 'rue Atlas 8', tomorrow(13)],
  ['harira demain rue Atlas 8 Agdal', 'harira', 'rue Atlas 8 Agdal', tomorrow(13)],
  ['ce soir rue Atlas 2 pizzas', 'pizzas', 'rue Atlas', today(20)],
  ['tonight street tacos', 'street tacos', undefined, today(20)],
  ['harira tomorrow, street Atlas 8', 'harira', 'street Atlas 8', tomorrow(13)],
  ['street tacos to 12 Atlas Street', 'street tacos', '12 Atlas Street'],
  ['pizza rue Atlas 9 in Salé at 8', 'pizza', 'rue Atlas 9 in Salé', today(20)],
  ['rue Atlas 9, Salé, une pizza à 20h', 'une pizza', 'rue Atlas 9, Salé', today(20)],
  ['une pizza au 9 rue Atlas à Salé - bien cuite', 'une pizza', '9 rue Atlas à Salé'],
  ['une pizza chez moi à Salé', 'une pizza', 'chez moi'],
  [
    'une pizza au 9 rue Ali Ben Omar quartier Hassan, Salé',
    'une pizza',
    '9 rue Ali Ben Omar quartier Hassan, Salé',
  ],
  ['une pizza à 20h, rue Atlas, 2 cafés', 'une pizza', 'rue Atlas', today(20)],
  ['un couscous pour 4 ce soir', 'un couscous', undefined, today(20)],
  ['une pizza 4 fromages à 20h', 'une pizza 4 fromages', undefined, today(20)],
  [
    'pain au chocolat à l’hôtel Atlas demain à 9h',
    'pain au chocolat',
    'l’hôtel Atlas',
    tomorrow(9),
  ],
  ['poulet au four à la maison', 'poulet au four', 'la maison'],
  ['burger sans oignons à la fac à 13h', 'burger sans oignons', 'la fac', today(13)],
  ['chez moi à 20h une pizza', 'une pizza', 'chez moi', today(20)],
  ['déjeuner demain', 'meal:lunch', undefined, tomorrow(13)],
  // Arabic
  ['الفطور غدا في التاسعة', 'meal:breakfast', undefined, tomorrow(9)],
  ['العشاء في الثامنة', 'meal:dinner', undefined, today(20)],
  ['أريد الغداء في المكتب على الساعة الواحدة', 'meal:lunch', 'المكتب', today(13)],
  ['وجبة خفيفة', 'meal:snack'],
  ['سلطة في البيت على الساعة 8 مساء', 'سلطة', 'البيت', today(20)],
  ['كسكس إلى 5 زنقة الأطلس غدا في الواحدة', 'كسكس', '5 زنقة الأطلس', tomorrow(13)],
  ['حريرة غدا الساعة 13 شارع الأطلس 8', 'حريرة', 'شارع الأطلس 8', tomorrow(13)],
  ['بيتزا شارع الأطلس 8، سلا', 'بيتزا', 'شارع الأطلس 8، سلا'],
  ['بيتزا للدار، لا، للخدمة، مع الوحدة', 'بيتزا', 'الخدمة', today(13)],
  ['بيتزا في نصف ساعة', 'بيتزا', undefined, today(10, 30)],
  // Moroccan
  ['بغيت الغدا مع الوحدة', 'meal:lunch', undefined, today(13)],
  ['بغيت جوج بيتزات فالدار مع 8', 'بيتزات', 'الدار', today(20)],
  ['bghit lghda f lkhdma m3a 1', 'meal:lunch', 'lkhdma', today(13)],
  ['بيتزا للدار مع 8', 'بيتزا', 'الدار', today(20)],
  ['بغيت بيتزا فشارع الأطلس 8 فسلا', 'بيتزا', 'شارع الأطلس 8 فسلا'],
  ['pizza f gueliz', 'pizza', 'gueliz'],
  ['l3cha f dar m3a 9', 'meal:dinner', 'dar', today(21)],
  ['ftour ghedda m3a 8', 'meal:breakfast', undefined, tomorrow(8)],
  ['chi tajine ghedda m3a 1', 'chi tajine', undefined, tomorrow(13)],
])('“%s” is %s, brought to %s', (words, what, door, at) => {
  const {slots} = hearSlots({key: 'eat', editing: 'what', slots: {}}, words, WEDNESDAY)!
  expect([slots.what?.value, slots.from?.value.name, slots.at?.value.iso]).toEqual([what, door, at])
})
