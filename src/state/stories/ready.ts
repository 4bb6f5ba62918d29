import {type QueryClient, useQuery, useQueryClient} from '@tanstack/react-query'
import {Image} from 'expo-image'
import {useEffect} from 'react'
import {useSession} from '@/state/session'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import {firstToShow, pictureKeyOf} from '@/state/stories/opening'
import {
  AUTHOR_STORIES_RQKEY,
  STORIES_FEED_RQKEY,
  STORY_HOSTS_ROOT,
} from '@/state/stories/queries/keys'
import {
  authorStoriesOptions,
  storyMediaUrlOptions,
  useAuthorStoriesQuery,
} from '@/state/stories/queries/stories'

/** Loads the picture that stands for a story. What can't be had now, the viewer asks for again. */
async function readyPicture(queryClient: QueryClient, key: string | null | undefined) {
  if (!key) return
  const url = await queryClient.fetchQuery(storyMediaUrlOptions(key)).catch(() => undefined)
  if (url) await Image.prefetch(url).catch(() => false)
}

/**
 * Reads somebody's stories before they are opened, so that the face grows into the right picture.
 * `counts` changes with them.
 */
export function useStoriesReady(did: string, counts: string, isWanted: boolean) {
  const queryClient = useQueryClient()
  useEffect(() => {
    if (!isWanted) return
    void (async () => {
      const {stories = []} = await queryClient
        .fetchQuery(authorStoriesOptions(did))
        .catch(() => ({stories: []}))
      const first = stories[firstToShow(stories)]
      if (first) await readyPicture(queryClient, pictureKeyOf(first))
    })()
  }, [queryClient, did, counts, isWanted])
}

/** Keeps one's own stories fresh, and what they show at hand. */
export function useOwnStoryReady(isWanted: boolean) {
  const queryClient = useQueryClient()
  const {did} = useSession().currentAccount ?? {}
  const stories = useAuthorStoriesQuery(isWanted ? did : undefined).data?.stories

  useWhileInFront(() => {
    void queryClient.invalidateQueries({queryKey: STORIES_FEED_RQKEY})
    void queryClient.refetchQueries({queryKey: STORY_HOSTS_ROOT, type: 'active', stale: true})
    if (did) void queryClient.invalidateQueries({queryKey: AUTHOR_STORIES_RQKEY(did)})
  })

  useEffect(() => {
    for (const story of stories ?? []) {
      void readyPicture(queryClient, pictureKeyOf(story))
      if (story.mediaType === 'video') {
        void queryClient.prefetchQuery(storyMediaUrlOptions(story.mediaKey))
      }
    }
  }, [queryClient, stories])
  return stories
}

/** The picture with which somebody's stories open, once it is known. It asks for nothing. */
export function useStoryPicture(did = ''): string | undefined {
  const {stories = []} = useQuery({...authorStoriesOptions(did), enabled: false}).data ?? {}
  const story = stories[firstToShow(stories)]
  const key = (story && pictureKeyOf(story)) ?? ''
  return useQuery({...storyMediaUrlOptions(key), enabled: false}).data
}
