/*
 * Builds unsigned tokens with chosen claims and checks how their end and their scope are read,
 * with unreadable ones counting as expired.
 */
import {expect, test, vi} from 'vitest'
import {isJwtExpired, isSessionExpired, isSignupQueued} from './jwt'

const token = (claims: object) => `x.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.x`
const now = Math.floor(Date.now() / 1000)

test('when tokens count as expired', () => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  // The odd name puts both "-" and "_" into the base64url payload; without their mapping to "+"
  // and "/" the token would be unreadable and count as expired.
  expect(isJwtExpired(token({exp: now + 60, name: 'ÿ~~~???'}))).toBe(false)
  expect(isJwtExpired(token({exp: now - 1}))).toBe(true)
  expect(isJwtExpired(token({}))).toBe(true)
  expect(isJwtExpired('no token')).toBe(true)
  expect(isSessionExpired({})).toBe(true)
})

test('an account that waits for its turn is known by its token', () => {
  expect(isSignupQueued(token({scope: 'com.atproto.signupQueued'}))).toBe(true)
  expect(isSignupQueued(token({scope: 'com.atproto.access'}))).toBe(false)
  expect(isSignupQueued('')).toBe(false)
})
