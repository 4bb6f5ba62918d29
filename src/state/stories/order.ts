import type {StoryRecord} from '@/lib/stories/api/stories'
import {firstToShow} from '@/state/stories/opening'
import type {ClusterFace} from '@/state/stories/stories-flight/cluster'

/** Where somebody is in the stories of one author after the other. */
export interface Spot {
  /** Its place among the authors. */
  author: number
  /** The story on show; none before the author's are known. */
  id?: string
  at: number
  /** Counts the steps: a story that is looked at anew begins anew. */
  look: number
  begins: 'unseen' | 'last'
}

type Stories = readonly Pick<StoryRecord, 'id' | 'isViewed'>[]

/** Whose stories follow each other: those of the tray, if the first is among them. */
export function authorsFrom(
  faces: readonly Pick<ClusterFace, 'did' | 'plain' | 'live'>[],
  first: string,
  own: string | undefined,
): string[] {
  const others = faces
    .filter(({did, plain, live}) => did !== 'you' && did !== own && !plain && !live)
    .map(({did}) => did)
  if (first === own) return [first, ...others]
  return others.includes(first) ? others : [first]
}

/** The same spot among the stories as they are now: one may have come, another one gone. */
export function settle(spot: Spot, stories: Stories): Spot {
  const last = stories.length - 1
  if (last < 0) return spot
  if (spot.id === undefined) {
    const at = spot.begins === 'last' ? last : firstToShow(stories)
    return {...spot, at, id: stories[at]!.id}
  }
  const at = stories.findIndex(({id}) => id === spot.id)
  if (at === spot.at) return spot
  if (at >= 0) return {...spot, at}
  const near = Math.min(spot.at, last)
  return {...spot, at: near, id: stories[near]!.id, look: spot.look + 1}
}

/** The next story or the one before, of whomever it is; nothing after the very last. */
export function step(spot: Spot, by: 1 | -1, stories: Stories, authors: number): Spot | undefined {
  const look = spot.look + by
  const at = spot.at + by
  const story = stories[at]
  if (story) return {...spot, at, look, id: story.id}
  const author = spot.author + by
  if (author >= 0 && author < authors) {
    return {author, at: 0, look, begins: by > 0 ? 'unseen' : 'last'}
  }
  return by > 0 ? undefined : {...spot, look}
}
