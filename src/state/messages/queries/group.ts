import {useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {MirvakApiError, unwrap} from '@/lib/api/mirvak/client'
import {
  addMembers,
  changeConversation,
  changeRole,
  getConversation,
  removeGroupAvatar,
  removeMember,
} from '@/lib/messages/api/conversations'
import {onChat} from '@/lib/messages/api/events'
import {rereadOwnConversations, useMirvakConvoMapping} from '@/state/messages/own/conversations'
import {STALE} from '@/state/queries/index'
import {useSession} from '@/state/session'

export const RQKEY = (id: string) => ['own-convo', id]

/** The user is in it no more, or never was. */
export const isGone = (error: unknown) =>
  error instanceof MirvakApiError && (error.status === 403 || error.status === 404)

/** A group as its members have it. What they change in it shows here, too. */
export function useGroupQuery(id: string) {
  const queryClient = useQueryClient()
  const {mirvakConversations} = useMirvakConvoMapping()
  const listed = mirvakConversations.find(one => one.id === id)
  useEffect(
    () =>
      onChat('chat:message', ({conversationId, message}) => {
        if (conversationId !== id || message.embed?.type !== 'system') return
        void queryClient.invalidateQueries({queryKey: RQKEY(id)})
      }),
    [queryClient, id],
  )
  const query = useQuery({
    queryKey: RQKEY(id),
    queryFn: async () => unwrap(await getConversation(id)),
    staleTime: STALE.SECONDS.THIRTY,
  })
  // What the reader set for the group is changed in the list. The rest of it changes with each message,
  // which is nothing to the group.
  const {isMuted, isPinned, isArchived} = listed ?? query.data ?? {}
  const group = query.data && {...query.data, isMuted, isPinned, isArchived}
  return {
    group: isGone(query.error) ? undefined : (group ?? listed),
    error: query.error,
    retry: () => void query.refetch(),
  }
}

/** What its members do to a group. Each change fulfils once it is made; then the group is read anew. */
export function useGroupChange(id: string) {
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did ?? ''
  const {mutateAsync: run, isPending} = useMutation({
    mutationFn: (change: () => Promise<unknown>) => change(),
    onSettled: () => {
      void rereadOwnConversations(queryClient, did)
      return queryClient.invalidateQueries({queryKey: RQKEY(id)})
    },
  })
  return {
    isPending,
    rename: (change: Parameters<typeof changeConversation>[1]) =>
      run(() => changeConversation(id, change)),
    addMembers: (dids: string[]) => run(() => addMembers(id, dids)),
    removeMember: (member: string) => run(() => removeMember(id, member)),
    changeRole: (member: string, role: Parameters<typeof changeRole>[2]) =>
      run(() => changeRole(id, member, role)),
    removePicture: () => run(() => removeGroupAvatar(id)),
  }
}
