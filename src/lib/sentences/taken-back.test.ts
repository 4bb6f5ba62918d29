/*
 * Holds sentences in which a speaker corrects himself against what should be understood from them,
 * in English, French, Arabic and Moroccan in either script. Each table feeds one of the hearing
 * functions: nights and guests go through hearStay, towns through stayWish, rides through hearRide
 * and trades through hearBusiness. Where the result is nested, a small helper first flattens it
 * into short strings that fit in a table row. Besides real corrections each table has near misses,
 * such as "no breakfast" or "no hurry", where the first statement must stand, so a change in the
 * rules has to satisfy both sides. The rows share only the fixed NOW and can run in any order.
 */
import {expect, test} from 'vitest'
import {localDateKey} from '@/lib/days'
import {hearBusiness} from './business'
import {hearStay} from './hear'
import {hearRide} from './ways'
import {stayWish} from './wishes'

/** A Wednesday, ten in the morning. */
const NOW = new Date(2026, 11, 30, 10)

/**
 * Gives the first night and the day of leaving as one string, or undefined when no nights were
 * heard, so that a row can also ask for nothing at all.
 */
const nightsOf = (text: string) => {
  // NOW is passed in because weekdays and "tomorrow" count from it: Saturday is January 2 and
  // "demain" is December 31, whatever day the tests run on.
  const value = hearStay(text, NOW).nights?.value
  return value && `${value.from.slice(5)} ${value.to.slice(5)}`
}

