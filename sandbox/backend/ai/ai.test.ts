import {setupI18n} from '@lingui/core'
import {afterAll, expect, test} from 'vitest'
import {askPrompts} from '@/lib/assistant/ideas/search-ideas'
import {TRADES} from '@/lib/sentences/trades'
import {startSandbox} from '../../server'
import {callsTo} from '../../test-calls'

const sandbox = await startSandbox({port: 0})
afterAll(() => sandbox.close())
const {ask, backendToken} = callsTo(sandbox)
const token = await backendToken('samir')
const seller = await backendToken('amina')

type Card = {type: string; title?: string; name?: string}

async function answer(query: string, language = 'en', by = token) {
  const context = {source: 'ask-mirvak', language}
  const {data} = await ask('/api/v1/ai/assistant', {token: by, body: {query, history: [], context}})
  return {
    text: data.aiText as string,
    cards: (data.cards as Card[]).map(({type, title, name}) => title ?? name ?? type),
  }
}

test.each([
  ['I am looking for a used bicycle', /^City bicycle/],
  ['je cherche un vélo d’occasion', /^City bicycle/],
  ['بغيت نشري بيكالة', /^City bicycle/],
  ['bghit nchri pikala', /^City bicycle/],
  ['bisklit mst3mla', /^City bicycle/],
  ['chno kayn rkhis 9rib mni', /^Msemen/],
  ['a blue lamp for my bedroom', /^Lampe/],
  ['du savon', /^صابون/],
  ['بغيت ناكل شي حاجة رخيصة', /^Msemen Corner$/],
  ['fin nl9a chi coiffeur f tetouan', /^قصة شعر/],
  ['بغيت طاكسي للمطار', /^ride$/],
  ['couscous', /^Lalla Zohra$/],
  ['cours de poterie', /^An afternoon at the wheel$/],
  ['the Sardine Counter', /^The Sardine Counter$/],
  ['I need a plumber', /^A plumber/],
  ['un médecin', /^Un médecin/],
  ['بغيت شي مصور', /^A photographer/],
  ['prof de maths', /^Cours de maths/],
  ['un sandwich pas cher', /^Bocadillos/],
  ['une lampe pour ma chambre', /^Lampe/],
  ['a room by the sea', /room$/],
  ['bghit nbi3 telephone 9dim', /^start-store$/],
])('“%s” is found', async (query, first) => {
  expect((await answer(query)).cards[0]).toMatch(first)
})

test('a seller is told what was sold and what waits, and lists a thing by its name alone', async () => {
  const week = await answer('How was my week? What sold, and what is waiting for me?', 'en', seller)
  expect(week.text).toMatch(/^Sales of the last seven days: \d+ \(\d+ MAD\)\n\nTo confirm: 4$/)
  const bicycle = await answer('أريد أن أبيع دراجة بـ 500 درهم', 'ar', seller)
  expect(bicycle.cards).toEqual(['دراجة'])
  const old = await answer('Mets en vente mon vieux vélo à 300 MAD', 'fr', seller)
  expect(old.cards).toEqual(['Vieux vélo'])
})

test('what nobody has is named in a question that goes on, and what is far away is called so', async () => {
  expect(await answer('un sous-marin à Rabat', 'fr')).toEqual({
    text: 'Je n’ai rien trouvé pour « sous marin ». Comment pourrait-on l’appeler autrement ?',
    cards: [],
  })
  const far = await answer('a haircut in Rabat')
  expect(far.text).toMatch(/^I found nothing in Rabat/)
  expect(far.cards).toHaveLength(2)

  expect((await answer('yes')).text).toMatch(/which town/)
  const casablanca = {lat: 33.57, lng: -7.59}
  await ask('/api/v1/users/me/place', {token, method: 'PUT', body: casablanca})
  expect((await answer('a cheap dinner')).text).toMatch(/^I found nothing near you/)
  expect((await answer('yes')).cards).toContain('دار الأبواب')
})

test('everybody whose work can be booked is found, and every question that the app suggests has an answer', async () => {
  const services = TRADES.filter(({kind}) => kind === 'services').map(({name}) => name)
  const unfound = await Promise.all(
    services.map(async name => ((await answer(name)).cards.length ? [] : name)),
  )
  expect(unfound.flat()).toEqual([])

  const {text: knowsNothing} = await answer('what now')
  const questions = askPrompts(setupI18n({locale: 'en', messages: {en: {}}}))
  const unanswered = await Promise.all(
    questions.map(async one =>
      (await answer(one, 'en', seller)).text === knowsNothing ? one : [],
    ),
  )
  expect(unanswered.flat()).toEqual([])
})

test('whoever set their business up in the app is found by their trade, in their town', async () => {
  const barber = await backendToken('brahim')
  const post = async (path: string, body: object) =>
    (await ask(`/api/v1/${path}`, {token: barber, body})).data
  const asked = {title: 'Chez Brahim', vertical: 'salon', capabilities: ['services-booking']}
  const {id: project_id} = await post('studio/projects', {...asked, requestKey: 'salon'})
  await post('commerce/playbooks/apply', {playbook_key: 'salon', project_id, city: 'Tanger'})
  expect((await answer('coiffeur à Tanger', 'fr')).cards).toContain('Haircut')
  expect((await answer('ongles à Tanger', 'fr')).cards).toContain('Colour')
  // What is added by hand is at home there, too.
  const added = await post('commerce/services', {title: 'Beard', project_id})
  expect(added.seller_city).toBe('Tanger')
})

test('words that stand for something to try are asked alone, and no dish is a reason to eat elsewhere', async () => {
  for (const wish of ['une robe longue', 'un livre à moitié prix', 'des cartes postales']) {
    expect((await answer(wish, 'fr')).text).toMatch(/^Je n’ai rien trouvé pour/)
  }
  const {text, cards} = await answer('a cheap pizza', 'en', seller)
  expect(text).toMatch(/^I found no pizza, but this is open now/)
  expect(cards).not.toContain('A private chef')
})

test('a shop that comes about by talking sells for the price that was named, and nothing without one', async () => {
  const by = await backendToken('karim')
  const path = '/api/v1/ai/setup'
  const {sid} = (await ask(path, {token: by, body: {language: 'en'}})).data
  const say = async (words: string, photos: string[] = []) => {
    const shown = photos.map(url => ({media: 'image/jpeg', data: 'a', url}))
    const body = {words, language: 'en', turnId: words, photos: shown}
    return (await ask(`${path}/${sid}`, {token: by, body})).data
  }
  const first = await say('bghit nbi3 had telephone, 600 dh', ['https://p.test/1.jpg'])
  expect(first.text).toMatch(/Telephone, 600 MAD/)
  expect((await say('', ['https://p.test/2.jpg'])).ask.question).toMatch(/^What is it/)
  expect((await say('open it')).text).toMatch(/waits there as a draft/)
  const {products} = (await ask('/api/v1/commerce/products', {token: by})).data
  expect(products.slice(0, 2)).toMatchObject([
    {status: 'draft'},
    {status: 'active', title: 'Telephone', price: 600},
  ])
})

test('the answer to a ride names the place, which its card can’t carry', async () => {
  expect((await answer('a taxi to the airport')).text).toMatch(
    /enter “the airport” at “Where to\?”/,
  )
  expect((await answer('a taxi')).text).toMatch(/say where to/)
})
