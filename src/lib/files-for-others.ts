import {registerAccountReset} from '@/base/account-scope'
import {firstScreen} from '@/base/first-screen'
import {removeCached, writeToCache} from '@/platform/cached-files'

const FOLDER = 'for-other-apps'

/** Exports and backups hold names: they go with what they were made of. */
export const dropFilesForOthers = () =>
  void firstScreen()
    .then(() => removeCached(FOLDER))
    .catch(() => {})

// Other apps may read a file for as long as this run lasts. This module is loaded with the app.
dropFilesForOthers()
registerAccountReset('files for other apps', dropFilesForOthers)

/** Writes a file for another app, and gives its address. Names hold no slash. */
export const keepForOthers = (name: string, content: string, encoding?: 'base64') =>
  writeToCache(`${FOLDER}/${name}`, content, encoding)
