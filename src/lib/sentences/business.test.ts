import {expect, test} from 'vitest'
import {hearBusiness} from './business'

test.each([
  // what is made to be eaten is food, without a word for the trade
  ['wedding cakes', 'food'],
  ['birthday cakes and cookies in Rabat', 'food'],
  ['homemade bread', 'food'],
  ['I make pastilla for weddings', 'food'],
  ['gâteaux de mariage', 'food'],
  ['des gâteaux d’anniversaire à Tanger', 'food'],
  ['je prépare des repas pour les bureaux', 'food'],
  ['كانصاوب الحلوى ديال الأعراس', 'food'],
  ['كنصاوب الغريبة والفقاص', 'food'],
  ['حلوى الأعراس', 'food'],
  ['kansaweb l7elwa d l3ras', 'food'],
  ['kansayeb l7elwa f dar', 'food'],
  ['kensaweb lhalwa', 'food'],
  ['I make cakes in my house', 'food'],
  ['kansaweb l7elwa f dar', 'food'],
  // things alone are sold
  ['second hand phones in Derb Ghallef', 'shop'],
  ['vintage clothes and old records in Gueliz', 'shop'],
  ['used books near the university', 'shop'],
  ['handmade leather bags from Fes', 'shop'],
  ['téléphones d’occasion à Derb Ghallef', 'shop'],
  ['vêtements pour enfants à Salé', 'shop'],
  ['تلفونات مستعملة فدرب غلف', 'shop'],
  ['حوايج ديال الدراري فسلا', 'shop'],
  ['tilifounat f derb ghallef', 'shop'],
  // a stall is a small shop
  ['I have a flower stall', 'shop'],
  ['a fruit stall in the market', 'shop'],
  ['un étal de légumes au marché', 'shop'],
  ['عندي فراشة ديال الحوايج', 'shop'],
  ['3ndi farracha d sbabet', 'shop'],
  // where a farm has rooms people sleep
  ['a farm with 4 rooms for travellers', 'stay'],
  ['We have a farm near Ifrane with three guest rooms', 'stay'],
  ['une ferme avec 4 chambres pour voyageurs', 'stay'],
  ['ضيعة فيها 4 غرف للمسافرين', 'stay'],
  ['ferma fiha 3 byout', 'stay'],
  ['a farm with 40 goats', 'shop'],
  ['a restaurant with 3 rooms', 'food'],
  ['un spa avec 4 chambres', 'services'],
  // what is done with them is another trade, and what is told of a business none
  ['I repair phones in Derb Ghallef', 'services'],
  ['I sell cakes from my house', 'shop'],
  ['We have parking and books for children', undefined],
  ['guests can use phones in the rooms', undefined],
  ['open from 8 to 6', undefined],
])('“%s” is %s', (text, kind) => {
  expect(hearBusiness(text).trade?.value.kind).toBe(kind)
})

test('a farm with rooms has so many of them', () => {
  const {trade, rooms} = hearBusiness('a farm with 4 rooms for travellers')
  expect([trade?.value.placeKind, rooms?.value]).toEqual(['guesthouse', 4])
})
