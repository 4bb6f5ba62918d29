import {useState} from 'react'
import type {StoryRecord} from '@/lib/stories/api/stories'
import type {VideoPlayer} from '@/platform/video-player'
import {useFeedPlayers} from '@/platform/video-players'
import {useSession} from '@/state/session'
import {postUriOf} from '@/state/stories/faces'
import {firstToShow} from '@/state/stories/opening'
import {authorsFrom, type Spot, settle, step} from '@/state/stories/order'
import {useViewStoryMutation} from '@/state/stories/queries/changes'
import {markStorySeen} from '@/state/stories/seen'
import {useClusterFaces} from '@/state/stories/stories-flight/cluster'
import {useStoriesOf} from '@/state/stories/useStoriesOf'

/** So many lie ready behind the one on show. */
const AHEAD = 2

/** The story on show, those around it, and the way from one to the next. */
export function useStories(authorDid: string) {
  const {currentAccount} = useSession()
  const faces = useClusterFaces()
  // They keep their order, whatever the tray does meanwhile.
  const [authors] = useState(() => authorsFrom(faces, authorDid, currentAccount?.did))
  const [last, setSpot] = useState<Spot>(() => ({
    author: authors.indexOf(authorDid),
    at: 0,
    look: 0,
    begins: 'unseen',
  }))
  const did = authors[last.author]!
  const {stories, ...reading} = useStoriesOf(did)
  const spot = settle(last, stories)
  if (spot !== last) setSpot(spot)
  const {at, look} = spot
  const story: StoryRecord | undefined = stories[at]

  const isNearEnd = stories.length > 0 && at + AHEAD >= stories.length
  const {stories: following} = useStoriesOf(isNearEnd ? authors[spot.author + 1] : undefined)
  const ahead = [
    ...stories.slice(at + 1),
    ...following.slice(firstToShow(following), firstToShow(following) + AHEAD),
  ].slice(0, AHEAD)
  return {
    ...reading,
    did,
    story,
    at,
    look,
    count: stories.length,
    ahead,
    behind: stories[at - 1],
    /** Nobody comes after this person. */
    isLast: spot.author === authors.length - 1,
    /** Tells whether there was a story to go to. */
    step(by: 1 | -1): boolean {
      const next = step(spot, by, stories, authors.length)
      if (next) setSpot(next)
      return next !== undefined
    },
  }
}

/** Players for the video on show and the next one. A step on finds its player where it was. */
export function useStoryPlayers(look: number, isWanted: boolean) {
  const players = useFeedPlayers(isWanted)
  const playerOf = (turn: number): VideoPlayer | undefined =>
    players?.[((turn % players.length) + players.length) % players.length]
  return [playerOf(look), playerOf(look + 1)] as const
}

/** Marks a story as seen, on the phone if the service doesn't know it. */
export function useSee() {
  const {mutate: view} = useViewStoryMutation()
  return (story: StoryRecord) => {
    if (story.isViewed) return
    const uri = postUriOf(story)
    if (uri) markStorySeen(uri)
    else view(story.id)
  }
}
