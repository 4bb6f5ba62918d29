import {expect, test} from 'vitest'
import {KIND_PLAYBOOKS} from '@/lib/business/draft/draft'
import {kindFromWords} from '@/lib/business/sentence/kind'
import {localDateKey} from '@/lib/days'
import {hearBusiness} from './business'
import {hearStay} from './hear'
import {nameIn} from './names'
import {TRADES} from './trades'
import {hearRide} from './ways'
import {stayWish} from './wishes'

/** A Friday, ten in the morning. */
const NOW = new Date(2026, 11, 25, 10)

/** What must come out. What is not named may be anything; what is undefined must not be there. */
interface Said {
  want?: 'stay' | 'ride'
  place?: string
  /** The first night, and the day of leaving. */
  nights?: string
  /** Something was said of days that no calendar has: they are asked for. */
  when?: 'open'
  people?: number
  children?: number
  from?: string
  at?: string
  kind?: string
  placeKind?: string
  trade?: string
  town?: string
  rooms?: number
  name?: string
}
/** As people write it, and not as the readers like it. */
type Row = [sentence: string, said: Said]

const ENGLISH: Row[] = [
  // stays
  [
    'I need a hotel in Essaouira from 20 to 23 january',
    {want: 'stay', place: 'Essaouira', nights: '2027-01-20 2027-01-23'},
  ],
  [
    'need a room in essaouira fri to mon',
    {want: 'stay', place: 'essaouira', nights: '2026-12-25 2026-12-28'},
  ],
  [
    'somewhere to sleep in Fes tonight for me and my wife',
    {want: 'stay', place: 'Fes', nights: '2026-12-25 2026-12-26', people: 2},
  ],
  [
    'riad in marrakech for new years eve, 4 ppl',
    {want: 'stay', place: 'marrakech', nights: '2026-12-31 2027-01-01', people: 4},
  ],
  [
    'hotel chefchaouen tmr 2 nights',
    {want: 'stay', place: 'chefchaouen', nights: '2026-12-26 2026-12-28'},
  ],
  [
    'looking for a place to stay near Agadir for 1 week from jan 3rd',
    {want: 'stay', place: 'Agadir', nights: '2027-01-03 2027-01-10'},
  ],
  [
    '2 adults and 2 kids in ouarzazate this weekend, any hotel?',
    {want: 'stay', place: 'ouarzazate', nights: '2026-12-25 2026-12-27', people: 4, children: 2},
  ],
  [
    'Is there a guest house in Imsouane next tuesday',
    {want: 'stay', place: 'Imsouane', nights: '2026-12-29 2026-12-30'},
  ],
  [
    'book me a hotel in rabat 30 dec - 2 jan',
    {want: 'stay', place: 'rabat', nights: '2026-12-30 2027-01-02'},
  ],
  ['I want to stay in Tangier in January', {want: 'stay', place: 'Tangier', when: 'open'}],
  [
    'we are five and need beds in Merzouga on the 3rd',
    {want: 'stay', place: 'Merzouga', nights: '2027-01-03 2027-01-04', people: 5},
  ],
  [
    'hostel in taghazout for 3 nights starting monday, just me',
    {want: 'stay', place: 'taghazout', nights: '2026-12-28 2026-12-31', people: 1},
  ],
  // rides
  [
    'a ride from home to gare agdal tomorrow at 6am',
    {want: 'ride', from: 'home', place: 'gare agdal', at: '2026-12-26 06:00'},
  ],
  [
    'taxi to the airport at half past seven',
    {want: 'ride', place: 'the airport', at: '2026-12-25 19:30'},
  ],
  [
    'I need a taxi to Hay Riad in 20 min',
    {want: 'ride', place: 'Hay Riad', at: '2026-12-25 10:20'},
  ],
  [
    'take me to the train station at noon',
    {want: 'ride', place: 'the train station', at: '2026-12-25 12:00'},
  ],
  ['ride to casa port at 7.30', {want: 'ride', place: 'casa port', at: '2026-12-25 19:30'}],
  ['cab to the medina now', {want: 'ride', place: 'the medina', at: 'now'}],
  // business
  [
    'A plumber in Casablanca called Quick Pipes',
    {kind: 'services', trade: 'plumber', town: 'Casablanca', name: 'Quick Pipes'},
  ],
  [
    'A boutique hotel in Marrakech with 8 rooms',
    {kind: 'stay', placeKind: 'hotel', town: 'Marrakech', rooms: 8},
  ],
  ['I do house cleaning in Rabat', {kind: 'services', trade: 'cleaner', town: 'Rabat'}],
  ['house painter', {kind: 'services', trade: 'painter'}],
  ['henna artist, weddings and parties', {kind: 'services', trade: 'henna'}],
  ['I am a tour guide in Fes', {kind: 'services', trade: 'guide', town: 'Fes'}],
  ['No, I sell olives in Marrakech', {kind: 'shop', town: 'Marrakech'}],
  ['We serve breakfast and homemade cakes', {name: undefined}],
  ['3 double rooms and 2 suites in the medina of Fez', {kind: 'stay', rooms: 5, town: 'Fez'}],
  ['8 rooms, of which 2 suites', {kind: 'stay', rooms: 8}],
  ['5 rooms (3 doubles and 2 suites)', {kind: 'stay', rooms: 5}],
  ['3 rooms in a bungalow', {kind: 'stay', rooms: 3}],
  ['4 rooms in 2 bungalows and a big suite in Agadir', {kind: 'stay', rooms: 5, town: 'Agadir'}],
  ['6 rooms, each a suite', {kind: 'stay', rooms: 6}],
  ['riad 6 rooms, 1 of them a suite', {kind: 'stay', placeKind: 'riad', rooms: 6}],
  ['3 double rooms with 2 single beds', {kind: 'stay', rooms: 3}],
  ['A garage for old Mercedes', {kind: 'services', trade: 'mechanic'}],
  [
    'a bakery called "Hotel des Pains" in Meknes',
    {kind: 'food', trade: 'bakery', name: 'Hotel des Pains', town: 'Meknes'},
  ],
  ['my wife makes dresses and kaftans', {kind: 'services', trade: 'tailor'}],
  // not for the readers
  ['what should I cook tonight', {want: undefined}],
  ['how did the hotel industry start', {want: undefined}],
  ['Un canapé séjour', {want: undefined}],
  ['je cherche une lampe séjour', {want: undefined}],
  ['un tapis pour le séjour', {want: undefined}],
  ['ابحث عن عقد كراء سكن', {want: undefined}],
  ['Un beau séjour à Fès', {want: 'stay', place: 'Fès'}],
  ['Séjours à Fès', {want: 'stay', place: 'Fès'}],
  ['أبحث عن سكن في فاس', {want: 'stay', place: 'فاس'}],
  [
    'hotel in Rabat from 20 to 45 january',
    {want: 'stay', place: 'Rabat', nights: undefined, when: 'open'},
  ],
  [
    'hotel in Rabat tonight and tomorrow',
    {want: 'stay', place: 'Rabat', nights: '2026-12-25 2026-12-27'},
  ],
  [
    'somewhere cheap in Tangier for 1 night, leaving Sunday',
    {want: 'stay', place: 'Tangier', nights: '2026-12-26 2026-12-27'},
  ],
  [
    'I’d like to stay in Asilah the first week of January',
    {want: 'stay', place: 'Asilah', when: 'open'},
  ],
  ['dinner in a riad in Fes tonight for 4', {want: undefined}],
  ['I need a house cleaner in Rabat tomorrow', {want: undefined}],
  ['I repair bikes in Essaouira', {kind: 'services', trade: 'bike repair', town: 'Essaouira'}],
  // stays, again
  [
    'hi! do you have any rooms in Fez for the 31st? 2 adults 1 baby',
    {want: 'stay', place: 'Fez', nights: '2026-12-31 2027-01-01', people: 3, children: 1},
  ],
  [
    'Looking for a riad in Marrakesh 14 feb - 17 feb, couple',
    {want: 'stay', place: 'Marrakesh', nights: '2027-02-14 2027-02-17', people: 2},
  ],
  [
    'i want to stay two nights in Azrou from tomorrow',
    {want: 'stay', place: 'Azrou', nights: '2026-12-26 2026-12-28'},
  ],
  [
    'cheap hostel in Tangier 20-23 december',
    {want: 'stay', place: 'Tangier', nights: '2027-12-20 2027-12-23'},
  ],
  [
    'any hotel in safi next week for 3 nights?',
    {want: 'stay', place: 'safi', nights: '2026-12-28 2026-12-31'},
  ],
  [
    'me and 3 friends need beds in Taghazout this weekend',
    {want: 'stay', place: 'Taghazout', nights: '2026-12-25 2026-12-27', people: 4},
  ],
  [
    'Hotel in Rabat, Monday to Thursday, one person',
    {want: 'stay', place: 'Rabat', nights: '2026-12-28 2026-12-31', people: 1},
  ],
  ['a room for the night in Ifrane', {want: 'stay', place: 'Ifrane'}],
  [
    'find a guesthouse in Imlil for january 5th, back on the 8th',
    {want: 'stay', place: 'Imlil', nights: '2027-01-05 2027-01-08'},
  ],
  [
    'need somewhere to stay in Essaouira 05/01/2027 to 09/01/2027 for four people',
    {want: 'stay', place: 'Essaouira', nights: '2027-01-05 2027-01-09', people: 4},
  ],
  [
    'hotel in agadir under 500 dh for 2 people from 3 to 6 january',
    {want: 'stay', place: 'agadir', nights: '2027-01-03 2027-01-06', people: 2},
  ],
  ['we’ll be 6 in Chefchaouen for new year, need a house or riad', {nights: undefined}],
  ['riad in fes for christmas eve', {want: 'stay', place: 'fes', nights: '2027-12-24 2027-12-25'}],
  ['a hotel in Dakhla over easter', {want: 'stay', place: 'Dakhla', when: 'open'}],
  ['I need a room in Meknes on the 45th', {want: 'stay', place: 'Meknes'}],
  // rides, again
  [
    'can I get a ride from the airport to Riad Zitoun at 11pm',
    {want: 'ride', from: 'the airport', place: 'Riad Zitoun', at: '2026-12-25 23:00'},
  ],
  [
    'taxi to casa voyageurs tomorrow morning at quarter to seven',
    {want: 'ride', place: 'casa voyageurs', at: '2026-12-26 06:45'},
  ],
  [
    'pick me up in half an hour and take me to Gueliz',
    {want: 'ride', place: 'Gueliz', at: '2026-12-25 10:30'},
  ],
  ['ride to the hospital asap', {want: 'ride', place: 'the hospital', at: 'now'}],
  [
    'pick me up at 3pm, I need to be at the station by 4pm',
    {want: 'ride', place: 'the station', at: '2026-12-25 15:00'},
  ],
  ['taxi at 3pm to the station by 4', {want: 'ride', place: 'the station', at: '2026-12-25 15:00'}],
  [
    'taxi at 3pm to the house by the sea',
    {want: 'ride', place: 'the house by the sea', at: '2026-12-25 15:00'},
  ],
  [
    'taxi from Hassan to Agdal on monday at 8:15',
    {want: 'ride', from: 'Hassan', place: 'Agdal', at: '2026-12-28 08:15'},
  ],
  [
    'I need to be picked up at midnight from Agdal',
    {want: 'ride', from: 'Agdal', at: '2026-12-26 00:00'},
  ],
  // businesses, again
  ['Barber shop in Tangier', {kind: 'services', trade: 'barber', town: 'Tangier'}],
  ['I’m a hairdresser', {kind: 'services', trade: 'hairdresser'}],
  [
    'coffee shop near the beach in Agadir called Salt',
    {kind: 'food', trade: 'cafe', name: 'Salt', town: 'Agadir'},
  ],
  ['i fix phones', {kind: 'services', trade: 'phone repair'}],
  ['surf camp in Imsouane', {kind: 'services', trade: 'surf school', town: 'Imsouane'}],
  ['small grocery store', {kind: 'shop', trade: 'grocery'}],
  ['We rent out an apartment in Rabat', {kind: 'stay', placeKind: 'apartment', town: 'Rabat'}],
  ['spa and hammam for women', {kind: 'services', trade: 'spa'}],
  ['I sell handmade leather bags online', {kind: 'shop', trade: 'leather shop'}],
  [
    'desert camp near Merzouga, 12 tents',
    {kind: 'stay', placeKind: 'camp', rooms: 12, town: 'Merzouga'},
  ],
  ['photographer and video maker', {kind: 'services', trade: 'photographer'}],
  ['Pizza place named Da Luca', {kind: 'food', trade: 'pizzeria', name: 'Da Luca'}],
  ['cleaning for hotels and riads', {kind: 'services', trade: 'cleaner'}],
  ['I write a blog about the Atlas', {kind: 'page'}],
  [
    'electrician, 20 years of experience, Salé and Rabat',
    {kind: 'services', trade: 'electrician', town: 'Rabat'},
  ],
  [
    'hotel in rabat tomorrow for 2 with a baby',
    {want: 'stay', place: 'rabat', nights: '2026-12-26 2026-12-27', people: 3, children: 1},
  ],
  ['a riad in Fes, mum, dad and 3 kids', {want: 'stay', place: 'Fes', people: 5, children: 3}],
  [
    'a room in Fes, not tonight but tomorrow',
    {want: 'stay', place: 'Fes', nights: '2026-12-26 2026-12-27'},
  ],
  [
    'hotel in Rabat except on sunday',
    {want: 'stay', place: 'Rabat', nights: undefined, when: 'open'},
  ],
  [
    'hotel in Ifrane for christmas next year',
    {want: 'stay', place: 'Ifrane', nights: '2027-12-25 2027-12-26'},
  ],
  [
    'hotel in Rabat from 30 december to 2 january next year',
    {want: 'stay', place: 'Rabat', nights: '2026-12-30 2027-01-02'},
  ],
  ['riad in Fes 4.1.-8.1.', {want: 'stay', place: 'Fes', nights: '2027-01-04 2027-01-08'}],
  ['4 star hotel in fes tomorrow', {want: 'stay', place: 'fes', nights: '2026-12-26 2026-12-27'}],
  [
    'a room for one in Fes, checking in tomorrow and out on monday',
    {want: 'stay', place: 'Fes', nights: '2026-12-26 2026-12-28', people: 1},
  ],
  [
    'We want to go to Essaouira next friday and stay until sunday',
    {want: 'stay', place: 'Essaouira', nights: '2027-01-01 2027-01-03'},
  ],
  ['can I rent a car in Agadir tomorrow', {want: undefined}],
  [
    'pick up at Riad Zitoun, drop off at the airport, 6:30 am sunday',
    {want: 'ride', from: 'Riad Zitoun', place: 'the airport', at: '2026-12-27 06:30'},
  ],
  ['taxi to Agdal at 7.10.', {want: 'ride', place: 'Agdal', at: '2026-12-25 19:10'}],
  ['I am not a plumber, I am a painter', {kind: 'services', trade: 'painter'}],
  ['A small pottery studio in Safi', {kind: 'shop', trade: 'potter', town: 'Safi'}],
  [
    'we would like 2 nights in a riad in Marrakech, from Thursday',
    {want: 'stay', place: 'Marrakech', nights: '2026-12-31 2027-01-02'},
  ],
  ['best hotel school in Rabat', {want: undefined}],
  ['cancel my hotel in Rabat tomorrow', {want: undefined}],
  [
    "I'd like a car at 8 to take me to work",
    {want: 'ride', from: undefined, place: 'work', at: '2026-12-25 20:00'},
  ],
  ['hotel in Fes saturday this weekend', {want: 'stay', nights: '2026-12-26 2026-12-27'}],
  ['hotel in Fes next weekend, saturday', {want: 'stay', nights: '2027-01-02 2027-01-03'}],
  // one of several
  ['hotel in Rabat monday or tuesday', {want: 'stay', nights: '2026-12-28 2026-12-29'}],
  ['riad in Fes the 3 or 4 march', {want: 'stay', nights: '2027-03-03 2027-03-04'}],
  [
    'hotel in Rabat from monday to wednesday or thursday',
    {want: 'stay', nights: '2026-12-28 2026-12-30'},
  ],
  [
    'hotel in Rabat for 2 or 3 nights',
    {want: 'stay', nights: '2026-12-25 2026-12-27', people: undefined},
  ],
  // a weekend by its date
  ['hotel in Agadir the weekend of january 9', {want: 'stay', nights: '2027-01-08 2027-01-10'}],
  ['hotel in Agadir, weekend of the 10th', {want: 'stay', nights: '2027-01-08 2027-01-10'}],
  ['hotel in Agadir the weekend of 26 december', {want: 'stay', nights: '2026-12-25 2026-12-27'}],
  // somebody else's hour
  [
    'taxi to the airport tomorrow, flight at 9am',
    {want: 'ride', place: 'the airport', at: undefined},
  ],
  ['taxi to the station for the 9am train', {want: 'ride', place: 'the station', at: undefined}],
  ['taxi to the airport at 6am for my flight at 9am', {want: 'ride', at: '2026-12-26 06:00'}],
  ['taxi to the airport at 6, flight at 9am', {want: 'ride', at: '2026-12-26 06:00'}],
  [
    'taxi from the airport to Gueliz, flight at 9pm',
    {want: 'ride', place: 'Gueliz', at: '2026-12-25 21:00'},
  ],
  ['take me to the bus stop at 8pm', {want: 'ride', at: '2026-12-25 20:00'}],
  ['take me to the ferry at 3pm', {want: 'ride', place: 'the ferry', at: '2026-12-25 15:00'}],
  ['taxi to the airport at 6am flight at 9am', {want: 'ride', at: '2026-12-26 06:00'}],
  ['taxi at 9 bus is full', {want: 'ride', at: '2026-12-25 21:00'}],
  ['taxi to the airport for a 9am flight', {want: 'ride', at: undefined}],
  // who is fetched on arrival
  ['pick me up at the airport, flight at 9pm', {want: 'ride', at: '2026-12-25 21:00'}],
  ['pick my mother up at Fes airport, flight at 9pm', {want: 'ride', at: '2026-12-25 21:00'}],
  ['taxi from Fes airport to the medina, flight at 9pm', {want: 'ride', at: '2026-12-25 21:00'}],
  ['pick me up at home, flight at 9pm', {want: 'ride', from: 'home', at: undefined}],
  ['taxi from home to the airport, flight at 9pm', {want: 'ride', at: undefined}],
  // a stroke between a day and its nights
  ['hotel in Fes for 4 - 2 nights', {want: 'stay', nights: '2026-12-25 2026-12-27', people: 4}],
  ['hotel in Fes arriving 28 - 2 nights', {want: 'stay', nights: '2026-12-28 2026-12-30'}],
  ['hotel in Fes 2-3 nights', {want: 'stay', nights: '2026-12-25 2026-12-27'}],
  ['hotel in Agadir weekend 9 to 11 january', {want: 'stay', nights: '2027-01-09 2027-01-11'}],
  ['hotel in Agadir the weekend of the 31st', {want: 'stay', nights: '2026-12-31 2027-01-03'}],
  ['hotel in Agadir the weekend of the 28th', {want: 'stay', nights: '2026-12-25 2026-12-28'}],
]

