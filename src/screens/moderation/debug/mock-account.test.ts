/*
 * Checks which labels and which viewer state mockAccount gives for each kind of choice.
 */
import {expect, test} from 'vitest'
import {type Choices, DID, mockAccount} from './mock-account'

const choices: Choices = {
  scenario: 'label',
  label: 'porn',
  target: 'account',
  isSelfLabel: false,
  isFollowing: false,
}

// The "post" target expects none, since that label is placed by mockAccountPost and not on the
// account.
test.each([
  [{}, [`at://${DID}/`]],
  [{target: 'profile'}, [`at://${DID}/app.zudi.actor.profile/self`]],
  [{target: 'post'}, []],
  [{scenario: 'mute'}, []],
] as const)('with %o the labels lie on %o', (change, uris) => {
  const {labels = []} = mockAccount({...choices, ...change})
  expect(labels.map(({uri}) => uri)).toEqual(uris)
})

test('a self-label comes from the account; a mute and a block stand alone', () => {
  expect(mockAccount({...choices, isSelfLabel: true}).labels?.[0].src).toBe(DID)
  const muted = mockAccount({...choices, scenario: 'mute', isFollowing: true})
  // toEqual skips keys that are undefined, so the absent block needs no mention here.
  expect(muted.viewer).toEqual({muted: true, following: 'at:///app.zudi.graph.follow/1234'})
  expect(mockAccount({...choices, scenario: 'block'}).viewer).toMatchObject({muted: false})
})