// The second date is the day of leaving, so a lone day makes one night: Sunday is "01-03 01-04". A
// correction replaces only what it names and the rest is kept: "from monday to wednesday, no,
// thursday" keeps Monday and gives "01-04 01-07", and "du 3 au 5 janvier pardon février" moves
// only the month. With "la" the words around it decide: "nhar sebt la nhar l7ed" takes Saturday
// back, while "mn jem3a la nhar l7ed" runs from Friday to Sunday. Where the new day can't be told,
// undefined is expected, not the day that was taken back.
test.each([
  ['hotel in Fes Saturday, no, Sunday', '01-03 01-04'],
  ['riad in fes thursday no friday', '01-01 01-02'],
  ['a room in Rabat on the 8th, sorry the 9th', '01-09 01-10'],
  ['hotel in Fes tomorrow, wait, make it saturday', '01-02 01-03'],
  ['hotel in Fes from monday to wednesday, no, thursday', '01-04 01-07'],
  ['hotel in Fes from 3 to 5 january, sorry, from 4 to 6 january', '01-04 01-06'],
  ['hotel in Fes from the 3rd to the 5th, no, the 6th', '01-03 01-06'],
  ['hotel in Fes saturday and sunday, actually monday', '01-04 01-05'],
  ['hotel in Fes saturday for 2 nights, I mean 3 nights', '01-02 01-05'],
  ['hotel in Fes saturday for 2 nights, no, 3', '01-02 01-05'],
  ['hotel in Fes for 3 nights, no, from 4 to 6 january', '01-04 01-06'],
  ['hotel saturday in Fes, no, sunday', '01-03 01-04'],
  ['hotel in Fes friday, no, saturday, no, sunday', '01-03 01-04'],
  ['hotel in Fes not on saturday but on sunday', '01-03 01-04'],
  ['hotel in Fes 3 to 5 march no 4 to 6', '03-04 03-06'],
  ['hotel in Fes on march 5, no, the 6th', '03-06 03-07'],
  ['hôtel à Fès le 5 mars, non, le 6', '03-06 03-07'],
  ['hôtel à Fès demain. Non, attendez. Après-demain.', '01-01 01-02'],
  ['hôtel à Fès samedi, non, dimanche', '01-03 01-04'],
  ['un riad à Fès vendredi, euh non pardon, samedi', '01-02 01-03'],
  ['hôtel à Rabat du 3 au 5 janvier, non, du 4 au 6 janvier', '01-04 01-06'],
  ['hôtel à Rabat lundi 2 nuits, enfin 3 nuits', '01-04 01-07'],
  ['un riad à Fès samedi ou plutôt dimanche', '01-03 01-04'],
  ['فندق في فاس السبت، لا، الأحد', '01-03 01-04'],
  ['فندق في فاس يوم الاثنين عفوا الثلاثاء', '01-05 01-06'],
  ['فندق في فاس السبت لليلتين، أقصد ثلاث ليال', '01-02 01-05'],
  ['بغيت أوطيل ففاس السبت لا لا الحد', '01-03 01-04'],
  ['بغيت أوطيل ففاس من 3 ل 5 يناير، سمح ليا، من 4 ل 6 يناير', '01-04 01-06'],
  ['bghit otel f fes sebt, la, l7ed', '01-03 01-04'],
  ['bghit otel f fes ghedda, sme7 liya, sebt', '01-02 01-03'],
  // days named otherwise than the range they take the place of
  ['hotel in Fes from 3 to 5 january, no, tomorrow', '12-31 01-01'],
  ['un hôtel à Fès du 3 au 5 janvier, pardon, samedi', '01-02 01-03'],
  ['فندق في فاس يوم 9 يناير عفوا من 3 إلى 5 يناير', '01-03 01-05'],
  // another month, and the same number of the same thing
  ['hotel in Fes on the 3rd of january, sorry, february', '02-03 02-04'],
  ['un hôtel à Fès du 3 au 5 janvier pardon février', '02-03 02-05'],
  ['un hôtel à Fès demain 2 nuits non 4 nuits', '12-31 01-04'],
  // as a dictation writes Moroccan, without any pause
  ['otel f fes nhar sebt la nhar l7ed', '01-03 01-04'],
  ['otel f fes ghedda lala be3d ghedda', '01-01 01-02'],
  ['أوطيل ففاس غدا لالا بعد غدا', '01-01 01-02'],
  ['otel f fes mn jem3a la nhar l7ed', '01-01 01-03'],
  // what was said is denied first
  ['un hôtel à Fès samedi finalement non pas samedi mais dimanche', '01-03 01-04'],
  ['hotel in Fes friday, no not friday, saturday', '01-02 01-03'],
  ['un hôtel à Fès vendredi non pas vendredi samedi', '01-02 01-03'],
  ['أوطيل ففاس الجمعة، لا ماشي الجمعة، السبت', '01-02 01-03'],
  ['un hôtel à Fès vendredi, je me suis trompé, samedi', '01-02 01-03'],
  ['hotel in Fes for two nights no make it three from saturday', '01-02 01-05'],
  ['otel f fes ghedda l 4 d nas, la, nhar sebt', '01-02 01-03'],
  // another day that nobody can name
  ['un hôtel à Fès samedi non le mois prochain', undefined],
  ['un hôtel à Fès samedi non en février', undefined],
  ['hotel in Fes this weekend no the next one', undefined],
  // nothing is taken back
  ['hotel in Fes saturday, not sunday', '01-02 01-03'],
  ['hotel in Fes saturday, no smoking please', '01-02 01-03'],
  ['hotel in Fes saturday, no breakfast, 2 nights', '01-02 01-04'],
  ['un riad à Fès samedi plutôt que dimanche', '01-02 01-03'],
  ['hotel in Fes saturday rather than sunday', '01-02 01-03'],
  ['فندق في فاس السبت ولا الأحد', '01-02 01-03'],
  ['hôtel à Fès samedi, la semaine du 4 janvier', '01-02 01-03'],
])('the nights of “%s” are %s', (text, nights) => {
  // The year is cut off before this comparison, so a right day in a wrong year would pass here,
  // which matters as NOW lies two days before the year's end.
  expect(nightsOf(text)).toBe(nights)
})

