import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {closeStripSearch, rememberHandedOn, returnToSearchPage} from '@/state/search/strip-search'
import {askWindowMinimizeStore, clearAskWindowMinimize, setAskWindowMinimize} from './minimize'
import {
  bindBusinessDoor,
  bindStageActions,
  bindTabTalk,
  doorOf,
  getStage,
  popRoom,
  pushRoom,
  type Stage,
  setStage,
  stageBack,
  storiesOf,
} from './stage'

const room = (...names: string[]): Stage['room'] => ({
  stack: names.map(name => ({name})),
  dir: 1,
  leaving: false,
})

let pressed: string[] = []
let unbind = () => {}
const press = (name: string) => () => void pressed.push(name)

beforeEach(() => {
  resetAccountData()
  setStage({here: false})
  unbind()
  unbind = bindStageActions({
    cancelRide: press('cancelRide'),
    leaveAsk: press('leaveAsk'),
    backRoom: press('backRoom'),
    closeRoom: press('closeRoom'),
    closeResults: press('closeResults'),
    closeTalk: press('closeTalk'),
  })
  bindTabTalk(press('tabTalk'))
  bindBusinessDoor(press('business'))
  pressed = []
})

/** Pressing the door with a remembered search tells whether it leads back there. */
test.each<[Partial<Stage>, string, string[], boolean]>([
  [{}, 'lines', [], false],
  [{hold: 'ride', room: room('a')}, 'stop', ['cancelRide'], false],
  [{hold: 'ride', room: room('a', 'b'), rideBusy: true}, 'working', ['cancelRide'], false],
  [{hold: 'ask', room: room('a', 'b')}, 'capsule', ['leaveAsk'], false],
  [{room: room('a', 'b')}, 'back', ['backRoom'], false],
  [{room: room('a')}, 'cross', ['closeRoom'], false],
  [{results: {query: 'tea'}}, 'cross', ['closeResults'], true],
  [{results: {query: 'tea'}, conversing: true}, 'cross', ['closeResults'], false],
  [{conversing: true}, 'cross', ['closeTalk'], true],
  [{conversing: true, hold: 'ask'}, 'cross', ['closeTalk'], true],
  [{hold: 'ask'}, 'cross', ['leaveAsk'], true],
  [{hold: 'ask', tabTalk: true}, 'cross', ['leaveAsk'], true],
  [{tabTalk: true, business: 'back'}, 'cross', ['tabTalk'], false],
  [{business: 'back'}, 'back', ['business'], false],
  [{business: 'cross'}, 'cross', ['business'], false],
])('%o shows %s', (stage, face, calls, searchAgain) => {
  setStage(stage)
  rememberHandedOn('search', 'tea')
  expect(doorOf(getStage())).toBe(face)
  stageBack()
  expect(pressed).toEqual(calls)
  expect(returnToSearchPage()).toBe(!searchAgain)
  closeStripSearch()
})

test('a door without a handler still leads back to the search', () => {
  unbind()
  setStage({conversing: true})
  rememberHandedOn('ask', 'tea')
  stageBack()
  expect(returnToSearchPage()).toBe(false)
})

test('an ask window over a room is made small before the room closes', () => {
  setAskWindowMinimize(press('small'))
  setStage({conversing: true})
  stageBack()
  setStage({conversing: false, room: room('a')})
  stageBack()
  setStage({hold: 'ask'})
  stageBack()
  expect(pressed).toEqual(['closeTalk', 'small', 'leaveAsk'])
})

test('the top ask window is told of when it changes, and only then', () => {
  const a = () => {}
  const b = () => {}
  const heard = vi.fn()
  const stop = askWindowMinimizeStore.subscribe(heard)
  const top = () => askWindowMinimizeStore.get()?.press
  for (const [step, press, calls] of [
    [() => setAskWindowMinimize(a), a, 1],
    [() => setAskWindowMinimize(a), a, 1],
    [() => setAskWindowMinimize(b), b, 2],
    [() => clearAskWindowMinimize(a), b, 2],
    [() => setAskWindowMinimize({mark: 'other', press: a}), a, 3],
    [() => setAskWindowMinimize(b), b, 4],
    [() => clearAskWindowMinimize(b), a, 5],
    [() => setAskWindowMinimize(null), undefined, 6],
    [() => setAskWindowMinimize(null), undefined, 6],
  ] as const) {
    step()
    expect([top(), heard.mock.calls.length]).toEqual([press, calls])
  }
  stop()
})

test('a room keeps its first page, and a pushed one starts without chrome', () => {
  pushRoom({name: 'nowhere'})
  expect(getStage().room).toBeNull()

  setStage({room: room('a'), chrome: {0: 'mine', 1: 'old'}})
  expect(popRoom()).toBe(false)
  expect(getStage()).toMatchObject({room: {dir: 1}, chrome: {0: 'mine', 1: 'old'}})

  pushRoom({name: 'b'})
  expect(getStage().chrome).toEqual({0: 'mine'})
  expect(getStage().room?.stack.map(({name}) => name)).toEqual(['a', 'b'])

  setStage({chrome: {0: 'mine', 1: 'b'}})
  expect(popRoom()).toBe(true)
  expect(getStage()).toMatchObject({room: {stack: [{name: 'a'}], dir: -1}, chrome: {0: 'mine'}})
})

test('the stories make room for what takes the stage, not for a tab that is talked to', () => {
  expect(storiesOf(getStage())).toBe('row')
  setStage({tabTalk: true})
  expect(storiesOf(getStage())).toBe('row')
  setStage({hold: 'ask'})
  expect(storiesOf(getStage())).toBe('gone')
})
