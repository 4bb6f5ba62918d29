/*
 * Checks what the form for muting a word turns into. `form` is the plain choice, and each case
 * changes only what it names.
 */
import {expect, test} from 'vitest'
import {toMutedWord} from './muted-word'

/**
 * The time is fixed so that the end can be told exactly: 30 days from 28 March is 27 April.
 */
const now = Date.parse('2026-03-28T12:00:00Z')
const form = {text: '#goats', targets: ['tag'], duration: 'forever', excludeFollowing: false}

test.each([
  [{}, {value: '#goats', targets: ['tag'], actorTarget: 'all'}],
  [{targets: ['content']}, {value: '#goats', targets: ['tag', 'content'], actorTarget: 'all'}],
  [
    {duration: '24_hours', excludeFollowing: true},
    {
      value: '#goats',
      targets: ['tag'],
      actorTarget: 'exclude-following',
      expiresAt: '2026-03-29T12:00:00.000Z',
    },
  ],
  [
    {duration: '30_days'},
    {value: '#goats', targets: ['tag'], actorTarget: 'all', expiresAt: '2026-04-27T12:00:00.000Z'},
  ],
])('a word muted with %o', (choice, word) => {
  expect(toMutedWord({...form, ...choice}, now)).toEqual(word)
})
