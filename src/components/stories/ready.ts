/*
 * Warms a story's picture ahead of need, going from a media key to its address and then into the
 * image cache.
 */
import {useFocusEffect} from '@react-navigation/native'
import {type QueryClient, useQuery, useQueryClient} from '@tanstack/react-query'
import {Image} from 'expo-image'
import {useCallback, useEffect} from 'react'
import type {StoryRecord} from '@/lib/api/mirvak/stories'
import {AUTHOR_STORIES_RQKEY, STORIES_FEED_RQKEY, STORY_HOSTS_ROOT} from '@/state/queries/stories/keys'
import {
  authorStoriesOptions,
  storyMediaUrlOptions,
  useAuthorStoriesQuery,
} from '@/state/queries/stories/stories'
import {useSession} from '@/state/session'
import {firstToShow, pictureKeyOf} from '@/state/stories/opening'

/** Loads what stands for a story. What can't be had now, the viewer asks for again. */
async function readyPicture(queryClient: QueryClient, key: string | null | undefined) {
  if (!key) return
  // Both failures are swallowed, so neither request makes the promise reject; without an address
  // the image step is skipped.
  const url = await queryClient.fetchQuery(storyMediaUrlOptions(key)).catch(() => undefined)
  if (url) await Image.prefetch(url).catch(() => false)
}
