import {createStore} from '@/base/store'
import type {ActionSlots, SentenceAction, SlotName} from '@/lib/actions/action'
import {upToDate} from '@/lib/actions/begin'

interface Actions {
  current: SentenceAction | undefined
  parked: ReadonlyMap<string, SentenceAction>
}

const store = createStore<Actions>({current: undefined, parked: new Map()})

export const getAction = () => store.get().current
export const useAction = () => store.useValue(({current}) => current)

/** Whether a word of the tab's sentence is open: its step covers the page. */
export const useIsTabStepOpen = () =>
  store.useValue(({current}) => !!current?.inTab && !!current.editing)

/** The current one where no tab shows it. */
export const useOutsideAction = () =>
  store.useValue(({current}) => (current && !current.inTab ? current : undefined))

/** The current action when it is the tab's own, else the one that is parked there. */
export const useActionFor = (tab: string, owns: (action: SentenceAction) => boolean) =>
  store.useValue(({current, parked}) => (current && owns(current) ? current : parked.get(tab)))

export const replaceAction = (current?: SentenceAction) => store.set(now => ({...now, current}))
export const endAction = () => replaceAction()

function edit(change: (action: SentenceAction) => Partial<SentenceAction>) {
  const action = getAction()
  if (action) replaceAction({...action, ...change(action)})
}
export const editSlot = (editing: SentenceAction['editing']) => edit(() => ({editing}))
export const setSlots = (slots: ActionSlots) =>
  edit(action => ({slots: {...action.slots, ...slots}}))
/** Something was said of these that nobody can carry out: they are asked for, and not guessed. */
export const askFor = (names: readonly SlotName[]) =>
  edit(({slots, asks = []}) => ({
    slots: {...slots, ...Object.fromEntries(names.map(name => [name, undefined]))},
    asks: [...new Set([...asks, ...names])],
  }))
/** Lets the times of the current sentence hold again. Tells whether any were over. */
export function bringUpToDate(): boolean {
  const action = getAction()
  const next = action && upToDate(action)
  if (next === action) return false
  replaceAction(next)
  return true
}
/** What was booked is booked no more: no sentence tells of it. */
export const forgetDone = (id: string) =>
  store.set(({current, parked}) => ({
    current: current?.done?.id === id ? undefined : current,
    parked: new Map([...parked].filter(([, {done}]) => done?.id !== id)),
  }))
export const finishAction = (done: {id: string; label: string}) =>
  edit(() => ({done, editing: null}))

function park(change: (parked: Map<string, SentenceAction>) => void) {
  const parked = new Map(store.get().parked)
  change(parked)
  store.set(now => ({...now, parked}))
}
/** The action waits in its tab with its picker closed. */
export const keepTabAction = (tab: string, action: SentenceAction) =>
  park(parked => parked.set(tab, action.editing ? {...action, editing: null} : action))
export const hasTabAction = (tab: string) => store.get().parked.has(tab)

/** What waited there, with its times as they hold by now. */
export function takeTabAction(tab: string): SentenceAction | undefined {
  const action = store.get().parked.get(tab)
  if (action) park(parked => parked.delete(tab))
  return action && upToDate(action)
}

/**
 * Marks the sentence that was carried out, whether it is still in front or waits in its tab by now.
 * Another one that came after it, or other words, stay as they are: then the answer is false.
 */
export function finishCarriedOut(
  {key, slots}: SentenceAction,
  done: NonNullable<SentenceAction['done']>,
): boolean {
  const isIt = (action?: SentenceAction) => action?.key === key && action.slots === slots
  const {current, parked} = store.get()
  if (isIt(current)) {
    finishAction(done)
    return true
  }
  const [tab, waiting] = [...parked].find(([, action]) => isIt(action)) ?? []
  if (!tab || !waiting) return false
  keepTabAction(tab, {...waiting, done})
  return true
}

/** For whoever is at the phone next. What it returns brings them back. */
export function setActionsAside() {
  const actions = store.get()
  store.set({current: undefined, parked: new Map()})
  return () => store.set(actions)
}
