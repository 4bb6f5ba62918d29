import {unwrap} from '@/lib/api/mirvak/client'
import {getCoinPurchases, getWallet} from '@/lib/money/api/gifts'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/trade/queries/hooks'

/** Holds the `Wallet`. What the backend sends after a purchase replaces it whole. */
export const WALLET_RQKEY = ['wallet', 'balance']
export const COIN_PURCHASES_RQKEY = ['wallet', 'purchase-history']

const own = {staleTime: STALE.MINUTES.ONE, isOwn: true}

export const useWalletQuery = () =>
  useCommerceQuery(WALLET_RQKEY, async () => unwrap(await getWallet()), own)

export const useCoinPurchasesQuery = () =>
  useCommerceQuery(
    COIN_PURCHASES_RQKEY,
    async () => unwrap(await getCoinPurchases()).purchases ?? [],
    own,
  )
