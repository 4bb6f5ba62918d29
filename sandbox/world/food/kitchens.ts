import type {Person} from '../people'

/** How the seeded kitchens are written down. */

/** What it adds in dirhams, 0 without. */
type Option = string | [name: string, adds: number] | [name: string, adds: number, left: false]

/** Required ones have a least number of picks; 0 is any number at most. */
type Group = [name: string, min: number, max: number, options: Option[]]

export type Dish = {
  title: string
  text?: string
  price: number
  picture?: string
  groups?: Group[]
  isOut?: boolean
}

export type KitchenDraft = {
  by: string
  /** North and east of the middle of Rabat, in kilometres. */
  at: [north: number, east: number]
  address: string
  /** The latest first. */
  reviews?: [by: string, rating: number, text?: string][]
  minutes: number
  /** Without one it delivers nothing. */
  delivery?: {fee?: number; minimum?: number; radius: number}
  pickup?: boolean
  ahead?: boolean
  tips?: number[]
  isClosed?: boolean
  hasNoLogo?: boolean
  sign: string
  menu: [section: string, dishes: Dish[]][]
  /** Written down, and on no menu yet. */
  loose?: Dish[]
}

const kitchen = (name: string, displayName: string, town: string, about: string): Person => ({
  name,
  displayName,
  about,
  town,
  host: 'own',
  banner: 'kitchen',
  shop: true,
})

/** Those that are there for their food alone. Nobody has to follow them to eat. */
export const COOKS: Person[] = [
  kitchen('lallazohra', 'Lalla Zohra', 'Rabat', 'Couscous le vendredi, tajines le reste du temps.'),
  kitchen('bocadillos', 'Bocadillos Océan', 'Rabat', 'Fourteen things fit into one loaf.'),
  kitchen('fournuit', 'Le Four de Nuit', 'Rabat', 'Du pain chaud de minuit à l’aube.'),
  kitchen('msemenbar', 'Msemen Corner', 'Rabat', 'Folded by hand, eaten standing.'),
  kitchen('baytbahja', 'بيت البهجة', 'الرباط', 'أكل البيت لمن هو بعيد عن بيته.'),
  kitchen('lamarsa', 'La Marsa', 'Témara', 'A grill by the beach, one bay too far.'),
  kitchen('petitjardin', 'Petit Jardin', 'Rabat', 'Légumes du matin, assiettes de midi.'),
  kitchen('deuxrives', 'Les Deux Rives', 'Salé', 'Across the river, with a view of where you are.'),
]

const BREAD: Group = ['Bread', 1, 1, ['Khobz', 'Baguette', ['Gluten-free', 6]]]

const LOAF: Group = [
  'What goes in',
  2,
  5,
  [
    'Tuna',
    'Olives',
    'Tomato',
    'Onion',
    'Harissa',
    'Rice',
    'Potato',
    'Cucumber',
    ...([
      ['Egg', 3],
      ['Cheese', 4],
      ['Avocado', 9],
      ['Merguez', 12],
      ['Grilled peppers', 5],
      ['Shrimps', 15],
    ] as Option[]),
  ],
]

