import type {QueryClient} from '@tanstack/react-query'
import {unwrap} from '@/lib/api/mirvak/client'
import {getCoinPurchases, getWallet} from '@/lib/money/api/gifts'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/trade/queries/hooks'

/** Holds the `Wallet`. What the backend sends after a purchase replaces it whole. */
export const WALLET_RQKEY = ['wallet', 'balance']
export const COIN_PURCHASES_RQKEY = ['wallet', 'purchase-history']

const own = {staleTime: STALE.MINUTES.ONE, isOwn: true}

const readWallet = async () => unwrap(await getWallet())

export const useWalletQuery = () => useCommerceQuery(WALLET_RQKEY, readWallet, own)

/** As it stands now, also for whoever shows it. */
export const fetchWallet = (queryClient: QueryClient) =>
  queryClient.fetchQuery({queryKey: WALLET_RQKEY, queryFn: readWallet})

export const useCoinPurchasesQuery = () =>
  useCommerceQuery(
    COIN_PURCHASES_RQKEY,
    async () => unwrap(await getCoinPurchases()).purchases ?? [],
    own,
  )
