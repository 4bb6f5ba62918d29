import {cardMoneyOf} from '@/lib/money/card-money'
import {useSellerPayoutsQuery} from './payouts'
import {useStoreCurrency} from './seller'

/**
 * What buyers paid the seller by card. `malformed`: there is a reply, and it can't be relied on. `failed`:
 * nothing can be told for now, for that or any other reason.
 */
export function useCardMoney(enabled = true) {
  const {data, isError, isFetching, refetch} = useSellerPayoutsQuery(undefined, enabled)
  const lines = data && cardMoneyOf(data)
  const malformed = lines === null
  const failed = malformed || (!data && isError && !isFetching)
  return {lines: lines ?? [], known: data !== undefined, malformed, failed, refetch}
}

/** What can be paid out by now, in the shop's own currency; nothing while that is unknown. */
export function useReadyForPayout(enabled = true): number | undefined {
  const {lines, known, failed} = useCardMoney(enabled)
  const {currency} = useStoreCurrency()
  if (!known || failed) return
  return lines.find(line => line.currency === currency)?.available ?? 0
}
