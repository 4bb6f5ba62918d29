import {type InfiniteData, useMutation, useQueryClient} from '@tanstack/react-query'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {DM_SERVICE_HEADERS} from '@/atproto/services'
import {logger} from '@/logger'
import {useAgent} from '@/state/session'
import {RQKEY_ROOT} from './list'

interface Options {
  onMutate?: () => void
  onSuccess?: () => void
  onError?: (error: Error) => void
}

interface Page {
  convos: ConvoView[]
}

/** Marks every conversation of one status read. The lists show it once the service has done so. */
export function useUpdateAllRead(
  status: 'accepted' | 'request',
  {onMutate, onSuccess, onError}: Options = {},
) {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation<unknown, Error, void>({
    mutationFn: () =>
      agent.call('chat.zudi.convo.updateAllRead', {status}, {headers: DM_SERVICE_HEADERS}),
    onMutate,
    onSuccess() {
      const read = (convo: ConvoView) =>
        convo.status === status ? {...convo, unreadCount: 0} : convo
      queryClient.setQueriesData<InfiniteData<Page>>({queryKey: [RQKEY_ROOT]}, data => {
        if (!data) return data
        const pages = data.pages.map(page => ({...page, convos: page.convos.map(read)}))
        return {...data, pages}
      })
      void queryClient.invalidateQueries({queryKey: [RQKEY_ROOT]})
      onSuccess?.()
    },
    onError(error) {
      logger.error('failed to mark all conversations read', {safeMessage: String(error)})
      onError?.(error)
    },
  })
}
