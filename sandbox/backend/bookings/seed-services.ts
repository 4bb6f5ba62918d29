import type {Picture} from '../../world/market/draft'
import type {Service} from './rows'

export type Offer = Partial<Omit<Service, 'images' | 'post_uri'>> & {
  by: string
  id: string
  title: string
  pictures: Picture[]
  /** The name of the post that announces it. */
  post?: string
  /** Who, or which rooms, it can be had with. */
  resources?: {id: string; name: string; kind?: string; staff?: string; color?: string}[]
}

const stay = (
  by: string,
  id: string,
  town: string,
  price: number,
  more: Omit<Offer, 'by' | 'id'>,
) =>
  ({
    ...{by, id, price, seller_city: town, booking_unit: 'night', duration_minutes: 1440},
    ...{check_in_time: '15:00:00', check_out_time: '11:00:00', capacity: 2, category_id: 'stay'},
    ...{
      cancellation_window_hours: 72,
      resources: [{id: `${id}-room`, name: more.title, kind: 'room'}],
    },
    ...more,
  }) satisfies Offer as Offer

export const OFFERS: Offer[] = [
  {
    by: 'karim',
    id: 'surf-lesson',
    title: 'Surf lesson for first-timers',
    description:
      'Two hours in the bay of Essaouira, where the waves are as patient as I am. Board, suit and tea are included.\n\nYou should be able to swim. Everything else we learn in the water.',
    pictures: [['sea noon', 'wide'], 'sea dawn', 'harbour noon'],
    post: 'first-wave',
    price: 350,
    duration_minutes: 120,
    buffer_after_minutes: 30,
    capacity: 6,
    allows_resource_preference: true,
    resource_selection: 'customer_choice',
    location_note: 'At the blue hut, south end of the beach',
    seller_city: 'Essaouira',
    category_id: 'sport',
    resources: [
      {id: 'karim-teaches', name: 'Karim', staff: 'karim', color: '#2563EB'},
      {id: 'houda-teaches', name: 'Houda', staff: 'houda', color: '#DB2777'},
    ],
  },
  {
    by: 'karim',
    id: 'board-hire',
    title: 'A board for the day',
    description: 'For those who have fallen often enough to want to do it alone.',
    pictures: ['sea dusk'],
    price: 180,
    booking_unit: 'day',
    duration_minutes: 480,
    location_note: 'At the blue hut, south end of the beach',
    seller_city: 'Essaouira',
    category_id: 'sport',
    resources: [1, 2, 3].map(number => ({
      ...{id: `board-${number}`, name: `Board ${number}`, kind: 'equipment'},
    })),
  },
  {
    by: 'amina',
    id: 'wheel',
    title: 'An afternoon at the wheel',
    description:
      'You throw, I catch. Two hours, as much clay as you like, and one bowl that I fire and glaze for you. It is ready after three weeks.',
    pictures: [['bowl sand', 'wide'], 'bowl olive', 'room noon'],
    post: 'workshop',
    price: 350,
    duration_minutes: 120,
    buffer_after_minutes: 30,
    capacity: 2,
    confirmation_mode: 'manual',
    location_note: 'Avenue Laalou 3, the green gate',
    seller_city: 'Rabat',
    category_id: 'crafts',
  },
  {
    by: 'amina',
    id: 'glazing',
    title: 'Glaze your own tea bowl',
    description: 'Not open yet: I am still choosing the blues.',
    pictures: ['bowl blue'],
    price: 150,
    status: 'draft',
    seller_city: 'Rabat',
    category_id: 'crafts',
  },
  {
    by: 'youssef',
    id: 'sardine-evening',
    title: 'Six ways to a sardine',
    description:
      'We buy them at the harbour, we clean them, we cook them, we eat them. In this order.',
    pictures: [['sardines', 'wide'], 'kitchen'],
    price: 350,
    duration_minutes: 180,
    capacity: 4,
    confirmation_mode: 'manual',
    location_note: 'The kitchen of Dar Naji, back door',
    seller_city: 'Rabat',
    category_id: 'food',
  },
  {
    by: 'soukaina',
    id: 'pastry-class',
    title: 'Cornes de gazelle, de la pâte à la boîte',
    description:
      'Trois heures, douze cornes par personne, et le droit à l’erreur. Les erreurs se mangent sur place.',
    pictures: [['pastry', 'wide'], 'msemen', 'tea'],
    price: 420,
    duration_minutes: 180,
    capacity: 5,
    payment_mode: 'full',
    location_note: 'Rue Dar Smen 8, Meknès',
    seller_city: 'Meknès',
    category_id: 'food',
  },
  {
    by: 'sami',
    id: 'murals',
    title: 'A mural on your wall',
    description:
      'Send me the wall: its size, its height, and what it looks at all day. I answer with a price and a first idea.',
    pictures: [['roofs noon', 'wide'], 'roofs dusk', 'door'],
    price: null,
    quotes_enabled: true,
    accepts_quotes: true,
    duration_minutes: 240,
    service_mode: 'at_customer',
    service_area_km: 50,
    travel_buffer_minutes: 60,
    seller_city: 'Asilah',
    category_id: 'art',
  },
  {
    by: 'rachid',
    id: 'desert-tour',
    title: 'Into the dunes, and back',
    description:
      'Two camels a person, one to ride and one to complain to. Nights under wool and stars. We leave at nine.',
    pictures: [['dunes dawn', 'wide'], 'dunes dusk', 'night desert'],
    price: 900,
    booking_unit: 'day',
    duration_minutes: 540,
    capacity: 6,
    payment_mode: 'deposit',
    deposit_type: 'percent',
    deposit_value: 20,
    cancellation_window_hours: 48,
    intake_fields: ['meeting_spot'],
    location_note: 'The last lamp of Merzouga',
    seller_city: 'Merzouga',
    category_id: 'tours',
    check_in_time: '09:00:00',
    check_out_time: '18:00:00',
    resources: [{id: 'rachid-guides', name: 'Rachid', staff: 'rachid'}],
  },
  {
    by: 'ilyas',
    id: 'oud-lesson',
    title: 'درس في العود عبر الهاتف',
    description:
      'خمس وأربعون دقيقة، وأذن صبورة على الطرف الآخر. للمبتدئين ولمن نسوا ما تعلموه.\n\nيكفي عود وهاتف، والجيران يتعودون.',
    pictures: [['lute', 'wide'], 'night'],
    price: 120,
    duration_minutes: 45,
    buffer_after_minutes: 15,
    service_mode: 'phone',
    payment_mode: 'card_hold',
    no_show_fee_cents: 6000,
    cancellation_window_hours: 12,
    seller_city: 'وجدة',
    category_id: 'music',
  },
  stay('riad', 'olive-room', 'Marrakech', 780, {
    title: 'The olive room',
    description:
      'On the ground floor, with the door to the courtyard and its tree. Breakfast on the roof until you are done.',
    pictures: [['room noon', 'wide'], 'garden', 'door'],
    details: {
      ...{kind: 'room', bedrooms: 1, beds: 1, baths: 1, superhost: true},
      ...{amenities: ['wifi', 'air conditioning', 'terrace'], house_rules: 'Feed the cat once.'},
    },
    location_note: 'Derb Zitoun 110, Marrakech',
  }),
  stay('riad', 'roof-room', 'Marrakech', 980, {
    title: 'The roof room',
    description: 'Thirty-one steps up, and all the storks of the medina at eye level.',
    pictures: [['roofs dusk', 'wide'], 'room dusk', 'roofs noon'],
    capacity: 3,
    details: {
      ...{kind: 'room', bedrooms: 1, beds: 2, baths: 1, superhost: true},
      amenities: ['wifi', 'air conditioning', 'terrace', 'view'],
    },
    location_note: 'Derb Zitoun 110, Marrakech',
  }),
  stay('riad', 'family-room', 'Marrakech', 1450, {
    title: 'The long room, for families',
    description: 'Two doors, four beds and thick walls. The walls are for the neighbours.',
    pictures: [['room dawn', 'wide'], 'garden noon'],
    capacity: 5,
    payment_mode: 'deposit',
    deposit_type: 'percent',
    deposit_value: 30,
    non_refundable_deposit: true,
    details: {
      ...{kind: 'room', bedrooms: 2, beds: 4, baths: 2, superhost: true},
      amenities: ['wifi', 'air conditioning', 'washer', 'pool'],
    },
    location_note: 'Derb Zitoun 110, Marrakech',
  }),
  stay('houda', 'wind-studio', 'Essaouira', 520, {
    title: 'A studio over the gallery',
    description: 'The paintings sleep downstairs. The wind doesn’t.',
    pictures: [['room noon', 'wide'], 'sea noon'],
    details: {
      kind: 'studio',
      whole: true,
      beds: 1,
      baths: 1,
      amenities: ['wifi', 'kitchen', 'view'],
    },
    location_note: 'Rue du Vent 5, Essaouira',
  }),
  stay('salma', 'weavers-house', 'Fès', 640, {
    title: 'La maison des tisserandes',
    description:
      'Une chambre, un métier à tisser et le droit d’essayer. Le tapis du lit est de nous.',
    pictures: [['room dusk', 'wide'], 'rug', 'roofs'],
    capacity: 4,
    details: {kind: 'house', whole: true, bedrooms: 2, beds: 3, baths: 1, amenities: ['kitchen']},
    location_note: 'Talaa Kebira 61, Fès',
  }),
  stay('omar', 'book-room', 'Tanger', 390, {
    title: 'The room behind the books',
    description: 'A bed, a lamp, and four thousand reasons to stay awake.',
    pictures: [['harbour dusk', 'wide'], 'room'],
    details: {kind: 'room', beds: 1, baths: 1, amenities: ['wifi']},
    location_note: 'Rue du Port 22, Tanger',
  }),
  stay('fatima', 'argan-house', 'Agadir', 450, {
    title: 'بيت بين أشجار الأركان',
    description: 'غرفتان وفناء وفطور بزيت من أشجارنا. الماعز تصعد الشجر، فلا تتعجبوا.',
    pictures: [['hills noon', 'wide'], 'garden'],
    capacity: 4,
    details: {kind: 'house', whole: true, bedrooms: 2, beds: 3, amenities: ['parking', 'kitchen']},
    location_note: 'طريق إمسوان، أكادير',
  }),
]

