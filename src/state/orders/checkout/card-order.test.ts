import {expect, test} from 'vitest'
import {type CardEvent, type CardState, isInDoubt, isOver, next, type OpenOrder} from './card-order'

type Purchase = {requestKey: string}
const order = (requestKey: string, stage: OpenOrder<Purchase>['stage'] = 'begun') => ({
  did: 'did:plc:buyer',
  contents: '',
  purchase: {requestKey},
  stage,
})
const run = (events: CardEvent<Purchase>[], from: CardState<Purchase> = {order: order('a')}) =>
  events.reduce(next, from)

test.each<[why: string, events: CardEvent<Purchase>[], stage: string | undefined]>([
  ['no sheet was open', [{is: 'buyer is thanked', key: 'a'}], 'begun'],
  ['its sheet is open', [{is: 'sheet opens', key: 'a'}], 'unsure'],
  [
    'the sheet took the money',
    [
      {is: 'sheet opens', key: 'a'},
      {is: 'buyer is thanked', key: 'a'},
    ],
    'thanked',
  ],
  [
    'nothing was taken',
    [
      {is: 'sheet opens', key: 'a'},
      {is: 'news', key: 'a', news: 'unpaid'},
    ],
    'begun',
  ],
  [
    'the bank may still say yes',
    [
      {is: 'sheet opens', key: 'a'},
      {is: 'news', key: 'a', news: 'asking'},
    ],
    'unsure',
  ],
  ['another account is here', [{is: 'sheet opens', key: 'a'}, {is: 'account changes'}], undefined],
])('an order by card: %s', (_, events, stage) => {
  expect(run(events).order?.stage).toBe(stage)
})

test('late news of an order that another one has replaced leave that one alone', () => {
  const replaced = run([
    {is: 'sheet opens', key: 'a'},
    {is: 'begins', order: order('b')},
    {is: 'sheet opens', key: 'b'},
  ])
  expect(run([{is: 'ends', key: 'a'}], replaced)).toBe(replaced)
  expect(run([{is: 'news', key: 'a', news: 'unpaid'}], replaced)).toBe(replaced)
  expect(isInDoubt(replaced.order)).toBe(true)
})

test('a press that ends does not close the sheet of another one', () => {
  const paying = run([
    {is: 'busy', by: 'press'},
    {is: 'busy', by: 'sheet'},
  ])
  expect(run([{is: 'rests', from: 'press'}], paying).busy).toBe('sheet')
  expect(run([{is: 'rests', from: 'sheet'}], paying).busy).toBeUndefined()
})

test('money that the sheet took and nobody knows of makes no order any more', () => {
  expect([isOver('gone', true), isOver('gone', false), isOver('heard', false)]).toEqual([
    true,
    false,
    true,
  ])
})