const FRENCH: Row[] = [
  [
    'je cherche un hôtel à Essaouira du 20 au 23 janvier',
    {want: 'stay', place: 'Essaouira', nights: '2027-01-20 2027-01-23'},
  ],
  [
    'une chambre a fes ce soir pour 2 pers',
    {want: 'stay', place: 'fes', nights: '2026-12-25 2026-12-26', people: 2},
  ],
  [
    'Où dormir à Chefchaouen le week-end prochain ?',
    {want: 'stay', place: 'Chefchaouen', nights: '2027-01-01 2027-01-03'},
  ],
  [
    'un riad à Marrakech pour le réveillon, on est 6',
    {want: 'stay', place: 'Marrakech', nights: '2026-12-31 2027-01-01', people: 6},
  ],
  [
    'hotel agadir 2 adultes 2 enfants du 30 au 2',
    {want: 'stay', place: 'agadir', nights: '2026-12-30 2027-01-02', people: 4, children: 2},
  ],
  [
    'je veux dormir à Tanger demain soir à 3',
    {want: 'stay', place: 'Tanger', nights: '2026-12-26 2026-12-27', people: 3},
  ],
  [
    'on cherche une maison d’hôtes vers Ouarzazate pour une semaine à partir du 4 janvier',
    {want: 'stay', place: 'Ouarzazate', nights: '2027-01-04 2027-01-11'},
  ],
  [
    'auberge à imsouane de lundi à jeudi',
    {want: 'stay', place: 'imsouane', nights: '2026-12-28 2026-12-31'},
  ],
  [
    'besoin d’un hotel a rabat le 24 décembre',
    {want: 'stay', place: 'rabat', nights: '2027-12-24 2027-12-25'},
  ],
  [
    'chambre pour ma femme et moi à Azrou après-demain',
    {want: 'stay', place: 'Azrou', nights: '2026-12-27 2026-12-28', people: 2},
  ],
  ['je voudrais loger à Dakhla au mois de mars', {want: 'stay', place: 'Dakhla', when: 'open'}],
  ['un taxi pour la gare demain a 8', {want: 'ride', place: 'la gare', at: '2026-12-26 08:00'}],
  [
    'une course de la maison à l’aéroport demain à 5h30 du matin',
    {want: 'ride', from: 'la maison', place: 'l’aéroport', at: '2026-12-26 05:30'},
  ],
  ['taxi à midi pour Hay Riad', {want: 'ride', place: 'Hay Riad', at: '2026-12-25 12:00'}],
  [
    'un taxi dans une demi-heure pour agdal',
    {want: 'ride', place: 'agdal', at: '2026-12-25 10:30'},
  ],
  [
    'emmenez-moi au marché central à 8h moins le quart ce soir',
    {want: 'ride', place: 'marché central', at: '2026-12-25 19:45'},
  ],
  ['un taxi tout de suite pour le port', {want: 'ride', place: 'le port', at: 'now'}],
  ['Je suis plombier à Salé', {kind: 'services', trade: 'plumber', town: 'Salé'}],
  ['coiffeuse à domicile', {kind: 'services', trade: 'hairdresser'}],
  ['photographe de mariage à Tétouan', {kind: 'services', trade: 'photographer', town: 'Tétouan'}],
  ['une pizzeria qui s’appelle Chez Karim', {kind: 'food', trade: 'pizzeria', name: 'Chez Karim'}],
  ['j’ai une épicerie à Oujda', {kind: 'shop', trade: 'grocery', town: 'Oujda'}],
  ['peintre en bâtiment', {kind: 'services', trade: 'painter'}],
  ['je fais le ménage chez les gens', {kind: 'services', trade: 'cleaner'}],
  [
    'Hôtel boutique de 12 chambres à Essaouira',
    {kind: 'stay', placeKind: 'hotel', rooms: 12, town: 'Essaouira'},
  ],
  ['je vends des tapis à Taznakht', {kind: 'shop', trade: 'rug shop', town: 'Taznakht'}],
  ['Non, je suis menuisier', {kind: 'services', trade: 'carpenter'}],
  ['cours de maths pour collégiens', {kind: 'services', trade: 'tutor'}],
  ['on a 3 chambres doubles et 2 suites', {kind: 'stay', rooms: 5}],
  ['deux chambres et une suite', {kind: 'stay', rooms: 3}],
  ['2 chambres dans un bungalow à Agadir', {kind: 'stay', rooms: 2, town: 'Agadir'}],
  ['riad de 6 chambres dont 2 suites et 1 dortoir', {kind: 'stay', placeKind: 'riad', rooms: 6}],
  [
    'garage auto à Kénitra nommé Atlas Méca',
    {kind: 'services', trade: 'mechanic', town: 'Kénitra', name: 'Atlas Méca'},
  ],
  ['raconte-moi la fin du conte', {want: undefined}],
  [
    'dormir à Essaouira du 20 au 23 janvier à 3',
    {want: 'stay', place: 'Essaouira', nights: '2027-01-20 2027-01-23', people: 3},
  ],
  [
    'hôtel à Rabat en mars, du 5 au 8',
    {want: 'stay', place: 'Rabat', nights: '2027-03-05 2027-03-08'},
  ],
  [
    'bonsoir, il vous reste une chambre à Essaouira ce soir pour deux personnes ?',
    {want: 'stay', place: 'Essaouira', nights: '2026-12-25 2026-12-26', people: 2},
  ],
  [
    'riad marrakech du 2 au 5 janvier 4 pers',
    {want: 'stay', place: 'marrakech', nights: '2027-01-02 2027-01-05', people: 4},
  ],
  [
    'je cherche un hôtel pas trop cher à Tétouan pour 3 nuits à partir de lundi',
    {want: 'stay', place: 'Tétouan', nights: '2026-12-28 2026-12-31'},
  ],
  [
    'on est cinq, on veut dormir à Merzouga samedi prochain',
    {want: 'stay', place: 'Merzouga', nights: '2027-01-02 2027-01-03', people: 5},
  ],
  [
    'Hôtel à Casablanca, arrivée le 20, départ le 23',
    {want: 'stay', place: 'Casablanca', nights: '2027-01-20 2027-01-23'},
  ],
  [
    'une nuit à l’hôtel à Ifrane pour noël',
    {want: 'stay', place: 'Ifrane', nights: '2026-12-25 2026-12-26'},
  ],
  [
    'un appart à Rabat du 20/01 au 23/01',
    {want: 'stay', place: 'Rabat', nights: '2027-01-20 2027-01-23'},
  ],
  [
    'chambre d’hôtes à Imlil vendredi et samedi',
    {want: 'stay', place: 'Imlil', nights: '2026-12-25 2026-12-27'},
  ],
  [
    'moi et mes 2 enfants, un hotel a El Jadida demain',
    {want: 'stay', place: 'El Jadida', nights: '2026-12-26 2026-12-27', people: 3, children: 2},
  ],
  ['Je voudrais réserver un riad à Fès la semaine prochaine', {want: 'stay', place: 'Fès'}],
  ['hôtel à Nador pour l’aïd', {want: 'stay', place: 'Nador', when: 'open'}],
  [
    'hébergement à Zagora 1er janvier 2 nuits',
    {want: 'stay', place: 'Zagora', nights: '2027-01-01 2027-01-03'},
  ],
  [
    'trouve moi un lit à Taghazout du lun au mer',
    {want: 'stay', place: 'Taghazout', nights: '2026-12-28 2026-12-30'},
  ],
  [
    'une course de Hay Riad à la gare de Rabat Ville à 18h',
    {want: 'ride', from: 'Hay Riad', place: 'la gare de Rabat Ville', at: '2026-12-25 18:00'},
  ],
  [
    'taxi pour l’aéroport lundi à 4h du matin',
    {want: 'ride', place: 'l’aéroport', at: '2026-12-28 04:00'},
  ],
  ['un taxi vers le souk dans 1/4 d’heure', {want: 'ride', place: 'le souk'}],
  [
    'je veux aller à Agdal à sept heures et demie',
    {want: 'ride', place: 'Agdal', at: '2026-12-25 19:30'},
  ],
  ['taxi demain matin à 6h pour la gare', {want: 'ride', place: 'la gare', at: '2026-12-26 06:00'}],
  [
    'course vers la clinique à minuit',
    {want: 'ride', place: 'la clinique', at: '2026-12-26 00:00'},
  ],
  ['Salon de coiffure à Témara', {kind: 'services', trade: 'hairdresser', town: 'Témara'}],
  ['salon de thé à Tanger', {kind: 'food', trade: 'cafe', town: 'Tanger'}],
  ['je répare les téléphones', {kind: 'services', trade: 'phone repair'}],
  ['femme de ménage', {kind: 'services', trade: 'cleaner'}],
  ['Boulangerie-pâtisserie à Settat', {kind: 'food', trade: 'bakery', town: 'Settat'}],
  [
    'auberge à Imsouane avec 6 chambres',
    {kind: 'stay', placeKind: 'guesthouse', rooms: 6, town: 'Imsouane'},
  ],
  ['Je suis guide de montagne à Imlil', {kind: 'services', trade: 'guide', town: 'Imlil'}],
  ['couturière, caftans et takchitas', {kind: 'services', trade: 'tailor'}],
  ['location de voitures à Agadir', {kind: 'services', trade: 'car rental', town: 'Agadir'}],
  ['magasin de chaussures', {kind: 'shop', trade: 'shoe shop'}],
  ['traiteur pour mariages', {kind: 'food', trade: 'caterer'}],
  ['moniteur de surf', {kind: 'services', trade: 'surf school'}],
  ['je fais des gâteaux sur commande', {kind: 'food', trade: 'pastry'}],
  ['un spa', {kind: 'services', trade: 'spa'}],
  ['électricien', {kind: 'services', trade: 'electrician'}],
  ['librairie à Meknès', {kind: 'shop', trade: 'bookshop', town: 'Meknès'}],
  [
    'un hôtel à Rabat demain pour 2 et un bébé',
    {want: 'stay', place: 'Rabat', nights: '2026-12-26 2026-12-27', people: 3, children: 1},
  ],
  ['hôtel à Fès demain, on est 4 avec un bébé', {want: 'stay', people: 4, children: 1}],
  ['hôtel à Rabat mardi en huit', {want: 'stay', place: 'Rabat', nights: '2027-01-05 2027-01-06'}],
  [
    'de mardi en huit à jeudi en huit, un riad à Fès',
    {want: 'stay', place: 'Fès', nights: '2027-01-05 2027-01-07'},
  ],
  [
    'auriez-vous une chambre double à Tanger demain ?',
    {want: 'stay', place: 'Tanger', nights: '2026-12-26 2026-12-27'},
  ],
  [
    'hotel essaouira 2 nuits à partir du 28 pour 3 personnes',
    {want: 'stay', place: 'essaouira', nights: '2026-12-28 2026-12-30', people: 3},
  ],
  ['une chambre à partager à Rabat demain', {want: 'stay', place: 'Rabat'}],
  ['je ne suis pas coiffeuse, je suis maquilleuse', {kind: 'services', trade: 'make up artist'}],
  ['hôtel à Fès lundi ou mardi', {want: 'stay', nights: '2026-12-28 2026-12-29'}],
  ['un riad à Fès le 3 ou le 4 mars', {want: 'stay', nights: '2027-03-03 2027-03-04'}],
  ['un riad à Fès, 3 ou 4 mars', {want: 'stay', nights: '2027-03-03 2027-03-04'}],
  ['hôtel à Agadir le week-end du 9 janvier', {want: 'stay', nights: '2027-01-08 2027-01-10'}],
  ['hôtel à Agadir, week-end du 9 au 11 janvier', {want: 'stay', nights: '2027-01-09 2027-01-11'}],
  ['taxi pour l’aéroport demain, vol à 9h', {want: 'ride', place: 'l’aéroport', at: undefined}],
  ['taxi demain 5h vol 8h', {want: 'ride', at: '2026-12-26 05:00'}],
  ['un taxi à 20h train à 21h', {want: 'ride', place: undefined, at: '2026-12-25 20:00'}],
  ['venez me chercher à la gare, train de 21h', {want: 'ride', at: '2026-12-25 21:00'}],
  ['taxi depuis la gare vers Maarif, train à 21h', {want: 'ride', at: '2026-12-25 21:00'}],
  ['taxi depuis Maarif vers la gare, train à 21h', {want: 'ride', at: undefined}],
  ['taxi de la gare à l’aéroport, vol à 21h', {want: 'ride', at: undefined}],
  ['hôtel à Fès le 4 - 2 nuits', {want: 'stay', nights: '2027-01-04 2027-01-06'}],
  ['hôtel à Agadir week-end 9-10 janvier', {want: 'stay', nights: '2027-01-09 2027-01-10'}],
  ['hôtel à Agadir week-end du 9/10 janvier', {want: 'stay', nights: '2027-01-09 2027-01-10'}],
  ['un taxi pour la gare de bus à 20h', {want: 'ride', at: '2026-12-25 20:00'}],
]

