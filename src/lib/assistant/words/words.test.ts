import {describe, expect, test} from 'vitest'
import {localDateKey} from '@/lib/days'
import {guestsOf} from './guests'
import {nightsOf} from './nights'
import {parseAction} from './parse-action'
import {atOf} from './time'
import {isCourierAsk, isDriverAsk} from './work'

// March 2026: the 4th is a Wednesday, the 6th a Friday, the 7th a Saturday.
const WEDNESDAY = 4
const FRIDAY = 6
const SATURDAY = 7
const at = (day: number, hours = 12, minutes = 0) => new Date(2026, 2, day, hours, minutes)

test.each([
  [WEDNESDAY, 'tonight', '04-05'],
  [WEDNESDAY, 'une chambre demain', '05-06'],
  [WEDNESDAY, 'غداً', '05-06'],
  [WEDNESDAY, 'the day after tomorrow', '06-07'],
  [WEDNESDAY, 'après-demain', '06-07'],
  [WEDNESDAY, 'بعد غد', '06-07'],
  [WEDNESDAY, 'فندق مع الغداء', undefined],
  [WEDNESDAY, 'فندق في الخميسات', undefined],
  [WEDNESDAY, 'next weekend', '13-15'],
  [WEDNESDAY, 'le week-end prochain', '13-15'],
  [WEDNESDAY, 'week-end prochain', '13-15'],
  [WEDNESDAY, 'نهاية الأسبوع المقبل', '13-15'],
  [WEDNESDAY, 'نهاية الأسبوع', '06-08'],
  [FRIDAY, 'الأربعا', '11-12'],
  [FRIDAY, 'الثلاثا', '10-11'],
  [FRIDAY, 'this weekend', '06-08'],
  [SATURDAY, 'this weekend', '07-08'],
  [SATURDAY, 'tomorrow', '08-09'],
  [FRIDAY, 'Friday', '06-07'],
  [WEDNESDAY, 'vendredi', '06-07'],
  [WEDNESDAY, '2 nights', '04-06'],
  [WEDNESDAY, '٣ ليال', '04-07'],
  [WEDNESDAY, 'لثلاث ليالٍ', '04-07'],
  [WEDNESDAY, 'ليلتين', '04-06'],
  [WEDNESDAY, 'deux nuits', '04-06'],
  [WEDNESDAY, '3 nights from tomorrow', '05-08'],
  [WEDNESDAY, '2 nights from Friday', '06-08'],
  [WEDNESDAY, 'du vendredi au dimanche', '06-08'],
  [WEDNESDAY, 'from Friday to Sunday', '06-08'],
  [WEDNESDAY, 'Friday - Sunday', '06-08'],
  [WEDNESDAY, 'من الجمعة إلى الأحد', '06-08'],
  [WEDNESDAY, 'من الجمعة للأحد', '06-08'],
  [WEDNESDAY, 'غرفة للجمعة', '06-07'],
  [WEDNESDAY, 'du samedi au samedi', '07-14'],
  [WEDNESDAY, "de demain jusqu'à dimanche", '05-08'],
  [WEDNESDAY, 'a riad until Sunday', '04-08'],
  [WEDNESDAY, 'un riad à Fès - dimanche', '08-09'],
  [WEDNESDAY, 'من يوم الجمعة إلى يوم الأحد', '06-08'],
  [WEDNESDAY, 'a riad from today to Sunday', '04-08'],
  [WEDNESDAY, "un riad d'aujourd’hui à dimanche", '04-08'],
  [WEDNESDAY, 'من اليوم إلى الأحد', '04-08'],
  [WEDNESDAY, 'change it to Friday', '06-07'],
  [WEDNESDAY, 'change au vendredi', '06-07'],
  [WEDNESDAY, 'غيرها إلى الجمعة', '06-07'],
  [WEDNESDAY, 'من فضلك غيرها إلى الجمعة', '06-07'],
  [WEDNESDAY, 'change la date du séjour au vendredi', '06-07'],
  [WEDNESDAY, 'un riad du 4 au dimanche', '04-08'],
  [WEDNESDAY, 'a riad from the 12th to Sunday', '12-15'],
  [WEDNESDAY, "du 12 mars jusqu'au dimanche", '12-15'],
  [WEDNESDAY, 'من 12 إلى الأحد', '12-15'],
  [FRIDAY, 'from the 1st to Friday', '01-03'],
  [WEDNESDAY, 'du 12 avril au dimanche', '12-19'],
  [WEDNESDAY, 'from the 12th of April until Friday', '12-17'],
  [WEDNESDAY, 'من 12 أبريل إلى الأحد', '12-19'],
  [WEDNESDAY, 'a riad from 25 € until Sunday', '04-08'],
  [WEDNESDAY, 'a riad from 1 200 dh until Sunday', '04-08'],
  [WEDNESDAY, 'a riad from 30 a night until Sunday', '04-08'],
  [WEDNESDAY, 'من 20 درهم حتى الأحد', '04-08'],
  [WEDNESDAY, '60 nights', undefined],
  [WEDNESDAY, '160 nights', undefined],
  [WEDNESDAY, 'a room with a view', undefined],
])('on March %i "%s" means %s', (day, text, nights) => {
  const found = nightsOf(text, at(day))
  expect(found && [found.from, found.to].map(key => key.slice(-2)).join('-')).toBe(nights)
})

