/*
 * Checks which sign-up question is still open, which answers are sent, and how a vehicle line is
 * worded.
 */
import {expect, test} from 'vitest'
import {plateText} from '@/lib/strings/plate'
import {type Answers, applicationOf, firstOpen, NO_ANSWERS} from './application'
import {vehicleLine} from './vehicles'

/**
 * Passes every question, the licence with just the four characters it needs, so a row fails only
 * by what it overrides.
 */
const DRIVER: Answers = {
  name: 'Rachid',
  phone: '+212 661 00',
  city: 'Rabat',
  vehicle: 'car',
  plate: '21874-أ-1',
  licence: 'RB-4',
}

// Blanks at the ends don't count, and a phone counts by digits alone: "(06) - 61 / +" has four of
// the six needed.
test.each<[string, Partial<Answers>, string | undefined]>([
  ['nothing', NO_ANSWERS, 'name'],
  ['one letter and a blank', {name: 'R '}, 'name'],
  ['four digits among signs', {phone: '(06) - 61 / +'}, 'phone'],
  ['Arabic digits', {phone: '٠٦٦١٠٠'}, undefined],
  ['no vehicle', {vehicle: '', plate: ''}, 'vehicle'],
  ['a taxi without a plate', {vehicle: 'taxi', plate: ' 1 '}, 'plate'],
  ['a car with a short licence', {licence: 'RB1'}, 'licence'],
  ['a bicycle', {vehicle: 'bicycle', plate: '', licence: ''}, undefined],
  ['all', {}, undefined],
])('the first open question of %s', (_, answers, question) => {
  expect(firstOpen({...DRIVER, ...answers})).toBe(question)
})

test('only what was told is sent', () => {
  // The city is blank once trimmed, so it is left out like the empty answers.
  const told = {...NO_ANSWERS, name: ' Anas ', vehicle: 'bicycle', city: ' '}
  expect(applicationOf(told)).toEqual({name: 'Anas', vehicle: 'bicycle'})
})

test('a vehicle and its colour are told in words, a make as it was written', () => {
  const french = {Car: 'Voiture', Green: 'Vert'}
  const t = ({message = ''}) => french[message as keyof typeof french] ?? message
  // A part with a digit is taken for a plate and is not translated.
  expect(vehicleLine(t, 'car · Green · 12-A-4')).toEqual(['Voiture', 'Vert', plateText('12-A-4')])
  expect(vehicleLine(t, 'Dacia Logan')).toEqual(['Dacia Logan'])
})
