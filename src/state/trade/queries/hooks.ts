import {
  keepPreviousData,
  type QueryClient,
  type QueryKey,
  useMutation,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query'
import {isClosedOff, isMissing} from '@/lib/api/mirvak/missing'
import {withMore} from '@/state/queries/with-more'
import {useSession} from '@/state/session'
import {NAMES_PEOPLE} from './names'

export interface When<Data = unknown> {
  /** How long an answer counts as fresh, in milliseconds. Without it, it is asked for each time. */
  staleTime?: number
  /** An id that is still missing holds the question back, as `false` does. */
  enabled?: boolean | string
  /** Only for whoever is signed in. */
  isOwn?: boolean
  /** In milliseconds, or what tells them from the last answer. */
  refetchInterval?: number | ((last?: Data) => number | false)
  /** Asked for again when somebody comes back to the app, once it is no longer fresh, or always. */
  refetchOnWindowFocus?: boolean | 'always'
  /** Whether, or how often, it is tried again. */
  retry?: boolean | number
  /** How long an answer is kept that no screen shows. */
  gcTime?: number
  /** The answer to another question stays until the new one is there: `isPlaceholderData` tells of it. */
  keepsLast?: boolean
  /** What is shown until the answer is there. Whoever shows it is drawn anew only for one that says something else. */
  until?: Data
  /** What is known of it before it is asked for, and shown until the answer is there, or if none comes. */
  known?: () => Data | undefined
  /** What is shown of the answer. */
  select?: (data: Data) => Data
}

const asItIs = <Data>(data: Data) => data

const isWithheld = (error: unknown) => isMissing(error) || isClosedOff(error)

/** No answer has come, or none can be had now. Nobody can tell from it that there is nothing. */
export const isUnread = ({data, error}: {data?: unknown; error: unknown}) =>
  data === undefined && !isWithheld(error)

/** For what a look fails with. Without an answer it stays gone: the one from before would come back. */
export function staysGone(queryClient: QueryClient, queryKey: QueryKey) {
  return (error: unknown): never => {
    const last = queryClient.getQueryState(queryKey)?.error
    throw isWithheld(last) && !isWithheld(error) ? last : error
  }
}

/** A look that fails leaves the last answer standing. Of what isn't there, or not for them any more, nothing is left. */
export const withoutWithheld = <Answer extends {data: unknown; error: unknown}>(answer: Answer) =>
  withMore(answer, {
    get data() {
      return isWithheld(answer.error) ? undefined : answer.data
    },
  }) as Answer

/** Something that the marketplace is asked for. The answer stays the same object for as long as it says the same. */
export function useCommerceQuery<Data>(
  queryKey: QueryKey,
  ask: () => Promise<Data>,
  {
    enabled = true,
    isOwn = false,
    refetchInterval: every,
    keepsLast,
    until,
    known,
    select,
    ...when
  }: When<Data> = {},
) {
  const {hasSession} = useSession()
  const queryClient = useQueryClient()
  const answer = useQuery({
    queryKey,
    queryFn: () => ask().catch(staysGone(queryClient, queryKey)),
    enabled: Boolean(enabled) && (hasSession || !isOwn),
    refetchInterval: typeof every === 'function' ? ({state}) => every(state.data) : every,
    placeholderData: keepsLast ? keepPreviousData : (until as never),
    structuralSharing: true,
    meta: NAMES_PEOPLE,
    // The library compares an answer with what stood in its place only where something is taken of both.
    select: select ?? (until === undefined ? undefined : asItIs),
    ...(known && {initialData: known, initialDataUpdatedAt: 0}),
    ...when,
  })
  return withoutWithheld(answer)
}

/** The first element of keys, or a longer beginning of them. */
export type Refreshed = readonly (string | QueryKey)[]

/** Fulfils when what is on screen has been asked for anew. */
export function refresh(queryClient: QueryClient, keys: Refreshed) {
  return Promise.all(
    keys.map(key =>
      queryClient.invalidateQueries({queryKey: typeof key === 'string' ? [key] : key}),
    ),
  )
}

/** A change that failed may have been made all the same: what it touches is asked for anew, and nobody waits for it. */
export const orLook = <Reply>(queryClient: QueryClient, keys: Refreshed, change: Promise<Reply>) =>
  change.catch((error): never => {
    void refresh(queryClient, keys)
    throw error
  })

/**
 * Something that is changed there. Once it is, whatever the change touches is asked for anew, in this
 * order. Nobody waits for it, unless `waits` is set.
 */
export function useCommerceMutation<Variables = void, Data = unknown>(
  change: (variables: Variables) => Promise<Data>,
  refreshed: Refreshed | ((variables: Variables, data: Data) => Refreshed) = [],
  {waits = false} = {},
) {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (variables: Variables) => change(variables),
    onSuccess: async (data, variables) => {
      const keys = typeof refreshed === 'function' ? refreshed(variables, data) : refreshed
      const done = refresh(queryClient, keys)
      if (waits) await done
    },
  })
}

/** The same where a refusal can mean that the record has moved on: it is asked for anew after that, too. */
export function useSettlingMutation<Variables, Data>(
  change: (variables: Variables) => Promise<Data>,
  refreshed: (variables: Variables) => Refreshed,
  {waits = false} = {},
) {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (variables: Variables) => change(variables),
    onSettled(_data, error, variables) {
      const done = refresh(queryClient, refreshed(variables))
      return waits && !error ? done : undefined
    },
  })
}
