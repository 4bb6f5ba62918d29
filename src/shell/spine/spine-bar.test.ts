/*
 * Checks the decisions behind the bar without drawing it: what a press opens, where typed words
 * go, which side is open, and the sums for its place, its names and a video's position. The press
 * and submit tests write to the real stores, call pressBar or submitWords, and read the stores
 * back; only navigation and the ask surface are mocks. The tests after them call pure functions
 * with plain numbers and names.
 */
import {renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {clockAt, fractionAt} from '@/components/spine/position'
import type {ActionVerb} from '@/lib/actions/action'
import {keepToSearch} from '@/state/assistant/consent'
import {writeEngineRecord} from '@/state/assistant/engine-record'
import {replaceAction} from '@/state/home/explore/action'
import {getSpineSearch, setSpineSearch} from '@/state/search/search'
import {useStripSearch} from '@/state/search/strip-search'
import {askSurface} from '@/state/shell/spine/claims'
import {getStage, setStage} from '@/state/shell/spine/stage'
import {device} from '@/storage'
import {faceOf} from './field/face'
import {pressBar} from './field/press'
import {submitWords} from './field/submit'
import {barPlace} from './place'
import {seatRoom} from './seat-room'

/**
 * vi.mock is lifted above the imports, so the mock it hands out has to be hoisted as well.
 */
const opened = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/navigation/ref', () => ({navigate: opened}))

const ask = {isOpen: () => false, open: vi.fn(), ask: vi.fn(() => true)}
// Tests put other surfaces and stages in place, so both are set again here. The mocks are cleared
// last, which keeps calls made during the reset out of the counts.
beforeEach(async () => {
  await resetAccountData()
  setStage({here: false})
  askSurface.fill(() => ask)
  vi.clearAllMocks()
})

const action = (inTab: boolean) => ({
  key: 'stay' as ActionVerb,
  slots: {},
  editing: null,
  inTab,
})
const pageOf = () => renderHook(useStripSearch).result.current
const field = {open: true, focused: true, inline: true}

test('a press opens a fresh ask when nothing else claims the bar', () => {
  setSpineSearch({query: 'left over', submitted: 'left over'})
  pressBar()
  expect(ask.open).toHaveBeenCalledOnce()
  expect(getSpineSearch()).toMatchObject({...field, query: '', submitted: ''})
})

test.each([
  ['the open ask', () => askSurface.fill(() => ({...ask, isOpen: () => true}))],
  ['the business area', () => setStage({business: 'lines'})],
  ['a sentence', () => replaceAction(action(false))],
  ['a conversation on the explore page', () => setStage({here: true, conversing: true})],
])('%s keeps what is typed', (_, claim) => {
  claim()
  setSpineSearch({query: 'two nights'})
  pressBar()
  expect(getSpineSearch()).toMatchObject({...field, query: 'two nights'})
  // Neither the ask surface nor the strip's search page may open when something already claims the
  // bar.
  expect([ask.open.mock.calls.length, pageOf()]).toEqual([0, null])
})

test('a press talks to the sentence of a tab, and refocuses a field with words in it', () => {
  replaceAction(action(true))
  pressBar()
  expect(getStage().tabTalk).toBe(true)
  replaceAction()
  // With the action gone, the press reaches the check for an open field with words. It only gives
  // back the focus, and the spaces around the query stay.
  setSpineSearch({...field, focused: false, query: ' tea '})
  pressBar()
  expect(getSpineSearch()).toMatchObject({focused: true, query: ' tea '})
  expect(ask.open).not.toHaveBeenCalled()
})

test('on the explore page a press opens the search page and leaves the field alone', () => {
  setStage({here: true})
  pressBar()
  expect(pageOf()).toMatchObject({mode: 'ask', query: ''})
  expect(getSpineSearch().open).toBe(false)
})

test('words go to the open ask, to who follows them in front, or to the search', () => {
  const send = (query: string) => {
    setSpineSearch({...field, query, submitted: ''})
    return submitWords('sorry')
  }
  // Blank words are trimmed to nothing, so false comes back before any route is chosen.
  expect(send('  ')).toBe(false)
  expect(send(' tea ')).toBe(true)
  expect(opened).toHaveBeenCalledWith('MirvakSearchResults', {q: 'tea'})
  expect(getSpineSearch()).toMatchObject({open: false, query: '', submitted: ''})

  // Being in front is enough to be followed: the trimmed words become both query and submitted,
  // and the field stays open.
  setStage({here: true})
  send(' tea ')
  expect(getSpineSearch()).toMatchObject({open: true, query: 'tea', submitted: 'tea'})

  // An open ask goes before a follower, though the stage is still here. Only the query is emptied
  // once the ask has taken the words.
  askSurface.fill(() => ({...ask, isOpen: () => true}))
  send(' tea ')
  expect(ask.ask).toHaveBeenCalledWith('tea', 'sorry')
  expect(getSpineSearch()).toMatchObject({open: true, query: '', submitted: ''})
  expect(opened).toHaveBeenCalledOnce()

  // Who has kept the words from the assistant once finds what there is, without being asked again.
  keepToSearch()
  // The ask is still open but passed over, and because it is there the follower is not tried
  // either: the words go to the search.
  send(' tea ')
  expect(ask.ask).toHaveBeenCalledOnce()
  expect(opened).toHaveBeenCalledTimes(2)
  writeEngineRecord({cloudConsentAt: 1})
  send(' tea ')
  expect(ask.ask).toHaveBeenCalledTimes(2)
  device.remove(['aiEngine'])
})

test('one side of the bar is open', () => {
  const shown = {
    search: {open: false, inline: false},
    stage: getStage(),
    lent: null,
    reply: {owner: 'a', composing: false},
    turnedAt: undefined,
  }
  // Each entry is laid over the shown state above. Turning back counts only for the thread it was
  // done over: 'a' matches the owner and gives the seats, 'b' does not and leaves the reply.
  const faces = [
    {},
    {turnedAt: 'a'},
    {turnedAt: 'b'},
    {reply: {owner: 'a', composing: true}},
    {search: {open: true, inline: true}},
    {reply: null},
    {reply: null, stage: {...getStage(), results: {query: 'tea'}}},
  ]
  expect(faces.map(change => faceOf({...shown, ...change}))).toEqual([
    'reply',
    'seats',
    'reply',
    'seats',
    'field',
    'seats',
    'field',
  ])
})

test('the finger on a watched video', () => {
  // Positions beyond the ends are held to 0 and 1. 50 of 200 is 0.25, or 0.75 when counted from
  // the other end.
  expect([-20, 50, 500].map(x => fractionAt(x, 200, false))).toEqual([0, 0.25, 1])
  expect([-20, 50, 500].map(x => fractionAt(x, 200, true))).toEqual([1, 0.75, 0])
  expect(fractionAt(10, 0, false)).toBe(0)
  // A fraction and a length in seconds: half of 150 is 75, hence 1:15. An empty length, a negative
  // fraction and NaN all read 0:00.
  const times: [number, number][] = [
    [0.5, 150],
    [1, 605],
    [0.3, 0],
    [-1, 60],
    [0.5, Number.NaN],
  ]
  expect(times.map(time => clockAt(...time))).toEqual(['1:15', '10:05', '0:00', '0:00', '0:00'])
})

test('the bar rests over the system’s own, within reach on a wide window', () => {
  // The side of 20 is taken off twice, 400 - 40 = 360. In the wide window 860 would be free, so
  // the limit of 520 holds and the rest is split into 190 on either side.
  expect(barPlace({width: 400, height: 640}, 24)).toEqual({x: 20, y: 566, width: 360, bottom: 28})
  expect(barPlace({width: 900, height: 400}, 0)).toMatchObject({x: 190, width: 520, bottom: 10})
})

test.each([
  ['Today Orders Ask Shop You', 13],
  ['Journée Commandes Mirvak Boutique Vous', 11],
  ['اليوم الطلبات اسأل المتجر أنت', 13],
])(
  'the seats %s stand on a small phone, and grow with large letters while they fit',
  (line, most) => {
    const names = line.split(' ')
    const {widths, starts, size} = seatRoom(names, 274)
    expect(size).toBe(11)
    expect(Math.min(...widths)).toBeGreaterThanOrEqual(44)
    // What is left over is shared equally, so the seats fill the bar exactly. The English names
    // all fall to the least of 44 at size 11: 220 in sum, and 54 / 5 = 10.8 more for each.
    expect(starts[4]! + widths[4]!).toBeCloseTo(274)
    // A scale of 2 asks for 22, is capped at 13 and then steps down until the names fit. The
    // French ones need about 287 at size 12 and 269 at 11, so they end at 11.
    expect(seatRoom(names, 274, 2).size).toBe(most)
  },
)
