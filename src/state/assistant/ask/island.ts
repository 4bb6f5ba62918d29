import {registerAccountReset, registerTyped} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {AskContext} from '@/state/messages/inbox-island/chat-lines'

interface AskIsland {
  /** "context" while the conversation that the question is about is being picked. */
  mode: 'vorn' | 'context'
  draft: string
  /** Rises with each wish to type. */
  focusAt: number
  /** What goes along with the questions, beside a picked conversation. */
  given: AskContext | null
  /** The address of a photo that goes with the next question. */
  photo: string | null
  isUploading: boolean
  /** The drawer can be seen. */
  isDrawerOut: boolean
  /** What was chosen in the drawer for a new conversation. */
  pieces: readonly string[]
  /** A line over the field, and what a press on it tries again. */
  note: {text: string; retry?: () => void} | null
}

const REST: AskIsland = {
  mode: 'vorn',
  draft: '',
  focusAt: 0,
  given: null,
  photo: null,
  isUploading: false,
  isDrawerOut: false,
  pieces: [],
  note: null,
}
const store = createStore(REST)

export const useAskIsland = () => store.useValue()
export const getAskIsland = store.get
export const changeAskIsland = (change: Partial<AskIsland>) =>
  store.set(now => ({...now, ...change}))
export const focusAskIsland = () => store.set(now => ({...now, focusAt: now.focusAt + 1}))

registerTyped(() => {
  const {draft, given, photo, pieces} = store.get()
  return () => changeAskIsland({draft, given, photo, pieces})
})
registerAccountReset('ask island field', () => store.set(REST))

/** Several things that go along with a question are one to whoever reads them. */
export function joinContexts(...all: (AskContext | null)[]): AskContext | null {
  const given = all.filter(one => one !== null)
  if (given.length < 2) return given[0] ?? null
  return {
    label: given.map(({label}) => label).join(' · '),
    text: given.map(({text}) => text).join('\n\n'),
  }
}