// The columns are all guests, then the children among them, so children count twice: "2 adults and
// 1 kid, no, 2 kids" keeps the two adults, swaps one child for two and expects 4 and 2. A bare
// number may replace a count, as in "for 2, no, 3", but the 3 of "no 3 star please" must leave the
// 2 adults alone.
test.each([
  ['hotel in Fes for 2 people, no, 3 people', 3, 0],
  ['hotel in Fes for 2, no, 3', 3, 0],
  ['hotel in Fes for 2 people, sorry, 3', 3, 0],
  ['hotel in Fes, 2 adults and 1 kid, no, 2 kids', 4, 2],
  ['hotel in Fes, we are 4, no we are 5', 5, 0],
  ['hotel in Fes not for 2 but for 3 people', 3, 0],
  ['hotel in Fes for 3 people, not 2 people', 3, 0],
  ['un riad à Fès pour 2 personnes, euh non, 3 personnes', 3, 0],
  ['un riad à Fès, on est 2, pardon, 4', 4, 0],
  ['un riad à Fès pour deux adultes, non, deux adultes et un enfant', 3, 1],
  ['فندق في فاس لشخصين، لا، لثلاثة أشخاص', 3, 0],
  ['بغيت أوطيل ففاس لجوج د الناس، لا، 4 د الناس', 4, 0],
  ['otel f fes l 2 d nas, lla, l 3 d nas', 3, 0],
  ['otel f fes ghedda l 4 d nas, la, l 3 d nas', 3, 0],
  ['hotel in Fes, no kids, 2 adults', 2, 0],
  ['hotel in Fes, 2 adults, no 3 star please', 2, 0],
])('“%s” is for %i, of them %i children', (text, guests, children) => {
  // The object is compared by its content, as toBe would ask for the very same object. If no
  // people were heard the value is undefined and the row fails.
  expect(hearStay(text, NOW).people?.value).toEqual({guests, children})
})

// The town is expected as the speaker wrote it, with no common spelling: "essaouira" stays in
// small letters and "swira" stays "swira". A preposition joined to the word is not part of it, so
// "فالصويرة" gives "الصويرة". In the last three rows no other town follows the "no", "actually" or
// "sorry", and Fes has to stay.
test.each([
  ['hotel in marrakech, no, essaouira on friday', 'essaouira'],
  ['hotel in Marrakech on saturday, no, in Essaouira', 'Essaouira'],
  ['hotel in Marrakech, sorry, Asilah', 'Asilah'],
  ['I need a room in Fes no Rabat tonight', 'Rabat'],
  ['hotel not in Marrakech but in Essaouira', 'Essaouira'],
  ['un hôtel à Marrakech, non, à Essaouira samedi', 'Essaouira'],
  ['un hôtel pas à Marrakech mais à Essaouira samedi', 'Essaouira'],
  ['un hôtel à Fès, pardon, à Sidi Bouzid demain', 'Sidi Bouzid'],
  ['فندق في مراكش، لا، في الصويرة', 'الصويرة'],
  ['بغيت أوطيل فمراكش، لا، فالصويرة', 'الصويرة'],
  ['bghit otel f kech, la, f swira', 'swira'],
  ['hotel in Fes, no hurry', 'Fes'],
  ['hotel in Fes, actually in the medina', 'Fes'],
  ['hotel in Fes, sorry for my english', 'Fes'],
])('the town of “%s” is %s', (text, town) => {
  // Capitals count in this comparison, so a change that normalises the names of towns would break
  // these rows.
  expect(stayWish(text, NOW).place?.value).toBe(town)
})

/**
 * Puts a ride into three plain values in the order of the table's columns: start, destination and
 * time.
 */
const rideOf = (text: string) => {
  // The start is often not said, and then it comes out as undefined, which the rows check as well.
  // NOW also serves as the base of spans: "in 1 hour no 2 hours" is 12:0 because it is ten.
  const {way, at, isWhenOpen} = hearRide(text, NOW)
  // Without a time or its iso there is no Date to build, and the missing value passes on to the
  // fallback at the end.
  const time = at?.value.iso && new Date(at.value.iso)
  // Day and hour are read in the local zone, the one NOW is built in. Minutes are not padded, so
  // eight o'clock reads "8:0" and half past eight "8:30".
  const hour = time && `${localDateKey(time).slice(5)} ${time.getHours()}:${time.getMinutes()}`
  // A known hour comes before "open", so "open" in a row also proves that no hour was left over
  // from what was taken back.
  return [way.from?.value, way.to?.value, hour ?? (isWhenOpen ? 'open' : undefined)]
}

