/*
 * Draws one row of a feed and reports to the feed what the reader opens from it. The outer
 * component merges the post with its shadow and builds the rich text; the inner one lays out the
 * row. Moderation, reason and thread position come ready from the caller. The feed context and
 * request id run through the whole row, so that reports, the opened post, the menu and the
 * controls all name the same serving of the post.
 */
import type {GestureResponderEvent} from 'react-native'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import type {Post, PostView, Threadgate} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {RichText} from '@/atproto/rich-text/rich-text'
import {DiscoverDebug} from '@/components/feed/DiscoverDebug'
import {PreviewableUserAvatar} from '@/components/UserAvatar/PreviewableUserAvatar'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import type {Shadow} from '@/state/cache/shadowed'
import {useFeedFeedbackContext} from '@/state/feed-feedback/feed-feedback'
import type {FeedDisplaySlice} from '@/state/queries/post-feed/types'
import {openSpineComments} from '@/state/shell/spine/island-bus'
import {PostControls} from './controls/PostControls'
import {PostMenuButton} from './controls/PostMenuButton'
import {useReport} from './controls/useReport'
import {AtStep} from './LaterRow'
import {postHrefOf, useOpenPost} from './open-post'
import {PostBars} from './PostBars'
import {PostContent} from './PostContent'
import {AVATAR, CONTROLS, PostFrame} from './PostFrame'
import {PostMeta} from './PostMeta'
import {PostReason} from './PostReason'
import {PostRepliedTo} from './PostRepliedTo'

interface PostFeedItemProps {
  post: PostView
  record: Post
  /** Of a slice's first post alone. */
  reason?: FeedDisplaySlice['reason']
  feedContext?: string
  reqId?: string
  /**
   * Decided by the caller, where the post of other lists works it out by itself.
   */
  moderation: ModerationDecision
  parentAuthor?: ProfileViewBasic
  showReplyTo?: boolean
  isThreadParent?: boolean
  isThreadChild?: boolean
  isThreadLastChild?: boolean
  hideTopBorder?: boolean
  /**
   * This, a parent not found or a known parent author is enough for the reply line, but only
   * together with showReplyTo.
   */
  isParentBlocked?: boolean
  isParentNotFound?: boolean
  /**
   * Read for its threadgate alone.
   */
  rootPost: PostView
  onShowLess?: (uri: string, feedContext?: string) => void
}

/** A post of a feed, as it stands now: a like redraws this row alone. */
export function PostFeedItem({post, ...rest}: PostFeedItemProps) {
  const shadowed = usePostShadow(post)
  const {text, facets} = rest.record
  const richText = new RichText({text, facets})
  // Moderation is checked although its type demands it, because the inner row calls it without a
  // guard.
  if (shadowed === POST_TOMBSTONE || !rest.moderation) return null
  // With the uri as key, a row that is given another post mounts anew, and no state of the former
  // post, such as a like just pressed, is carried over.
  return <FeedItemInner key={shadowed.uri} post={shadowed} richText={richText} {...rest} />
}

type InnerProps = Omit<PostFeedItemProps, 'post'> & {post: Shadow<PostView>; richText: RichText}

function FeedItemInner({
  post,
  record,
  richText,
  reason,
  feedContext,
  reqId,
  moderation,
  parentAuthor,
  showReplyTo,
  isThreadParent,
  isThreadChild,
  hideTopBorder,
  isParentBlocked,
  isParentNotFound,
  rootPost,
  onShowLess,
}: InnerProps) {
  const {author, uri} = post
  const openPost = useOpenPost()
  const report = useReport({uri, feedContext, reqId})
  // Taken here because a hook cannot be called inside the press handler that passes it on to the
  // comments.
  const feedback = useFeedFeedbackContext()
  const open = (event?: GestureResponderEvent) => {
    // Reported before the post opens, and with the same context and request id that go along as
    // served.
    report('clickthroughItem')
    openPost(post, {event, moderation, served: {feedContext, reqId}})
  }
  const openAuthor = () => report('clickthroughAuthor')
  // The gate of a thread hangs on its root, so a reply has to look there and not at its own view.
  const threadgateRecord = rootPost.threadgate?.record as Threadgate | undefined
  const isRepost = reason?.$type === 'app.zudi.feed.defs#reasonRepost'
  // A repost counts as the way to this post only with both uri and cid; a pinned post, or a repost
  // that lacks one of them, gives undefined.
  const via = isRepost && reason.uri && reason.cid ? {uri: reason.uri, cid: reason.cid} : undefined
  // A thread child gets the line above and loses its top border, whatever hideTopBorder says; a
  // post in the middle of a thread is child and parent and has lines on both sides. The menu gets
  // onShowLess only if the caller gave one, wrapped so that its single object becomes the two
  // arguments expected here.
  return (
    <PostFrame
      testID={`feedItem-by-${author.handle}`}
      avatar={
        <PreviewableUserAvatar
          profile={author}
          moderation={moderation.ui('avatar')}
          size={AVATAR}
          onBeforePress={openAuthor}
        />
      }
      reason={
        reason && (
          <PostReason reason={reason} onOpenReposter={() => report('clickthroughReposter')} />
        )
      }
      lineAbove={isThreadChild}
      lineBelow={isThreadParent}
      hideTopBorder={hideTopBorder || isThreadChild}
      onPress={open}
    >
      <PostMeta
        author={author}
        moderation={moderation}
        timestamp={post.indexedAt}
        postHref={postHrefOf(post)}
        onOpenAuthor={openAuthor}
        end={
          <AtStep step={3}>
            <PostMenuButton
              testID="postDropdownBtn"
              post={post}
              record={record}
              richText={richText}
              timestamp={post.indexedAt}
              postFeedContext={feedContext}
              postReqId={reqId}
              threadgateRecord={threadgateRecord}
              onShowLess={onShowLess && (less => onShowLess(less.item, less.feedContext))}
              logContext="FeedItem"
            />
          </AtStep>
        }
      />
      {showReplyTo && (parentAuthor || isParentBlocked || isParentNotFound) && (
        <PostRepliedTo
          parentAuthor={parentAuthor}
          isParentBlocked={isParentBlocked}
          isParentNotFound={isParentNotFound}
        />
      )}
      <PostContent
        post={post}
        moderation={moderation}
        richText={richText}
        postEmbed={post.embed}
        postAuthor={author}
        onOpenEmbed={() => report('clickthroughEmbed')}
        threadgateRecord={threadgateRecord}
      />
      <AtStep step={3}>
        <PostBars post={post} />
        <PostControls
          post={post}
          feedContext={feedContext}
          reqId={reqId}
          via={via}
          logContext="FeedItem"
          onPressReply={() => openSpineComments({postUri: post.uri, post, feedback})}
          style={CONTROLS}
        />
        {feedContext && <DiscoverDebug feedContext={feedContext} />}
      </AtStep>
    </PostFrame>
  )
}
