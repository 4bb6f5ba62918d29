import {registerAccountReset} from '@/base/account-scope'
import {removeCached, writeToCache} from '@/platform/cached-files'
import {forgotten} from './distribution/api/kept'

const FOLDER = 'for-other-apps'

const clear = () => void removeCached(FOLDER).catch(() => {})

// Other apps may read a file for as long as this run lasts. This module is loaded with the app.
clear()
registerAccountReset('files for other apps', clear)
// Exports and backups hold its names.
forgotten.subscribe(clear)

/** Writes a file for another app, and gives its address. Names hold no slash. */
export const keepForOthers = (name: string, content: string, encoding?: 'base64') =>
  writeToCache(`${FOLDER}/${name}`, content, encoding)