// An hour already past at ten moves to the next day: "at 7, no, 8 am" is "12-31 8:0", while 8pm is
// still today. The new words replace the part of the same kind, even with others in between: "to
// the station at 8pm, no, the airport" changes the destination and keeps the hour. "From home to
// Agdal, no, from work" changes only the start. Small differences turn the meaning: "no, a bit
// later" drops the hour and leaves "open", but "no later" keeps 20:0, and "not before 8" gives 8:0
// where "not at 7" gives none.
test.each([
  ['taxi to the station at 7, no, 8 am', undefined, 'the station', '12-31 8:0'],
  ['taxi to the station tomorrow at 7, no, at 8', undefined, 'the station', '12-31 8:0'],
  ['taxi to the station tomorrow at 7:30, sorry, 8', undefined, 'the station', '12-31 8:0'],
  ['taxi tomorrow at 7 to the station, no, at 8', undefined, 'the station', '12-31 8:0'],
  ['taxi to Agdal tomorrow at 7, no, saturday at 8', undefined, 'Agdal', '01-02 8:0'],
  ['taxi to Agdal tomorrow not at 7 but at 8', undefined, 'Agdal', '12-31 8:0'],
  ['taxi to Agdal tomorrow not before 8', undefined, 'Agdal', '12-31 8:0'],
  ['taxi to Agdal tomorrow, why not at 8', undefined, 'Agdal', '12-31 8:0'],
  ['taxi to Agdal tomorrow, not at 7', undefined, 'Agdal', 'open'],
  ['taxi to the station, no, the airport at 8pm', undefined, 'the airport', '12-30 20:0'],
  ['taxi to the station, sorry, to the airport at 8pm', undefined, 'the airport', '12-30 20:0'],
  ['taxi from home to Agdal, no, Maarif at 8pm', 'home', 'Maarif', '12-30 20:0'],
  ['taxi from home to Agdal, no, from work at 8pm', 'work', 'Agdal', '12-30 20:0'],
  ['taxi from home to work, no, from work to home at 8pm', 'work', 'home', '12-30 20:0'],
  // something else was said between the two
  ['taxi to the station at 8pm, no, the airport', undefined, 'the airport', '12-30 20:0'],
  ['un taxi à la gare à 20h, non, l’aéroport', undefined, 'l’aéroport', '12-30 20:0'],
  ['طاكسي للمحطة مع 8 د العشية، لا، للمطار', undefined, 'المطار', '12-30 20:0'],
  ['تاكسي إلى المحطة، لا، للمطار الساعة 8 مساء', undefined, 'المطار', '12-30 20:0'],
  ['طاكسي للمحطة، لا، المطار، مع 8 د العشية', undefined, 'المطار', '12-30 20:0'],
  ['a ride home, no, to the office, at 8pm', undefined, 'the office', '12-30 20:0'],
  ['un taxi pour 20h, non, 21h à Agdal', undefined, 'Agdal', '12-30 21:0'],
  ['un taxi pour Agdal maintenant, non, dans 10 minutes', undefined, 'Agdal', '12-30 10:10'],
  ['taxi pour Agdal dans 10 minutes non 20 minutes', undefined, 'Agdal', '12-30 10:20'],
  ['taxi to Agdal in 1 hour no 2 hours', undefined, 'Agdal', '12-30 12:0'],
  ['taxi l agdal m3a 6 la m3a 7 d sbah', undefined, 'agdal', '12-31 7:0'],
  ['taxi l la gare m3a 7 d sbah', undefined, 'la gare', '12-31 7:0'],
  ['euh un taxi pour euh la gare à euh 20h', undefined, 'la gare', '12-30 20:0'],
  // what was taken back holds no more, also where nothing is known in its place
  ['taxi to Agdal at 8pm, no, a bit later', undefined, 'Agdal', 'open'],
  ['un taxi pour Agdal à 18h non après le travail', undefined, 'Agdal', 'open'],
  ['taxi to Agdal at 8pm, no later', undefined, 'Agdal', '12-30 20:0'],
  ['taxi to Agdal at 8pm, no thanks', undefined, 'Agdal', '12-30 20:0'],
  ['taxi to Agdal at 8pm, wait for me at the gate', undefined, 'Agdal', '12-30 20:0'],
  ['taxi to Agdal at 8pm, wait at the gate', undefined, 'Agdal', '12-30 20:0'],
  ['taxi to the airport at 8pm, sorry I’m late', undefined, 'the airport', '12-30 20:0'],
  [
    'taxi to the airport tomorrow morning, no, tomorrow evening',
    undefined,
    'the airport',
    '12-31 20:0',
  ],
  ['un taxi pour la gare demain pas à 7h mais à 8h', undefined, 'la gare', '12-31 8:0'],
  ['un taxi pour la gare demain à 7h, non, 8h30', undefined, 'la gare', '12-31 8:30'],
  ['un taxi pour la gare demain, pas avant 8h', undefined, 'la gare', '12-31 8:0'],
  ['un taxi pour la gare, non, pour l’aéroport à 20h', undefined, 'l’aéroport', '12-30 20:0'],
  ['تاكسي إلى المطار غدا الساعة 7، لا، الساعة 8', undefined, 'المطار', '12-31 8:0'],
  ['تاكسي إلى المحطة، عفوا، إلى المطار الساعة 8 مساء', undefined, 'المطار', '12-30 20:0'],
  ['طاكسي للمحطة غدا مع 7، لا، مع 8', undefined, 'المحطة', '12-31 8:0'],
  ['taxi l agdal ghedda m3a 7, la, m3a 8', undefined, 'agdal', '12-31 8:0'],
  ['taxi l agdal ghedda machi m3a 7 walakin m3a 8', undefined, 'agdal', '12-31 8:0'],
])('“%s” rides from %s to %s at %s', (text, from, to, at) => {
  // The array is compared element by element, so a start heard where none was said fails the row
  // just as a wrong hour does.
  expect(rideOf(text)).toEqual([from, to, at])
})

