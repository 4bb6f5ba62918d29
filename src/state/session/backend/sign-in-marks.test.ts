/*
 * Follows a sign-in mark from its writing to its clearing, with restarts in between. Each test
 * loads the module anew on the localStorage left behind, then asks whether the sign-in is still to
 * be told and with which issue time.
 */
import {beforeEach, expect, test, vi} from 'vitest'

const DID = 'did:plc:a'
const NOW = 1_700_000_000_000
const token = (claims: object) => `x.${btoa(JSON.stringify(claims))}.x`

/** Starts the app anew on what the phone has stored. */
async function start() {
  // This drops the module's in-memory record as well, so the new copy can know a mark only from
  // storage.
  vi.resetModules()
  return import('./sign-in-marks')
}

beforeEach(() => localStorage.clear())

test('a sign-in is told until the backend has heard of it, over a restart', async () => {
  const first = await start()
  // An id without the "did:" prefix is never written, which the null for it further down confirms.
  first.markSignedIn('nobody', token({}), NOW)
  first.markSignedIn(DID, token({iat: NOW / 1000 - 5}), NOW)
  // An unreadable token still leaves a mark, only without signInAt.
  first.markSignedIn('did:plc:b', 'no token', NOW)

  const second = await start()
  expect(second.signInToTell(DID, NOW + 1)).toEqual({signIn: true, signInAt: NOW / 1000 - 5})
  expect(second.signInToTell('did:plc:b', NOW + 1)).toEqual({signIn: true})
  expect(second.signInToTell('nobody', NOW + 1)).toBeNull()
  second.clearSignedIn(DID)
  expect((await start()).signInToTell(DID, NOW + 1)).toBeNull()
  expect(second.signInToTell('did:plc:b', NOW + 1)).toEqual({signIn: true})
})

// Both limits are inclusive: a mark may lie 60 seconds ahead and be 86,400,000 ms old, but not one
// millisecond older.
test.each([
  ['made a minute ahead', {at: NOW + 59_000}, true],
  ['made too far ahead', {at: NOW + 61_000}, false],
  ['a day old', {at: NOW - 86_400_000}, true],
  ['older than a day', {at: NOW - 86_400_001}, false],
  ['of a token older than a day', {at: NOW, signInAt: NOW / 1000 - 86_401}, false],
  ['stored as a bare time', NOW, true],
  ['without a time', {at: 'soon'}, false],
])('a mark %s', async (_case, mark, isTold) => {
  localStorage.setItem('mirvak_sign_in_mark/marks', JSON.stringify({[DID]: mark}))
  const {signInToTell} = await start()
  expect(signInToTell(DID, NOW) !== null).toBe(isTold)
})

test('what is no record of marks reads as none', async () => {
  for (const stored of ['[1]', '"text"', 'null', '{']) {
    localStorage.setItem('mirvak_sign_in_mark/marks', stored)
    expect((await start()).signInToTell(DID, NOW)).toBeNull()
  }
})
