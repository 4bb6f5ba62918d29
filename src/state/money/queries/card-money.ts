import {cardMoneyOf} from '@/lib/money/card-money'
import {useSellerPayoutsQuery} from './payouts'

/**
 * What buyers paid the seller by card. `malformed`: there is a reply, and it can't be relied on. `failed`:
 * nothing can be told for now, for that or any other reason.
 */
export function useCardMoney() {
  const {data, isError, isFetching, refetch} = useSellerPayoutsQuery()
  const lines = data && cardMoneyOf(data)
  const malformed = lines === null
  const failed = malformed || (!data && isError && !isFetching)
  return {lines: lines ?? [], known: data !== undefined, malformed, failed, refetch}
}
