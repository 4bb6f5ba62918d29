import {expect, test} from 'vitest'
import {tabsOf} from './tabs'

test.each([
  ['somebody', {isMe: false, hasStore: false, hasLists: false}, 'posts media reposts'],
  ['oneself', {isMe: true, hasStore: false, hasLists: true}, 'posts media reposts likes lists'],
  ['a seller', {isMe: false, hasStore: true, hasLists: true}, 'posts media reposts shop lists'],
  [
    'who may have a store, which would stand before the lists',
    {isMe: false, hasStore: undefined, hasLists: true},
    'posts media reposts',
  ],
  [
    'a seller behind a block',
    {isMe: false, isBlocked: true, hasStore: true, hasLists: true},
    'posts media reposts',
  ],
])('the tabs of %s', (_, account, tabs) => {
  expect(tabsOf({isBlocked: false, ...account}).join(' ')).toBe(tabs)
})
