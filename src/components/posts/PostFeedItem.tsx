/*
 * Draws one post of a feed slice as a row and ties what the reader does there to how the feed
 * served it. The outer component joins the post with its shadow and drops tombstones; the inner
 * one turns the slice's flags into lines, borders and the reply note. The feed context and request
 * id go along to the reports, the opened post and the body.
 */
import type {GestureResponderEvent} from 'react-native'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import type {Post, PostView, Threadgate} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {DiscoverDebug} from '@/components/feeds/DiscoverDebug'
import {PreviewableUserAvatar} from '@/components/people/UserAvatar/PreviewableUserAvatar'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import type {Shadow} from '@/state/cache/shadowed'
import type {FeedDisplaySlice} from '@/state/feeds/queries/types'
import {useReport} from '@/state/feeds/useReport'
import type {Tile} from '@/state/posts/handoffs/tiles'
import {useOpenPost} from './open-post'
import {PostBody} from './PostBody'
import {AVATAR, CONTROLS, PostFrame} from './PostFrame'
import {PostReason} from './PostReason'
import {PostRepliedTo} from './PostRepliedTo'

interface PostFeedItemProps {
  post: PostView
  record: Post
  /** Of a slice's first post alone. */
  reason?: FeedDisplaySlice['reason']
  feedContext?: string
  reqId?: string
  moderation: ModerationDecision
  parentAuthor?: ProfileViewBasic
  /**
   * Not enough by itself: the note also needs a parent author, or word that the parent is blocked
   * or not found.
   */
  showReplyTo?: boolean
  /**
   * Draws the line below the avatar, while `isThreadChild` draws the one above and takes away the
   * top border, so neighbouring posts of a thread read as one.
   */
  isThreadParent?: boolean
  isThreadChild?: boolean
  isThreadLastChild?: boolean
  hideTopBorder?: boolean
  isParentBlocked?: boolean
  isParentNotFound?: boolean
  /**
   * Read here for its threadgate alone: the gate belongs to the thread's root, so a reply has to
   * take it from there and not from itself.
   */
  rootPost: PostView
  onShowLess?: (uri: string, feedContext?: string) => void
}

/** A post of a feed, as it stands now: a like redraws this row alone. */
export function PostFeedItem({post, ...rest}: PostFeedItemProps) {
  const shadowed = usePostShadow(post)
  // Comes after the shadow hook, which has to run on every render, and leaves `FeedItemInner` with
  // a post that exists.
  if (shadowed === POST_TOMBSTONE || !rest.moderation) return null
  return <FeedItemInner key={shadowed.uri} post={shadowed} {...rest} />
}

type InnerProps = Omit<PostFeedItemProps, 'post'> & {post: Shadow<PostView>}

function FeedItemInner({
  post,
  record,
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
  const open = (event: GestureResponderEvent, picture?: Tile) => {
    report('clickthroughItem')
    // `served` hands on the same context and request id that the report above uses, so the opened
    // post can still be traced to this feed.
    openPost(post, {event, picture, moderation, served: {feedContext, reqId}})
  }
  const isRepost = reason?.$type === 'app.zudi.feed.defs#reasonRepost'
  // A reference needs both the uri and the cid of the repost. With one of them absent, or for a
  // pin, `via` is undefined and the controls get no repost to refer to.
  const via = isRepost && reason.uri && reason.cid ? {uri: reason.uri, cid: reason.cid} : undefined
  return (
    <PostFrame
      testID={`feedItem-by-${author.handle}`}
      avatar={
        <PreviewableUserAvatar
          profile={author}
          moderation={moderation.ui('avatar')}
          size={AVATAR}
          onBeforePress={() => report('clickthroughAuthor')}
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
      <PostBody
        post={post}
        record={record}
        moderation={moderation}
        logContext="FeedItem"
        inFeed
        feedContext={feedContext}
        reqId={reqId}
        via={via}
        threadgateRecord={rootPost.threadgate?.record as Threadgate | undefined}
        onShowLess={onShowLess && (less => onShowLess(less.item, less.feedContext))}
        controlsStyle={CONTROLS}
        answered={
          showReplyTo &&
          (parentAuthor || isParentBlocked || isParentNotFound) && (
            <PostRepliedTo
              parentAuthor={parentAuthor}
              isParentBlocked={isParentBlocked}
              isParentNotFound={isParentNotFound}
            />
          )
        }
      >
        {feedContext && <DiscoverDebug feedContext={feedContext} />}
      </PostBody>
    </PostFrame>
  )
}
