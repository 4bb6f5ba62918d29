import {
  type QueryClient,
  type QueryKey,
  useMutation,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query'
import {useSession} from '@/state/session'

export interface When {
  /** How long an answer counts as fresh, in milliseconds. Without it, it is asked for each time. */
  staleTime?: number
  /** An id that is still missing holds the question back, as `false` does. */
  enabled?: boolean | string
  /** Only for whoever is signed in. */
  isOwn?: boolean
  refetchInterval?: number
  /** Asked for again when somebody comes back to the app, once it is no longer fresh. */
  refetchOnWindowFocus?: boolean
  retry?: boolean
  /** How long an answer is kept that no screen shows. */
  gcTime?: number
}

/** Something that the marketplace is asked for. */
export function useCommerceQuery<Data>(
  queryKey: QueryKey,
  ask: () => Promise<Data>,
  {enabled = true, isOwn = false, ...when}: When = {},
) {
  const {hasSession} = useSession()
  return useQuery({
    queryKey,
    queryFn: () => ask(),
    enabled: Boolean(enabled) && (hasSession || !isOwn),
    ...when,
  })
}

/** The first element of keys, or a longer beginning of them. */
type Refreshed = readonly (string | QueryKey)[]

export function refresh(queryClient: QueryClient, keys: Refreshed) {
  for (const key of keys) {
    void queryClient.invalidateQueries({queryKey: typeof key === 'string' ? [key] : key})
  }
}

/**
 * Something that is changed there. Once it is, whatever the change touches is asked for anew, in this
 * order, and nobody waits for it.
 */
export function useCommerceMutation<Variables = void, Data = unknown>(
  change: (variables: Variables) => Promise<Data>,
  refreshed: Refreshed | ((variables: Variables, data: Data) => Refreshed) = [],
) {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (variables: Variables) => change(variables),
    onSuccess: (data, variables) => {
      refresh(queryClient, typeof refreshed === 'function' ? refreshed(variables, data) : refreshed)
    },
  })
}