export const KITCHENS: KitchenDraft[] = [
  {
    by: 'darnaji',
    at: [0.6, 0.4],
    address: 'Quai du Vieux Port 2, Rabat',
    reviews: [
      ['amina', 5, 'The sardines were swimming this morning. I asked.'],
      ['hugo', 5],
      ['leila', 5, 'Même le citron est bon.'],
      ['karim', 4, 'Ten minutes late, and still hot.'],
    ],
    minutes: 30,
    delivery: {fee: 12, minimum: 60, radius: 5},
    ahead: true,
    tips: [5, 10, 20],
    sign: 'harbour',
    loose: [{title: 'Squid ink couscous', price: 95, text: 'Still being argued about.'}],
    menu: [
      [
        'From the boat',
        [
          {
            title: 'Grilled sardines',
            price: 45,
            picture: 'sardines',
            text: 'Six of them, over charcoal, with chermoula and a lemon that had other plans.',
            groups: [
              ['Size', 1, 1, ['Six', ['Ten', 20], ['The whole catch', 55]]],
              [
                'With it',
                0,
                2,
                [['Extra chermoula', 5], 'Lemon', ['Bread', 3], ['Olives', 6, false]],
              ],
            ],
          },
          {
            title: 'Fish tagine of the day',
            price: 85,
            picture: 'tagine',
            text: 'Whatever the sea said yes to, with potatoes, peppers and preserved lemon.',
            groups: [['How hot', 1, 1, ['Mild', 'As Youssef likes it', 'Are you sure?']]],
          },
          {
            title: 'Fried squid',
            price: 70,
            text: 'Light as gossip.',
            groups: [BREAD],
          },
          {title: 'Shrimps pil pil', price: 78, picture: 'soup', text: 'Garlic, oil, courage.'},
          {title: 'Oysters from Dakhla, a dozen', price: 140, isOut: true, text: 'Back on Friday.'},
        ],
      ],
      [
        'Soups and salads',
        [
          {title: 'Harira', price: 18, picture: 'soup', text: 'With dates and a spoon of wood.'},
          {title: 'Fish soup', price: 35, text: 'The cook’s mother checks it on Tuesdays.'},
          {title: 'Zaalouk', price: 22, text: 'Aubergines that took their time.'},
        ],
      ],
      [
        'Sweet',
        [
          {title: 'Oranges with cinnamon', price: 20, picture: 'oranges'},
          {title: 'Gazelle horns, four', price: 28, picture: 'pastry'},
        ],
      ],
      [
        'To drink',
        [
          {
            title: 'Mint tea',
            price: 12,
            picture: 'tea',
            groups: [['Sugar', 1, 1, ['Plenty', 'Some', 'None, doctor’s orders']]],
          },
          {title: 'Lemonade with ginger', price: 16},
          {title: 'Still water', price: 8},
        ],
      ],
    ],
  },
  {
    by: 'lallazohra',
    at: [-0.8, 0.3],
    address: 'Rue Souika 41, Rabat',
    reviews: [
      ['salma', 5, 'Le vendredi, on ne discute pas : couscous.'],
      ['nadia', 5],
      ['tom', 4, 'Enough for two, and I was alone.'],
    ],
    minutes: 45,
    delivery: {fee: 10, minimum: 120, radius: 6},
    sign: 'spices',
    menu: [
      [
        'Tajines',
        [
          {title: 'Tajine poulet citron', price: 68, picture: 'tagine', text: 'Olives comprises.'},
          {title: 'Tajine kefta aux œufs', price: 62, picture: 'tagine'},
          {
            title: 'Couscous aux sept légumes',
            price: 75,
            text: 'Le vendredi, et les autres jours.',
          },
        ],
      ],
      ['Desserts', [{title: 'Cornes de gazelle', price: 30, picture: 'pastry'}]],
    ],
  },
  {
    by: 'bocadillos',
    at: [0.2, -1.1],
    address: 'Avenue Al Kifah 8, Rabat',
    reviews: [
      ['omar', 5, 'Five fillings. I regret nothing.'],
      ['lea', 4],
      ['karim', 4, 'Falls apart, as it should.'],
    ],
    minutes: 20,
    delivery: {fee: 8, radius: 4},
    sign: 'basket',
    menu: [
      [
        'Sandwiches',
        [
          {
            title: 'The loaf, your way',
            price: 24,
            picture: 'bread',
            groups: [BREAD, LOAF],
            text: 'Two fillings at least. Five at most, for the sake of the loaf.',
          },
          {title: 'Tuna and egg', price: 22, picture: 'focaccia'},
        ],
      ],
      ['To drink', [{title: 'Orange juice', price: 14, picture: 'oranges'}]],
    ],
  },
  {
    by: 'fournuit',
    at: [-0.3, -0.4],
    address: 'Rue Patrice Lumumba 5, Rabat',
    reviews: [
      ['leila', 5, 'À trois heures du matin, c’est un service public.'],
      ['youssef', 5],
    ],
    minutes: 25,
    delivery: {fee: 10, radius: 5},
    isClosed: true,
    sign: 'lamp',
    menu: [
      [
        'Du four',
        [
          {title: 'Pain de minuit', price: 6, picture: 'bread'},
          {title: 'Fougasse aux olives', price: 18, picture: 'focaccia'},
        ],
      ],
    ],
  },
  {
    by: 'msemenbar',
    at: [0.1, 0.2],
    address: 'Place du Puits 3, Rabat',
    reviews: [
      ['amina', 5, 'With honey, and no plate.'],
      ['tom', 4],
    ],
    minutes: 10,
    sign: 'market',
    menu: [
      [
        'Msemen',
        [
          {title: 'Msemen with honey', price: 9, picture: 'msemen'},
          {title: 'Msemen with cheese', price: 12, picture: 'msemen'},
        ],
      ],
      ['To drink', [{title: 'Mint tea', price: 10, picture: 'tea'}]],
    ],
  },
  {
    by: 'baytbahja',
    at: [-1.4, 1.2],
    address: 'زنقة القناصل 22، الرباط',
    reviews: [
      ['fatima', 5, 'طعم بيت أمي، وأنا بعيدة عنه.'],
      ['salma', 5],
      ['omar', 4],
    ],
    minutes: 40,
    delivery: {radius: 7},
    tips: [5, 10],
    sign: 'garden',
    menu: [
      [
        'أطباق اليوم',
        [
          {
            title: 'طاجين اللحم بالبرقوق',
            price: 80,
            picture: 'tagine',
            text: 'لحم على نار هادئة، وبرقوق، ولوز محمّص.',
            groups: [['الحجم', 1, 1, ['لشخص', ['لشخصين', 65]]]],
          },
          {title: 'رفيسة', price: 70, text: 'دجاج وعدس وحلبة فوق المسمن.'},
          {title: 'حريرة', price: 15, picture: 'soup'},
        ],
      ],
      ['حلويات', [{title: 'كعب الغزال', price: 25, picture: 'pastry'}]],
    ],
  },
  {
    by: 'lamarsa',
    at: [-5.2, -3.6],
    address: 'Plage de Témara',
    reviews: [
      ['karim', 5, 'Sand in my shoes, sea bass on my plate.'],
      ['nadia', 4],
    ],
    minutes: 35,
    delivery: {fee: 15, radius: 5},
    sign: 'sea',
    menu: [['Grill', [{title: 'Sea bass', price: 110, picture: 'sardines'}]]],
  },
  {
    by: 'petitjardin',
    at: [-1.9, -0.9],
    address: 'Rue Oued Ziz 12, Rabat',
    minutes: 30,
    delivery: {fee: 9, radius: 5},
    hasNoLogo: true,
    sign: 'garden',
    menu: [
      [
        'Assiettes',
        [
          {title: 'Salade marocaine', price: 28},
          {title: 'Soupe de légumes', price: 26, picture: 'soup'},
        ],
      ],
    ],
  },
  {
    by: 'deuxrives',
    at: [2.4, 1.4],
    address: 'Marina de Salé, quai 4',
    reviews: [
      ['hugo', 4, 'La vue compte pour une étoile.'],
      ['lea', 4],
      ['amina', 5],
    ],
    minutes: 40,
    delivery: {fee: 14, radius: 6},
    sign: 'harbour',
    menu: [
      [
        'Plats',
        [
          {title: 'Pastilla au poisson', price: 65, picture: 'pastry'},
          {title: 'Brochettes de lotte', price: 88},
        ],
      ],
    ],
  },
]
