import {resetHubPages} from '@/state/shell/hub/entries'
import {shownChat} from './chat'
import {isSpineInboxOpen, openSpineInbox} from './inbox'
import {inboxIsland} from './view-state'

/** Opens the island on the conversations, whatever it showed last. */
export function openInboxAtChats() {
  if (isSpineInboxOpen()) return
  resetHubPages()
  shownChat.set(chat => chat && {...chat, isSmall: true})
  inboxIsland.setTab('inbox')
  openSpineInbox()
}
