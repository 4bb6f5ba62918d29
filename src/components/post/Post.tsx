/*
 * Draws a single post from the view it is given, outside of any feed. The outer component merges
 * the view with its shadow, checks the record, and works out rich text and moderation; it draws
 * nothing while one of these is lacking. The inner one can therefore take them all for granted and
 * only lays them out in the frame. Unlike a row of a feed, it reports no clicks.
 */
import type {GestureResponderEvent, StyleProp, ViewStyle} from 'react-native'
import type {Post as PostRecord, PostView} from '@/atproto/lexicon/feed'
import {validate as validateRecord} from '@/atproto/lexicon/validate'
import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {RichText} from '@/atproto/rich-text/rich-text'
import {PreviewableUserAvatar} from '@/components/UserAvatar/PreviewableUserAvatar'
import {validate} from '@/lib/records/check'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import type {Shadow} from '@/state/cache/shadowed'
import {useModerationOpts} from '@/state/moderation/options'
import {openSpineComments} from '@/state/shell/spine/island-bus'
import {PostControls} from './controls/PostControls'
import {PostMenuButton} from './controls/PostMenuButton'
import {postHrefOf, useOpenPost} from './open-post'
import {PostBars} from './PostBars'
import {PostContent} from './PostContent'
import {AVATAR, CONTROLS, PostFrame} from './PostFrame'
import {PostMeta} from './PostMeta'
import {PostRepliedToUri} from './PostRepliedTo'

interface Props {
  post: PostView
  /** Joins the row to the next one. */
  showReplyLine?: boolean
  hideTopBorder?: boolean
  style?: StyleProp<ViewStyle>
  /**
   * Called only by the press that opens the post; the avatar, the menu and the controls do not get
   * it.
   */
  onBeforePress?: () => void
}

/**
 * The cast of the record to its type rests on this check, since a post view carries its record
 * untyped.
 */
const isValid = (value: unknown) => validateRecord('app.zudi.feed.post', value)

/** A post in a list that is no feed. */
export function Post({post, ...rest}: Props) {
  const moderationOpts = useModerationOpts()
  const shadowed = usePostShadow(post)
  const record = validate(post.record, isValid) ? (post.record as PostRecord) : undefined
  const richText = record && new RichText({text: record.text, facets: record.facets})
  // This stands after the hooks, which have to run in the same order on every render. Without
  // moderation options there is nothing to judge the post by, so it waits undrawn instead of
  // showing up unjudged.
  if (shadowed === POST_TOMBSTONE || !record || !richText || !moderationOpts) return null
  return (
    <PostInner
      {...rest}
      post={shadowed}
      record={record}
      richText={richText}
      moderation={moderatePost(shadowed, moderationOpts)}
    />
  )
}

type InnerProps = Omit<Props, 'post'> & {
  /**
   * The tombstone has been sorted out before, so this is a post that can be drawn.
   */
  post: Shadow<PostView>
  record: PostRecord
  richText: RichText
  moderation: ModerationDecision
}

function PostInner({
  post,
  record,
  richText,
  moderation,
  showReplyLine,
  hideTopBorder,
  style,
  onBeforePress,
}: InnerProps) {
  const {author} = post
  const openPost = useOpenPost()
  // The caller's callback comes first, so whatever it prepares is done before the post opens.
  const open = (event?: GestureResponderEvent) => {
    onBeforePress?.()
    openPost(post, {event, moderation})
  }
  // The record knows the parent of a reply only by its uri, so the line about it gets that and no
  // author. A press on the frame opens the post, while the reply button opens the comments and
  // hands the post along.
  return (
    <PostFrame
      testID={`postItem-by-${author.handle}`}
      avatar={
        <PreviewableUserAvatar
          profile={author}
          moderation={moderation.ui('avatar')}
          size={AVATAR}
        />
      }
      lineBelow={showReplyLine}
      hideTopBorder={hideTopBorder}
      style={style}
      onPress={open}
    >
      <PostMeta
        author={author}
        moderation={moderation}
        timestamp={post.indexedAt}
        postHref={postHrefOf(post)}
        end={
          <PostMenuButton
            testID="postDropdownBtn"
            post={post}
            record={record}
            richText={richText}
            timestamp={post.indexedAt}
            logContext="Post"
          />
        }
      />
      {record.reply && <PostRepliedToUri uri={record.reply.parent.uri} />}
      <PostContent
        post={post}
        moderation={moderation}
        richText={richText}
        postEmbed={post.embed}
        postAuthor={author}
      />
      <PostBars post={post} />
      <PostControls
        post={post}
        logContext="Post"
        onPressReply={() => openSpineComments({postUri: post.uri, post})}
        style={CONTROLS}
      />
    </PostFrame>
  )
}
