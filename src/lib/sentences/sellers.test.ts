import {expect, test} from 'vitest'
import {isSeller, sellerKind, speaksOfBusiness} from './sellers'

test.each([
  // who sells, or wants to open something
  'I sell oysters',
  'I want to sell my paintings',
  'I want to open my salon',
  'ouvrir une boutique',
  'I want to become a seller',
  'je veux devenir vendeuse',
  'Become a seller',
  'Hello, help me become a seller',
  'je souhaite devenir vendeur',
  'أريد أن أصبح بائعا',
  'kanbi3 zitoun',
  'بغيت نفتح محل',
  // who says what they are, have or do
  'I bake bread at home',
  'I make cakes to order',
  'je suis plombier',
  'I am a good hairdresser in Rabat',
  'j’ai une épicerie à Oujda',
  'عندي حانوت',
  'kansaweb l7elwa f dar',
])('“%s” speaks of a business', text => expect(speaksOfBusiness(text)).toBe(true))

test.each([
  'Book a haircut for Saturday',
  'I need a plumber',
  'I have a question',
  'I have a problem with my order',
  'I have a hotel booking',
  'I have a plumber here who wants cash',
  'my hotel was awful',
  'taxi to Hay Riad',
  'how do I open a shop',
  'I don’t want to become a seller',
  'the app says I must become a seller',
  'my friend wants to become a seller',
  'je ne veux pas devenir vendeur',
  'لا أريد أن أصبح بائعا',
  'we do need a plumber',
  'do we do massages?',
  'I do yoga',
  'I fix my car myself',
  'I want to open my account',
  'j’ai un rendez-vous chez le coiffeur',
  'je cherche un magasin où on vend des tapis',
  'je donne un cours demain',
  'أنا فالمطعم',
  'كنقلب على أوطيل ففاس',
])('“%s” does not', text => expect(speaksOfBusiness(text)).toBe(false))

test.each([
  ['we do plumbing', 'services'],
  ['on fait la coiffure', 'services'],
  ['kandiro l7elwa', 'food'],
  ['we do massages in hotels', 'services'],
  ['we do websites', 'services'],
])('who says “%s” sells %s', (text, kind) => {
  expect(isSeller(text) && sellerKind(text, ['stay', 'food', 'services', 'shop'])).toBe(kind)
})
