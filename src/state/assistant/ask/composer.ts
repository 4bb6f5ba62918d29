import {registerAccountReset, registerTyped} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** The Ask tab's field. */
export interface AskComposer {
  draft: string
  /** Rises when the draft is replaced from outside the field. */
  rev: number
  /** Nothing can be sent meanwhile. */
  answering: boolean
  listening: null | 'dictate' | 'talk'
  /** When somebody last asked the field to take the keyboard. */
  focusAt: number
  /** The recent conversations are out. */
  drawer: boolean
}

const EMPTY: AskComposer = {
  draft: '',
  rev: 0,
  answering: false,
  listening: null,
  focusAt: 0,
  drawer: false,
}

const store = createStore(EMPTY)
let submitter: ((words: string) => void) | null = null

export const getAskComposer = store.get
export const useAskComposer = () => store.useValue()

function change(next: Partial<AskComposer>) {
  const now = store.get()
  const names = Object.keys(next) as (keyof AskComposer)[]
  if (names.some(name => now[name] !== next[name])) store.set({...now, ...next})
}

export function setAskDraft(draft: string) {
  const {draft: before, rev} = store.get()
  if (draft !== before) change({draft, rev: rev + 1})
}
/** As the field's own typing. */
export const typeAskDraft = (draft: string) => change({draft})
export const setAskAnswering = (answering: boolean) => change({answering})
export const setAskListening = (listening: AskComposer['listening']) => change({listening})
export const setAskDrawer = (drawer: boolean) => change({drawer})
export const focusAskInput = () =>
  store.set(now => ({...now, focusAt: Math.max(Date.now(), now.focusAt + 1)}))

/** Who answers what is sent. Returns what takes it back. */
export function setAskSubmitter(next: ((words: string) => void) | null) {
  submitter = next
  return () => {
    if (submitter === next) submitter = null
  }
}

/** Sends the words, or the draft. What can't be sent now stays in the field. */
export function submitAsk(words?: string) {
  const {draft, rev, answering} = store.get()
  const asked = (words ?? draft).trim()
  if (!asked || answering || !submitter) return
  store.set(now => ({...now, draft: '', rev: rev + 1}))
  submitter(asked)
}

registerTyped(() => {
  const {draft} = store.get()
  return () => setAskDraft(draft)
})
registerAccountReset('ask composer', () => {
  submitter = null
  store.set(({rev}) => ({...EMPTY, rev: rev + 1}))
})
