import {useQuery} from '@tanstack/react-query'
import type {Threadgate, ThreadgateView} from '@/atproto/lexicon/feed'
import {useGetPost} from '@/state/posts/queries/query'
import {STALE} from '@/state/queries'
import {useAgent} from '@/state/session'
import {getThreadgateRecord} from './repository'

export const threadgateRecordQueryKeyRoot = 'threadgate-record'
export const threadgateViewQueryKeyRoot = 'threadgate-view'

export const createThreadgateRecordQueryKey = (postUri: string) => [
  threadgateRecordQueryKeyRoot,
  postUri,
]
export const createThreadgateViewQueryKey = (postUri: string) => [
  threadgateViewQueryKeyRoot,
  postUri,
]

/**
 * The gate as it stands in its author's repository. For a gate whose post isn't there; the app's own road
 * is the post's view, which brings it along.
 */
export function useThreadgateRecordQuery({
  postUri = '',
  initialData,
}: {
  postUri?: string
  initialData?: Threadgate
}) {
  const agent = useAgent()
  return useQuery<Threadgate | null>({
    queryKey: createThreadgateRecordQueryKey(postUri),
    queryFn: () => getThreadgateRecord({agent, postUri}),
    enabled: Boolean(postUri),
    placeholderData: initialData,
    staleTime: STALE.MINUTES.ONE,
  })
}

/** The gate as the network shows it. */
export function useThreadgateViewQuery({
  postUri = '',
  initialData,
}: {
  postUri?: string
  initialData?: ThreadgateView
}) {
  const getPost = useGetPost()
  return useQuery<ThreadgateView | null>({
    queryKey: createThreadgateViewQueryKey(postUri),
    queryFn: async () => (await getPost({uri: postUri})).threadgate ?? null,
    enabled: Boolean(postUri),
    placeholderData: initialData,
    staleTime: STALE.MINUTES.ONE,
  })
}
