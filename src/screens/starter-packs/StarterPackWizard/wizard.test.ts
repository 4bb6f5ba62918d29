import {expect, test} from 'vitest'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {DISCOVER_FEED_URI} from '@/lib/constants'
import {choiceOfFeed, choiceOfProfile, getName} from './rules'
import {hasChanged, reduce, type WizardAction, type WizardState} from './state'

const person = (did: string) => ({did, handle: `${did}.test`}) as AnyProfileView
const feed = (uri: string) => ({uri}) as GeneratorView
const start: WizardState = {currentStep: 'Details', processing: false, profiles: [], feeds: []}
const after = (...actions: WizardAction[]) => actions.reduce(reduce, start)

test('the steps follow one another, and neither end is passed', () => {
  const steps = (types: ('Next' | 'Back')[]) => after(...types.map(type => ({type}))).currentStep
  expect(steps(['Next'])).toBe('Profiles')
  expect(steps(['Next', 'Next', 'Next'])).toBe('Feeds')
  expect(steps(['Next', 'Next', 'Back'])).toBe('Profiles')
  expect(steps(['Back'])).toBe('Details')
})

test('with 149 people chosen the others wait until one is taken out', () => {
  const many = Array.from({length: 149}, (_, at) => person(`p${at}`))
  const full = {...start, profiles: many}
  const free = {included: false, disabled: false}
  expect(choiceOfProfile(full, person('new'), 'me')).toEqual({included: false, disabled: true})
  expect(choiceOfProfile(full, person('p7'), 'me')).toEqual({included: true, disabled: false})
  expect(choiceOfProfile(full, person('me'), 'me')).toEqual({included: true, disabled: true})
  const one = reduce(full, {type: 'RemoveProfile', profileDid: 'p7'})
  expect(choiceOfProfile(one, person('new'), 'me')).toEqual(free)
})

test('three feeds fit beside the one that is always there', () => {
  const full = after(...['a', 'b', 'c'].map(uri => ({type: 'AddFeed' as const, feed: feed(uri)})))
  expect(choiceOfFeed(full, feed('d'))).toEqual({included: false, disabled: true})
  expect(choiceOfFeed(full, feed('a'))).toEqual({included: true, disabled: false})
  expect(choiceOfFeed(start, feed(DISCOVER_FEED_URI))).toEqual({included: true, disabled: true})
})

test('only what was entered is asked about before the wizard is left', () => {
  expect(hasChanged(after({type: 'Next'}, {type: 'SetName', name: ''}))).toBe(false)
  expect(hasChanged(after({type: 'SetName', name: 'Potters'}))).toBe(true)
  expect(hasChanged(after({type: 'AddProfile', profile: person('a')}))).toBe(true)
  const edited = {...start, name: 'Potters', profiles: [person('a')]}
  expect(hasChanged(edited, edited)).toBe(false)
})

test.each([
  ['Amina', 'Amina'],
  [undefined, 'amina.test'],
  ['A'.repeat(29), `${'A'.repeat(28)}…`],
])('somebody called %s is %s in texts', (displayName, name) => {
  expect(getName({displayName, handle: 'amina.test'})).toBe(name)
})
