import {useEffect} from 'react'
import {flag} from '@/atproto/lexicon/read'
import {counted} from '@/base/counted'
import {isFoodOrder} from '@/lib/food/order'
import {useBusinessIntent} from '@/state/business/business-intent/intent'
import {toConfirmOf, useNeedsYou} from '@/state/notifications/badges/needs-you'
import {useSession} from '@/state/session'
import {account} from '@/storage'
import {useFoodSettingsQuery} from './queries/settings'

/**
 * Whether the user cooks, or means to. What was known last time holds until the answer is there: the doors would
 * push the page down.
 */
export function useCooks() {
  const {did = ''} = useSession().currentAccount ?? {}
  const intent = useBusinessIntent()
  const exists = useFoodSettingsQuery().data?.exists
  useEffect(() => {
    if (did && exists !== undefined) account.set([did, 'cooks'], exists || undefined)
  }, [did, exists])
  return intent?.kind === 'food' || (exists ?? account.get([did, 'cooks'], flag) === true)
}

/** How many meals are among what waits for the seller's yes. */
export function useNewMeals(cooks: boolean) {
  const {isLoading, ...needs} = useNeedsYou()
  const count = counted(() => toConfirmOf(needs).orders.filter(isFoodOrder).length, 0)
  return {count: cooks ? count : 0, isLoading: cooks && isLoading}
}
