import {isOpenDispute} from '@/lib/api/mirvak/commerce/disputes'
import {useDisputesQuery} from '@/state/queries/commerce/disputes'

export function useOpenDisputes() {
  const {data, isPending, isError, refetch} = useDisputesQuery('seller')
  return {
    items: (data ?? []).filter(isOpenDispute),
    isLoading: isPending && !isError,
    isError: isError && !data,
    refetch,
  }
}
