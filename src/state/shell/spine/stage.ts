import {registerAccountReset} from '@/base/account-scope'
import {createSlot} from '@/base/slot'
import {createStore} from '@/base/store'
import {askWindowMinimizeStore} from './minimize'

export type StageHold = 'none' | 'ask' | 'ride'
export type StageDoorFace = 'lines' | 'cross' | 'back' | 'capsule' | 'stop' | 'working'

/** A page of a room. What it holds beyond its name is its opener's business. */
export interface RoomPage {
  name: string
  [more: string]: unknown
}

interface StageRoom {
  /** The first is the room's own page, the last the one that shows. */
  stack: readonly RoomPage[]
  /** The way the pages move: 1 after a push, -1 after a pop. */
  dir: 1 | -1
  leaving: boolean
}

export interface Stage {
  room: StageRoom | null
  /** What each page of the room lends the spine while it is on top, by its depth. */
  chrome: Readonly<Record<number, unknown>>
  hold: StageHold
  rideBusy: boolean
  results: {query: string} | null
  /** A conversation with the assistant is under way. */
  conversing: boolean
  /** The user talks to the sentence of an explore tab. */
  tabTalk: boolean
  /** The door that the business area asks for while it owns the stage. */
  business: StageDoorFace | ''
  /** The explore page is what lies under the spine. */
  here: boolean
  /** What the open ask is about. */
  ask: {post?: {uri: string}; [more: string]: unknown} | null
}

const EMPTY: Stage = {
  room: null,
  chrome: {},
  hold: 'none',
  rideBusy: false,
  results: null,
  conversing: false,
  tabTalk: false,
  business: '',
  here: false,
  ask: null,
}

const store = createStore(EMPTY, 'always')

export const getStage = store.get
export const useStage = <T>(select: (stage: Stage) => T) => store.useValue(select)

/** Merges a change into the stage and tells everybody. */
export const setStage = (change: Partial<Stage>) => store.set(stage => ({...stage, ...change}))

export const setHold = (hold: StageHold) => setStage({hold})
export const setConversingStage = (conversing: boolean) => setStage({conversing})
export const setTabTalk = (tabTalk: boolean) => setStage({tabTalk})

// The account's own things go; where the user is in the app stays as it is.
registerAccountReset('spine stage', () => setStage({...EMPTY, here: getStage().here}))

/** Something other than the page itself has the stage. */
export const isStageTaken = ({room, hold, results, conversing}: Stage) =>
  room !== null || hold !== 'none' || results !== null || conversing

/** What was asked or searched for lies over the explore page, which nobody sees then. */
export const isExploreCovered = ({hold, results, conversing}: Stage) =>
  hold === 'ask' || results !== null || conversing

/** What becomes of the story tray while this stage stands. */
export const storiesOf = (stage: Stage): 'row' | 'gone' => (isStageTaken(stage) ? 'gone' : 'row')

export function doorOf(stage: Stage): StageDoorFace {
  const {room, hold} = stage
  if (hold === 'ride') return stage.rideBusy ? 'working' : 'stop'
  if (room) {
    if (hold === 'ask') return 'capsule'
    return room.stack.length > 1 ? 'back' : 'cross'
  }
  if (stage.results || stage.conversing || hold === 'ask' || stage.tabTalk) return 'cross'
  return stage.business || 'lines'
}

type Handler = () => void
type StageActions = Partial<
  Record<
    'cancelRide' | 'leaveAsk' | 'backRoom' | 'closeRoom' | 'closeResults' | 'closeTalk',
    Handler
  >
>

const stageActions = createSlot<[], StageActions>('stageActions', {}, 'the assistant’s rooms')
const closeTabTalk = createSlot<[], void>('closeTabTalk', undefined, 'the sentences of explore')
const pressBusinessDoor = createSlot<[], void>('pressBusinessDoor', undefined, 'the business area')

/** Opens the search anew that went on to the assistant; it tells whether there was one. */
export const returnToSearch = createSlot<[], boolean>('returnToSearch', false)

const bound: StageActions[] = []
const fillStageActions = () =>
  stageActions.fill(bound.length ? () => Object.assign({}, ...bound) : null)

/** A surface that draws the stage says here what the door does with it. Gives what takes that back. */
export function bindStageActions(actions: StageActions) {
  bound.push(actions)
  fillStageActions()
  return () => {
    const at = bound.indexOf(actions)
    if (at >= 0) bound.splice(at, 1)
    fillStageActions()
  }
}
export const bindTabTalk = closeTabTalk.fill
export const bindBusinessDoor = pressBusinessDoor.fill

/** Presses the stage's door. */
export function stageBack() {
  const stage = getStage()
  const face = doorOf(stage)
  const minimize = askWindowMinimizeStore.get()
  if (stage.room && minimize && (face === 'cross' || face === 'back')) return minimize.press()
  if (face === 'stop' || face === 'working') return stageActions().cancelRide?.()
  if (face === 'capsule') return stageActions().leaveAsk?.()
  if (face === 'back') {
    if (stage.room || !stage.business) return stageActions().backRoom?.()
    return pressBusinessDoor()
  }
  if (face === 'cross') pressCross(stage)
}

function pressCross({room, results, hold, conversing, tabTalk, business}: Stage) {
  if (room) return stageActions().closeRoom?.()
  if (results) {
    stageActions().closeResults?.()
    if (!conversing) returnToSearch()
  } else if (hold === 'ask' && !conversing) {
    stageActions().leaveAsk?.()
    returnToSearch()
  } else if (tabTalk && hold === 'none') {
    closeTabTalk()
  } else if (business && hold === 'none' && !conversing) {
    pressBusinessDoor()
  } else {
    stageActions().closeTalk?.()
    returnToSearch()
  }
}

function without(chrome: Stage['chrome'], depth: number) {
  const {[depth]: _, ...rest} = chrome
  return rest
}

/** For rooms with pages of their own within the spine; the app's open as screens. So is `popRoom`. */
export function pushRoom(page: RoomPage) {
  const {room, chrome} = getStage()
  if (!room) return
  const {stack} = room
  setStage({
    room: {...room, stack: [...stack, page], dir: 1, leaving: false},
    chrome: without(chrome, stack.length),
  })
}

/** One page back. The room's first page never goes this way: then the answer is false. */
export function popRoom(): boolean {
  const {room, chrome} = getStage()
  if (!room || room.stack.length < 2) return false
  const stack = room.stack.slice(0, -1)
  setStage({
    room: {...room, stack, dir: -1, leaving: false},
    chrome: without(chrome, stack.length),
  })
  return true
}
