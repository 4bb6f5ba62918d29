import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {ProjectDraft} from '@/lib/business/draft/draft'
import type {MadeProject} from './make'

/** A business that is being made, or was made just now. It goes on while its sheet is closed. */
export interface Going {
  draft: ProjectDraft
  made?: MadeProject
}

export const going = createStore<Going | null>(null)

registerAccountReset('project in the making', () => going.set(null))
