import {expect, test} from 'vitest'
import {LANGUAGE_CHOICES, namesOfLanguages} from './choices'

test('each two-letter code is offered once', () => {
  const codes = LANGUAGE_CHOICES.map(({value}) => value)
  expect(new Set(codes).size).toBe(codes.length)
  expect(codes.every(code => code.length === 2)).toBe(true)
})

test('stored codes show in their order, without those that nothing is called', () => {
  expect(namesOfLanguages(['fr', 'xx', 'ar'])).toEqual(['Français', 'العربية'])
})