// A trade is expected under one English name in whatever language it was said: "menuisier" is
// "carpenter" and "bijoux" lead to "jeweller". A bare number can correct the rooms, so "5 rooms,
// no, 6" keeps the riad and gives 6. In the last three rows nothing is corrected, and the trade
// named first holds even when "no restaurant" follows.
test.each([
  ['I have a hotel, no, a restaurant in Fes', 'restaurant', undefined],
  ['I have a restaurant in Fes, sorry, a small guesthouse', 'guesthouse', undefined],
  ['a riad with 5 rooms, no, 6 rooms', 'riad', 6],
  ['a riad with 5 rooms, no, 6', 'riad', 6],
  ['I’m a plumber, no, I’m an electrician', 'electrician', undefined],
  ['je suis coiffeur, non, menuisier', 'carpenter', undefined],
  ['un riad, pardon, un hôtel à Fès', 'hotel', undefined],
  ['je vends des tapis, non, des bijoux', 'jeweller', undefined],
  ['عندي مطعم، لا، فندق', 'hotel', undefined],
  ['أنا سباك، عفوا، كهربائي', 'electrician', undefined],
  ['3ndi riad, la, otel f fes', 'hotel', undefined],
  ['عندي حانوت، لا، سناك', 'snack', undefined],
  // without a word of taking back the first decides
  ['a hotel and a restaurant', 'hotel', undefined],
  ['a restaurant, no alcohol', 'restaurant', undefined],
  ['a hotel, no restaurant', 'hotel', undefined],
])('“%s” is a %s with rooms: %s', (text, trade, rooms) => {
  // No clock is passed, unlike for stays and rides, as neither a trade nor a number of rooms
  // depends on the day.
  const heard = hearBusiness(text)
  // Both are checked together, so a corrected trade must not bring a number of rooms that nobody
  // said.
  expect([heard.trade?.value.name, heard.rooms?.value]).toEqual([trade, rooms])
})
