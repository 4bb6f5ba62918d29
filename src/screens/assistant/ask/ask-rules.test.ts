/*
 * Holds small rules of the assistant's state and drawing helpers to fixed results: who counts as a
 * seller, how kept messages become entries, what a photo draft sends, and where shapes lie. Each
 * test feeds literal values straight into the functions, without drawing a screen. The tests share
 * the app's i18n and query client, so the catalogue is activated once before them. It holds no
 * messages, so the texts expected here are the English ones of the source.
 */
import {i18n} from '@lingui/core'
import {expect, test, vi} from 'vitest'
import {drawIndex} from '@/components/assistant/lines/draw-index'
import {keywordAt} from '@/components/assistant/lines/keyword-path'
import {sparkPoints} from '@/components/assistant/thread/spark'
import type {KeptMessage} from '@/lib/assistant/api/conversations'
import {bookingLine, projectText} from '@/lib/assistant/context-lines'
import {historyOf} from '@/state/assistant/talk/entry'
import {photoAnswerOf, saveListingDraft, withAddresses} from '@/state/assistant/talk/listing'
import {entriesOf, setupIdOf} from '@/state/assistant/talk/restore'
import {sellerRoleOf} from '@/state/assistant/talk/seller-role'
import {queryClient} from '@/state/queries/client'
import {groupByDay} from './recent/days'

i18n.loadAndActivate({locale: 'en', messages: {}})

// A booking capability or a store name makes a seller even while `settled` is false. A blank name
// counts as none, and then `settled` decides between 'new' and null, which means not known yet.
test.each([
  [{projects: [{capabilities: ['services-booking']}], settled: false}, 'seller'],
  [{storeName: ' ', settled: true}, 'new'],
  [{storeName: 'Bowls', settled: false}, 'seller'],
  [{settled: false}, null],
])('%j sells: %s', (known, role) => {
  expect(sellerRoleOf(known)).toBe(role)
})

test('conversations stand under the day on which they were last touched', () => {
  // `now` and the times are both built in local time, so the borders between days hold in whatever
  // time zone the test runs.
  const now = new Date(2030, 5, 15, 10)
  const at = (day: number, hour: number, minute = 0) =>
    new Date(2030, 5, day, hour, minute).toISOString()
  // 23:59 is only some ten hours before `now` and still belongs to yesterday: the calendar day
  // counts, not the hours passed. The 9th is six days back and falls in the week, the 7th is eight
  // days back and does not. An empty time goes into the last group.
  const times = [at(15, 0, 1), at(14, 23, 59), at(14, 0, 0), at(9, 0), at(7, 9), '']
  const chats = times.map((updated_at, id) => ({id: String(id), title: '', updated_at}))
  const groups = groupByDay(chats, ({message = ''}) => message, now)
  expect(groups.map(({key, chats}) => [key, ...chats.map(({id}) => id)])).toEqual([
    ['today', '0'],
    ['yesterday', '1', '2'],
    ['week', '3'],
    ['before', '4', '5'],
  ])
  // No chats give no groups, not empty ones; `RecentDrawer` shows its placeholder by that.
  expect(groupByDay([], String as never, now)).toEqual([])
})

test('a kept conversation comes back without what only the app reads', () => {
  const message = (role: string, content: string, cards: object[] = []): KeptMessage => ({
    role,
    content,
    cards: cards as KeptMessage['cards'],
    created_at: '',
  })
  const product = {type: 'product', id: 'p1', title: 'Bowl', price: 12, currency: 'MAD'}
  // Four messages become three entries: the 'system' one is shown as the user's, the 3 among its
  // images is dropped, and the user message with neither words nor cards goes away.
  const kept = [
    message('assistant', 'What do you sell?', [{type: 'setup', sid: 's1'}]),
    message('system', 'Bowls', [{type: 'user-images', images: ['a.jpg', 3]}]),
    message('assistant', '', [product]),
    message('user', ''),
  ]
  expect(setupIdOf(kept)).toBe('s1')
  const entries = entriesOf(kept)
  expect(entries).toMatchObject([
    {role: 'assistant', text: 'What do you sell?'},
    {role: 'user', images: ['a.jpg']},
    {role: 'assistant', text: '', cards: [product]},
  ])
  // `toMatchObject` lets extra properties pass, so the missing `cards` needs a check of its own.
  expect(entries[0]).not.toHaveProperty('cards')
  // An entry without words still counts in the history, because its card goes along as a
  // reference, with `kind` in place of `type`.
  expect(historyOf(entries)[2]).toEqual({
    role: 'assistant',
    text: '',
    refs: [{kind: 'product', id: 'p1', title: 'Bowl', price: 12, currency: 'MAD'}],
  })
})

