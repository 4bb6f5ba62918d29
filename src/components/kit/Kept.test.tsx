/*
 * Checks by a table of pairs what `isSame` takes for equal, then that `Kept` lets its child be
 * drawn again only when that comparison fails.
 */
import {cleanup, render, screen} from '@testing-library/react'
import {createRef} from 'react'
import {afterEach, expect, test} from 'vitest'
import {isSame} from '@/base/same'
import {Text} from '@/components/Text/Text'
import {Kept} from './Kept'

afterEach(cleanup)

/**
 * Shared by both elements in the table: functions are equal only by identity, so one written
 * inline in each would make the pair differ.
 */
const press = () => {}

test.each<[string, boolean, unknown, unknown]>([
  ['records with the same in them', true, {a: 1, b: [2, {c: 3}]}, {a: 1, b: [2, {c: 3}]}],
  ['another value deep inside', false, {a: [{b: 1}]}, {a: [{b: 2}]}],
  ['one field more', false, {a: 1}, {a: 1, b: undefined}],
  ['another field that says nothing either', false, {a: undefined}, {b: undefined}],
  ['a list and a record', false, [1], {0: 1}],
  [
    'elements with the same properties',
    true,
    <Text key="a" onPress={press} />,
    <Text key="a" onPress={press} />,
  ],
  ['elements of another key', false, <Text key="a" />, <Text key="b" />],
  ['functions that were made anew', false, {run: () => 1}, {run: () => 1}],
  ['two refs', false, {ref: createRef()}, {ref: createRef()}],
  ['two moments', false, new Date(0), new Date(1)],
])('%s: %s', (_, expected, one, other) => {
  expect(isSame(one, other)).toBe(expected)
})

/**
 * Gets one entry for each render of `Line`, which makes skipped renders visible.
 */
const drawn: string[] = []

function Line({words}: {words: {text: string}}) {
  drawn.push(words.text)
  return <Text>{words.text}</Text>
}

test('a view is drawn again when it is given something else, and not before', () => {
  // Each call makes a new element and a new `words` record, so a comparison by identity would draw
  // the second 'One' again.
  const line = (text: string) => (
    <Kept>
      <Line words={{text}} />
    </Kept>
  )
  const {rerender} = render(line('One'))
  rerender(line('One'))
  rerender(line('Two'))
  expect(drawn).toEqual(['One', 'Two'])
  expect(screen.getByText('Two')).toBeTruthy()
})
