/*
 * Feeds spoken-style sentences in English, French, Arabic and Moroccan to the readers of rides and
 * stays, and checks which places, hours and nights come out. Rides go through hearRide, which
 * gives both ends of the way and the time together. For stays, hearStay gives the nights and
 * stayWish the place. Every call gets the same NOW, so words like "tomorrow" or a bare hour have
 * one fixed result, and moving NOW would change the expected values of the tables.
 */
import {expect, test} from 'vitest'
import {localDateKey} from '@/lib/days'
import {hearStay} from './hear'
import {hearRide} from './ways'
import {stayWish} from './wishes'

/** A Wednesday, ten in the morning. */
const NOW = new Date(2026, 11, 30, 10)

/**
 * Writes a moment as month, day and time, such as "12-31 09:00". It uses the local getters because
 * NOW is built from local parts too, so the tables don't depend on the time zone of the machine
 * that runs them.
 */
const clock = (iso: string) => {
  const time = new Date(iso)
  const two = (value: number) => String(value).padStart(2, '0')
  // Cutting the first five characters drops the year with its hyphen. A row that says "01-01" thus
  // means the January after NOW, but does not check the year.
  return `${localDateKey(time).slice(5)} ${two(time.getHours())}:${two(time.getMinutes())}`
}

// An undefined place means that none may be heard there, and a row without a time expects none.
// NOW is ten in the morning, so "at 8" becomes 20:00 the same day, while "à 7h" becomes 07:00 on
// the next. Numbers that belong to a house, street, gate or terminal must stay with the place
// instead of becoming an hour: "aéroport terminal 2 à 18h" keeps its 2 and is at 18:00. The
// reverse holds as well, as the 2 in "un taxi pour 2 à 14h" is no place.
test.each<[sentence: string, from: string | undefined, to: string | undefined, at?: string]>([
  // English
  ['taxi to 25 boulevard Zerktouni at 6pm', undefined, '25 boulevard Zerktouni', '12-30 18:00'],
  ['a ride to 12 Atlas Street at 8', undefined, '12 Atlas Street', '12-30 20:00'],
  ['take me to 8, Hassan avenue tomorrow at 9', undefined, '8, Hassan avenue', '12-31 09:00'],
  ['taxi from 4 rue Atlas to 31 quai des Docks now', '4 rue Atlas', '31 quai des Docks', 'now'],
  ['ride to 3 main road tomorrow at 7am', undefined, '3 main road', '12-31 07:00'],
  ['pick me up at 12 Atlas Street at 6pm', '12 Atlas Street', undefined, '12-30 18:00'],
  ['taxi to 5 rue Atlas, Rabat tomorrow at 8', undefined, '5 rue Atlas, Rabat', '12-31 08:00'],
  // French
  ['taxi au 25 boulevard Zerktouni à 18h', undefined, '25 boulevard Zerktouni', '12-30 18:00'],
  [
    'un taxi pour le 12 bis rue des Fleurs demain à 9h',
    undefined,
    'le 12 bis rue des Fleurs',
    '12-31 09:00',
  ],
  ['taxi au 12, rue Ibn Sina à 18h', undefined, '12, rue Ibn Sina', '12-30 18:00'],
  [
    'course du 4 impasse du Moulin au 30 allée des Orangers à 7h',
    '4 impasse du Moulin',
    '30 allée des Orangers',
    '12-31 07:00',
  ],
  ['taxi du 7 chemin des Dunes au 9 route de Fès', '7 chemin des Dunes', '9 route de Fès'],
  ['taxi au 15 résidence Yasmine demain à 8h', undefined, '15 résidence Yasmine', '12-31 08:00'],
  [
    'un taxi au 2 place des Ferblantiers à midi',
    undefined,
    '2 place des Ferblantiers',
    '12-30 12:00',
  ],
  ['taxi vers 11 av. Hassan II à 20h', undefined, '11 av. Hassan II', '12-30 20:00'],
  ['taxi pour 3 passage Sumica à 20h', undefined, '3 passage Sumica', '12-30 20:00'],
  ['taxi vers 45, route de Kénitra à 18h', undefined, '45, route de Kénitra', '12-30 18:00'],
  ['taxi a la gare a 18h', undefined, 'la gare', '12-30 18:00'],
  ['taxi pour l’école 8h demain', undefined, 'l’école', '12-31 08:00'],
  ['taxi pour la résidence 18 heures', undefined, 'la résidence', '12-30 18:00'],
  // what everybody knows as a place needs nothing before it
  ['taxi aéroport demain 5h30', undefined, 'aéroport', '12-31 05:30'],
  ['taxi aéroport terminal 2 à 18h', undefined, 'aéroport terminal 2', '12-30 18:00'],
  ['taxi hôtel Ibis gare à 18h', undefined, undefined, '12-30 18:00'],
  ['taxi Rabat Casa demain 8h', 'Rabat', 'Casa', '12-31 08:00'],
  // … and is the start where something leads on from it
  ['taxi aéroport vers Agdal à 18h', 'aéroport', 'Agdal', '12-30 18:00'],
  ['taxi gare de Rabat à Salé à 18h', 'gare de Rabat', 'Salé', '12-30 18:00'],
  // … but not where what follows says what for
  ['taxi gare pour mes clients à 18h', undefined, 'gare', '12-30 18:00'],
  ['taxi airport to catch my flight at 6pm', undefined, 'airport', undefined],
  ['je rentre chez moi à 18h', undefined, 'chez moi', '12-30 18:00'],
  ['je suis chez moi, un taxi pour la gare à 18h', undefined, 'la gare', '12-30 18:00'],
  // who is fetched there does not go there
  ['viens me chercher à 18h au café Clock', 'café Clock', undefined, '12-30 18:00'],
  ['récupère-moi à la gare à 18h', 'la gare', undefined, '12-30 18:00'],
  ['viens me chercher chez moi à 18h', 'chez moi', undefined, '12-30 18:00'],
  ['khodni l la gare m3a 6', undefined, 'la gare', '12-30 18:00'],
  ['تاكسي حتى لكازا مع 6', undefined, 'كازا', '12-30 18:00'],
  ['taxi to Umm Suqeim at 6pm', undefined, 'Umm Suqeim', '12-30 18:00'],
  ['come get me at the station at 6', 'the station', undefined, '12-30 18:00'],
  [
    'un taxi pour ma mère de la clinique à la maison à 18h',
    'la clinique',
    'la maison',
    '12-30 18:00',
  ],
  ['بغيت نمشي من أكدال لحي الرياض مع 6', 'أكدال', 'حي الرياض', '12-30 18:00'],
  ['taxi pour la rue 12 à 20h', undefined, 'la rue 12', '12-30 20:00'],
  ['taxi pour la rue Atlas n° 12 à 20h', undefined, 'la rue Atlas n° 12', '12-30 20:00'],
  ['taxi au 3ter rue Atlas à 20h', undefined, '3ter rue Atlas', '12-30 20:00'],
  ['un taxi à 20h, 12 rue Atlas', undefined, '12 rue Atlas', '12-30 20:00'],
  ['taxi à la place du 16 novembre à 20h', undefined, 'la place du 16 novembre', '12-30 20:00'],
  ['un taxi pour 2 à 14h', undefined, undefined, '12-30 14:00'],
  ['taxi 12 bis rue de Paris à 18h', undefined, '12 bis rue de Paris', '12-30 18:00'],
  ['un taxi, 25 avenue de France, maintenant', undefined, '25 avenue de France', 'now'],
  ['un taxi pour 3 au 12 rue Atlas à 19h', undefined, '12 rue Atlas', '12-30 19:00'],
  ['un taxi demain à 20h30 au 12 rue Atlas', undefined, '12 rue Atlas', '12-31 20:30'],
  ['un taxi à 18 h 30 rue Atlas', undefined, 'rue Atlas', '12-30 18:30'],
  ['taxi de la gare au stade à Casablanca à 18h', 'la gare', 'stade à Casablanca', '12-30 18:00'],
  ['Rabat to Fes tomorrow at 8', 'Rabat', 'Fes', '12-31 08:00'],
  ['un taxi à Rabat pour la gare à 18h', undefined, 'la gare', '12-30 18:00'],
  [
    'chercher ma fille à l’école à 18h et rentrer à la maison',
    'l’école',
    'la maison',
    '12-30 18:00',
  ],
  ['taxi to gate 3 tonight at half past eight', undefined, 'gate 3', '12-30 20:30'],
  // Arabic
  ['تاكسي إلى 25 شارع الزرقطوني على الساعة 6 مساء', undefined, '25 شارع الزرقطوني', '12-30 18:00'],
  [
    'تاكسي إلى شارع الزرقطوني رقم 25 غدا في الثامنة صباحا',
    undefined,
    'شارع الزرقطوني رقم 25',
    '12-31 08:00',
  ],
  ['تاكسي إلى زنقة 12 غدا على الساعة 9', undefined, 'زنقة 12', '12-31 09:00'],
  ['تاكسي من 7 حي السلام إلى 12 طريق المطار الآن', '7 حي السلام', '12 طريق المطار', 'now'],
  // Moroccan
  ['طاكسي ل 14 درب السلطان مع 8 د الصباح', undefined, '14 درب السلطان', '12-31 08:00'],
  ['taxi l 14 derb sultan m3a 8 d sbah', undefined, '14 derb sultan', '12-31 08:00'],
  ['bghit taxi l 5 zan9at atlas ghedda m3a 9', undefined, '5 zan9at atlas', '12-31 09:00'],
  ['taxi mn 3 hay salam l 20 bd hassan daba', '3 hay salam', '20 bd hassan', 'now'],
  // who rides is no place
  ['taxi pour ma grand-mère de la gare à la maison', 'la gare', 'la maison'],
  ['taxi pour les enfants de l’école à la maison', 'l’école', 'la maison'],
  ['taxi pour mes beaux-parents de l’aéroport à l’hôtel', 'l’aéroport', 'l’hôtel'],
  ['taxi l mama mn dar l tbib m3a l 10', 'dar', 'tbib', '12-30 10:00'],
  ['taxi l drari mn lmdrasa l dar', 'lmdrasa', 'dar'],
  ['سيارة لأمي من البيت إلى الطبيب غدا في التاسعة', 'البيت', 'الطبيب', '12-31 09:00'],
  ['طاكسي لماما من عند الطبيب للدار', 'عند الطبيب', 'الدار'],
  // … but where nobody says more it is to them
  ['taxi to my aunt and uncle', undefined, 'my aunt'],
  ['taxi chez ma tante avec ma mère', undefined, 'chez ma tante'],
  ['taxi mn dar l mama', 'dar', 'mama'],
  ['taxi l dar l walida m3a 6', undefined, 'dar l walida', '12-30 18:00'],
  ['taxi to my mum, 12 rue Atlas', undefined, '12 rue Atlas'],
  ['taxi 12 rue Atlas to my mum', '12 rue Atlas', 'my mum'],
  ['taxi mn dar l wlad ziane', 'dar', 'wlad ziane'],
  // and neither is one that is not meant
  ['taxi not to the station, to the airport', undefined, 'the airport'],
  ['taxi à la gare, pas à l’aéroport', undefined, 'la gare'],
  ['taxi machi l lgare l lmatar', undefined, 'lmatar'],
  ['طاكسي للمطار ماشي للمحطة', undefined, 'المطار'],
  ['taxi to the gym, not to be late', undefined, 'the gym'],
  ['taxi now, I’m not at home, I’m at work', 'work', undefined, 'now'],
  // "3nd" is no third
  ['taxi l 3nd tbib ghedda m3a 11', undefined, '3nd tbib', '12-31 11:00'],
  // a flight's own hour is not that of the ride
  ['سيارة إلى المطار طائرتي الساعة السابعة مساء', undefined, 'المطار'],
  // a second hour is no place
  [
    'un taxi jeudi à 14h pour aller chez le dentiste, rendez-vous à 14h30',
    undefined,
    'chez le dentiste',
    '12-31 14:00',
  ],
])('“%s” goes from %s to %s', (sentence, from, to, at) => {
  const heard = hearRide(sentence, NOW)
  // No time may have been heard at all, and the empty object keeps the destructuring from throwing
  // then.
  const {iso} = heard.at?.value ?? {}
  // Both ends are compared as a pair, so a place put at the wrong end fails, and so does one heard
  // where none was said.
  expect([heard.way.from?.value, heard.way.to?.value]).toEqual([from, to])
  // There are three outcomes: a time with an iso is written as a clock, a time without one counts
  // as "now", and no time stays undefined. This keeps "daba" or "maintenant" apart from a sentence
  // that names no hour.
  expect(iso ? clock(iso) : heard.at && 'now').toBe(at)
})

