/*
 * Draws the post that a thread was opened for, with its content, its reply rules and its controls.
 * The post from the thread's data is first laid over with its local shadow; a tombstone leads to a
 * short notice, anything else to the full view. The full view ties the post to the feed it came
 * from, so that presses here are reported back to that feed. Whether the post begins its thread
 * decides if a line from above and an author row are drawn before the content.
 */
import {Pressable, View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {PostView} from '@/atproto/lexicon/feed'
import {useRow} from '@/components/kit/row'
import {PostControls} from '@/components/posts/controls/PostControls'
import {MainPostContent, MainPostFoot} from '@/components/posts/main/MainPost'
import {LINEAR_AVI_WIDTH, OUTER_SPACE} from '@/components/posts/thread/layout'
import {atoms as a} from '@/components/theme'
import {rootUriOf} from '@/lib/records/post'
import {groundPress} from '@/platform/presses'
import {useAnalytics} from '@/state/analytics/analytics'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import type {Shadow} from '@/state/cache/shadowed'
import {FeedFeedbackProvider, useFeedFeedback} from '@/state/feeds/feed-feedback/feed-feedback'
import type {PostSource} from '@/state/posts/handoffs/post-source'
import type {ThreadPostItem} from '@/state/posts/queries/thread/types'
import {useSession} from '@/state/session'
import {replyTargetOf, useReplyTo} from '../reply/reply-context'
import {DeletedPost, ReplyLine} from '../rows/row-frame'
import {AuthorHead} from './AuthorHead'
import {WhoCanReply} from './WhoCanReply'

interface AnchorProps {
  item: ThreadPostItem
  postSource?: PostSource
  hideControls?: boolean
  hideEmbed?: boolean
  onLongPress?: () => void
}

/** A post that answers none, or does not say which thread it is in, begins one. */
export const isThreadRoot = (post: Pick<PostView, 'uri' | 'record'>): boolean =>
  rootUriOf(post) === post.uri

/** The post that the thread was opened for. */
export function ThreadItemAnchor(props: AnchorProps) {
  const {post} = props.item.value
  // Holds the post with changes made on this device laid over it, or the tombstone once it is
  // deleted. The inner view draws this one and not item.value.post, which would lack those
  // changes.
  const shadowed = usePostShadow(post)
  const isRoot = isThreadRoot(post)
  if (shadowed === POST_TOMBSTONE) return <ThreadItemAnchorDeleted isRoot={isRoot} />
  // The key mounts the view anew when another post becomes the anchor, so no hook state is carried
  // from one post to the next.
  return (
    <ThreadItemAnchorInner key={shadowed.uri} {...props} isRoot={isRoot} postShadow={shadowed} />
  )
}

function ThreadItemAnchorDeleted({isRoot}: {isRoot: boolean}) {
  // A root has no line strip above it to give the distance, so it gets top padding of its own.
  return (
    <>
      <ThreadItemAnchorParentReplyLine isRoot={isRoot} />
      <View
        style={[{paddingHorizontal: OUTER_SPACE, paddingBottom: OUTER_SPACE}, isRoot && a.pt_lg]}
      >
        <DeletedPost />
      </View>
    </>
  )
}

/** Leads the line of the post above on to the anchor. */
export function ThreadItemAnchorParentReplyLine({isRoot}: {isRoot: boolean}) {
  // The hook runs before the early return, because hooks have to be called in the same order at
  // each render.
  const row = useRow()
  if (isRoot) return null
  // The height equals the top padding of a deleted root, so content begins equally far down with
  // or without the line. The column is as wide as the avatar of the author row below.
  return (
    <View style={[row, a.px_lg, a.pb_xs, {height: a.pt_lg.paddingTop}]}>
      <View style={{width: LINEAR_AVI_WIDTH}}>
        <ReplyLine />
      </View>
    </View>
  )
}

type InnerProps = AnchorProps & {isRoot: boolean; postShadow: Shadow<PostView>}

function ThreadItemAnchorInner({
  item: {moderation},
  postSource,
  hideControls = false,
  hideEmbed = false,
  onLongPress,
  isRoot,
  postShadow: post,
}: InnerProps) {
  const {currentAccount, hasSession} = useSession()
  const {metric} = useAnalytics()
  // The feed that the thread was opened from hears what is done with its post here.
  const feedback = useFeedFeedback(postSource?.feedSourceInfo, hasSession)
  const {sendInteraction, feedDescriptor} = feedback
  const replyTo = useReplyTo()
  const row = useRow()
  const {uri, author} = post
  const served = postSource?.post
  // The host of an AT address is its owner's DID, so this compares the owner of the thread's first
  // post with the reader. For a reply in the reader's own thread it is true even if somebody else
  // wrote the reply. Signed out, the right side is undefined and it is false.
  const isThreadAuthor = new AtUri(rootUriOf(post)).host === currentAccount?.did

  const openEmbed = () => {
    const logContext = 'PostThreadItem'
    metric('post:clickthroughEmbed', {uri, authorDid: author.did, logContext, feedDescriptor})
    // Spreading served adds what the feed sent along with the post. If the thread was not opened
    // from a feed it is undefined, and the spread adds nothing.
    sendInteraction({item: uri, event: 'app.zudi.feed.defs#clickthroughEmbed', ...served})
  }
  return (
    <FeedFeedbackProvider value={feedback}>
      <ThreadItemAnchorParentReplyLine isRoot={isRoot} />
      {!isRoot && (
        <View style={[row, a.px_lg, a.pb_md]}>
          <AuthorHead post={post} moderation={moderation} avatarSize={LINEAR_AVI_WIDTH} />
        </View>
      )}
      <Pressable
        testID={`postThreadItem-by-${author.handle}`}
        {...groundPress}
        onLongPress={onLongPress}
      >
        <MainPostContent
          post={post}
          moderation={moderation}
          onOpenEmbed={openEmbed}
          hideEmbed={hideEmbed}
        />
      </Pressable>
      <MainPostFoot post={post}>
        <WhoCanReply post={post} isThreadAuthor={isThreadAuthor} />
      </MainPostFoot>
      {!hideControls && (
        <PostControls
          big
          post={post}
          feedContext={served?.feedContext}
          reqId={served?.reqId}
          logContext="PostThreadItem"
          style={[a.px_lg, a.py_xs]}
          onPressReply={() => replyTo(replyTargetOf(post, moderation))}
        />
      )}
    </FeedFeedbackProvider>
  )
}
