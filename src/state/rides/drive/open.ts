import {isSpineInboxOpen, openSpineInbox} from '@/state/messages/inbox-island/inbox'
import {clearForHubPages} from '@/state/messages/inbox-island/stage'
import {hubEntries, pushHubPage} from '@/state/shell/hub/entries'

/** The page of people who drive, or want to, in the inbox island. */
export function openDrivePage() {
  clearForHubPages()
  if (!isSpineInboxOpen()) openSpineInbox({page: 'drive'})
  else if (hubEntries().at(-1)?.route.name !== 'drive') pushHubPage({name: 'drive'})
}
