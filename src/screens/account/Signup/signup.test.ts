import {i18n} from '@lingui/core'
import {expect, test, vi} from 'vitest'
import {XrpcError} from '@/atproto/xrpc'
import {refusedField} from '@/lib/account/signup-failure'
import {initialState, reducer, type SignupAction, type SignupState, SignupStep} from './state'
import {msToString} from './wait-text'

function start() {
  const metric = vi.fn()
  const debug = vi.fn()
  const run = (state: SignupState, ...actions: SignupAction[]) => actions.reduce(reducer, state)
  const state = run(initialState, {type: 'setAnalytics', value: {metric, logger: {debug}}})
  return {state, run, metric, debug}
}

test('the steps have a first and a last, and a move clears what was wrong', () => {
  const {state, run} = start()
  const wrong = run(state, {type: 'setError', value: 'x'})
  expect(run(wrong, {type: 'prev'})).toMatchObject({error: 'x', hasPrev: false})
  const last = run(wrong, {type: 'next'})
  expect(last).toMatchObject({
    activeStep: SignupStep.HANDLE,
    error: '',
    hasPrev: true,
    screenTransitionDirection: 'Forward',
  })
  expect(run(last, {type: 'next'})).toEqual(last)
  expect(run(last, {type: 'prev'})).toMatchObject({
    activeStep: SignupStep.INFO,
    screenTransitionDirection: 'Backward',
  })
})

test('a ticket is good for its own number only', () => {
  const {state, run} = start()
  const proven = run(
    state,
    {type: 'setPhone', value: '+212600000001'},
    {type: 'setPhoneTicket', value: 'ticket'},
  )
  expect(run(proven, {type: 'setPhone', value: '+212600000001'}).phoneTicket).toBe('ticket')
  expect(run(proven, {type: 'setPhone', value: '+212600000002'}).phoneTicket).toBe('')
})

test('the errors of a field are counted, and nothing that was typed is logged', () => {
  const {state, run, metric, debug} = start()
  const wrong: SignupAction = {type: 'setError', value: 'short', field: 'password'}
  run(
    state,
    {type: 'setEmail', value: 'secret@mirvak.test'},
    {type: 'setPassword', value: 'secret-password'},
    {type: 'setPhone', value: '+212secret'},
    {type: 'setPhoneTicket', value: 'secret-ticket'},
    {type: 'submit', task: {handle: 'secret'}},
    {type: 'setError', value: 'elsewhere'},
    wrong,
    wrong,
  )
  expect(metric.mock.calls.map(([event, {errorCount}]) => [event, errorCount])).toEqual([
    ['signup:fieldError', 1],
    ['signup:fieldError', 2],
  ])
  expect(JSON.stringify(debug.mock.calls)).not.toContain('secret')
})

test('without a domain there is none to choose, and the wait is over', () => {
  const {state, run} = start()
  const waiting = run(state, {type: 'setIsLoading', value: true})
  const value = {did: 'did:web:x', availableUserDomains: []}
  for (const action of [{type: 'setServiceDescription', value}, {type: 'setServiceDescription'}]) {
    expect(run(waiting, action as SignupAction)).toMatchObject({userDomain: '', isLoading: false})
  }
})

test.each([
  ['HandleNotAvailable', 'Reserved handle', 'handle'],
  ['InvalidRequest', 'Email already taken: salma@mirvak.test', 'email'],
  ['InvalidPhoneTicket', 'The phone number is not verified', 'phone'],
  ['InternalServerError', 'Oops', undefined],
])('the refusal %s (%s) belongs to the field %s', (name, message, field) => {
  expect(refusedField(new XrpcError(400, name, message))).toBe(field)
})

test('a wait is told in minutes, then in hours, then not at all', () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const hour = 3_600_000
  const waits = [undefined, 0, 1, 3_540_000, 3_540_001, 6.4 * hour, 6.6 * hour].map(msToString)
  expect(waits).toEqual([
    undefined,
    undefined,
    '1 minute',
    '59 minutes',
    '1 hour',
    '6 hours',
    undefined,
  ])
})
