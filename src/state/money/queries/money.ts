import {type MoneyView, moneyFromServer, moneyOf} from '@/lib/money/money-view'
import {sellerCurrency} from '@/lib/shop/listings/seller-currency'
import {useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {readMoney} from './read-money'
import {useOwnStoreQuery} from './seller'

/** Loads again; settles when that is done, well or not. */
type Retry = () => Promise<{error: unknown}>

/** `unknown`: there are more sales than could be read, so that the ledger's sums would be too low. */
export type Money =
  | {kind: 'loading'; retry: Retry}
  | {kind: 'error'; retry: Retry}
  | {kind: 'ready'; view: MoneyView; unknown: boolean; retry: Retry}

/** What came in, what buyers still owe and what was lost, but for what they pay by card. */
export function useMoney(now: Date, enabled = true): Money {
  const {data, isFetching, isError, refetch} = useCommerceQuery(
    [COMMERCE_QUERY_KEYS.money],
    () => readMoney(now),
    {isOwn: true, refetchOnWindowFocus: true, enabled},
  )
  const store = useOwnStoreQuery().data
  const retry = () => refetch()
  if (!data) return {kind: isError && !isFetching ? 'error' : 'loading', retry}
  // A shop that has not said where it stands would get the phone's: its sales know better.
  const isPlaced = store?.defaultCurrency || store?.country || store?.sellerCountry
  const shopCurrency = isPlaced ? sellerCurrency(store) : undefined
  const {server, since, isCut} = data
  const view = server
    ? moneyFromServer({...data, server, shopCurrency})
    : moneyOf({...data, now, since, shopCurrency})
  return {kind: 'ready', view, unknown: !server && isCut, retry}
}
