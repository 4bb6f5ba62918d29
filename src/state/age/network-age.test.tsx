/*
 * Tests the network's age rules from the pure decision up to a signed-in account. A table runs
 * `networkAgeAssuranceState` against a small configuration, a second test fixes how a region is
 * picked, and the last one derives a birth date from preferences in an app connected to the
 * sandbox. The clock is set to noon on 15 June 2026, so ages and dates come out the same on every
 * run.
 */
import {afterAll, afterEach, beforeAll, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, APPLICATION_ID: 'com.mirvak.games'}

const {closeApp, openApp} = await import('@/state/queries/testing')
const {useAgent} = await import('@/state/session')
const {useAgeAssurance} = await import('./age-assurance')
const {useIsBirthdateUpdateAllowed} = await import('./birth-date')
const {networkAgeAssuranceState} = await import('./network-context')
const {getOtherRequiredData} = await import('./network-fetch')
const {findRegion, getBirthdateStringFromAge} = await import('@/lib/age/regions')

// Only `Date` is faked: timers stay real, so whatever waits on them still goes on. Months count
// from 0, so 5 is June.
beforeAll(() => void vi.useFakeTimers({toFake: ['Date'], now: new Date(2026, 5, 15, 12)}))
afterEach(() => closeApp())
afterAll(() => sandbox.close())

type Known = Parameters<typeof networkAgeAssuranceState>[0]
const rule = (name: string, access: string, extra = {}) =>
  ({$type: `app.zudi.ageassurance.defs#configRegionRule${name}`, access, ...extra}) as never
/**
 * France closes itself to everybody by default, while Britain has only conditional rules, so an
 * account there may match none of them.
 */
const config = {
  regions: [
    {countryCode: 'FR', minAccessAge: 16, rules: [rule('Default', 'none')]},
    {
      countryCode: 'GB',
      minAccessAge: 13,
      rules: [
        rule('IfAccountNewerThan', 'none', {date: '2026-01-01T00:00:00Z'}),
        rule('IfAssuredOverAge', 'full', {age: 1}),
        rule('IfDeclaredUnderAge', 'none', {age: 16}),
        rule('IfDeclaredOverAge', 'safe', {age: 16}),
      ],
    },
  ],
}
const assured = {status: 'assured', access: 'full'}

// The pending row shows that the access inside an unfinished verification is ignored: France's
// default rule gives "none". In Britain an account with no data matches no rule and gets "full".
// An account created exactly at the rule's date already counts as new, and its declared age of 40
// does not help it.
test.each<[string, string, Partial<Known>, string]>([
  ['no configuration', 'FR', {config: undefined}, 'safe'],
  ['a region that is closed', 'FR', {data: {declaredAge: 40}}, 'none'],
  ['a verified account there', 'FR', {state: assured}, 'full'],
  ['a verification that only began', 'FR', {state: {status: 'pending', access: 'full'}}, 'none'],
  ['a region without rules of its own', 'MA', {data: {declaredAge: 13}}, 'full'],
  ['nothing declared there', 'MA', {}, 'none'],
  ['too young', 'GB', {data: {declaredAge: 15}}, 'none'],
  ['old enough', 'GB', {data: {declaredAge: 16}}, 'safe'],
  ['no rule that holds', 'GB', {}, 'full'],
  [
    'a new account',
    'GB',
    {data: {declaredAge: 40, accountCreatedAt: '2026-01-01T00:00:00Z'}},
    'none',
  ],
])('access with %s', (_, countryCode, known, access) => {
  // `known` is spread last, so the row with `config: undefined` really takes the configuration
  // away.
  const state = networkAgeAssuranceState({config, data: {}, ...known}, {countryCode})
  expect(state.access).toBe(access)
})

test('the first region in the list that fits is taken', () => {
  const whole = {countryCode: 'US', minAccessAge: 13, rules: []}
  const part = {...whole, regionCode: 'CA'}
  const place = {countryCode: 'US', regionCode: 'CA'}
  // The order of the list decides, not how exact a region is: with the whole country first,
  // California gets the country's entry. A region with a code does not fit a place without one.
  expect(findRegion({regions: [part, whole]}, place)).toBe(part)
  expect(findRegion({regions: [whole, part]}, place)).toBe(whole)
  expect(findRegion({regions: [part]}, {countryCode: 'US'})).toBeUndefined()
})

test('an account that said its age gets access by it, and its date stands for two days', async () => {
  const app = await openApp(sandbox.accounts.amina, () => ({
    agent: useAgent(),
    canChange: useIsBirthdateUpdateAllowed(),
    age: useAgeAssurance(),
  }))
  const {agent} = app.now
  const stored = async (birthDate?: Date, declaredAge?: object) => {
    // Replacing `getPreferences` lets each call choose what the account has stored, a real date or
    // only declared age limits.
    agent.getPreferences = async () => ({birthDate, declaredAge}) as never
    return (await getOtherRequiredData({agent})).birthdate
  }
  expect(await stored()).toBeUndefined()
  // Both flags are set, and the higher one, 16, gives the date.
  expect(await stored(undefined, {isOverAge13: true, isOverAge16: true})).toBe(
    getBirthdateStringFromAge(16),
  )
  // The derived date is 16 years and one day back, so the account has already turned 16 today.
  expect(new Date(getBirthdateStringFromAge(16))).toEqual(new Date(2010, 5, 14))
  const born = new Date('1990-03-01T00:00:00Z')
  // A real date wins over the declared limits.
  expect(await stored(born, {isOverAge13: true})).toBe(born.toISOString())
  // `getOtherRequiredData` has seen a date by now and stored the time, so the waiting period is
  // running.
  expect(app.now.canChange).toBe(false)
  expect(sandbox.requests.some(({path}) => path.includes('ageassurance'))).toBe(false)
})
