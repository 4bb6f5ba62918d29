/*
 * Follows a push from its raw form to what the phone shows and where a tap leads. Small payloads
 * run through the real functions: first whether a push is taken at all, then its address, its
 * presentation per layout, and last the follower and invite pushes of the games edition. Layout,
 * app state and clock are handed in as arguments, so these cases do not wait on a running app.
 */
import {expect, test} from 'vitest'
import type {PushNotification} from '@/platform/push'
import {gamesPushTap} from './games'
import {getNotificationPayload, notificationToURL} from './payload'
import {isForSomebodyHere, presentationOf} from './presentation'
import {sigFollowPush} from './voz-follow'

/**
 * Called with nothing, it builds a push whose data is undefined. Any trigger type other than
 * "push" makes it one that the phone scheduled itself.
 */
const push = (data?: Record<string, unknown>, type = 'push'): PushNotification => ({
  date: 1,
  request: {identifier: 'a', content: {data}, trigger: {type}},
})

// An empty reason passes only with a mark of the own backend, either the source or the flag. A
// reason that is no string fails even with that mark.
test.each([
  ['with a reason', push({reason: 'like'}), true],
  ['of the own backend without one', push({reason: '', source: 'mirvak'}), true],
  ['that says so by a mark', push({reason: '', mirvak: true}), true],
  ['without any', push({reason: ''}), false],
  ['with a reason that is no text', push({reason: {a: 1}, source: 'mirvak'}), false],
  ['without data', push(), false],
  ['made on the phone', push({reason: 'like'}, 'timeInterval'), false],
])('a push %s', (_case, notification, isTaken) => {
  expect(getNotificationPayload(notification) !== null).toBe(isTaken)
})

const POST = 'at://did:plc:a/app.zudi.feed.post/3k'
// A like reads its post from "subject" and a reply from "uri", so a reply that has only a subject
// falls back to the list. So does an address whose collection is not that of posts. Null is left
// for reasons that are not of the network.
test.each([
  [{reason: 'like', subject: POST}, '/profile/did:plc:a/post/3k'],
  [{reason: 'reply', uri: POST}, '/profile/did:plc:a/post/3k'],
  [{reason: 'reply', subject: POST}, '/notifications'],
  [{reason: 'like', subject: 'at://did:plc:a/app.zudi.feed.generator/x'}, '/notifications'],
  [{reason: 'quote', uri: 'at://../../settings'}, '/notifications'],
  [{reason: 'like'}, '/notifications'],
  [{reason: 'follow', uri: 'at://did:plc:b/app.zudi.graph.follow/3k'}, '/profile/did:plc:b'],
  [{reason: 'follow'}, '/notifications'],
  [{reason: 'verified'}, '/notifications'],
  [{reason: 'mirvak_chat'}, null],
])('%j leads to %s', (payload, path) => {
  expect(notificationToURL(payload)).toBe(path)
})

/** What the phone does, in letters: list, banner, sound, badge. */
const short = (answer: object) =>
  Object.values(answer)
    .map((isOn, at) => (isOn ? 'LBSN'[at] : '-'))
    .join('')

const HERE = 'open-chat'
// With the chat sound off, "mirvak_chat" loses its sound in v1 while "story_reply" keeps it.
// "quote_of_a_later_kind" is on no list and passes by its prefix alone. A "chat-message" for
// another account falls through to the default answer and makes the unread count outdated.
test.each([
  ['v1', {reason: 'like'}, '---N', []],
  ['v1', {reason: 'job_assigned'}, 'LBSN', []],
  ['v1', {reason: 'order.shipped'}, 'LBSN', []],
  ['v1', {reason: 'quote_of_a_later_kind'}, 'LBSN', []],
  ['v1', {reason: 'story_reply', convoId: 'other'}, 'LBSN', []],
  ['v1', {reason: 'mirvak_chat', conversationId: 'other'}, 'LB-N', []],
  ['v1', {reason: 'mirvak_chat', conversationId: HERE}, '---N', []],
  ['games', {reason: 'job_assigned'}, '----', []],
  ['games', {reason: 'sig_follow', did: 'did:plc:a'}, '----', []],
  ['older', {reason: 'like'}, '---N', ['unread']],
  ['older', {reason: 'chat-message', recipientDid: 'did:plc:me', convoId: HERE}, '----', []],
  ['older', {reason: 'chat-message', recipientDid: 'did:plc:me', convoId: 'x'}, 'LB--', []],
  ['older', {reason: 'chat-message', recipientDid: 'did:plc:you'}, '---N', ['unread']],
  ['older', {reason: 'mirvak_chat', conversationId: HERE}, 'LBSN', ['conversations']],
  ['older', {reason: 'ride_state', state: 'done'}, 'LBSN', ['ride']],
  ['older', {reason: 'ride_state', state: 'done', side: 'driver'}, 'LBSN', []],
  ['older', {reason: 'ride_bid'}, 'LBSN', []],
] as const)('the %s layout presents %j as %s', (layout, payload, expected, outdated) => {
  const situation = {
    layout,
    appState: 'active',
    did: 'did:plc:me',
    // A push without a conversation gives undefined here, which counts as not on screen.
    isOnScreen: (id?: string) => id === HERE,
    playSoundChat: false,
  }
  const given = presentationOf(payload, situation)
  // The letters depend on the order of the keys in the answer. Overriding the sound in a spread of
  // the full answer keeps that key in its place, so "LB-N" still means a missing sound.
  expect([short(given.answer), given.outdated]).toEqual([expected, outdated])
})