const ARABIC: Row[] = [
  [
    'أبحث عن فندق في الصويرة من 20 إلى 23 يناير',
    {want: 'stay', place: 'الصويرة', nights: '2027-01-20 2027-01-23'},
  ],
  [
    'أريد غرفة في فاس الليلة لشخصين',
    {want: 'stay', place: 'فاس', nights: '2026-12-25 2026-12-26', people: 2},
  ],
  [
    'رياض في مراكش ليلة رأس السنة لأربعة أشخاص',
    {want: 'stay', place: 'مراكش', nights: '2026-12-31 2027-01-01', people: 4},
  ],
  ['أين أنام في شفشاون غدا؟', {want: 'stay', place: 'شفشاون', nights: '2026-12-26 2026-12-27'}],
  [
    'فندق في أكادير لمدة أسبوع ابتداء من ٣ يناير',
    {want: 'stay', place: 'أكادير', nights: '2027-01-03 2027-01-10'},
  ],
  [
    'نحتاج فندقا في الرباط من الاثنين إلى الخميس',
    {want: 'stay', place: 'الرباط', nights: '2026-12-28 2026-12-31'},
  ],
  [
    'غرفة لي ولزوجتي في طنجة بعد غد',
    {want: 'stay', place: 'طنجة', nights: '2026-12-27 2026-12-28', people: 2},
  ],
  [
    'بالغان وطفلان في ورزازات نهاية الأسبوع، هل يوجد فندق؟',
    {want: 'stay', place: 'ورزازات', nights: '2026-12-25 2026-12-27', people: 4, children: 2},
  ],
  ['أريد شقة في الداخلة خلال شهر مارس', {want: 'stay', place: 'الداخلة', when: 'open'}],
  [
    'دار ضيافة في أزرو ليلتين ابتداء من الغد',
    {want: 'stay', place: 'أزرو', nights: '2026-12-26 2026-12-28'},
  ],
  [
    'سيارة أجرة إلى المطار غدا على الساعة السادسة صباحا',
    {want: 'ride', place: 'المطار', at: '2026-12-26 06:00'},
  ],
  [
    'أريد تاكسي إلى محطة القطار بعد 20 دقيقة',
    {want: 'ride', place: 'محطة القطار', at: '2026-12-25 10:20'},
  ],
  [
    'رحلة من البيت إلى أكدال في السابعة والنصف مساء',
    {want: 'ride', from: 'البيت', place: 'أكدال', at: '2026-12-25 19:30'},
  ],
  ['تاكسي إلى الميناء الآن', {want: 'ride', place: 'الميناء', at: 'now'}],
  ['تاكسي إلى السوق عند الظهر', {want: 'ride', place: 'السوق', at: '2026-12-25 12:00'}],
  ['أنا سباك في الدار البيضاء', {kind: 'services', trade: 'plumber', town: 'الدار البيضاء'}],
  ['مصور أعراس في تطوان', {kind: 'services', trade: 'photographer', town: 'تطوان'}],
  ['مخبزة اسمها خبز الدار', {kind: 'food', trade: 'bakery', name: 'خبز الدار'}],
  [
    'بيت ضيافة في مرزوكة فيه 6 غرف',
    {kind: 'stay', placeKind: 'guesthouse', town: 'مرزوكة', rooms: 6},
  ],
  ['أبيع الزيتون في مراكش', {kind: 'shop', town: 'مراكش'}],
  ['صالون حلاقة للنساء', {kind: 'services', trade: 'hairdresser'}],
  ['نجار أصنع الأبواب والنوافذ', {kind: 'services', trade: 'carpenter'}],
  ['دروس دعم في الرياضيات', {kind: 'services', trade: 'tutor'}],
  [
    'مطعم سمك في آسفي اسمه البحر',
    {kind: 'food', trade: 'fish restaurant', town: 'آسفي', name: 'البحر'},
  ],
  ['بقالة في سلا', {kind: 'shop', trade: 'grocery', town: 'سلا'}],
  ['خياطة قفاطين', {kind: 'services', trade: 'tailor'}],
  ['لا، أنا كهربائي', {kind: 'services', trade: 'electrician'}],
  ['مرشد سياحي في فاس', {kind: 'services', trade: 'guide', town: 'فاس'}],
  ['ما هي عاصمة أستراليا', {want: undefined}],
  [
    'فندق صغير بثماني غرف في الصويرة',
    {kind: 'stay', placeKind: 'hotel', rooms: 8, town: 'الصويرة'},
  ],
  ['فندق رخيص في مكناس لشخصين وطفل', {want: 'stay', place: 'مكناس', people: 3, children: 1}],
  ['كيف الجو في الصويرة غدا', {want: undefined}],
  [
    'هل توجد غرفة في الصويرة ليومين؟',
    {want: 'stay', place: 'الصويرة', nights: '2026-12-25 2026-12-27'},
  ],
  [
    'أريد حجز فندق في طنجة يوم الاثنين القادم لثلاث ليال',
    {want: 'stay', place: 'طنجة', nights: '2026-12-28 2026-12-31'},
  ],
  [
    'فندق في إفران من الجمعة إلى الأحد لعائلة من 4',
    {want: 'stay', place: 'إفران', nights: '2026-12-25 2026-12-27', people: 4},
  ],
  [
    'أبحث عن رياض في فاس يوم 5 يناير',
    {want: 'stay', place: 'فاس', nights: '2027-01-05 2027-01-06'},
  ],
  [
    'مكان للمبيت في مرزوكة ليلة الغد',
    {want: 'stay', place: 'مرزوكة', nights: '2026-12-26 2026-12-27'},
  ],
  [
    'أحتاج سريرا في تغازوت لشخص واحد الليلة',
    {want: 'stay', place: 'تغازوت', nights: '2026-12-25 2026-12-26', people: 1},
  ],
  [
    'فندق في وجدة من ٢٠ إلى ٢٣ يناير لثلاثة أشخاص',
    {want: 'stay', place: 'وجدة', nights: '2027-01-20 2027-01-23', people: 3},
  ],
  ['فندق في الناظور في العيد', {want: 'stay', place: 'الناظور', when: 'open'}],
  [
    'غرفة في القنيطرة 20/1 حتى 22/1',
    {want: 'stay', place: 'القنيطرة', nights: '2027-01-20 2027-01-22'},
  ],
  ['أريد فندقا في الجديدة الأسبوع القادم', {want: 'stay', place: 'الجديدة'}],
  [
    'نحن خمسة، نبحث عن رياض في مراكش يوم السبت',
    {want: 'stay', place: 'مراكش', nights: '2026-12-26 2026-12-27', people: 5},
  ],
  ['فندق في تطوان ليلة عيد الميلاد', {want: 'stay', place: 'تطوان'}],
  [
    'أنا وزوجتي وطفلان نريد غرفة في أصيلة غدا',
    {want: 'stay', place: 'أصيلة', nights: '2026-12-26 2026-12-27', people: 4, children: 2},
  ],
  [
    'سيارة أجرة من المطار إلى الفندق الساعة العاشرة ليلا',
    {want: 'ride', from: 'المطار', place: 'الفندق', at: '2026-12-25 22:00'},
  ],
  ['تاكسي إلى المستشفى حالا', {want: 'ride', place: 'المستشفى', at: 'now'}],
  [
    'أريد الذهاب إلى أكدال على الساعة 5 والنصف',
    {want: 'ride', place: 'أكدال', at: '2026-12-25 17:30'},
  ],
  [
    'تاكسي إلى المحطة يوم الاثنين في السادسة صباحا',
    {want: 'ride', place: 'المحطة', at: '2026-12-28 06:00'},
  ],
  ['رحلة إلى الجامعة بعد نصف ساعة', {want: 'ride', place: 'الجامعة', at: '2026-12-25 10:30'}],
  ['تاكسي إلى البيت في منتصف الليل', {want: 'ride', place: 'البيت', at: '2026-12-26 00:00'}],
  [
    'سيارة إلى المطار غدا في الثامنة إلا ربعا صباحا',
    {want: 'ride', place: 'المطار', at: '2026-12-26 07:45'},
  ],
  ['أنا حلاق في سلا', {kind: 'services', trade: 'barber', town: 'سلا'}],
  ['ميكانيكي سيارات', {kind: 'services', trade: 'mechanic'}],
  ['تنظيف المنازل في الرباط', {kind: 'services', trade: 'cleaner', town: 'الرباط'}],
  ['مقهى قرب البحر في أكادير', {kind: 'food', trade: 'cafe', town: 'أكادير'}],
  ['شقة للكراء في طنجة', {kind: 'stay', placeKind: 'apartment', town: 'طنجة'}],
  ['مخيم في الصحراء فيه 10 خيام', {kind: 'stay', placeKind: 'camp', rooms: 10}],
  ['رياض فيه 8 غرف منها جناحين', {kind: 'stay', placeKind: 'riad', rooms: 8}],
  ['رياض فيه 3 غرف و جناحان', {kind: 'stay', placeKind: 'riad', rooms: 5}],
  ['رياض فيه غرفتان وجناح', {kind: 'stay', placeKind: 'riad', rooms: 3}],
  ['رياض فيه 3 غرف و جناح', {kind: 'stay', placeKind: 'riad', rooms: 4}],
  ['رياض فيه 4 غرف في جناحين', {kind: 'stay', placeKind: 'riad', rooms: 4}],
  ['صيدلية', {kind: 'shop', trade: 'pharmacy'}],
  ['صباغ منازل', {kind: 'services', trade: 'painter'}],
  ['أبيع الزرابي في تازناخت', {kind: 'shop', trade: 'rug shop', town: 'تازناخت'}],
  ['محل لبيع الملابس', {kind: 'shop', trade: 'clothes shop'}],
  ['مدرب رياضي', {kind: 'services', trade: 'coach'}],
  ['خبيرة تجميل', {kind: 'services', trade: 'beauty salon'}],
  ['بيتزا وسندويشات في المحمدية', {kind: 'food', town: 'المحمدية'}],
  ['من هو ابن بطوطة', {want: undefined}],
  [
    'فندق في فاس لاثنين وطفل، ليس اليوم بل غدا',
    {want: 'stay', place: 'فاس', nights: '2026-12-26 2026-12-27', people: 3, children: 1},
  ],
  [
    'غرفة لشخص واحد قرب محطة القطار في طنجة غدا',
    {want: 'stay', place: 'طنجة', nights: '2026-12-26 2026-12-27', people: 1},
  ],
  ['محل جمال للملابس', {kind: 'shop', trade: 'clothes shop'}],
  ['أنا لست طباخا، أنا نجار', {kind: 'services', trade: 'carpenter'}],
  ['فندق في الرباط الاثنين أو الثلاثاء', {want: 'stay', nights: '2026-12-28 2026-12-29'}],
  ['فندق في أكادير نهاية أسبوع 9 يناير', {want: 'stay', nights: '2027-01-08 2027-01-10'}],
  [
    'تاكسي إلى المطار غدا، الطائرة في التاسعة صباحا',
    {want: 'ride', place: 'المطار', at: undefined},
  ],
  ['تاكسي إلى محطة القطار في التاسعة مساء', {want: 'ride', at: '2026-12-25 21:00'}],
  ['تاكسي إلى القطار على الساعة 8', {want: 'ride', at: '2026-12-25 20:00'}],
  ['تاكسي للمطار الساعة 6 الطائرة الساعة 9', {want: 'ride', at: '2026-12-25 18:00'}],
  [
    'تاكسي من مطار فاس إلى المدينة، الطائرة في التاسعة مساء',
    {want: 'ride', at: '2026-12-25 21:00'},
  ],
  ['تاكسي من البيت للمطار، الطائرة في التاسعة مساء', {want: 'ride', at: undefined}],
]

