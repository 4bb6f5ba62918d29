import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {ActionVerb} from '@/lib/actions/action'

type Picks = {[verb in ActionVerb]?: string | null}
const picks = createStore<Picks>({})

/** The title of what was picked on the tab of this sentence. */
export const useTabPick = (verb?: ActionVerb): string | null =>
  picks.useValue(now => (verb && now[verb]) || null)
export const setTabPick = (verb: ActionVerb, title: string | null) =>
  picks.set(now => ((now[verb] ?? null) === title ? now : {...now, [verb]: title}))

registerAccountReset('tab picks', () => picks.set({}))
