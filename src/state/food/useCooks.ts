import {useEffect} from 'react'
import {flag} from '@/atproto/lexicon/read'
import {stageOf} from '@/lib/food/kitchen-orders'
import {useBusinessIntent} from '@/state/business/business-intent/intent'
import {useSession} from '@/state/session'
import {account} from '@/storage'
import {useKitchenOrdersQuery} from './queries/orders'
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

/** How many meals nobody has begun to cook. */
export function useNewMeals(cooks: boolean) {
  const {data: orders = [], isLoading} = useKitchenOrdersQuery(false, cooks)
  return {count: orders.filter(order => stageOf(order) === 'new').length, isLoading}
}
