/*
 * Checks the rules of the world without drawing it: what each place offers, the geometry of
 * walking and looking, and the order in which a run carries out its steps. The first tests share
 * one set of fixtures and call pure functions. The last ones drive `createRuns` through a fake
 * view and helper that write each call into a list, with fake timers standing in for the waits.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {GameRoom} from '@/lib/games/api/rooms'
import type {WaitingInvite} from '@/lib/games/invites'
import type {OpenRoomEntry} from '@/lib/games/open-rooms'
import {
  GATHERINGS_SHOWN,
  gameAt,
  gatheringId,
  gatheringSpot,
  isGathering,
  PLACES,
} from '@/lib/games/places'
import {doorOf, type Now, type WorldAction} from '@/state/games/world-actions'
import {beforeOf, farMarks, HOME, lookAt, stepOn, walkTime} from './ground'
import {createRuns, ENTER_LIMIT_MS, LEAVE_MS, type RunHelp, SHEET_MS} from './runs'

const room: GameRoom = {code: 'DUNE', host: 'did:a', people: [{did: 'did:a'}]}
const entry: OpenRoomEntry = {key: 'r:DUNE', kind: 'room', room}
const gatherings = new Map([[gatheringId(entry), entry]])
const invite = {id: 'm1'} as WaitingInvite
const now: Now = {
  gatherings,
  invites: [invite],
  hasGift: true,
  hasDrellin: false,
  recent: {game: 'mariass', at: 1},
  hasFriends: true,
}

test('which game is played where', () => {
  const games = PLACES.map(({id}) => gameAt(id, gatherings)).filter(Boolean)
  // The order is that of PLACES; places without a game are filtered out first.
  expect(games).toEqual(['sig', 'mariass', 'ronda'])
  expect(gameAt('g:r:DUNE', gatherings)).toBe('sig')
  expect(gameAt('g:r:GONE', gatherings)).toBeUndefined()
  expect(PLACES.some(({id}) => isGathering(id))).toBe(false)
})

test.each<[string, string[], string[]]>([
  ['camp.circle', [], ['sig', 'sigOpenRoom', 'friends']],
  ['atar.caravanserai', [], ['ronda', 'friends']],
  ['camp.fire', ['resume', 'invite'], ['friends']],
  ['camp.tea', [], ['gift']],
  ['well', [], []],
  ['g:r:DUNE', [], ['room']],
  // Everybody has left it while its sheet was on its way.
  ['g:r:GONE', [], []],
])('what %s offers', (id, waiting, choices) => {
  const door = doorOf(id, now)
  expect(door.waiting.map(({to}) => to)).toEqual(waiting)
  expect(door.choices.map(({to}) => to)).toEqual(choices)
})

test('nobody sits in somebody else’s place', () => {
  const spots = Array.from({length: GATHERINGS_SHOWN}, (_, index) => gatheringSpot(index))
  const apart = spots.flatMap((one, i) =>
    spots.slice(i + 1).map(other => Math.hypot(one.x - other.x, one.z - other.z)),
  )
  expect(Math.min(...apart)).toBeGreaterThan(6)
})

test('any place is reached within two seconds, and is in sight then', () => {
  for (const place of PLACES) {
    const to = beforeOf(place)
    // About 900 units at 55 ms each would take far longer, so this holds through the 1600 ms cap.
    expect(walkTime({x: -900, z: 0}, to)).toBeLessThan(2000)
    const eye = lookAt(to)
    expect(Math.hypot(eye.x - place.at.x, eye.z - place.at.z)).toBeLessThan(20)
  }
  // At HOME the distance is 0, and `lookAt` must return before it divides by it.
  expect(lookAt(HOME)).toEqual(HOME)
})

test('who walks on and on stays in the world', () => {
  let at = {x: 0, z: 0}
  // With the nearest place 500 away the speed is capped at 12 + 110 = 122, so a step is 6.1 units;
  // the edge is met after some 148 steps and the rest are pulled back onto it.
  for (let i = 0; i < 2000; i++) at = stepOn(at, {x: 1, z: 0}, 0.05, 500)
  expect(at.x).toBeCloseTo(900)
})

test('places out of sight share the strip, and point to where they are', () => {
  const ways = [{dx: -900, dy: 0}, undefined, {dx: 0, dy: 70}]
  // Two marks share 300, so each gets 150 and sits in its middle: 10 + 75 and 10 + 225. The
  // visible place takes no room but keeps its slot in the result.
  expect(farMarks({left: 10, width: 300}, ways)).toEqual([
    {x: 85, way: Math.PI},
    undefined,
    {x: 235, way: Math.PI / 2},
  ])
})

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function world(enter: () => Promise<void> = async () => {}) {
  const told: string[] = []
  const tell = (what: string) => () => void told.push(what)
  // Entering leaves no word in the list, so `stop` is followed directly by the target.
  const view = {steer: tell('stop'), enter: vi.fn(enter), leave: tell('leave')}
  const help: RunHelp = {
    view: () => view,
    isLive: () => true,
    haptics: () => {},
    closeSheet: tell('close'),
    openFriends: tell('friends'),
    openGift: tell('gift'),
    dismiss: tell('dismiss'),
    go: ({to}) => void told.push(to),
  }
  const {run} = createRuns()
  return {told, act: (action: WorldAction) => void run(help, action, 'camp.tent', true)}
}

test('an action closes the sheet, walks in, opens its target and walks out again', async () => {
  const {told, act} = world()
  act({to: 'mariass'})
  expect(told).toEqual(['close'])
  await vi.advanceTimersByTimeAsync(SHEET_MS)
  expect(told).toEqual(['close', 'stop', 'mariass'])
  // A second one meanwhile does nothing, but what is dismissed is dismissed.
  act({to: 'ronda'})
  // Friends wait for the lock as well; only dismissals are handled before it is looked at.
  act({to: 'friends', game: 'sig'})
  act({to: 'dismissResume'})
  await vi.advanceTimersByTimeAsync(LEAVE_MS)
  expect(told).toEqual(['close', 'stop', 'mariass', 'dismiss', 'leave'])
  // A gift returns right after it opens, without the wait or the walk out, so the lock is already
  // free for the store.
  act({to: 'gift'})
  await vi.advanceTimersByTimeAsync(SHEET_MS)
  act({to: 'store'})
  await vi.advanceTimersByTimeAsync(SHEET_MS)
  expect(told.slice(5)).toEqual(['close', 'stop', 'gift', 'close', 'stop', 'store'])
})

test.each([
  ['never answers', () => new Promise<void>(() => {}), ENTER_LIMIT_MS],
  ['fails', () => Promise.reject(new Error('no way in')), 0],
])('a world that %s holds nobody up', async (_, enter, after) => {
  const {told, act} = world(enter)
  act({to: 'mariass'})
  await vi.advanceTimersByTimeAsync(SHEET_MS + after)
  expect(told).toEqual(['close', 'stop', 'mariass'])
  await vi.advanceTimersByTimeAsync(LEAVE_MS)
  act({to: 'ronda'})
  // The sheet closes at once only if the lock was released, even after an entry that hung or was
  // rejected.
  expect(told.at(-1)).toBe('close')
})
