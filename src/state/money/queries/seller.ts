import {IS_GAMES_APP} from '@/env'
import {writePrice} from '@/lib/currency/currency'
import {sellerCurrency} from '@/lib/shop/listings/seller-currency'
import {useSession} from '@/state/session'
import {isSellerRole, useConvergeSellerRole} from '@/state/shell/preferences/launch'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {useHomeCountry} from '@/state/shop/seller/home-country'

export const useOwnStoreQuery = (enabled = true) =>
  useStoreProfileQuery(useSession().currentAccount?.did ?? '', enabled)

/** What the own shop sells in, and how amounts are written in it. */
export function useStoreCurrency() {
  const {data: store} = useOwnStoreQuery()
  const currency = sellerCurrency(store, useHomeCountry(store))
  return {currency, fmt: (amount: number) => writePrice(amount, currency)}
}

/** Whether the account sells, which decides whether a seller's records are asked for at all. */
export function useIsSeller(): boolean {
  const {data} = useOwnStoreQuery(!IS_GAMES_APP)
  return Boolean(data?.storeName) || isSellerRole()
}

/** Keeps in mind that the account sells: the next start then knows it before any answer comes. */
export const useRememberedSeller = () => useConvergeSellerRole(useIsSeller())
