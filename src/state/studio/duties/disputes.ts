import type {Dispute} from '@/lib/api/mirvak/commerce/disputes'
import {useDisputesQuery} from '@/state/queries/commerce/disputes'

const OPEN = ['open', 'pending', 'escalated']

/** The seller is asked something. What is being looked at waits for somebody else. */
export const isOpenDispute = ({status}: Dispute) => OPEN.includes(status)

export function useOpenDisputes() {
  const {data, isPending, isError, refetch} = useDisputesQuery('seller')
  return {
    items: (data ?? []).filter(isOpenDispute),
    isLoading: isPending && !isError,
    isError: isError && !data,
    refetch,
  }
}
