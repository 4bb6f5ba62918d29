import {registerAccountReset} from '@/base/account-scope'
import {removeCached, writeToCache} from '@/platform/cached-files'

const FOLDER = 'customer-lists'

const clear = () => void removeCached(FOLDER).catch(() => {})

// Other apps may read a list for as long as this run lasts. This module is loaded with the app.
clear()
registerAccountReset('lists of customers', clear)

/** Writes a list of customers for another app, and gives its address. */
export const keepCustomerFile = (name: string, text: string) =>
  writeToCache(`${FOLDER}/${name}`, text)
