import {expect, test} from 'vitest'
import type {KeptMessage} from '@/lib/assistant/api/conversations'
import {restoredMessages} from './restore'

const kept = (more: Partial<KeptMessage>): KeptMessage => ({
  id: 'm',
  role: 'assistant',
  content: '',
  cards: [],
  created_at: '2026-12-01T10:00:00Z',
  ...more,
})

test('a kept conversation comes back with its pictures, and with nothing that still asks', () => {
  const preview = {type: 'storefront-preview'}
  const [shown, none, old, asked, newest] = restoredMessages([
    kept({role: 'user', cards: [{type: 'user-images', images: ['a', 'b']}]}),
    kept({role: 'user', content: 'hi', cards: [{type: 'user-images', images: []}]}),
    kept({id: undefined, cards: [preview]}),
    kept({cards: [{type: 'vorn-question'}, {type: 'vorn-question', answered: 'Yes'}]}),
    kept({cards: [preview, preview]}),
  ])
  expect(shown).toMatchObject({images: ['a', 'b'], text: undefined, ts: Date.UTC(2026, 11, 1, 10)})
  expect([shown!.cards, none!.images, none!.cards]).toEqual([undefined, undefined, undefined])
  expect(old).toMatchObject({id: expect.stringMatching(/^h/), cards: [{superseded: true}]})
  expect(asked!.cards).toEqual([
    {type: 'vorn-question', stale: true},
    {type: 'vorn-question', answered: 'Yes'},
  ])
  expect(newest!.cards).toEqual([preview, {...preview, superseded: true}])
})