test.each([
  ['chat-message', 'did:plc:me', true],
  ['chat-message', 'did:plc:left', false],
  ['mirvak_chat', undefined, true],
])('of %s for %s, somebody who is signed in reads it: %s', (reason, recipientDid, isRead) => {
  const payload = {reason, recipientDid}
  const left = {did: 'did:plc:left'}
  expect(isForSomebodyHere(payload, [left, {did: 'did:plc:me', refreshJwt: 'a'}])).toBe(isRead)
  // With only a signed-out account left, even a push that names no recipient is for nobody.
  expect(isForSomebodyHere(payload, [left])).toBe(false)
})

// The other half, silence while the app is active, is the "sig_follow" row of the layouts above.
test('a new follower is shown by the phone only while the games edition is not in front', () => {
  const situation = {layout: 'games', isOnScreen: () => false, playSoundChat: true} as const
  const payload = {reason: 'sig_follow', did: 'did:plc:a'}
  const {answer} = presentationOf(payload, {...situation, appState: 'background'})
  expect(answer.shouldShowBanner).toBe(true)
})

// A name shaped like a handle is cut at its first dot, while one with a space in it is no handle
// and stays whole. A picture without https costs only the picture; a guest or malformed did costs
// the whole follow.
test.each([
  [{name: ' samir.mirvak.test '}, {name: 'samir'}],
  [{name: 'Samir A.'}, {name: 'Samir A.'}],
  [{avatar: 'HTTPS://a.test/b'}, {avatar: 'HTTPS://a.test/b'}],
  [{avatar: 'http://a.test/b'}, {avatar: null}],
  [{did: 'did:guest:1'}, null],
  [{did: 'samir'}, null],
])('a follower with %j', (fields, expected) => {
  const follow = sigFollowPush({reason: 'sig_follow', did: 'did:plc:a', ...fields})
  // Only the named fields are compared, and null needs its own branch because toMatchObject
  // accepts objects only.
  if (expected) expect(follow).toMatchObject(expected)
  else expect(follow).toBeNull()
})

const invite = {reason: 'sig_invite'}
const url = 'https://mirvak.test/games/sig/ab12'
test.each([
  [
    {...invite, url},
    {to: 'table', params: {code: 'AB12', at: 5}},
  ],
  [
    {...invite, code: 'abcd', inviteId: 'i', team: '1', seat: '0'},
    {to: 'table', params: {code: 'ABCD', invite: 'i', team: 1, seat: 0, at: 5}},
  ],
  [{...invite, code: 'abcd', team: '2', seat: '-1'}, {params: {code: 'ABCD', at: 5}}],
  [{...invite, code: 'abc'}, {to: 'stay'}],
  [
    {reason: 'sig_follow', did: 'did:plc:a'},
    {to: 'profile', target: {did: 'did:plc:a'}},
  ],
  [{reason: 'like'}, {to: 'stay'}],
])('a tap on %j in the games edition', (payload, expected) => {
  expect(gamesPushTap(payload, {gamesApp: true, now: 5})).toMatchObject(expected)
  // Without tables neither invites nor follows are looked at, so every payload stays.
  expect(gamesPushTap(payload, {gamesApp: true, tables: false})).toEqual({to: 'stay'})
  // Null says that this is not the games edition, which is different from "stay".
  expect(gamesPushTap(payload, {gamesApp: false})).toBeNull()
})
