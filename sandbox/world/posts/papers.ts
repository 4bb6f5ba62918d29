/*
 * Describes newspapers as people of the sandbox and turns a table of news into posts that each
 * carry a link. A row of the table belongs to a paper only through its `by`, a plain string that
 * must equal the paper's `name`. The posts are made once, when the module loads, and keep their
 * age as hours before now.
 */
import type {Person} from '../people'
import type {Draft} from './draft'

/**
 * Papers differ in name and text alone. With no handle or account part, they get the defaults of
 * accountFor.
 */
const paper = (name: string, displayName: string, about: string): Person => ({
  name,
  displayName,
  about,
  town: '',
  host: 'own',
  banner: 'paper',
  shop: true,
})

/** Newspapers: two for each language. Nobody has to follow them to read the news. */
export const PAPERS: Person[] = [
  paper('harbourdaily', 'Harbour Daily', 'What happened, and what the ferry thinks of it.'),
  paper('compasspost', 'Compass Post', 'News in four directions.'),
  paper('lequai', 'Le Quai', 'Le journal qui arrive avec la marée.'),
  paper('laboussole', 'La Boussole', 'Quatre pages, quatre vents.'),
  paper('alqandil', 'القنديل', 'أخبار تُقرأ على ضوء واحد.'),
  paper('almidad', 'المداد', 'صحيفة يومية، ما دام الحبر يكفي.'),
]

/**
 * `ago` counts hours, as in Draft; `picture` may be left out.
 */
type News = [by: string, ago: number, title: string, description: string, picture?: string]

/**
 * Grouped by language, not sorted by age. Add rows at the end: a row put in between changes the
 * link of every row after it.
 */
const NEWS: News[] = [
  [
    'harbourdaily',
    1.1,
    'Old lighthouse in Rabat shines again after forty years',
    'The lamp was found in a school, where it had been a globe.',
    'harbour night',
  ],
  [
    'compasspost',
    1.6,
    'Rabat’s old lighthouse shines again',
    'Fishermen say that they will keep using the bakery’s sign.',
    'harbour dusk',
  ],
  [
    'harbourdaily',
    5,
    'Night train to Oujda gets a reading carriage',
    'No telephones, and a lamp for every seat.',
  ],
  [
    'compasspost',
    9,
    'Rain returns to the Atlas, two weeks early',
    'Farmers are pleased. Wedding planners are not.',
    'mountains dawn',
  ],
  [
    'lequai',
    1.4,
    'Le vieux phare de Rabat se rallume',
    'Sa lampe servait de mappemonde dans une école.',
    'harbour night',
  ],
  [
    'laboussole',
    3.2,
    'Essaouira plante mille arbres contre le vent',
    'Le vent n’a pas souhaité répondre à nos questions.',
    'market',
  ],
  [
    'lequai',
    7.5,
    'Les bibliothèques de quartier ouvriront la nuit',
    'Café offert à qui finit son chapitre.',
  ],
  [
    'alqandil',
    1.8,
    'منارة الرباط القديمة تضيء من جديد',
    'وُجد مصباحها في مدرسة، وكان يُستعمل كرةً أرضية.',
    'harbour night',
  ],
  [
    'almidad',
    4.4,
    'قطار ليلي جديد بين فاس ومراكش',
    'الرحلة ست ساعات، والشاي فيها مرتان.',
    'mountains dusk',
  ],
  ['alqandil', 11, 'مكتبات الأحياء تفتح أبوابها ليلًا', 'القهوة لمن ينهي فصلًا كاملًا.'],
]

/**
 * The number in the link counts rows across all papers, which keeps it unique but leaves gaps for
 * a single paper: the two rows of 'lequai' stand fifth and seventh, so they end in news/5 and
 * news/7.
 */
export const HEADLINES: Draft[] = NEWS.map(([by, ago, title, description, picture], index) => ({
  by,
  ago,
  text: title,
  link: {uri: `https://${by}.example/news/${index + 1}`, title, description, picture},
}))
