import {cardMoneyOf} from '@/lib/money/card-money'
import {useSellerPayoutsQuery} from './payouts'

/** What buyers paid the seller by card. `malformed`: there is a reply, and it can't be relied on. */
export function useCardMoney() {
  const {data, refetch} = useSellerPayoutsQuery()
  const lines = data && cardMoneyOf(data)
  return {lines: lines ?? [], known: data !== undefined, malformed: lines === null, refetch}
}
