import {VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import {usePostFeedQuery} from '@/state/feeds/queries/query'
import {useSession} from '@/state/session'

/** While somebody types, the videos that are shown before any word are on their way. */
export function SearchGridWarmer() {
  const {hasSession} = useSession()
  usePostFeedQuery(`feedgen|${VIDEO_FEED_URI}`, undefined, {enabled: hasSession})
  return null
}
