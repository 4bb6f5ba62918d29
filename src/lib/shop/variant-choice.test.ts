/*
 * Checks what buyers can pick, using one shared list of four rugs: one with no stock, one with a
 * stock of -1, one with no stock given and one that is inactive. The options derived from that
 * list serve both tests.
 */
import {expect, test} from 'vitest'
import type {ProductVariant} from '@/lib/trade/api/types'
import {chosenVariant, isAvailable, isSoldOut, optionsOf} from './variant-choice'

const variant = (size: string, colour: string, more: Partial<ProductVariant> = {}) =>
  ({
    id: `${size}-${colour}`,
    isActive: true,
    optionValues: [
      {optionName: 'Size', value: size},
      {optionName: 'Colour', value: colour},
    ],
    ...more,
  }) as ProductVariant

const rugs = [
  variant('S', 'Red', {stock: 0}),
  variant('S', 'Blue', {stock: -1}),
  variant('L', 'Red'),
  variant('L', 'Blue', {isActive: false, stock: 5}),
]
const options = optionsOf(rugs)
const choices = (size: string, colour: string) =>
  new Map([
    ['Size', size],
    ['Colour', colour],
  ])

test('a value can be had when a variant on sale goes with the other choices', () => {
  expect(options).toEqual([
    {name: 'Size', values: [{value: 'S'}, {value: 'L'}]},
    {name: 'Colour', values: [{value: 'Red'}, {value: 'Blue'}]},
  ])
  const colours = (size: string, colour = '') =>
    ['Red', 'Blue'].filter(one => isAvailable(rugs, choices(size, colour), 'Colour', one))
  expect(colours('S')).toEqual(['Blue'])
  // Blue is tried in place of the chosen Red, as a value replaces the choice of its own option. It
  // fails because the large blue rug is inactive, despite its stock of 5.
  expect(colours('L', 'Red')).toEqual(['Red'])
  // With no size chosen, Red is found in L and Blue in S.
  expect(colours('')).toEqual(['Red', 'Blue'])
})

test('the variant is known once all is chosen', () => {
  expect(chosenVariant(rugs, options, choices('L', ''))).toBeUndefined()
  expect(chosenVariant(rugs, options, choices('L', 'Red'))?.id).toBe('L-Red')
  expect(chosenVariant(rugs, options, choices('L', 'Blue'))).toBeUndefined()
  expect([isSoldOut(rugs), isSoldOut([rugs[0]])]).toEqual([false, true])
  expect(optionsOf([rugs[3]])).toEqual([])
})
