import {useMutation, useQueryClient} from '@tanstack/react-query'
import {unwrap} from '@/lib/api/mirvak/client'
import {createKeyed} from '@/lib/api/mirvak/request'
import {getGiftCatalog, sendGift} from '@/lib/money/api/gifts'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {refresh, useCommerceQuery} from '@/state/trade/queries/hooks'
import {WALLET_RQKEY} from './wallet'

const CATALOGUE = ['wallet', 'gift-catalogue']

/** What can be given, in the order in which it is shown. */
export const useGiftCatalogQuery = (enabled = true) =>
  useCommerceQuery(
    CATALOGUE,
    async () =>
      (unwrap(await getGiftCatalog()) ?? []).toSorted((a, b) => a.sortOrder - b.sortOrder),
    {staleTime: STALE.MINUTES.FIVE, isOwn: true, enabled},
  )

interface Given {
  streamId: string
  giftId: string
  quantity: number
  requestKey?: string
}

/** Coins are paid once for each gift, also when the answer to it was lost. */
const give = createKeyed(
  async ({streamId, giftId, quantity, requestKey}: Given) =>
    unwrap(await sendGift(streamId, giftId, quantity, requestKey)),
  keepIntent('gift'),
  ({streamId}) => streamId,
)

export function useSendGiftMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (gift: Omit<Given, 'requestKey'>) => give(gift),
    // Also when it failed: the coins may be gone, or have been fewer than was thought.
    onSettled: () => void refresh(queryClient, [WALLET_RQKEY]),
  })
}
