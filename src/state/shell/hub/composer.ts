import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** A page that takes what is sent from the island's field. */
export interface PageComposer {
  onSend: (text: string) => void
  [more: string]: unknown
}

const store = createStore<PageComposer | null>(null, 'always')

export const setPageComposer = (composer: PageComposer | null) => store.set(composer)
export const getPageComposer = store.get
export const usePageComposer = () => store.useValue()

registerAccountReset('page composer', () => setPageComposer(null))
