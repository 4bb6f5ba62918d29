import {expect, test} from 'vitest'
import {surfaceFor} from './surface'

const somebody = {hasSession: true, isNewcomer: false, showLoggedOut: false, gated: false}

test.each([
  ['an account in use', {}, undefined],
  ['one that was taken down', {status: 'takendown'}, 'takendown'],
  ['one that is suspended', {status: 'suspended', signupQueued: true}, 'takendown'],
  ['one that its owner has deactivated', {status: 'deactivated', isNewcomer: true}, 'deactivated'],
  ['a state of which nothing is known', {status: 'desynchronized'}, undefined],
  ['who wants another account', {status: 'takendown', showLoggedOut: true}, 'logged-out'],
])('over the screens of %s lies: %3$s', (_, change, surface) => {
  expect(surfaceFor({...somebody, ...change})).toBe(surface)
})
