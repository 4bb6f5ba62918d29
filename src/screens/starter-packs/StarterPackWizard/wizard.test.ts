import {expect, test} from 'vitest'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {hasChanged, reduce, type WizardAction, type WizardState} from './state'

const person = (did: string) => ({did, handle: `${did}.test`}) as AnyProfileView
const start: WizardState = {currentStep: 'Details', processing: false, profiles: [], feeds: []}
const after = (...actions: WizardAction[]) => actions.reduce(reduce, start)

test('the steps follow one another, and neither end is passed', () => {
  const steps = (types: ('Next' | 'Back')[]) => after(...types.map(type => ({type}))).currentStep
  expect(steps(['Next'])).toBe('Profiles')
  expect(steps(['Next', 'Next', 'Next'])).toBe('Feeds')
  expect(steps(['Next', 'Next', 'Back'])).toBe('Profiles')
  expect(steps(['Back'])).toBe('Details')
})

test('only what was entered is asked about before the wizard is left', () => {
  expect(hasChanged(after({type: 'Next'}, {type: 'SetName', name: ''}))).toBe(false)
  expect(hasChanged(after({type: 'SetName', name: 'Potters'}))).toBe(true)
  expect(hasChanged(after({type: 'AddProfile', profile: person('a')}))).toBe(true)
  const edited = {...start, name: 'Potters', profiles: [person('a')]}
  expect(hasChanged(edited, edited)).toBe(false)
})
