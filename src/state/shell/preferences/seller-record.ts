import {logger} from '@/logger'
import {openFastStore} from '@/platform/fast-store'
import {get, type PersistedState} from '@/state/persisted'
import {currentAccount} from '@/state/session/current-account'
import {writeSellerRecord} from './launch'

type SellerRecord = NonNullable<PersistedState['sellerOnboarding']>

const NOBODY: SellerRecord = {role: 'none', deferred: false, permanentlyDeferred: false}
const store = openFastStore('mirvak_seller_record')
/** Whose record stands in the app's own. */
const OWNER = 'owner'

const recordOf = (did: string): SellerRecord | undefined => {
  try {
    return JSON.parse(store.get(did) ?? 'null') ?? undefined
  } catch {
    return undefined
  }
}

/** On a full phone nothing more is kept, but everybody can sign in. */
function keep(key: string, text: string) {
  try {
    store.set(key, text)
  } catch (error) {
    logger.warn('seller record: not kept', {safeMessage: String(error)})
  }
}

let owner = store.get(OWNER)

/** Whether one sells is remembered for each account: the record of the one before is put away. */
function follow(did: string) {
  const last = owner
  if (last === did) return
  owner = did
  keep(OWNER, did)
  // The first one to come finds the record that was written before there were several.
  if (last === undefined) return
  const before = get('sellerOnboarding')
  if (before) keep(last, JSON.stringify(before))
  else store.remove(last)
  writeSellerRecord(recordOf(did)).catch(() => {})
}

currentAccount.subscribe(account => {
  if (account) follow(account.did)
})

export const sellerRecord = () => get('sellerOnboarding') ?? NOBODY

/** From now on this account sells, also for what has to know it before any answer comes. */
export const becomeSeller = () =>
  writeSellerRecord({...sellerRecord(), role: 'seller', deferred: false}).catch(() => {})
