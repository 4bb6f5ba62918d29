import type {Shop} from '../draft'

/** Shops whose money takes other ways: one is paid by the card processor, one asks for another currency. */
export const ABROAD: Shop[] = [
  {
    by: 'lea',
    storeName: 'Atelier Martin',
    storeDescription: 'Théières qui réfléchissent, et quelques-unes qui versent. Cuites à Lyon.',
    city: 'Lyon',
    address: '12 rue Longue, Lyon',
    sign: 'teapot',
    country: 'FR',
    defaultCurrency: 'EUR',
    returnPolicy: '14_days',
    stripeAccountId: 'acct_lea',
    stripeOnboardingComplete: true,
    goods: [
      {
        id: 'thinking-teapot',
        title: 'Théière qui réfléchit',
        text: 'Elle finit par verser. Laissez-lui le temps d’être sûre.',
        price: 68,
        currency: 'EUR',
        category: 'clay',
        pictures: [['teapot sand', 'wide']],
        stock: 3,
        days: 47,
        sold: 2,
      },
    ],
  },
  {
    by: 'hafsa',
    storeName: 'Hafsa, south for the summer',
    storeDescription: 'Baskets from across the border. Priced where they are woven.',
    city: 'Nouadhibou',
    address: 'Rue du Port 3, Nouadhibou',
    sign: 'basket',
    country: 'MR',
    defaultCurrency: 'MRU',
    returnPolicy: '7_days',
    goods: [
      {
        id: 'oyster-basket',
        title: 'Oyster basket, dry again',
        text: 'It carried oysters for a year. It has earned bread, or letters.',
        price: 1400,
        currency: 'MRU',
        category: 'baskets',
        pictures: [['basket', 'square']],
        stock: 6,
        days: 52,
        sold: 4,
      },
    ],
  },
]
