import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** The pages of the inbox island, in their order. */
export const INBOX_TABS = ['inbox', 'social', 'orders', 'bookings'] as const
export type InboxTab = (typeof INBOX_TABS)[number]

interface InboxIsland {
  tab: InboxTab
  /** The pages are filtered by the query. */
  searching: boolean
  /** What stands in the island's field, typed or spoken. */
  query: string
  stage: 'hub' | 'player'
}

const START: InboxIsland = {tab: 'inbox', searching: false, query: '', stage: 'hub'}
const store = createStore(START, 'always')
const merge = (change: Partial<InboxIsland>) => store.set(now => ({...now, ...change}))

export const useInboxIsland = () => store.useValue()
export const getInboxIsland = store.get
export const useInboxTab = () => store.useValue(({tab}) => tab)
export const useInboxStage = () => store.useValue(({stage}) => stage)
/** What somebody looks for in the island; null while nobody does. */
export const useInboxSearch = () =>
  store.useValue(({searching, query}) => (searching ? query : null))

const endSearch = () => merge({searching: false, query: ''})

export const inboxIsland = {
  setTab: (tab: InboxTab) => merge({tab}),
  setQuery: (query: string) => merge({query}),
  setStage: (stage: InboxIsland['stage']) => merge({stage}),
  startSearch: () => merge({searching: true}),
  endSearch,
  /** Back to what the island was before the search. A player that was there stays. */
  backToIsland: endSearch,
  reset: () => store.set({...START}),
}

registerAccountReset('inbox island view', inboxIsland.reset)