/** Who said what after a visit: stars, words, and the seller's answer. */
export const SAID: [service: string, by: string, rating: number, body: string, reply?: string][] = [
  ['surf-lesson', 'nadia', 5, 'I fell politely, as promised.', 'Seventeen times. I counted.'],
  ['surf-lesson', 'tom', 4, 'Cold water, warm tea, patient man.'],
  ['surf-lesson', 'khadija', 5, 'وقفت أربع ثوان كاملة. البحر شاهد.'],
  [
    'wheel',
    'lea',
    5,
    'Mon bol penche un peu. Moi aussi, après deux heures.',
    'Il penche vers toi.',
  ],
  ['pastry-class', 'leila', 5, 'Les erreurs étaient délicieuses.'],
  ['desert-tour', 'ines', 5, 'No map. No regrets.'],
  ['oud-lesson', 'hafsa', 4, 'الأستاذ صبور، والعود أقل صبرًا.', 'العود يحتاج إلى أسبوع آخر.'],
  ['olive-room', 'jonas', 5, 'Quiet, cool, and the tree says hello.'],
  ['olive-room', 'clara', 4, 'The cat was fed more than once.', 'We know. She told us.'],
  ['roof-room', 'meryem', 5, 'Les cigognes se lèvent tôt.'],
  ['wind-studio', 'yara', 4, 'نمت على صوت الريح والبحر.'],
  ['weavers-house', 'hugo', 5, 'J’ai tissé deux centimètres. Ils sont encadrés.'],
]
