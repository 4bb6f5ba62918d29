import {useEffect} from 'react'
import {get, write} from '@/state/persisted'

export const isSellerRole = () => get('sellerOnboarding')?.role === 'seller'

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
    write('sellerOnboarding', {...rest, role: 'seller', deferred, permanentlyDeferred}).catch(
      () => {},
    )
  }, [isSeller])
}
