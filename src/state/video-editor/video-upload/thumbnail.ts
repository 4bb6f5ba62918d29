import {type QueryClient, queryOptions} from '@tanstack/react-query'
import {logger} from '@/logger'
import {dropImage} from '@/platform/photos'
import {firstFrame} from '@/platform/video-files'

export const RQKEY = 'video-thumbnail'

/** The first picture of a film on this phone. */
export const videoThumbnail = (uri: string) =>
  queryOptions({
    queryKey: [RQKEY, uri],
    staleTime: Number.POSITIVE_INFINITY,
    queryFn: async () => {
      logger.debug(`generating thumbnail of ${uri}`)
      const frame = await firstFrame(uri)
      logger.debug('thumbnail generated')
      return frame
    },
  })

/** Takes away the files too. What is still on screen is drawn anew. */
export function clearThumbnailCache(queryClient: QueryClient) {
  const found = queryClient.getQueriesData<{path: string}>({queryKey: [RQKEY]})
  for (const [, frame] of found) if (frame) dropImage(frame.path)
  return queryClient.resetQueries({queryKey: [RQKEY]})
}
