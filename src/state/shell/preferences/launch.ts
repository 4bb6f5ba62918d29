import {useEffect} from 'react'
import {createStore} from '@/base/store'
import {get, type PersistedState, write} from '@/state/persisted'

export const isSellerRole = () => get('sellerOnboarding')?.role === 'seller'

/** The record tells nobody when it is written: pages that are open hear of it here. */
const writes = createStore(0)
export const useSellerRole = () => writes.useValue(isSellerRole)

export function writeSellerRecord(record: PersistedState['sellerOnboarding']) {
  const stored = write('sellerOnboarding', record)
  writes.set(count => count + 1)
  return stored
}

/**
 * Where the home opens: for sellers on the studio, unless the user chose otherwise. For editions with two
 * homes; the app's has one.
 */
export function resolveHomeDefault(): 'studio' | 'feed' {
  const openOn = get('launchPrefs')?.openOn
  if (openOn === 'feed') return 'feed'
  return openOn === 'shop' || isSellerRole() ? 'studio' : 'feed'
}

/** Remembers that the account turned out to sell. Nothing ever makes it forget. */
export function useConvergeSellerRole(isSeller: boolean) {
  useEffect(() => {
    if (!isSeller || isSellerRole()) return
    const {deferred = false, permanentlyDeferred = false, ...rest} = get('sellerOnboarding') ?? {}
    writeSellerRecord({...rest, role: 'seller', deferred, permanentlyDeferred}).catch(() => {})
  }, [isSeller])
}
