import {IS_GAMES_APP} from '@/env'
import {canSell} from '@/lib/business/kind'
import {writePrice} from '@/lib/currency/currency'
import {sellerCurrency} from '@/lib/shop/listings/seller-currency'
import type {StoreProfile} from '@/lib/trade/api/types'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useSession} from '@/state/session'
import {useConvergeSellerRole, useSellerRole} from '@/state/shell/preferences/launch'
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
export const useIsSeller = () => useIsSellerWith(useOwnStoreQuery(!IS_GAMES_APP).data)

/** The same for who has the own store at hand. */
export function useIsSellerWith(store: StoreProfile | undefined): boolean {
  const isRemembered = useSellerRole()
  return Boolean(store?.storeName) || isRemembered
}

/**
 * Keeps in mind that the account sells: the next start then knows it before any answer comes. The store of a new shop
 * can belong to its project, and not be the account's own. Who sells by posts alone has one without a name.
 */
export function useRememberedSeller() {
  const {data: store} = useOwnStoreQuery(!IS_GAMES_APP)
  const isSeller = useIsSellerWith(store) || !!store?.productCount
  const {data: projects = []} = useProjectsQuery(!IS_GAMES_APP)
  useConvergeSellerRole(isSeller || projects.some(canSell))
}
