import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {navigate} from '@/state/shell/navigation/ref'

/** The project that a conversation is about. */
export interface ProjectAbout {
  kind: 'project'
  id: string
  title: string
}

type Asked =
  | {kind: 'chat'; id: string; title: string; about?: ProjectAbout | null}
  | {kind: 'new'; about?: ProjectAbout | null}
  | {kind: 'setup'; seed?: string | null}

/** What the Ask screen should open next. `at` tells a new wish from the last. */
export type AskIntent = {at: number} & (
  | {kind: 'chat'; id: string; title: string; about: ProjectAbout | null}
  | {kind: 'new'; about: ProjectAbout | null}
  | {kind: 'setup'; seed: string | null}
)

const store = createStore<AskIntent | null>(null)
let last = 0

registerAccountReset('ask intent', () => store.set(null))

function normal(asked: Asked, at: number): AskIntent {
  if (asked.kind === 'setup') return {kind: 'setup', seed: asked.seed?.trim() || null, at}
  return {...asked, about: asked.about ?? null, at}
}

/** Brings the Ask screen to front, with what it is to show. */
export function openAskScreen(asked: Asked) {
  // Two wishes of one moment are two.
  last = Math.max(Date.now(), last + 1)
  store.set(normal(asked, last))
  navigate('AITab', {screen: 'AskMirvak'})
}

export const clearAskIntent = () => store.set(null)
export const useAskIntent = () => store.useValue()
