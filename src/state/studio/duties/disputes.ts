import {isOpenDispute} from '@/lib/orders/api/disputes'
import {useDisputesQuery} from '@/state/orders/queries/disputes'

export function useOpenDisputes(enabled = true) {
  const {data, isPending, isError, refetch} = useDisputesQuery('seller', enabled)
  return {
    items: (data ?? []).filter(isOpenDispute),
    isLoading: isPending && !isError,
    isError: isError && !data,
    refetch,
  }
}