const MOROCCAN: Row[] = [
  [
    'بغيت أوطيل فالصويرة من 20 ل 23 يناير',
    {want: 'stay', place: 'الصويرة', nights: '2027-01-20 2027-01-23'},
  ],
  ['فين نبات فشفشاون غدا', {want: 'stay', place: 'شفشاون', nights: '2026-12-26 2026-12-27'}],
  [
    'بغيت بلاصة فمراكش الليلة لجوج د الناس',
    {want: 'stay', place: 'مراكش', nights: '2026-12-25 2026-12-26', people: 2},
  ],
  [
    'بغيت شي بيت نبات فيه ففاس هاد الويكاند',
    {want: 'stay', place: 'فاس', nights: '2026-12-25 2026-12-27'},
  ],
  [
    'bghit nbat f essaouira ghedda',
    {want: 'stay', place: 'essaouira', nights: '2026-12-26 2026-12-27'},
  ],
  ['bghit chi riad f marrakech l 3 d nas', {want: 'stay', place: 'marrakech', people: 3}],
  ['wach kayn chi otel f fes lyoum', {want: 'stay', place: 'fes', nights: '2026-12-25 2026-12-26'}],
  [
    'fin nbat f chefchaouen mn sebt l tnin',
    {want: 'stay', place: 'chefchaouen', nights: '2026-12-26 2026-12-28'},
  ],
  [
    'bghit otel f agadir mn 3 l 6 yanayer ana o mrati',
    {want: 'stay', place: 'agadir', nights: '2027-01-03 2027-01-06', people: 2},
  ],
  ['بغيت طاكسي للمطار غدا مع 8', {want: 'ride', place: 'المطار', at: '2026-12-26 08:00'}],
  ['طاكسي للمحطة فالخمسة ديال الصباح', {want: 'ride', place: 'المحطة', at: '2026-12-26 05:00'}],
  ['bghit taxi l gare daba', {want: 'ride', place: 'gare', at: 'now'}],
  [
    'khassni taxi l lmatar ghedda m3a 6 d sbah',
    {want: 'ride', place: 'lmatar', at: '2026-12-26 06:00'},
  ],
  [
    'taxi mn dar l agdal m3a 7 o noss',
    {want: 'ride', from: 'dar', place: 'agdal', at: '2026-12-25 19:30'},
  ],
  [
    'وصلني للدار البيضاء مع الوحدة ونص',
    {want: 'ride', place: 'الدار البيضاء', at: '2026-12-25 13:30'},
  ],
  ['أنا بلومبي فكازا', {kind: 'services', trade: 'plumber', town: 'كازا'}],
  ['عندي حانوت ديال الخضرة فسلا', {kind: 'shop', trade: 'greengrocer', town: 'سلا'}],
  ['كنصايب الحلوى فالدار', {kind: 'food', trade: 'pastry'}],
  ['كنبيع الحوايج', {kind: 'shop', trade: 'clothes shop'}],
  ['طريسيان فمكناس', {kind: 'services', trade: 'electrician', town: 'مكناس'}],
  ['ana plombier f casa', {kind: 'services', trade: 'plumber', town: 'casa'}],
  ['3ndi hanout d l3tria f fes', {kind: 'shop', trade: 'spice shop', town: 'fes'}],
  ['kanbi3 zitoun f marrakech', {kind: 'shop', town: 'marrakech'}],
  ['kan9ra drari sghar lmaths', {kind: 'services', trade: 'tutor'}],
  [
    'mecanicien f tanja smito Garage Atlas',
    {kind: 'services', trade: 'mechanic', town: 'tanja', name: 'Garage Atlas'},
  ],
  ['hallaq d rjal f sale', {kind: 'services', trade: 'barber', town: 'sale'}],
  ['نقاشة ديال الحنة', {kind: 'services', trade: 'henna'}],
  [
    'عندي دار ضيافة فيها 5 بيوت فمرزوكة',
    {kind: 'stay', placeKind: 'guesthouse', rooms: 5, town: 'مرزوكة'},
  ],
  ['snak f derb sultan kandir tacos', {kind: 'food', trade: 'snack'}],
  ['kenkhdem f sbagha d diyor', {kind: 'services', trade: 'painter'}],
  ['أوطيل فالرباط غدا وبعد غدا', {want: 'stay', place: 'الرباط', nights: '2026-12-26 2026-12-28'}],
  [
    'kan9lb 3la otel f rabat ghda l jouj',
    {want: 'stay', place: 'rabat', nights: '2026-12-26 2026-12-27', people: 2},
  ],
  ['بغيت شي فندق فأكادير سيمانة', {want: 'stay', place: 'أكادير'}],
  [
    'كاين شي رياض فمراكش ليلة راس العام؟ حنا ربعة',
    {want: 'stay', place: 'مراكش', nights: '2026-12-31 2027-01-01', people: 4},
  ],
  [
    'بغيت نبات فطنجة من السبت للتنين',
    {want: 'stay', place: 'طنجة', nights: '2026-12-26 2026-12-28'},
  ],
  ['بغينا أوطيل ففاس أنا ومراتي وجوج دراري', {want: 'stay', place: 'فاس', people: 4, children: 2}],
  [
    'wach kayna chi chambre f tanja ghedda l 2 d nas',
    {want: 'stay', place: 'tanja', nights: '2026-12-26 2026-12-27', people: 2},
  ],
  [
    'bghit otel f swira mn 20 tal 23 yanayer',
    {want: 'stay', place: 'swira', nights: '2027-01-20 2027-01-23'},
  ],
  [
    'bghina nbato f merzouga 2 lyali, 7na 5',
    {want: 'stay', place: 'merzouga', nights: '2026-12-25 2026-12-27', people: 5},
  ],
  [
    'khassni chi blasa fin nbat f agadir lyoum',
    {want: 'stay', place: 'agadir', nights: '2026-12-25 2026-12-26'},
  ],
  [
    'bghit riad f kech l weekend jay',
    {want: 'stay', place: 'kech', nights: '2027-01-01 2027-01-03'},
  ],
  [
    'chi auberge f imsouane l jem3a',
    {want: 'stay', place: 'imsouane', nights: '2026-12-25 2026-12-26'},
  ],
  [
    'بغيت طاكسي من الدار للمطار مع الستة د الصباح غدا',
    {want: 'ride', from: 'الدار', place: 'المطار', at: '2026-12-26 06:00'},
  ],
  ['طاكسي لحي الرياض دابا', {want: 'ride', place: 'حي الرياض', at: 'now'}],
  ['بغيت نمشي للمحطة من هنا لنص ساعة', {want: 'ride', place: 'المحطة', at: '2026-12-25 10:30'}],
  ['taxi l agdal m3a 8 ql rb3 d l3chiya', {want: 'ride', place: 'agdal', at: '2026-12-25 19:45'}],
  ['bghit taxi l tanja tnin m3a 9', {want: 'ride', place: 'tanja', at: '2026-12-28 09:00'}],
  ['taxi l sbitar f 10 d9aye9', {want: 'ride', place: 'sbitar', at: '2026-12-25 10:10'}],
  ['أنا صباغ ديال الديور', {kind: 'services', trade: 'painter'}],
  ['كنصلح التلفونات فدرب غلف', {kind: 'services', trade: 'phone repair'}],
  ['كنطيب الماكلة فالدار', {kind: 'food', trade: 'home cook'}],
  [
    'عندي سناك فالقنيطرة سميتو البركة',
    {kind: 'food', trade: 'snack', name: 'البركة', town: 'القنيطرة'},
  ],
  ['مول الحانوت', {kind: 'shop', trade: 'grocery'}],
  ['كنكري برطمة فأكادير', {kind: 'stay', placeKind: 'apartment', town: 'أكادير'}],
  ['خياطة ديال القفاطن', {kind: 'services', trade: 'tailor'}],
  ['ana najjar f fes', {kind: 'services', trade: 'carpenter', town: 'fes'}],
  ['kwafoura f casa', {kind: 'services', trade: 'hairdresser', town: 'casa'}],
  [
    '3ndi dar diafa f chaouen fiha 4 byout',
    {kind: 'stay', placeKind: 'guesthouse', rooms: 4, town: 'chaouen'},
  ],
  ['kanbi3 l7wayj', {kind: 'shop', trade: 'clothes shop'}],
  ['neggafa f rbat', {kind: 'services', trade: 'neggafa', town: 'rbat'}],
  ['9ahwa f sale', {kind: 'food', trade: 'cafe', town: 'sale'}],
  ['kankhdem jardinier', {kind: 'services', trade: 'gardener'}],
  ['wach 3ndkom chi khobz', {want: undefined}],
  ['بغيت شامبر لجوج فطنجة', {want: 'stay', place: 'طنجة', people: 2}],
  ['kan9eleb 3la otel f agadir', {want: 'stay', place: 'agadir'}],
  [
    'bghina riad f fes l 6 dnas lila dyal ras l3am',
    {want: 'stay', place: 'fes', nights: '2026-12-31 2027-01-01', people: 6},
  ],
  [
    'otel f fes ghedda l jouj w drri sghir',
    {want: 'stay', place: 'fes', nights: '2026-12-26 2026-12-27', people: 3, children: 1},
  ],
  [
    'بغيت نكري برطمة فطنجة سيمانة من نهار الحد',
    {want: 'stay', place: 'طنجة', nights: '2026-12-27 2027-01-03'},
  ],
  ['أنا ماشي طاكسي أنا بلومبي', {kind: 'services', trade: 'plumber'}],
  ['3endi pizzeria f temara', {kind: 'food', trade: 'pizzeria', town: 'temara'}],
  ['bghit otel f fes jem3a ou sebt', {want: 'stay', nights: '2026-12-25 2026-12-27'}],
]

