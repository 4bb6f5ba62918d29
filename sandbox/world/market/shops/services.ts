import type {Shop} from '../draft'

/** Who sells their time and no things has a shop with a name, too. */
export const SERVICES: Shop[] = [
  {
    by: 'karim',
    storeName: 'The blue hut',
    storeDescription: 'Boards, lessons, and a towel for whoever forgot theirs.',
    city: 'Taghazout',
    sign: 'sea dawn',
    goods: [],
  },
  {
    by: 'soukaina',
    storeName: 'La table de Soukaina',
    storeDescription: 'On apprend en pétrissant. On repart avec la boîte.',
    city: 'Meknès',
    sign: 'basket',
    goods: [],
  },
  {
    by: 'sami',
    storeName: 'Walls by Sami',
    storeDescription: 'Your wall, my ladder, and a week of dry weather.',
    city: 'Casablanca',
    sign: 'city',
    goods: [],
  },
  {
    by: 'rachid',
    storeName: 'The last lamp',
    storeDescription: 'Into the dunes and back, with tea in between.',
    city: 'Merzouga',
    sign: 'dunes dusk',
    goods: [],
  },
  {
    by: 'ilyas',
    storeName: 'دروس إلياس',
    storeDescription: 'عودٌ واحد يكفي، والصبر عليّ.',
    city: 'فاس',
    sign: 'door green',
    goods: [],
  },
]
