/*
 * Checks createTries without a page: how the tries of 'look' and 'style' are layered, what is left
 * when one is kept, and what a page has to be told when one is taken back.
 */
import {expect, test} from 'vitest'
import {createTries} from './tries'

const stored = {'--store-primary': 'blue', '--store-radius': '6px'}

test('what was tried last lies on top, and is gone once it is kept', () => {
  const tries = createTries()
  tries.add('style', {'--store-primary': 'red'})
  tries.add('look', {'--store-primary': 'green', '--store-bg': 'white'})
  // Adding again moves 'style' to the top together with its earlier red, which therefore covers
  // the green of 'look'.
  tries.add('style', {'--store-radius': '0px'})
  expect(tries.all()).toEqual({
    '--store-primary': 'red',
    '--store-bg': 'white',
    '--store-radius': '0px',
  })
  tries.keep('style')
  expect(tries.all()).toEqual({'--store-primary': 'green', '--store-bg': 'white'})
})

test('taken back, the page has what is stored and what others try', () => {
  const tries = createTries()
  expect(tries.takeBack('style', stored)).toBeUndefined()
  tries.add('look', {'--store-bg': 'white'})
  tries.add('style', {'--store-primary': 'red'})
  // The stored blue takes the place of the red, so a message is enough.
  expect(tries.takeBack('style', stored)).toEqual({
    vars: {...stored, '--store-bg': 'white'},
    isWhole: true,
  })
})

test('a value that the stored look lacks can’t be taken back by a message', () => {
  const tries = createTries()
  tries.add('style', {'--store-font': 'Inter'})
  expect(tries.takeBack('style', stored)?.isWhole).toBe(false)
})
