import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

export type ActionVerb = 'stay' | 'eat' | 'ride' | 'do' | 'topic'
export type SlotName = 'what' | 'where' | 'from' | 'guests' | 'at' | 'nights' | 'span'

export interface ActionPlace {
  name: string
  /** "here", "world", "saved:…", or the id of a picked place; absent for a name that was only typed. */
  id?: string
  city?: string
  lat?: number
  lng?: number
  kind?: string
  asTyped?: true
  /** A real place was picked, not a town. */
  specific?: true
  phone?: string
  /** The words from which the assistant found it. */
  said?: string
}

/** As soon as possible, or an instant in UTC. */
export type ActionWhen = {now: true; iso?: undefined} | {iso: string; now?: undefined}

/** Local dates (2025-03-09): the first night, and the day of leaving. */
export interface NightSpan {
  from: string
  to: string
}

interface SlotValues {
  what: string
  where: ActionPlace
  from: ActionPlace
  guests: number
  at: ActionWhen
  nights: NightSpan
  span: string
}

/** `weak` marks what the system guessed. */
export interface ActionSlot<T = unknown> {
  value: T
  weak: boolean
}
export type ActionSlots = {[Name in SlotName]?: ActionSlot<SlotValues[Name]>}

/** What the user sets out to do, as a sentence whose words are slots. */
export interface SentenceAction {
  key: ActionVerb
  slots: ActionSlots
  /** The slot whose picker is open. */
  editing: SlotName | null
  /** It belongs to an explore tab. */
  inTab: boolean
  /** The assistant's tool session that waits for the outcome. */
  session?: string
  done?: {id: string; label: string}
}

interface Actions {
  current: SentenceAction | undefined
  parked: ReadonlyMap<string, SentenceAction>
}

const store = createStore<Actions>({current: undefined, parked: new Map()})

export const getAction = () => store.get().current
export const useAction = () => store.useValue(({current}) => current)

/** The current action when it is the tab's own, else the one that is parked there. */
export const useActionFor = (tab: string, owns: (action: SentenceAction) => boolean) =>
  store.useValue(({current, parked}) => (current && owns(current) ? current : parked.get(tab)))

export const replaceAction = (current?: SentenceAction) => store.set(now => ({...now, current}))
export const endAction = () => replaceAction()

function edit(change: (action: SentenceAction) => Partial<SentenceAction>) {
  const action = getAction()
  if (action) replaceAction({...action, ...change(action)})
}
export const editSlot = (editing: SlotName | null) => edit(() => ({editing}))
export const setSlots = (slots: ActionSlots) =>
  edit(action => ({slots: {...action.slots, ...slots}}))
/** What was booked is booked no more: no sentence tells of it. */
export const forgetDone = (id: string) =>
  store.set(({current, parked}) => ({
    current: current?.done?.id === id ? undefined : current,
    parked: new Map([...parked].filter(([, {done}]) => done?.id !== id)),
  }))
export const finishAction = (done: {id: string; label: string}) => edit(() => ({done}))

function park(change: (parked: Map<string, SentenceAction>) => void) {
  const parked = new Map(store.get().parked)
  change(parked)
  store.set(now => ({...now, parked}))
}
export const keepTabAction = (tab: string, action: SentenceAction) =>
  park(parked => parked.set(tab, action))
export const hasTabAction = (tab: string) => store.get().parked.has(tab)

export function takeTabAction(tab: string): SentenceAction | undefined {
  const action = store.get().parked.get(tab)
  if (action) park(parked => parked.delete(tab))
  return action
}

/**
 * Marks the sentence that was carried out, whether it is still in front or waits in its tab by now.
 * Another one that came after it stays as it is: then the answer is false.
 */
export function finishCarriedOut(
  tab: string,
  action: SentenceAction,
  done: SentenceAction['done'],
): boolean {
  const finished = {...action, done}
  if (getAction() === action) replaceAction(finished)
  else if (store.get().parked.get(tab) === action) keepTabAction(tab, finished)
  else return false
  return true
}

registerAccountReset('sentence actions', () => store.set({current: undefined, parked: new Map()}))
