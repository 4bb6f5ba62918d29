import {registerAccountReset} from '@/base/account-scope'
import {safeDeleteAsync} from '@/lib/media/safe-delete'
import {currentAccount} from '@/state/session/current-account'

/** Where files of messages are kept on this phone. */
export const VOICE_FOLDER = 'voice-messages'
export const VIDEO_FOLDER = 'chat-videos'
export const DOCUMENT_FOLDER = 'chat-documents'

// They may be from an earlier run of the app: this module is loaded with the app, not with its first file.
registerAccountReset('files of chats', () => {
  // The app has just begun: they are of the account that comes back.
  if (!currentAccount.get()) return
  for (const folder of [VOICE_FOLDER, VIDEO_FOLDER, DOCUMENT_FOLDER]) {
    void safeDeleteAsync(folder)
  }
})
