/*
 * Tests the open profile and the mutes of each table. Both live in modules and outlast a test, so
 * they are emptied before each one.
 */
import {beforeEach, expect, test} from 'vitest'
import {forgetMutes, mutedAt, setMutedAt} from './mutes'
import {
  closeSigProfile,
  closeSigProfileAt,
  openSigProfile,
  sigProfileSheet,
  sigProfileTarget,
} from './profile-target'

beforeEach(() => {
  forgetMutes()
  closeSigProfile()
})

const person = {kind: 'person', did: 'did:a', name: 'A', avatar: null} as const
const at = {game: 'sig' as const, code: 'TEAA', owner: null, departed: false, heard: () => []}

test('a profile closes with its own table only', () => {
  const target = {...person, at}
  openSigProfile(target)
  closeSigProfileAt('SAND')
  expect(sigProfileTarget()).toBe(target)
  closeSigProfileAt('TEAA')
  expect(sigProfileTarget()).toBeNull()
  // This target names no table, so leaving TEAA doesn't close it.
  openSigProfile({kind: 'me'})
  closeSigProfileAt('TEAA')
  expect(sigProfileTarget()).not.toBeNull()
  expect([sigProfileSheet(person, 'did:a'), sigProfileSheet(person, undefined)]).toEqual([
    'me',
    'person',
  ])
})

test('the tables where nobody was muted for longest are forgotten first', () => {
  for (let table = 0; table < 20; table++) setMutedAt(`T${table}`, 'did:a', true)
  const before = mutedAt('T0')
  // Muting at T0 again makes it the newest, so T20, the 21st table, pushes out T1. `before` keeps
  // its size: a change makes a new set.
  setMutedAt('T0', 'did:b', true)
  setMutedAt('T20', 'did:a', true)
  expect([mutedAt('T0').size, mutedAt('T1').size, mutedAt('T2').size]).toEqual([2, 0, 1])
  expect(before.size).toBe(1)
  setMutedAt('T2', 'did:a', false)
  // With nobody muted, the very same empty set comes back each time.
  expect(mutedAt('T2')).toBe(mutedAt(null))
})
