import {firstScreen} from '@/base/first-screen'
import {unregisterPushToken} from '@/state/notifications/push/network'
import {endLeftPushes, unregisterMirvakPushToken} from '@/state/notifications/push/own-backend'
import {goOffline} from '@/state/rides/drive/online'
import {endNetworkPushes, leaveOwnBackend} from '@/state/session/actions'
import {listenNetworkConfirmed} from '@/state/shell/navigation/events'
// What has to hear of an account's end, whether it was used or not.
import '@/lib/distribution/api/kept'
import '@/lib/files-for-others'
import '@/state/composer/attempts'
import '@/state/composer/drafts/unanswered'
import '@/state/kept-intents'
import '@/state/kept-typed'
import '@/state/messages/file-folders'
import '@/state/messages/unsent'
import '@/state/outbox/outbox'
import '@/state/rides/booked'
import '@/state/rides/last-ride'
import '@/state/rides/unanswered'
import '@/state/shell/preferences/seller-record'
import '@/state/stories/publish/kept'

leaveOwnBackend.fill((did, token) => {
  void goOffline(did, token)
  return unregisterMirvakPushToken(did, token)
})
endNetworkPushes.fill(unregisterPushToken)

// The app may have been ended before whoever signed out was rid of their pushes.
void firstScreen().then(endLeftPushes)
listenNetworkConfirmed(() => void endLeftPushes())
