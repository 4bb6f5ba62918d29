import {useMutation} from '@tanstack/react-query'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {useAgent} from '@/state/session'

/** Likes of things that are no posts: labelers and feeds. Who shows them keeps what was answered. */
export function useLikeMutation() {
  const agent = useAgent()
  return useMutation({
    mutationFn: async ({uri, cid}: StrongRef) => ({uri: (await agent.like(uri, cid)).uri}),
  })
}

export function useUnlikeMutation() {
  const agent = useAgent()
  return useMutation({mutationFn: ({uri}: {uri: string}) => agent.deleteLike(uri)})
}
