/*
 * Checks what an online table tells its people: signs on faces, changes of the line, names, offers
 * of a seat, invites, who has gone, pills and the owner's call. Most tests build a record with
 * `person`, `seat` and `table` and hand it to functions that compare it with the player's own DID
 * or with an earlier record. `seenBefore` is the one that is fed its own result again, so its
 * calls must follow the order of the match.
 */
import type {MessageDescriptor} from '@lingui/core'
import {describe, expect, test, vi} from 'vitest'
import {tellBackendTime} from '@/lib/api/mirvak/testing'
import {sigAtyarNowOffered, sigClientCaps, sigPhrasesOffered} from '@/lib/voz/api/caps'
import {newSigGame} from '../engine/engine'
import {SIG_PHRASES_1} from '../engine/protocol'
import {rulesFor} from '../engine/rules'
import type {SigState} from '../engine/types'
import {atyarOwnerHere, atyarRefusalSaid, atyarSendIfStill} from './atyar'
import type {SigInvite} from './invite'
import {cannotInvite, tableLine} from './invite-words'
import {offerFrom, seatToTake} from './offers'
import {farFacesFoot, pillLeft, pillSpot} from './pills'
import type {SigOnlineTable, SigPerson, SigTableSeat} from './record'
import {sayName} from './say-name'
import {departedBefore, seenBefore} from './seen'
import {lineChanges, seatFaces, seatSigns} from './signs'

// Vitest lifts this above the imports, so modules that load the environment find the flag already
// set. The real values are spread first; after the flag they would overwrite it.
vi.mock('@/env', async importOriginal => ({
  ...(await importOriginal<object>()),
  IS_GAMES_APP: true,
}))

/**
 * The name is a handle whose first part is the DID, so `sayName` gives the DID back and the
 * expected names can be read directly.
 */
const person = (did: string): SigPerson => ({did, name: `${did}.example.com`, avatar: null})
/**
 * Connected by default, because a missing `connected` counts as a lost line.
 */
const seat = (did: string | null, more: Partial<SigTableSeat> = {}): SigTableSeat => ({
  team: 0,
  person: did ? person(did) : null,
  connected: true,
  ...more,
})
/**
 * The phase is "playing" by default: `seatSigns` and `lineChanges` return nothing for any other.
 */
const table = (seats: SigTableSeat[], more: Partial<SigOnlineTable> = {}): SigOnlineTable => ({
  code: 'ABCD',
  phase: 'playing',
  private: true,
  owner: 'me',
  spectators: [],
  rules: rulesFor('tagant'),
  sides: [1, 1],
  seats,
  ...more,
})

// Only a full handle is shortened. "a." has an empty last part and "my_name.com" an underscore, so
// neither fits the pattern and both stay whole.
test.each([
  ['  sidi.bsky.example ', 'sidi'],
  ['Sidi Ely', 'Sidi Ely'],
  ['a.b', 'a'],
  ['a.', 'a.'],
  ['my_name.com', 'my_name.com'],
])('the name %j is said as %j', (name, said) => expect(sayName(name)).toBe(said))

test('a seat shows what became of its person, but never one’s own', () => {
  const lost = {connected: false}
  const signs = seatSigns(
    table([
      seat('me', lost),
      seat('a', {...lost, left: true}),
      seat('b', lost),
      seat('c', {...lost, away: true}),
      seat('d', {away: true}),
      seat('e', {...lost, out: true}),
      seat(null),
    ]),
    'me',
  )
  // The keys are seat numbers, so gaps remain where a seat has no sign: 0 is one's own, 5 is out
  // of the match and 6 has no person. Leaving outranks the lost line, as seat 1 shows.
  expect([...signs]).toEqual([
    [1, 'left'],
    [2, 'lost'],
    [3, 'lostHouse'],
    [4, 'house'],
  ])
})

test('tells who left, was lost or came back, each once', () => {
  const before = table([
    seat('a'),
    seat('b', {connected: false}),
    seat('c', {left: true}),
    seat('d'),
    seat(null),
  ])
  const after = table([
    seat('a', {connected: false}),
    seat('b'),
    seat('c', {left: true}),
    seat('d', {connected: false, left: true}),
    seat('new', {connected: false}),
  ])
  const kinds = lineChanges(before, after, 'me').map(({did, kind}) => `${did} ${kind}`)
  // The first had a line and lost it, the second the reverse. "c" had already left before, so
  // nothing is told again; "d" both left and lost the line, and only the leaving is told. "new"
  // wasn't in the earlier snapshot and has nothing to be compared with.
  expect(kinds).toEqual(['a lost', 'b back', 'd left'])
  expect(lineChanges({...before, code: 'OTHER'}, after, 'me')).toEqual([])
  expect(lineChanges({...before, phase: 'waiting'}, after, 'me')).toEqual([])
})

