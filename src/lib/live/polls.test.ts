import {expect, test} from 'vitest'
import type {LivePoll} from '@/lib/live/api/streaming/polls'
import {shareOf} from './battle'
import {coinsOf, pollOf, resultOf} from './polls'

test('a poll needs a question and two answers, wherever they were typed', () => {
  expect(pollOf(' Which? ', ['a', ' ', 'b ', ''])).toEqual({
    question: 'Which?',
    options: ['a', 'b'],
  })
  expect(pollOf('Which?', ['a', '', '', ' '])).toBeUndefined()
  expect(pollOf('  ', ['a', 'b'])).toBeUndefined()
})

test.each([
  ['1,500', 1500],
  ['1 500', 1500],
  ['١٬٥٠٠', 1500],
  ['many', 0],
  ['', 0],
])('a goal of “%s” is %i coins', (typed, coins) => expect(coinsOf(typed)).toBe(coins))

const poll = (votes: number[], myVote: number | null = null): LivePoll => ({
  id: 'poll',
  question: '?',
  endsAt: '',
  myVote,
  options: votes.map(count => ({text: '', votes: count})),
})

test.each([
  ['the own vote while it runs', poll([3, 1], 1), false, 1],
  ['nothing before one has voted', poll([3, 1]), false, undefined],
  ['the winner after the end', poll([3, 1], 1), true, 0],
  ['nothing after a draw', poll([2, 2], 1), true, undefined],
  ['nothing where nobody voted', poll([0, 0]), true, undefined],
])('a poll lights %s', (_, given, isOver, lit) => expect(resultOf(given, isOver).lit).toBe(lit))

test('the shares of a poll without votes are 0', () =>
  expect(resultOf(poll([0, 0]), false).shares).toEqual([0, 0]))

test.each([
  [0, 0, 0.5],
  [30, 10, 0.75],
  [0, 500, 0.12],
  [500, 0, 0.88],
])('a battle at %i to %i fills %f of its bar', (mine, theirs, share) =>
  expect(shareOf({mine, theirs})).toBe(share),
)