// The nights are the day of arrival and the day of departure, so "2 nights" from NOW reads "12-30
// 01-01", and a single day such as "vendredi" lasts until the next, "01-01 01-02". House numbers
// must not become dates, nor dates house numbers: "le 3" before an avenue is still a day, and it
// falls in January because the third of December is already over.
test.each<[sentence: string, place: string | undefined, nights: string | undefined]>([
  ['Chambre au 3 rue Atlas, Essaouira, du 20 au 22 janvier', 'Essaouira', '01-20 01-22'],
  ['hôtel au 12 impasse des Roses à Rabat du 5 au 8 janvier', 'Rabat', '01-05 01-08'],
  ['un riad au 4, derb Moulay Ali à Marrakech vendredi', 'Marrakech', '01-01 01-02'],
  ['a room at 12 Atlas Street in Fes from 3 to 6 january', 'Fes', '01-03 01-06'],
  ['a hotel near 20 quai Rachidi in Tangier tomorrow', 'Tangier', '12-31 01-01'],
  ['غرفة في 5 زنقة الأطلس في فاس من 3 إلى 6 يناير', 'فاس', '01-03 01-06'],
  ['otel f 5 derb sultan f casa ghedda', 'casa', '12-31 01-01'],
  // A date before a street is one all the same.
  ['un riad du 20 au 22, rue Atlas à Fès', 'Fès', '01-20 01-22'],
  ['hôtel à Rabat le 3, avenue Hassan', 'Rabat', '01-03 01-04'],
  ['hôtel à Rabat, avenue du 11 janvier, demain', 'Rabat', '12-31 01-01'],
  ['a hotel in Rabat, 2 nights, Hassan avenue', 'Rabat', '12-30 01-01'],
])('“%s” sleeps in %s on %s', (sentence, place, nights) => {
  const {value} = hearStay(sentence, NOW).nights ?? {}
  // If no nights were heard, this is undefined and the row fails, as each row here expects some.
  expect(value && `${value.from.slice(5)} ${value.to.slice(5)}`).toBe(nights)
  // The place comes from a second reader, which gets the same sentence and the same NOW.
  expect(stayWish(sentence, NOW).place?.value).toBe(place)
})

