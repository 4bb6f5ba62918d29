import {useQuery} from '@tanstack/react-query'
import {DISCOVER_FEED_URI} from '@/lib/constants'
import {useModerationOpts} from '@/state/moderation/options'
import {STALE} from '@/state/queries'
import {useAgent, useSession} from '@/state/session'
import {facesOf, type PopularFace, summaryOf} from './faces'
import {deviceStorySeen, useDeviceStorySeenVersion} from './seen'

const MOST_POSTS = 100

/** Faces for the story tray, out of what is picked for the reader. */
export function usePopularFaces() {
  const agent = useAgent()
  const {currentAccount} = useSession()
  const opts = useModerationOpts()
  const {data, isPending, isError, refetch} = useQuery({
    queryKey: ['popular-faces'],
    queryFn: async () => {
      const input = {feed: DISCOVER_FEED_URI, limit: MOST_POSTS}
      const {data} = await agent.call('app.zudi.feed.getFeed', input)
      return data.feed.map(({post}) => post)
    },
    enabled: !!currentAccount,
    staleTime: STALE.MINUTES.FIVE,
    gcTime: STALE.MINUTES.THIRTY,
  })
  const faces = facesOf(data ?? [], currentAccount?.did, opts)
  return {faces, isLoading: isPending || !opts, isError, retry: () => void refetch()}
}

/** A face and what the tray shows of it. */
export function useStoryAuthors() {
  const {faces, ...rest} = usePopularFaces()
  const version = useDeviceStorySeenVersion()
  return {...rest, authors: summariesOf(faces, version)}
}

/** `version` stands for the marks that are read on the way. */
const summariesOf = (faces: readonly PopularFace[], _version: string) =>
  faces.map(face => ({face, summary: summaryOf(face, deviceStorySeen)}))
