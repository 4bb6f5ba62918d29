import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

interface MinimizeEntry {
  /** A short text; "minimize" when none is given. */
  mark: string
  press: () => void
}

/** The open ask windows, the last on top. The stage's door makes the top one small. */
let entries: readonly MinimizeEntry[] = []
const top = createStore<MinimizeEntry | null>(null)

export const askWindowMinimizeStore = {get: top.get, subscribe: top.subscribe}

function keep(next: readonly MinimizeEntry[]) {
  entries = next
  top.set(next.at(-1) ?? null)
}

export function setAskWindowMinimize(press: MinimizeEntry | (() => void) | null) {
  if (!press) return keep([])
  const entry = typeof press === 'function' ? {mark: 'minimize', press} : press
  const now = top.get()
  if (now?.press === entry.press && now.mark === entry.mark) return
  keep([...entries.filter(other => other.press !== entry.press), entry])
}

export function clearAskWindowMinimize(which: MinimizeEntry | (() => void)) {
  const press = typeof which === 'function' ? which : which.press
  keep(entries.filter(entry => entry.press !== press))
}

registerAccountReset('ask windows', () => setAskWindowMinimize(null))