test('a seat without a person of its own bears a name of the house', () => {
  // Four faces are asked of three seats. The seat that is out and the one that doesn't exist take
  // the house name of their own index, 1 and 3, while the free seat uses its `houseName` 8.
  const faces = seatFaces(
    table([seat('a'), seat('b', {out: true}), seat(null, {houseName: 8})]),
    4,
    false,
  )
  expect(faces.names).toEqual(['a', 'Toutou', 'Salka', 'Aïchetou'])
  expect(faces.dids).toEqual(['a', null, null, null])
})

describe('a watcher takes a seat', () => {
  // "me" has left seat 1 but is still its person, so it can be taken back. In `others` somebody
  // else sits there, and only seats 2 and 3, both of side 1, are free.
  const seats = [seat('a'), seat('me', {left: true}), seat(null, {team: 1}), seat(null, {team: 1})]
  const watched = table(seats, {spectators: [person('me')]})
  const others = table([seat('a'), seat('b'), ...seats.slice(2)], {spectators: [person('me')]})
  const offer = {invite: 'i', team: 1, seat: null} as const

  // A named seat that is taken or doesn't exist gives null; the search doesn't move on to another
  // free seat of the side.
  test.each<[string, SigOnlineTable, Parameters<typeof seatToTake>[2], number | null]>([
    ['their own before any other', watched, {...offer, seat: 3}, 1],
    ['the one that is named', others, {...offer, seat: 3}, 3],
    ['none that is taken', others, {...offer, seat: 0}, null],
    ['none that does not exist', others, {...offer, seat: 9}, null],
    ['the first of the side', others, offer, 2],
    ['none without an offer', others, null, null],
    ['none at an open table', {...others, private: false}, offer, null],
    ['none from afar', {...others, spectators: []}, offer, null],
  ])('%s', (_, at, offered, expected) => expect(seatToTake(at, 'me', offered)).toBe(expected))

  test('by the newest invite that still counts', () => {
    const invite = (id: string, at: number, more: Partial<SigInvite> = {}): SigInvite => ({
      id,
      at,
      code: 'ABCD',
      from: person('a'),
      to: person('me'),
      state: 'pending',
      team: null,
      seat: null,
      expiresAt: at + 100,
      ...more,
    })
    const invites = [
      invite('old', 1),
      invite('new', 20),
      invite('same', 20),
      invite('other', 30, {to: person('b')}),
      invite('taken', 40, {state: 'accepted'}),
    ]
    const at = (now: number, accepted?: boolean) =>
      offerFrom(invites, 'ABCD', 'me', now, accepted)?.invite
    // "new" and "same" are equally new, and the earlier in the list wins. Both end at 120, and
    // that moment already counts as expired. Accepted invites count only when asked for, so
    // "taken" lasts until 140.
    expect([at(50), at(50, true), at(120), at(120, true), at(140, true)]).toEqual([
      'new',
      'taken',
      undefined,
      'taken',
      undefined,
    ])
  })
})

test('an invite is as old as the backend says, on a phone that is ten minutes ahead', () => {
  const at = Date.now() - 10 * 60_000
  // The backend's time has to be told before the invite is read. By the phone's own clock this
  // invite would have expired nine minutes ago.
  tellBackendTime(at)
  const you = person('you')
  const invite: SigInvite = {
    id: 'i',
    code: 'ABCD',
    from: person('me'),
    to: you,
    state: 'pending',
    team: null,
    seat: null,
    at,
    expiresAt: at + 60_000,
  }
  const ageIn = ({values, message = ''}: MessageDescriptor) => `${values?.age ?? message}`
  expect(tableLine(invite, ageIn)).toBe('just now')
  const around = {me: 'me', present: new Set<string>(), invites: [invite]}
  expect(cannotInvite(you.did, around)).toBe('asked')
})

