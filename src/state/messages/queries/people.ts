import {useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import type {Output} from '@/atproto/lexicon/methods'
import {DM_SERVICE_HEADERS} from '@/atproto/services'
import {logger} from '@/logger'
import {STALE} from '@/state/queries/index'
import {useAgent} from '@/state/session'
import {precacheConvoQuery} from './network-convo'

export const RQKEY = (did: string) => ['convo-availability', did]

/**
 * Whether the user can write to somebody. For a button that is there only where it works; the app's own
 * road is `useGetConvoForMembers`, which tells.
 */
export function useGetConvoAvailabilityQuery(did: string) {
  const agent = useAgent()
  return useQuery({
    queryKey: RQKEY(did),
    queryFn: async () => {
      const options = {headers: DM_SERVICE_HEADERS}
      const input = {members: [did]}
      return (await agent.call('chat.zudi.convo.getConvoAvailability', input, options)).data
    },
    staleTime: STALE.INFINITY,
  })
}

interface Options {
  onSuccess?: (data: Output<'chat.zudi.convo.getConvoForMembers'>) => void
  onError?: (error: Error) => void
}

/** Finds the conversation with these people, or begins it. */
export function useGetConvoForMembers({onSuccess, onError}: Options = {}) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (members: string[]) => {
      const options = {headers: DM_SERVICE_HEADERS}
      return (await agent.call('chat.zudi.convo.getConvoForMembers', {members}, options)).data
    },
    onSuccess(data) {
      precacheConvoQuery(queryClient, data.convo)
      onSuccess?.(data)
    },
    onError(error) {
      logger.error('failed to open a conversation', {safeMessage: String(error)})
      onError?.(error)
    },
  })
}
