import {type QueryKey, useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import {type ApiEnvelope, unwrap, useIsMirvakAuthenticated} from '@/lib/api/mirvak/client'
import {kindOf} from '@/lib/errors/kinds'
import * as api from '@/lib/stories/api/stories'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {STORY_LIST_DETAIL_RQKEY, STORY_LISTS_RQKEY} from './keys'

/** The close friends, and the lists that one has made. */
export function useStoryListsQuery() {
  const isSignedIn = useIsMirvakAuthenticated()
  return useQuery({
    queryKey: STORY_LISTS_RQKEY,
    queryFn: async () => unwrap(await api.getStoryLists()).lists,
    staleTime: STALE.MINUTES.ONE,
    enabled: isSignedIn,
  })
}

export function useStoryListDetailQuery(listId = '') {
  const isSignedIn = useIsMirvakAuthenticated()
  return useQuery({
    queryKey: STORY_LIST_DETAIL_RQKEY(listId),
    queryFn: async () => unwrap(await api.getStoryListDetail(listId)),
    staleTime: STALE.SECONDS.THIRTY,
    enabled: isSignedIn && !!listId,
  })
}

function useChange<Input, T>(
  change: (input: Input) => Promise<ApiEnvelope<T>>,
  changed: QueryKey[],
) {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (input: Input) => unwrap(await change(input)),
    // Also after a failure: what an answer told that was lost has been done.
    onSettled() {
      for (const queryKey of changed) void queryClient.invalidateQueries({queryKey})
    },
  })
}

type NewList = Parameters<typeof api.createStoryList>[0]

/** The first try may have been heard, and its answer lost: then the list is there. */
async function createList(input: NewList): ReturnType<typeof api.createStoryList> {
  const {isAgain, end} = keepIntent('story list')(input)
  const {lists} = isAgain ? unwrap(await api.getStoryLists()) : {lists: []}
  const made = lists.find(({name}) => name === input.name)
  try {
    const reply = made ? {success: true, data: made} : await api.createStoryList(input)
    end()
    return reply
  } catch (error) {
    if (kindOf(error) === 'refused') end()
    throw error
  }
}

export const useCreateStoryListMutation = () => useChange(createList, [STORY_LISTS_RQKEY])

export const useUpdateStoryListMutation = () =>
  useChange(
    ({listId, name}: {listId: string; name: string}) => api.updateStoryList(listId, name),
    [STORY_LISTS_RQKEY],
  )

export const useDeleteStoryListMutation = () =>
  useChange((listId: string) => api.deleteStoryList(listId), [STORY_LISTS_RQKEY])

export const useAddStoryListMembersMutation = (listId: string) =>
  useChange(
    (dids: string[]) => api.addStoryListMembers(listId, dids),
    [STORY_LIST_DETAIL_RQKEY(listId), STORY_LISTS_RQKEY],
  )

export const useRemoveStoryListMemberMutation = (listId: string) =>
  useChange(
    (did: string) => api.removeStoryListMember(listId, did),
    [STORY_LIST_DETAIL_RQKEY(listId), STORY_LISTS_RQKEY],
  )
