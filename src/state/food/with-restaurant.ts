import {flag} from '@/atproto/lexicon/read'
import {readFoodSettings, saveFoodSettings} from '@/lib/food/api/requests'
import {logger} from '@/logger'
import {queryClient} from '@/state/queries/client'
import {ownerNow} from '@/state/session/current-account'
import {refresh} from '@/state/trade/queries/hooks'
import {account} from '@/storage'
import {FOOD_QUERY_KEYS} from './queries/keys'

const closedPath = () => [ownerNow(), 'kitchenClosed']

async function take(accepting_orders: boolean) {
  const path = closedPath()
  try {
    await saveFoodSettings({accepting_orders})
    account.set(path, accepting_orders ? undefined : true)
    await refresh(queryClient, [[FOOD_QUERY_KEYS.settings]])
  } catch (error) {
    logger.error('The kitchen did not follow its restaurant', {safeMessage: error})
  }
}

/** The kitchen is the account's: guests would go on ordering from a restaurant that is gone. */
export async function closeKitchen() {
  const {accepting_orders: isOpen} = await readFoodSettings().catch(() => ({
    accepting_orders: true,
  }))
  if (isOpen) await take(false)
}

/** With the next restaurant it opens again. What its owner has closed stays closed. */
export async function reopenKitchen() {
  if (account.get(closedPath(), flag)) await take(true)
}
