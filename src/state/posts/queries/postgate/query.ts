/*
 * Reads a post's gate through the query cache and writes new rules for it. The two meet in
 * `createPostgateQueryKey`: a successful write outdates the entry that the read fills, so a gate
 * on screen is loaded again. The write itself builds on the gate that the server holds, not on the
 * cached one.
 */
import {queryOptions, useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {Postgate} from '@/atproto/lexicon/feed'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'
import {getPostgateRecord, upsertPostgate} from './repository'

export const createPostgateQueryKey = (postUri: string) => ['postgate-record', postUri]

export const postgateOptions = (agent: Agent, postUri: string) =>
  queryOptions<Postgate | null>({
    queryKey: createPostgateQueryKey(postUri),
    staleTime: STALE.SECONDS.THIRTY,
    // A query function may not resolve to undefined, so a missing gate has to become null.
    queryFn: async () => (await getPostgateRecord({agent, postUri})) ?? null,
  })

/** The gate of a post, or null when it has none. */
export const usePostgateQuery = ({postUri}: {postUri: string}) =>
  useQuery(postgateOptions(useAgent(), postUri))

interface Change {
  postUri: string
  postgate: Postgate
}

/** Writes the gate's rules. Quotes that were detached meanwhile stay so. */
export function useWritePostgateMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    // From a caller's `postgate` only the rules are used when a gate is stored; the whole of it is
    // written when there is none.
    mutationFn: ({postUri, postgate}: Change) =>
      upsertPostgate({agent, postUri}, current =>
        current ? {...current, embeddingRules: postgate.embeddingRules} : postgate,
      ),
    onSuccess: (_, {postUri}) => {
      void queryClient.invalidateQueries({queryKey: createPostgateQueryKey(postUri)})
    },
  })
}
