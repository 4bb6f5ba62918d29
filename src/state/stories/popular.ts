import {useQuery} from '@tanstack/react-query'
import {DISCOVER_FEED_URI} from '@/atproto/built-in-feeds'
import type {ModerationOpts} from '@/atproto/moderation/types'
import type {StoryRecord} from '@/lib/stories/api/stories'
import {useModerationOpts} from '@/state/moderation/options'
import {STALE} from '@/state/queries'
import {useAgent, useSession} from '@/state/session'
import {facesOf, MOST_FACES, oldestFirst, type PopularFace, storyOf, summaryOf} from './faces'
import {useSuggestedGridData} from './grid'
import {deviceStorySeen, useDeviceStorySeenVersion} from './seen'

const MOST_POSTS = 100
const NONE: readonly PopularFace[] = []

/** Faces out of what is picked for the reader. */
function useFacesQuery(isWanted: boolean) {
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
    enabled: !!currentAccount && isWanted,
    staleTime: STALE.MINUTES.FIVE,
    gcTime: STALE.MINUTES.THIRTY,
  })
  const faces = data ? facesOf(data, currentAccount?.did, opts) : NONE
  return {faces, isLoading: isPending || !opts, isError, retry: () => void refetch()}
}

type GridData = ReturnType<typeof useSuggestedGridData>

const facesFromGrid = (
  grid: GridData,
  own: string | undefined,
  opts: ModerationOpts | undefined,
) =>
  grid
    ? facesOf(
        grid.pages.flatMap(({feed}) => feed.map(({post}) => post)),
        own,
        opts,
      )
    : NONE

function useFacesFromGrid(enabled: boolean) {
  const {currentAccount} = useSession()
  return facesFromGrid(useSuggestedGridData(enabled), currentAccount?.did, useModerationOpts())
}

/** Those that were asked for come first, then those whom the explore page has loaded besides. */
export function joinFaces(asked: readonly PopularFace[], grid: readonly PopularFace[]) {
  const known = new Set(asked.map(({did}) => did))
  return [...asked, ...grid.filter(({did}) => !known.has(did))].slice(0, MOST_FACES)
}

export function usePopularFaces() {
  const {faces, ...rest} = useFacesQuery(true)
  const grid = useFacesFromGrid(true)
  return {...rest, faces: joinFaces(faces, grid)}
}

// `version` stands for the marks that are read on the way.

const summariesOf = (faces: readonly PopularFace[], _version: string) =>
  faces.map(face => ({face, summary: summaryOf(face, deviceStorySeen)}))

const storiesOf = (face: PopularFace | undefined, _version: string) =>
  face ? oldestFirst(face).map(story => storyOf(face, story, deviceStorySeen)) : []

/** The faces, each with what the tray shows of it. */
export function usePopularStoryAuthors() {
  const {faces, ...rest} = usePopularFaces()
  return {...rest, authors: summariesOf(faces, useDeviceStorySeenVersion())}
}

/** What an author has posted lately, as stories, the oldest first. */
export function usePopularStoriesFor(did: string | undefined): StoryRecord[] {
  const asked = useFacesQuery(!!did).faces
  const grid = useFacesFromGrid(!!did)
  const face = did ? [...asked, ...grid].find(one => one.did === did) : undefined
  return storiesOf(face, useDeviceStorySeenVersion())
}
