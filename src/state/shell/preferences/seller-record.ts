import {openFastStore} from '@/platform/fast-store'
import {get, type PersistedState, write} from '@/state/persisted'
import {currentAccount} from '@/state/session/current-account'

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

/** Whether one sells is remembered for each account: the record of the one before is put away. */
function follow(did: string) {
  const owner = store.get(OWNER)
  if (owner === did) return
  store.set(OWNER, did)
  // The first one to come finds the record that was written before there were several.
  if (owner === undefined) return
  const before = get('sellerOnboarding')
  if (before) store.set(owner, JSON.stringify(before))
  else store.remove(owner)
  write('sellerOnboarding', recordOf(did)).catch(() => {})
}

currentAccount.subscribe(account => {
  if (account) follow(account.did)
})

export const sellerRecord = () => get('sellerOnboarding') ?? NOBODY

/** From now on this account sells, also for what has to know it before any answer comes. */
export const becomeSeller = () =>
  write('sellerOnboarding', {...sellerRecord(), role: 'seller', deferred: false}).catch(() => {})
