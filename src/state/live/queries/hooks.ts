import {type QueryKey, useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {useSession} from '@/state/session'

export interface Options {
  staleTime: number
  every?: number | (() => number)
  enabled?: boolean
  refetchOnMount?: 'always'
}

/** Something of the streams that only those who are signed in may ask for. */
export function useLiveQuery<T>(
  queryKey: QueryKey,
  queryFn: () => Promise<T>,
  {staleTime, every, enabled = true, refetchOnMount}: Options,
) {
  const {hasSession} = useSession()
  return useQuery({
    queryKey,
    queryFn,
    staleTime,
    enabled: enabled && hasSession,
    refetchInterval: every ?? false,
    ...(refetchOnMount && {refetchOnMount}),
  })
}

export const useHasToken = () => getMirvakApiClient().jwtToken.useValue(token => token !== null)

/** The same of one stream: it waits for the own backend's token, and for a stream. */
export function useStreamPartQuery<T>(
  key: (streamId?: string) => QueryKey,
  streamId: string | undefined,
  read: (streamId: string) => Promise<T>,
  {enabled = true, ...options}: Options,
) {
  const hasToken = useHasToken()
  return useLiveQuery(key(streamId), () => read(streamId!), {
    ...options,
    enabled: enabled && !!streamId && hasToken,
  })
}

/** Does something, and has what it changed asked for anew. */
export function useLiveMutation<Variables, Result>(
  mutationFn: (variables: Variables) => Promise<Result>,
  changed: (variables: Variables, result: Result) => QueryKey[] = () => [],
) {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn,
    onSuccess(result, variables) {
      for (const queryKey of changed(variables, result)) {
        void queryClient.invalidateQueries({queryKey})
      }
    },
  })
}
