import {afterAll, expect, test} from 'vitest'
import {startSandbox} from '../../server'
import {callsTo} from '../../test-calls'

const sandbox = await startSandbox({port: 0})
afterAll(() => sandbox.close())
const {ask, backendToken} = callsTo(sandbox)
const token = await backendToken('samir')

type Card = {type: string; title?: string; name?: string}

async function answer(query: string, language = 'en') {
  const context = {source: 'ask-mirvak', language}
  const {data} = await ask('/api/v1/ai/assistant', {token, body: {query, history: [], context}})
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
  ['a blue lamp for my bedroom', /^Lampe/],
  ['du savon', /^صابون/],
  ['بغيت ناكل شي حاجة رخيصة', /^Dar Naji$/],
  ['fin nl9a chi coiffeur f tetouan', /^قصة شعر/],
  ['بغيت طاكسي للمطار', /^ride$/],
  ['couscous', /^Lalla Zohra$/],
  ['cours de poterie', /^An afternoon at the wheel$/],
  ['the Sardine Counter', /^The Sardine Counter$/],
])('“%s” is found', async (query, first) => {
  expect((await answer(query)).cards[0]).toMatch(first)
})

test('what nobody has is named in a question that goes on, and what is far away is called so', async () => {
  expect(await answer('un dentiste à Rabat', 'fr')).toEqual({
    text: 'Je n’ai rien trouvé pour « dentiste ». Comment pourrait-on l’appeler autrement ?',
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