test('counted nights start where the search does', () => {
  expect(nightsOf('2 nights', at(4), {from: '2026-03-28'})).toMatchObject({to: '2026-03-30'})
})

test.each([
  ['for 3', 3],
  ['for 3 nights', undefined],
  ['for 3 nights, 2 people', 2],
  ['for 3 days', undefined],
  ['pour quatre', 4],
  ['pour deux semaines', undefined],
  ['pour un week-end', undefined],
  ['pour un mariage', undefined],
  ['un hôtel à Fès pour 400 dh', undefined],
  ['a room for 40 €', undefined],
  ['pour 400 la nuit', undefined],
  ['for 40 a night', undefined],
  ['for 2 for 40 per night', 2],
  ['for 12', 12],
  ['pour une, avec vue', 1],
  ['five of us', 5],
  ['٣ أشخاص', 3],
  ['ل٣ أشخاص', 3],
  ['ليلتين لثلاثة أشخاص', 3],
  ['شخصين', 2],
  ['just me', 1],
  ['0 guests', undefined],
])('"%s" are %s guests', (text, guests) => {
  expect(guestsOf(text)?.guests).toBe(guests)
})

describe('times', () => {
  test.each([
    [[9, 0], 'at 7', '4 19:00'],
    [[9, 0], '7am', '5 7:00'],
    [[21, 0], '20h', '5 20:00'],
    [[9, 0], '8h30', '4 20:30'],
    [[8, 10], 'at 8:30', '4 8:30'],
    [[20, 7], '20:04', '4 20:04'],
    [[9, 0], 'à 8', '4 20:00'],
    [[9, 0], 'a table for 2 at 7', '4 19:00'],
    [[9, 0], 'الساعة ٧ مساءً', '4 19:00'],
    [[10, 0], 'à 8h du soir', '4 20:00'],
    [[10, 0], 'à 8h du matin', '5 8:00'],
    [[10, 0], 'ce soir à 8h', '4 20:00'],
    [[7, 0], 'at 8 tonight', '4 20:00'],
    [[21, 0], 'at 2 am tonight', '5 2:00'],
    [[10, 0], '8 in the morning', '5 8:00'],
    [[7, 0], 'à 8 heures du soir', '4 20:00'],
    [[10, 0], 'à 8 heures du matin', '5 8:00'],
    [[7, 0], 'at 7 p.m.', '4 19:00'],
    [[7, 0], "at 8 o'clock in the evening", '4 20:00'],
    [[10, 0], 'at 11 at night', '4 23:00'],
    [[10, 0], 'at 12 tonight', '5 0:00'],
    [[10, 0], 'الساعة 7 ديال الصباح', '5 7:00'],
    [[7, 0], 'الساعة 8 ليلا', '4 20:00'],
    [[10, 0], 'الساعة 2 ليلاً', '5 2:00'],
    [[9, 0], '12 am', '5 0:00'],
    [[9, 0], 'tomorrow at 3 pm', '5 15:00'],
    [[9, 0], 'demain à 15h', '5 15:00'],
    [[9, 0], 'غدا الساعة 3 مساء', '5 15:00'],
    [[9, 0], 'vendredi à 20h', '6 20:00'],
    [[9, 0], 'تاكسي إلى سوق الأحد الساعة 5', '4 17:00'],
    [[9, 0], 'تاكسي إلى السوق الأحد الساعة 5', '8 17:00'],
    [[9, 0], 'tomorrow at 7', '5 7:00'],
    [[9, 0], 'Saturday at 1', '7 13:00'],
    [[9, 0], 'tomorrow at 3 am', '5 3:00'],
    [[9, 0], 'demain soir à 8h', '5 20:00'],
    [[9, 0], 'Good evening, a taxi tomorrow at 8', '5 8:00'],
    [[9, 0], 'مساء الخير، تاكسي غدا الساعة 8', '5 8:00'],
    [[9, 0], 'مساء الغد الساعة 8', '5 20:00'],
    [[9, 0], 'cet après-midi à 3h', '4 15:00'],
    [[9, 0], 'tomorrow night at 2 am', '6 2:00'],
    [[9, 0], 'dans 2h', '4 11:00'],
    [[9, 0], 'in 1h', '4 10:00'],
    [[9, 0], 'In 30 minutes', '4 9:30'],
    [[9, 0], 'in 30 minutes from now', '4 9:30'],
    [[9, 0], 'in half an hour', '4 9:30'],
    [[9, 0], 'dans 1h30', '4 10:30'],
    [[9, 0], 'dans une heure et demie', '4 10:30'],
    [[9, 0], 'بعد ٣٠ دقيقة', '4 9:30'],
    [[9, 0], 'بعد ساعتين', '4 11:00'],
    [[9, 0], 'بعد الساعة 8', '4 20:00'],
    [[9, 0], 'in 99999999999999 hours', undefined],
    [[9, 0], '7', undefined],
    [[9, 0], 'at 25', undefined],
    [[9, 0], 'at 9:75', undefined],
  ])('at %j "%s" is %s', ([hours, minutes], text, said) => {
    const found = atOf(text, at(4, hours, minutes))
    const time = found?.iso ? new Date(found.iso) : undefined
    const clock = time && `${time.getHours()}:${String(time.getMinutes()).padStart(2, '0')}`
    expect(time && `${time.getDate()} ${clock}`).toBe(said)
  })
  test('now is now', () => {
    expect(atOf('a taxi right now', at(4))).toEqual({now: true, hit: 'right now'})
    expect(atOf('دابا', at(4))?.now).toBe(true)
    expect(atOf('ودابا', at(4))?.now).toBe(true)
    for (const text of ['I know a place', 'دجاج بالتوابل', 'طبق من الأندلس']) {
      expect(atOf(text, at(4)), text).toBeUndefined()
    }
  })
})

