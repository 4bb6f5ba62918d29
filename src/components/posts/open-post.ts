import {useQueryClient} from '@tanstack/react-query'
import type {GestureResponderEvent} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {isCovered} from '@/components/moderation/ContentHider'
import {useFlyIntoThread} from '@/components/posts/thread/useFlyIntoThread'
import {makeProfileLink} from '@/lib/links/makers'
import {isInvalidHandle} from '@/lib/strings/handles'
import {useFeedFeedbackContext} from '@/state/feeds/feed-feedback/feed-feedback'
import {unstableCacheProfileView} from '@/state/people/queries/profile/unstable'
import {
  buildPostSourceKey,
  type PostSource,
  setUnstablePostSource,
} from '@/state/posts/handoffs/post-source'
import {setThreadHandoff} from '@/state/posts/handoffs/thread-handoff'
import type {Tile} from '@/state/posts/handoffs/tiles'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** By what an account's pages are addressed. */
export const nameOf = ({did, handle}: {did: string; handle: string}) =>
  isInvalidHandle(handle) ? did : handle

export const postHrefOf = ({uri, author}: PostView) =>
  makeProfileLink(author, 'post', new AtUri(uri).rkey)

interface Pressed {
  /** The row that was pressed: the thread grows out of it. */
  event?: GestureResponderEvent
  /** The row's first picture, which flies there. */
  picture?: Tile
  moderation?: ModerationDecision
  /** How the post's feed served it. */
  served?: PostSource['post']
}

/** Opens a post's thread, which shows at once what the pressed row already knows. */
export function useOpenPost() {
  const navigation = useNavigationDeduped()
  const queryClient = useQueryClient()
  const {feedSourceInfo} = useFeedFeedbackContext()
  const fly = useFlyIntoThread()
  return (post: PostView, {event, picture, moderation, served}: Pressed = {}) => {
    const {uri, author} = post
    setThreadHandoff(post)
    unstableCacheProfileView(queryClient, author)
    const name = nameOf(author)
    if (served) setUnstablePostSource(buildPostSourceKey(uri, name), {post: served, feedSourceInfo})
    const params = {name, rkey: new AtUri(uri).rkey}
    const isHidden = isCovered(moderation?.ui('contentList'), true)
    const from = isHidden ? {} : {row: event?.currentTarget, picture}
    fly(post, from, flown =>
      navigation.push('PostThread', flown ? {...params, fromHome: true} : params),
    )
  }
}