const clock = (iso: string) => {
  const time = new Date(iso)
  const two = (value: number) => String(value).padStart(2, '0')
  return `${localDateKey(time)} ${two(time.getHours())}:${two(time.getMinutes())}`
}

function heard(sentence: string, said: Said): Said {
  if (said.want === 'ride') {
    const {way, at} = hearRide(sentence, NOW)
    return {
      want: 'ride',
      place: way.to?.value,
      from: way.from?.value,
      at: at?.value.iso ? clock(at.value.iso) : at && 'now',
    }
  }
  const {isStay, place} = stayWish(sentence, NOW)
  if ('want' in said) {
    const {nights, people, isWhenOpen} = hearStay(sentence, NOW)
    return {
      want: isStay ? 'stay' : undefined,
      place: place?.value,
      nights: nights && `${nights.value.from} ${nights.value.to}`,
      when: isWhenOpen ? 'open' : undefined,
      people: people?.value.guests,
      children: people?.value.children,
    }
  }
  const {trade, rooms, places} = hearBusiness(sentence)
  const {kind, placeKind, name} = trade?.value ?? {}
  return {
    kind: kind ?? kindFromWords(sentence) ?? undefined,
    placeKind,
    trade: name,
    rooms: rooms?.value,
    town: places.find(({value}) => value === said.town)?.value,
    name: nameIn(sentence),
  }
}

test.each([...ENGLISH, ...FRENCH, ...ARABIC, ...MOROCCAN])('%s', (sentence, said) => {
  const all = heard(sentence, said)
  const asked = Object.keys(said).map(key => [key, all[key as keyof Said]])
  expect(Object.fromEntries(asked)).toEqual(said)
})

test('each trade begins with what its kind of business can begin with', () => {
  const wrong = TRADES.filter(
    ({kind, playbook}) => playbook && !KIND_PLAYBOOKS[kind].includes(playbook),
  )
  expect(wrong).toEqual([])
})
