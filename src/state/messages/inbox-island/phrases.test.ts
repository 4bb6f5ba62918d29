import {expect, test} from 'vitest'
import {parseAction} from '@/lib/assistant/words/parse-action'
import {localDateKey} from '@/lib/days'
import {beginSentence, fill, findSentence, readSentence} from './sentence'

/** A Wednesday, ten in the morning. */
const NOW = new Date(2026, 11, 30, 10)

const PHRASES = {
  en: {},
  fr: {
    'A ride from … to …': 'Une course de … à …',
    'Eat … in …': 'Manger … à …',
    'Sleep in …': 'Dormir à …',
    'Book … near …': 'Réserver … près de …',
    'What to see in …': 'Que voir à …',
  },
  ar: {
    'A ride from … to …': 'رحلة من … إلى …',
    'Eat … in …': 'تناول … في …',
    'Sleep in …': 'المبيت في …',
    'Book … near …': 'احجز … قرب …',
    'What to see in …': 'ماذا ترى في …',
  },
}
type Language = keyof typeof PHRASES
const translated = (language: Language) => (message: {id: string; message?: string}) => {
  const english = message.message ?? message.id
  return (PHRASES[language] as Record<string, string>)[english] ?? english
}

const two = (value: number) => String(value).padStart(2, '0')
function clock(iso: string) {
  const time = new Date(iso)
  return `${localDateKey(time).slice(5)} ${two(time.getHours())}:${two(time.getMinutes())}`
}

function read(language: Language, text: string) {
  const sentence = findSentence(text, translated(language))
  const handover = sentence && readSentence(sentence, NOW)
  if (!handover) return undefined
  const {action, rest, places, things} = handover
  const slots = parseAction(action, rest, {}, NOW) ?? {}
  const {at, nights} = slots
  const isOpen = 'at' in slots && !at
  const names = [...things, ...places.map(({text: name}) => name)]
  const when = at?.value.iso ? clock(at.value.iso) : (at && 'now') || (isOpen ? 'open' : undefined)
  const days = nights && `${nights.value.from.slice(5)} ${nights.value.to.slice(5)}`
  return [names, when ?? days]
}

