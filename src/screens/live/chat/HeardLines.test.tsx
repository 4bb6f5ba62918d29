import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import type {RoomLine} from '@/state/live/lines'
import {HeardLines} from './HeardLines'

vi.mock('@/state/session', () => ({useSession: () => ({currentAccount: {did: 'me'}})}))
vi.mock('./useAuthor', () => ({useAuthor: (name: string) => ({name, isHidden: false})}))
const isUnnamed = vi.hoisted(() => vi.fn(() => false))
vi.mock('./useNamedGift', () => ({
  useNamedGift: (gift: unknown) => gift,
  useIsUnnamed: isUnnamed,
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const line = (did: string, text: string, gift?: RoomLine['gift']): RoomLine => ({
  id: text,
  did,
  text,
  gift,
  kind: gift ? 'gift' : 'chat',
  createdAt: '',
  isNew: true,
})
const tea = line('me', 'tea', {emoji: '🍵', name: 'Tea', quantity: 1})

test.each([
  [
    'its host hears everybody',
    undefined,
    ['lea: Does it stand?', 'salma: It does', 'me sent 🍵 Tea'],
  ],
  ['a viewer hears the host, and the gifts', 'salma', ['salma: It does', 'me sent 🍵 Tea']],
])('what is new in a room is read out once: %s', (_, of, expected) => {
  preview.announced.length = 0
  const before = line('lea', 'Hello')
  const view = (...lines: RoomLine[]) => (
    <I18nProvider i18n={i18n}>
      <HeardLines lines={[before, ...lines]} isOwnRoom={!of} of={of} />
    </I18nProvider>
  )
  const {rerender} = render(view())
  const said = [line('lea', 'Does it stand?'), line('me', 'Hm'), line('salma', 'It does'), tea]
  rerender(view(...said))
  rerender(view(...said.slice(0, -1)))
  rerender(view(...said))
  expect(preview.announced.map(text => text.replace(/[\u2066-\u2069]/g, ''))).toEqual(expected)
})

test('of many lines at once the last are read out, and no older one once one of them is gone', () => {
  preview.announced.length = 0
  const view = (lines: RoomLine[]) => (
    <I18nProvider i18n={i18n}>
      <HeardLines lines={lines} isOwnRoom />
    </I18nProvider>
  )
  const {rerender} = render(view([]))
  const said = ['1', '2', '3', '4', '5'].map(text => line('lea', text))
  rerender(view(said))
  rerender(view(said.slice(0, -1)))
  expect(preview.announced.map(text => text.at(-1))).toEqual(['3', '4', '5'])
})

test('a gift is read out once its name in the reader’s language is known', () => {
  preview.announced.length = 0
  const view = (lines: RoomLine[]) => (
    <I18nProvider i18n={i18n}>
      <HeardLines lines={lines} isOwnRoom />
    </I18nProvider>
  )
  const {rerender} = render(view([]))
  isUnnamed.mockReturnValue(true)
  rerender(view([tea]))
  expect(preview.announced).toEqual([])
  isUnnamed.mockReturnValue(false)
  rerender(view([tea]))
  expect(preview.announced).toHaveLength(1)
})