// When a sentence names both a landmark and a town, the town has to win, whichever of them comes
// first. A landmark is the place only if no town was said, as in "a hotel near Jemaa el-Fnaa". A
// town inside the name of a street doesn't count either: "rue de Fès, Tanger" is in Tanger.
test.each<[sentence: string, town: string | undefined]>([
  ['Hotel near Bab Sbaa in Essaouira', 'Essaouira'],
  ['a room close to Jemaa el-Fnaa in Marrakech tomorrow', 'Marrakech'],
  ['a riad near the Blue Gate in Fes for two', 'Fes'],
  ['riad around Bab Doukkala at Marrakech', 'Marrakech'],
  ['a hotel near Gueliz, Marrakech', 'Marrakech'],
  ['hotel in Hassan near the station in Rabat', 'Rabat'],
  ['un hôtel près de Bab Boujloud à Fès', 'Fès'],
  ['une chambre près de la gare à Tanger demain', 'Tanger'],
  ['riad proche de Jemaa el-Fna à Marrakech pour deux', 'Marrakech'],
  ['un hotel vers Bab Sbaa a essaouira', 'essaouira'],
  ['auberge du côté de Sidi Kaouki vers Essaouira', 'Essaouira'],
  ['فندق قرب باب السباع في الصويرة', 'الصويرة'],
  ['أريد فندقا قريبا من باب بوجلود في فاس', 'فاس'],
  ['رياض بالقرب من جامع الفنا بمراكش', 'مراكش'],
  ['غرفة بجانب محطة القطار في طنجة غدا', 'طنجة'],
  ['بغيت أوطيل حدا باب دكالة فمراكش', 'مراكش'],
  ['بغيت رياض قرب باب الأحد فالرباط', 'الرباط'],
  ['bghit otel hda bab sbaa f essaouira', 'essaouira'],
  ['chi riad 9rib l jamaa lfna f kech ghedda', 'kech'],
  ['otel 7da lgare f tanja', 'tanja'],
  // A street is called by another town.
  ['chambre 12 rue de Fès, Tanger, vendredi', 'Tanger'],
  ['room at 12, Fez street, Tangier, friday', 'Tangier'],
  ['فندق شارع فاس طنجة الجمعة', 'طنجة'],
  // Only one of them was said.
  ['a hotel near Essaouira', 'Essaouira'],
  ['a hotel near Jemaa el-Fnaa', 'Jemaa el-Fnaa'],
  ['un hôtel à Essaouira près de Bab Sbaa', 'Essaouira'],
  ['a hotel in Essaouira near Bab Sbaa', 'Essaouira'],
  ['فندق في الصويرة قرب باب السباع', 'الصويرة'],
])('“%s” is in %s', (sentence, town) => {
  // The match is exact, so a following "tomorrow" or "pour deux" must not cling to the name of the
  // town.
  expect(stayWish(sentence, NOW).place?.value).toBe(town)
})