test.each<[Language, text: string, names: string[], when?: string]>([
  // A second gap that says when
  ['fr', 'Une course de chez moi au travail demain à 8h', ['chez moi', 'travail'], '12-31 08:00'],
  ['fr', 'Une course de chez moi au travail à 18h pour 3', ['chez moi', 'travail'], '12-30 18:00'],
  ['fr', 'Une course de la gare au stade vendredi à midi', ['la gare', 'stade'], '01-01 12:00'],
  ['fr', 'une course de agdal vers hay riad à 18h30', ['agdal', 'hay riad'], '12-30 18:30'],
  ['fr', 'Une course de chez moi à 8h', ['chez moi'], '12-31 08:00'],
  ['fr', 'Une course de la maison à la gare à 8h', ['la maison', 'la gare'], '12-31 08:00'],
  ['fr', 'Une course de la gare au stade à Rabat', ['la gare', 'stade à Rabat']],
  // A flight's own hour is not that of the ride
  ['fr', 'Une course du bureau à l’aéroport mon vol est à 20h', ['bureau', 'l’aéroport'], 'open'],
  ['en', 'A ride from home to the airport, flight at 6pm', ['home', 'the airport'], 'open'],
  ['ar', 'رحلة من البيت إلى المطار طائرتي الساعة السابعة مساء', ['البيت', 'المطار'], 'open'],
  [
    'fr',
    'Une course de la gare au stade à Rabat demain à 9h',
    ['la gare', 'stade à Rabat'],
    '12-31 09:00',
  ],
  ['fr', 'Une course de Rabat à Salé', ['Rabat', 'Salé']],
  ['fr', 'Une course  de Rabat à la gare.', ['Rabat', 'la gare']],
  ['fr', 'Une course de Rabat non de Salé à Casa', ['Salé', 'Casa']],
  ['fr', 'Manger un sandwich à la dinde à midi', ['un sandwich à la dinde'], '12-30 12:00'],
  ['fr', 'Une course du bureau à la maison à 18h', ['bureau', 'la maison'], '12-30 18:00'],
  [
    'fr',
    'Une course de chez moi au travail dans 20 minutes',
    ['chez moi', 'travail'],
    '12-30 10:20',
  ],
  [
    'fr',
    'Une course du 4 rue Atlas au 25 boulevard Zerktouni à 18h',
    ['4 rue Atlas', '25 boulevard Zerktouni'],
    '12-30 18:00',
  ],
  ['en', 'A ride from home tomorrow to work at 8', ['home', 'work'], '12-31 08:00'],
  ['en', 'A ride from home to work in 20 minutes', ['home', 'work'], '12-30 10:20'],
  [
    'en',
    'a ride from the airport to Riad Zitoun at 11pm',
    ['the airport', 'Riad Zitoun'],
    '12-30 23:00',
  ],
  ['en', 'A ride from Morning Café to Casa Port', ['Morning Café', 'Casa Port']],
  ['ar', 'رحلة من البيت إلى العمل غدا في الثامنة', ['البيت', 'العمل'], '12-31 08:00'],
  ['ar', 'رحلة من البيت للعمل غدا على الساعة 8', ['البيت', 'العمل'], '12-31 08:00'],
  ['ar', 'رحلة من المحطة إلى الملعب في الرباط', ['المحطة', 'الملعب في الرباط']],
  // Meals
  ['fr', 'Manger une salade à 20h', ['une salade'], '12-30 20:00'],
  ['fr', 'Manger une salade ce soir à 20h', ['une salade'], '12-30 20:00'],
  ['fr', 'Manger une pizza demain à midi', ['une pizza'], '12-31 12:00'],
  ['fr', 'Manger une salade au bureau à 13h', ['une salade', 'bureau'], '12-30 13:00'],
  ['fr', 'Manger un tajine à la maison à 20h', ['un tajine', 'la maison'], '12-30 20:00'],
  ['fr', 'Manger un couscous à Rabat', ['un couscous', 'Rabat']],
  ['fr', 'Manger une tarte à la crème à 16h', ['une tarte à la crème'], '12-30 16:00'],
  ['fr', 'Manger une pizza à deux à 20h', ['une pizza'], '12-30 20:00'],
  ['fr', 'Manger le dîner à 8h', ['meal:dinner'], '12-30 20:00'],
  ['fr', 'Manger une salade au bureau demain midi', ['une salade', 'bureau'], '12-31 12:00'],
  ['en', 'Eat 2 burgers at home tomorrow at 8pm', ['burgers', 'home'], '12-31 20:00'],
  ['ar', 'تناول سلطة فالدار مع 8 د العشية', ['سلطة', 'الدار'], '12-30 20:00'],
  ['fr', 'Manger 2 salades au 12 rue Atlas à 13h', ['salades', '12 rue Atlas'], '12-30 13:00'],
  ['en', 'Eat pizza in an hour', ['pizza'], '12-30 11:00'],
  ['en', 'Eat pizza in 20 minutes', ['pizza'], '12-30 10:20'],
  ['en', 'Eat couscous in Rabat tomorrow at 8pm', ['couscous', 'Rabat'], '12-31 20:00'],
  ['en', 'Eat lunch at the office in an hour', ['meal:lunch', 'the office'], '12-30 11:00'],
  ['ar', 'تناول سلطة في الثامنة مساء', ['سلطة'], '12-30 20:00'],
  ['ar', 'تناول كسكس في المكتب على الساعة الواحدة', ['كسكس', 'المكتب'], '12-30 13:00'],
  ['ar', 'تناول العشاء في التاسعة', ['meal:dinner'], '12-30 21:00'],
  // What nobody else knows is asked for.
  ['fr', 'Une course de chez moi au travail plus tard', ['chez moi', 'travail'], 'open'],
  ['en', 'A ride from home to the station after work', ['home', 'the station'], 'open'],
  // Stays
  ['en', 'Sleep in a riad in Essaouira friday', ['Essaouira'], '01-01 01-02'],
  ['en', 'Sleep in a house near Bab Sbaa in Essaouira', ['Essaouira']],
  ['en', 'Sleep in a tent in Merzouga tomorrow for 2', ['Merzouga'], '12-31 01-01'],
  ['en', 'Sleep in Riad Zitoun tomorrow', ['Riad Zitoun'], '12-31 01-01'],
  ['en', 'Sleep in Essaouira from 3 to 5 january', ['Essaouira'], '01-03 01-05'],
  ['fr', 'Dormir à l’hôtel à Fès demain', ['Fès'], '12-31 01-01'],
  ['fr', 'Dormir à Essaouira dans un riad vendredi', ['Essaouira'], '01-01 01-02'],
  ['fr', 'Dormir à La Ciotat demain', ['La Ciotat'], '12-31 01-01'],
  ['fr', 'Dormir à 4 à Fès samedi', ['Fès'], '01-02 01-03'],
  ['ar', 'المبيت في رياض في الصويرة الجمعة', ['الصويرة'], '01-01 01-02'],
  ['ar', 'المبيت في فاس غدا', ['فاس'], '12-31 01-01'],
  // What was taken back
  [
    'fr',
    'Une course de chez moi à la gare à 17h, non, l’aéroport',
    ['chez moi', 'l’aéroport'],
    '12-30 17:00',
  ],
  ['en', 'Sleep in Marrakech, no, Essaouira friday', ['Essaouira'], '01-01 01-02'],
  ['en', 'Sleep in Essaouira saturday, no, sunday', ['Essaouira'], '01-03 01-04'],
  ['en', 'A ride from home to work at 7, no, 8 am', ['home', 'work'], '12-31 08:00'],
  [
    'en',
    'A ride from home to work, no, to the station at 8pm',
    ['home', 'the station'],
    '12-30 20:00',
  ],
  ['fr', 'Manger une pizza, non, un couscous à 20h', ['un couscous'], '12-30 20:00'],
  ['fr', 'Dormir à Marrakech, non, à Essaouira, vendredi', ['Essaouira'], '01-01 01-02'],
  ['fr', 'Dormir à Fès samedi, pardon, dimanche', ['Fès'], '01-03 01-04'],
  [
    'fr',
    'Une course de chez moi à la gare, non, à l’aéroport à 20h',
    ['chez moi', 'l’aéroport'],
    '12-30 20:00',
  ],
  [
    'fr',
    'Une course de chez moi au travail demain pas à 7h mais à 8h',
    ['chez moi', 'travail'],
    '12-31 08:00',
  ],
  ['fr', 'Manger une salade à 19h, non, à 20h', ['une salade'], '12-30 20:00'],
  ['ar', 'المبيت في فاس السبت، لا، الأحد', ['فاس'], '01-03 01-04'],
  [
    'ar',
    'رحلة من البيت إلى العمل، عفوا، إلى المحطة غدا في الثامنة',
    ['البيت', 'المحطة'],
    '12-31 08:00',
  ],
])('%s: “%s”', (language, text, names, when) => {
  expect(read(language, text)).toEqual([names, when])
})

test('what was picked for a gap stays', () => {
  const begin = (action: 'ride' | 'eat' | 'stay') => beginSentence(action, translated('fr'))
  const pick = (label: string) => ({id: `saved:${label}`, label, lat: 34, lng: -6.8})
  const named = (sentence: ReturnType<typeof begin>) =>
    readSentence(sentence, NOW)?.places.map(({id, text}) => id ?? text)
  const ride = fill(begin('ride'), 0, 'Café de Midi', pick('Café de Midi')).sentence
  expect(named(fill(ride, 1, '8h').sentence)).toEqual(['saved:Café de Midi'])
  expect(named(fill(ride, 1, 'la gare à 8h').sentence)).toEqual(['saved:Café de Midi', 'la gare'])
  const stay = fill(begin('stay'), 0, 'Riad à Fès', pick('Riad à Fès')).sentence
  expect(named(stay)).toEqual(['saved:Riad à Fès'])
  const eat = fill(begin('eat'), 0, 'une salade au bureau').sentence
  expect(named(fill(eat, 1, 'Maison', pick('Maison')).sentence)).toEqual(['saved:Maison'])
})