test('who was there is known until the next match begins', () => {
  const playing = table([seat('a'), seat('me')], {spectators: [person('w')]})
  const seen = seenBefore(null, playing)
  // Nobody new came and the phase is the same, so the very same object must come back, not just an
  // equal one.
  expect(seenBefore(seen, {...playing})).toBe(seen)
  expect(departedBefore(seen, playing, 'me')).toEqual([])
  const over = {...playing, phase: 'over', seats: [seat('me')], spectators: [person('late')]}
  const after = seenBefore(seen, over)
  // "late" is still here and "me" is left out by the third argument, which leaves the two who
  // went.
  expect(departedBefore(after, over, 'me').map(({did}) => did)).toEqual(['a', 'w'])
  // A match that begins after one has ended starts a new list, so "late" is forgotten although the
  // code is the same.
  expect([...seenBefore(after, playing)!.people.keys()]).toEqual(['a', 'me', 'w'])
})

test('a pill stays with its face, on the stage and off the pile', () => {
  const look = {size: 40, nameMax: 80, bubble: 'up', lift: 0, lean: 'center'} as const
  const stage = {
    avatar: 40,
    seats: [
      {x: 50, y: 300},
      {x: 90, y: 300},
      {x: 400, y: 30},
    ],
    seatSide: ['near', 'near', 'far'] as ('near' | 'far')[],
    look: [
      {...look, name: 'below' as const},
      {...look, name: 'left' as const},
    ],
    piles: undefined,
  }
  const {foot} = pillSpot(stage, 0) as {foot: number}
  expect(foot).toBeLessThan(300 + 24)
  expect(pillSpot(stage, 1)).toBeNull()
  expect(pillSpot(stage, 5)).toBeNull()
  expect(pillSpot(stage, 2)).toHaveProperty('top')
  expect(farFacesFoot(stage, 0)).toBeGreaterThanOrEqual(30 + 24)
  const pile = {x: 80, y: 300, toward: 'right'} as const
  // The pile lies to the right of the face at the same height, so the pill must end 4 points
  // before it, at 76.
  expect(pillSpot({...stage, piles: [pile, pile]}, 0)).toEqual({foot, right: 76})
  // Centred, the first would start at -20 and is held at 4; the second is held at 636 - 60 = 576.
  // With a right limit of 310 the third moves from 270 to 250.
  expect([pillLeft(10, 60, 640), pillLeft(630, 60, 640), pillLeft(300, 60, 640, 310)]).toEqual([
    4, 576, 250,
  ])
})

describe('the owner calls atyar', () => {
  const caps = ['atyar-now']
  const say = () => 'late'

  test('at a private table of one’s own, when both sides know the call', () => {
    const mine = table([])
    expect(atyarOwnerHere(mine, 'me', caps)).toBe(true)
    expect(atyarOwnerHere(mine, null, caps)).toBe(false)
    // Two nulls are equal but don't make an owner.
    expect(atyarOwnerHere({...mine, owner: null}, null, caps)).toBe(false)
    expect(atyarOwnerHere({...mine, quick: true}, 'me', caps)).toBe(false)
    expect(atyarOwnerHere({...mine, private: false}, 'me', caps)).toBe(false)
    expect(atyarOwnerHere(mine, 'me', [])).toBe(false)
    expect(sigAtyarNowOffered(caps, false)).toBe(false)
    expect(sigClientCaps(false)).toEqual([])
    expect(sigPhrasesOffered(undefined)).toBe(SIG_PHRASES_1)
  })

  test('never once the match has moved on, and hears why', () => {
    const state = newSigGame({seed: 1})
    const send = vi.fn(() => true)
    expect(atyarSendIfStill(() => state, send)()).toBe(false)
    expect(send).not.toHaveBeenCalled()

    const said: string[] = []
    // The result tells whether the refusal was dealt with here, and `said` collects the words that
    // were really spoken.
    const refused = (message: string, now: SigState | null) =>
      atyarRefusalSaid(
        say,
        {code: 'illegal', message},
        () => now,
        words => said.push(words),
      )
    expect(refused('not-your-hand', state)).toBe(false)
    expect(refused('atyar-not-now', null)).toBe(true)
    expect(refused('atyar-not-now', {...state, atyar: true})).toBe(true)
    expect(refused('atyar-not-now', {...state, phase: 'over'})).toBe(true)
    // Without a game, with the call already made or with the match over, the refusal is dealt with
    // in silence. Only the state in which the call was still open brings words.
    expect(said).toEqual([])
    expect(refused('atyar-not-now', state)).toBe(true)
    expect(said).toEqual(['late'])
  })
})
