import {type QueryClient, useMutation, useQueryClient} from '@tanstack/react-query'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import * as api from '@/lib/stories/api/stories'
import {
  AUTHOR_STORIES_ROOT,
  AUTHOR_STORIES_RQKEY,
  STORIES_FEED_RQKEY,
  STORY_HOSTS_ROOT,
  STORY_REPLIES_RQKEY,
} from './keys'
import type {StoryHosts} from './stories'

type AuthorStories = {stories: api.StoryRecord[]}

function forgetWhoHasStories(queryClient: QueryClient) {
  void queryClient.invalidateQueries({queryKey: STORIES_FEED_RQKEY})
  void queryClient.invalidateQueries({queryKey: STORY_HOSTS_ROOT})
}

/** What is known of stories is read anew, that of the author's own first. */
export function storyMade(queryClient: QueryClient, authorDid: string) {
  void queryClient.invalidateQueries({queryKey: AUTHOR_STORIES_RQKEY(authorDid)})
  forgetWhoHasStories(queryClient)
}

export function useCreateStoryMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (input: api.NewStory) => unwrap(await api.createStory(input)),
    onSuccess: ({authorDid}) => storyMade(queryClient, authorDid),
  })
}

/**
 * What is known already says so at once: somebody who taps through many stories asks for nothing in
 * between. The tray reads anew when it is back in front.
 */
function markViewed(queryClient: QueryClient, id: string) {
  const known = queryClient.getQueriesData<AuthorStories>({queryKey: AUTHOR_STORIES_ROOT})
  for (const [queryKey, data] of known) {
    const story = data?.stories?.find(one => one.id === id && !one.isViewed)
    if (!data || !story) continue
    queryClient.setQueryData<AuthorStories>(queryKey, {
      ...data,
      stories: data.stories.map(one => (one === story ? {...one, isViewed: true} : one)),
    })
    queryClient.setQueriesData<StoryHosts>({queryKey: STORY_HOSTS_ROOT}, hosts => {
      const counts = hosts?.get(story.authorDid)
      if (!counts) return hosts
      const unseen = Math.max(0, counts.unseen - 1)
      return new Map(hosts).set(story.authorDid, {...counts, unseen})
    })
  }
}

export function useViewStoryMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (id: string) => unwrap(await api.viewStory(id)),
    onSuccess(_, id) {
      markViewed(queryClient, id)
      void queryClient.invalidateQueries({queryKey: STORIES_FEED_RQKEY})
      void queryClient.invalidateQueries({queryKey: STORY_HOSTS_ROOT, refetchType: 'none'})
    },
  })
}

export function useDeleteStoryMutation(authorDid?: string) {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (id: string) => unwrap(await api.deleteStory(id)),
    onSuccess(_, id) {
      if (authorDid) {
        const queryKey = AUTHOR_STORIES_RQKEY(authorDid)
        queryClient.setQueryData<AuthorStories>(
          queryKey,
          data => data?.stories && {...data, stories: data.stories.filter(one => one.id !== id)},
        )
        void queryClient.invalidateQueries({queryKey})
      }
      forgetWhoHasStories(queryClient)
    },
  })
}

type ReplyInput = Parameters<typeof api.replyToStory>[1]

/** The `requestKey` stays the same for a second try with the same words. */
export function useReplyToStoryMutation(storyId: string) {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (input: ReplyInput) => unwrap(await api.replyToStory(storyId, input)),
    onSuccess: () => void queryClient.invalidateQueries({queryKey: STORY_REPLIES_RQKEY(storyId)}),
  })
}

export function useDeleteStoryReplyMutation(storyId: string) {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async (replyId: string) =>
      unwrap(await api.deleteStoryReply(storyId, replyId, getMirvakApiClient())),
    onSuccess: () => void queryClient.invalidateQueries({queryKey: STORY_REPLIES_RQKEY(storyId)}),
  })
}
