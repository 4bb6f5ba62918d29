import {useMutation, useQueryClient} from '@tanstack/react-query'
import {useRef} from 'react'
import {unwrap} from '@/lib/api/mirvak/client'
import {createKeyed} from '@/lib/api/mirvak/request'
import {getGiftCatalog, sendGift, type Wallet} from '@/lib/money/api/gifts'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {refresh, useCommerceQuery} from '@/state/trade/queries/hooks'
import {useSureMutation} from '@/state/trade/queries/sure'
import {fetchWallet, WALLET_RQKEY} from './wallet'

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
  /** For all of them. */
  price: number
  /** The coins that there were at the first press. With fewer, the same gift is another one. */
  seen?: number
  requestKey?: string
}

type Wish = Omit<Given, 'requestKey'>

/** Coins are paid once for each gift, also when the answer to it was lost. */
const give = createKeyed(
  async ({streamId, giftId, quantity, requestKey}: Given) =>
    unwrap(await sendGift(streamId, giftId, quantity, requestKey)),
  keepIntent('gift'),
  ({streamId}) => streamId,
)

export function useSendGiftMutation() {
  const queryClient = useQueryClient()
  const last = useRef<string>(undefined)
  const nameOf = ({giftId, quantity}: Wish) => `${quantity} ${giftId}`
  const change = useMutation({
    mutationFn: (gift: Wish) => {
      last.current = nameOf(gift)
      return give(gift)
    },
    // The next gift begins with what is left, though the wallet can't be read anew.
    onSuccess: (_, {price}) =>
      queryClient.setQueryData<Wallet>(
        WALLET_RQKEY,
        wallet => wallet && {...wallet, coins: wallet.coins - price},
      ),
    // Also when it failed: the coins may have been fewer than was thought.
    onSettled: () => void refresh(queryClient, [WALLET_RQKEY]),
  })
  const isGiven = give.looks(async ({seen = Number.NaN, price}) => {
    const {coins} = await fetchWallet(queryClient)
    return coins === seen - price
  })
  // What is gone from the wallet was paid for the gift that went out last, and for no other.
  return useSureMutation(change, async gift => last.current === nameOf(gift) && isGiven(gift), [
    WALLET_RQKEY,
  ])
}