test('a draft from photos is kept as a draft, and a failed one says why', async () => {
  const draft = {title: ' Bowl ', description: 'Blue.', price: -3, confidence: 'high'}
  const sent: object[] = []
  const create = async (product: object) => {
    sent.push(product)
    return {id: 7}
  }
  const products = ['commerce-seller-products']
  // The query needs an entry first; without one there is no state that could be marked as
  // invalidated.
  queryClient.setQueryData(products, {})
  expect(await saveListingDraft(draft, create)).toBe('7')
  expect(queryClient.getQueryState(products)?.isInvalidated).toBe(true)
  // The title is trimmed, the price of -3 is raised to 0, and `confidence` is not sent.
  expect(sent).toEqual([
    {
      title: 'Bowl',
      description: 'Blue.',
      price: 0,
      images: [],
      stock: 1,
      status: 'draft',
      requestKey: expect.any(String),
    },
  ])
  // A second try makes no second one.
  await saveListingDraft(draft, create)
  // This compares `requestKey` as well, so the same draft has to give the same key on each try.
  expect(sent[1]).toEqual(sent[0])
  expect(await saveListingDraft(draft, () => Promise.reject(new Error('away')))).toBeNull()
  // A plain address stays, an object gives its `url`, and one with nothing but `data` is left out.
  const images = ['a.jpg', {data: '…', url: 'b.jpg'}, {data: '…'}] as string[]
  expect(withAddresses({ok: true, draft: {images}})).toMatchObject({
    draft: {images: ['a.jpg', 'b.jpg']},
  })
  expect(photoAnswerOf(i18n, {ok: true, draft})).toEqual({text: 'Blue.', listing: draft})
  expect(photoAnswerOf(i18n, {ok: true, draft: {title: ' '}})).not.toHaveProperty('listing')
  expect(photoAnswerOf(i18n, {ok: false, reason: 'no-consent'})).toBeNull()
  expect(photoAnswerOf(i18n, {ok: false, reason: 'limit', limit: 'photo'})?.text).toMatch(/photos/)
})

test('what is drawn at random stays, and never comes twice in a row', () => {
  // 'b' must differ from the draw before it, while 'a' gets its first index again although another
  // was drawn since.
  const first = drawIndex('eat', 'a', 3)
  expect(drawIndex('eat', 'b', 3)).not.toBe(first)
  expect(drawIndex('eat', 'a', 3)).toBe(first)
  expect([drawIndex('one', 'a', 1), drawIndex('none', 'a', 0)]).toEqual([0, 0])
  // The index kept for 'a' may be 1 or 2, which no longer fits a list of one, so 0 comes back.
  expect(drawIndex('eat', 'a', 1)).toBe(0)
})

test('shapes: a spark of nothing lies flat, and words land in the middle of their place', () => {
  expect(sparkPoints([0, 0])).toEqual([
    [2, 14],
    [32, 14],
  ])
  // The greatest value reaches y = 2 and zero lies at 14, so 1 of 4 rises a quarter of 12: 14 - 3
  // = 11. The flag turns the x order round.
  expect(sparkPoints([1, 4], true)).toEqual([
    [32, 11],
    [2, 2],
  ])
  const flight = {from: {x: 10, y: 20, scale: 1}, centre: {x: 100, y: 50}, width: 56}
  expect(keywordAt({...flight, away: 0})).toEqual({left: 10, top: 20, scale: 1})
  expect(keywordAt({...flight, away: 1}).left).toBeCloseTo(83)
})

test('pieces for the assistant leave out what is not known', () => {
  expect(projectText({id: 'p', title: 'Bowls', status: 'live'})).toBe(
    'Project: Bowls\nProject id: p\nStatus: live',
  )
  const booking = {serviceTitle: null, customerName: null, buyerDisplayName: 'Lea'} as const
  const when = {startsAt: '2030-01-02T15:00:00Z', status: 'confirmed'} as const
  // The line shows local time, so the zone is pinned: 15:00 UTC is 16:00 in Lagos.
  vi.stubEnv('TZ', 'Africa/Lagos')
  expect(bookingLine({...booking, ...when}, true)).toBe(
    '- A service, booked by Lea, 2030-01-02 16:00, confirmed',
  )
  vi.unstubAllEnvs()
})
