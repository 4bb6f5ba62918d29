import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {closeFloating} from '@/state/shell/navigation/floating'
import {shownChat} from './chat'
import {INBOX, isSpineInboxOpen} from './inbox'
import {inboxIsland} from './view-state'

/** What lies over the island's pages: Home's rooms, the saved accounts, the conversations to ask about. */
type IslandStage = 'rooms' | 'accounts' | 'about'

export const islandStage = createStore<IslandStage | null>(null)

registerAccountReset('inbox island stage', () => islandStage.set(null))

/** A page of the island is asked for: what lies over the island, and over its pages, steps aside. */
export function clearForHubPages() {
  if (isSpineInboxOpen()) closeFloating('step', INBOX)
  shownChat.set(chat => chat && {...chat, isSmall: true})
  islandStage.set(null)
  inboxIsland.setStage('hub')
}