test('each sentence takes the slots that it has', () => {
  const text = 'two nights for 3 at 8pm'
  expect(parseAction('stay', text, {}, at(4))).toEqual({
    nights: {value: {from: localDateKey(at(4)), to: localDateKey(at(6))}, weak: false},
    guests: {value: 3, weak: false},
  })
  expect(parseAction('ride', text, {}, at(4))).toEqual({
    at: {value: {iso: at(4, 20).toISOString()}, weak: false},
  })
  expect(parseAction('do', text)).toBeNull()
  expect(parseAction('eat', 'couscous')).toBeNull()
})

test.each([
  ['Je veux devenir chauffeur', 'driver'],
  ['J’aimerais être livreuse', 'driver courier'],
  ['I want to be a taxi driver', 'driver'],
  ['sign up as a delivery driver', 'courier'],
  ['I want to become a food delivery driver', 'driver courier'],
  ['je veux etre chauffeur', 'driver'],
  ["je veux m'inscrire comme livreur", 'driver courier'],
  ['اريد ان اصبح سائق', 'driver'],
  ['أريد أن أعمل سائقًا', 'driver'],
  ['أريد أن أعمل كسائق', 'driver'],
  ['بغيت نخدم سايق', 'driver'],
  ['اريد ان اعمل موصل', 'courier'],
  ['أريد سائقا إلى المطار', ''],
  ['Je veux un chauffeur pour l’aéroport', ''],
  ["J'aimerais parler au livreur", ''],
  ['I want to be picked up by the driver', ''],
  ['I want to work with you as a driver', 'driver'],
  ['travailler chez vous comme livreur', 'driver courier'],
  ['بغيت نخدم معاكم سائق', 'driver'],
  ['bghit nkhdem m3akom chauffeur', 'driver'],
  ['I can deliver food with my scooter', 'courier'],
  ['je veux livrer avec mon vélo', 'courier'],
  ['بغيت نوصل بالموطور ديالي', 'courier'],
  ['بغيت نوصل لمطار بالطوموبيل ديالي', ''],
  ['nwsel l dar b lmoto dyali', ''],
  ['I want to be at the station with a driver', ''],
  ['بغيت نخدم مع شي سائق', ''],
  ['can you deliver with your scooter?', ''],
  ['I want to deliver', 'courier'],
  ['I want to deliver a cake to my mother', ''],
  ['I want to deliver for free', ''],
  ['I want to deliver on weekends', 'courier'],
  ['I want to deliver by bike in Rabat', 'courier'],
  ['I want to deliver by electric bike', 'courier'],
  ['I want to deliver by truck', 'courier'],
  ['I want to deliver by foot', 'courier'],
  ['I want to deliver as a job', 'courier'],
  ['I want to deliver and earn money', 'courier'],
  ['I want to deliver with a bike', 'courier'],
  ['I want to deliver by 5pm', ''],
  ['I want to deliver by post', ''],
  ['I want to deliver on time', ''],
  ['I want to deliver in advance', ''],
  ['I want to deliver in two days', ''],
  ['I want to deliver as soon as possible', ''],
  ['je livre mes commandes avec ma voiture', ''],
  ['I want to drive to Merzouga, do I need a driver?', ''],
  ['I want to drive to earn money as a driver', 'driver'],
  ['I’d like to drive with Mirvak', ''],
  ['how do I become a driver?', 'driver'],
  ['can I be a courier?', 'driver courier'],
  ['Will there be a driver at five?', ''],
  ['when will it be a courier who comes?', ''],
])('“%s” asks for the work of a %s', (text, work) => {
  expect([isDriverAsk(text) && 'driver', isCourierAsk(text) && 'courier'].filter(Boolean)).toEqual(
    work.split(' ').filter(Boolean),
  )
})
