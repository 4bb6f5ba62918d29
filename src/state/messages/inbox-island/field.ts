import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

interface IslandField {
  /** Rises with each wish to type; 0 before the first. */
  focusAt: number
  /** What is to be selected then. */
  caretTo: [start: number, end: number] | null
  listening: boolean
  /** A short line over the field, and what a press on it tries again. */
  note: {text: string; retry?: () => void} | null
}

const REST: IslandField = {focusAt: 0, caretTo: null, listening: false, note: null}
const store = createStore(REST)

export const useIslandField = () => store.useValue()
export const getIslandField = store.get
export const changeField = (change: Partial<IslandField>) => store.set(now => ({...now, ...change}))

/** Gives the island's field the keyboard, and the caret its place. */
export const focusField = (caretTo: IslandField['caretTo'] = null) =>
  store.set(now => ({...now, focusAt: now.focusAt + 1, caretTo}))

registerAccountReset('inbox island field', () => store.set(REST))