// A span of hours gives its beginning. A word for the part of the day after the second hour holds
// for the first as well: "between 7 and 8 pm" starts at 19:00. Without such a word, "tomorrow
// between 7 and 8" means 07:00, and "between 11 and 1" means 11:00 on the same day.
test.each<[sentence: string, at: string]>([
  ['a ride to the station tomorrow between 7 and 8', '12-31 07:00'],
  ['taxi to Agdal between 7 and 8 tomorrow morning', '12-31 07:00'],
  ['taxi to Agdal tomorrow between 7 and 8 pm', '12-31 19:00'],
  ['ride to the airport friday between 6:30 and 7', '01-01 06:30'],
  ['taxi to Agdal between 11 and 1', '12-30 11:00'],
  ['un taxi pour la gare demain entre 7 et 8', '12-31 07:00'],
  ['un taxi pour la gare demain entre 7h et 8h', '12-31 07:00'],
  ['taxi pour Agdal demain entre 7 heures et 8 heures du soir', '12-31 19:00'],
  ['un taxi entre midi et 14h pour Agdal', '12-30 12:00'],
  ['un taxi pour Agdal vendredi entre 9 et 10h', '01-01 09:00'],
  ['تاكسي إلى المحطة غدا بين 7 و 8', '12-31 07:00'],
  ['تاكسي إلى المحطة غدا ما بين السابعة والثامنة صباحا', '12-31 07:00'],
  ['طاكسي للمحطة غدا بين 7 و8 د الصباح', '12-31 07:00'],
  ['taxi l agdal ghedda bin 7 w 8', '12-31 07:00'],
  ['taxi l agdal ghedda ma bin 7 o 8 d l3chiya', '12-31 19:00'],
])('“%s” is at %s', (sentence, at) => {
  const {at: time, way} = hearRide(sentence, NOW)
  // A missing time, or one without an iso, comes out as undefined here and fails the row.
  expect(time?.value.iso && clock(time.value.iso)).toBe(at)
  // The anchors make sure that no part of the span, such as "between" or an hour, is left in the
  // place. Case is ignored because the sentences write both "Agdal" and "agdal".
  expect(way.to?.value).toMatch(/^(the station|the airport|la gare|agdal|المحطة)$/i)
})

// The same wording that gives hours for a ride must give days once a month follows. The full dates
// are compared, so this is where the step into the next year is checked: January after NOW lies in
// 2027.
test('days between two dates stay days', () => {
  const {nights} = hearStay('a hotel in Fes between 7 and 9 january', NOW)
  expect(nights?.value).toEqual({from: '2027-01-07', to: '2027-01-09'})
})
