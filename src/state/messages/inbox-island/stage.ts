import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** What lies over the island's pages: Home's rooms, the saved accounts, the conversations to ask about. */
type IslandStage = 'rooms' | 'accounts' | 'about'

export const islandStage = createStore<IslandStage | null>(null)

registerAccountReset('inbox island stage', () => islandStage.set(null))
