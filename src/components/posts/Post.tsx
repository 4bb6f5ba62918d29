/*
 * Draws one post as a row outside the feeds, in two stages. The outer component joins the post
 * with its shadow, checks the record and decides the moderation, and draws nothing if the post is
 * a tombstone, the record is invalid or the moderation options are absent. The inner one therefore
 * gets complete data, and places the common body in the common frame.
 */
import type {GestureResponderEvent, StyleProp, ViewStyle} from 'react-native'
import type {Post as PostRecord, PostView} from '@/atproto/lexicon/feed'
import {validate as validateRecord} from '@/atproto/lexicon/validate'
import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {PreviewableUserAvatar} from '@/components/people/UserAvatar/PreviewableUserAvatar'
import {validate} from '@/lib/records/check'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import type {Shadow} from '@/state/cache/shadowed'
import {useModerationOpts} from '@/state/moderation/options'
import type {Tile} from '@/state/posts/handoffs/tiles'
import {useOpenPost} from './open-post'
import {PostBody} from './PostBody'
import {AVATAR, CONTROLS, PostFrame} from './PostFrame'
import {PostRepliedToUri} from './PostRepliedTo'

interface Props {
  post: PostView
  /** Joins the row to the next one. */
  showReplyLine?: boolean
  hideTopBorder?: boolean
  style?: StyleProp<ViewStyle>
  onBeforePress?: () => void
}

const isValid = (value: unknown) => validateRecord('app.zudi.feed.post', value)

/** A post in a list that is no feed. */
export function Post({post, ...rest}: Props) {
  const moderationOpts = useModerationOpts()
  const shadowed = usePostShadow(post)
  // The cast rests on the check before it: a record that fails becomes undefined, and the row is
  // left out below.
  const record = validate(post.record, isValid) ? (post.record as PostRecord) : undefined
  // Stands after the hooks, since React needs them to run in the same order on every render.
  if (shadowed === POST_TOMBSTONE || !record || !moderationOpts) return null
  return (
    <PostInner
      key={shadowed.uri}
      {...rest}
      post={shadowed}
      record={record}
      moderation={moderatePost(shadowed, moderationOpts)}
    />
  )
}

type InnerProps = Omit<Props, 'post'> & {
  post: Shadow<PostView>
  record: PostRecord
  moderation: ModerationDecision
}

/**
 * `Post` keys this by the post's uri, so a row that is handed another post starts anew and keeps
 * no state of the last one.
 */
function PostInner({
  post,
  record,
  moderation,
  showReplyLine,
  hideTopBorder,
  style,
  onBeforePress,
}: InnerProps) {
  const {author} = post
  const openPost = useOpenPost()
  const open = (event: GestureResponderEvent, picture?: Tile) => {
    // Runs before the post opens, so the caller can still act on the list's present state.
    onBeforePress?.()
    openPost(post, {event, picture, moderation})
  }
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
      <PostBody
        post={post}
        record={record}
        moderation={moderation}
        logContext="Post"
        controlsStyle={CONTROLS}
        answered={record.reply && <PostRepliedToUri uri={record.reply.parent.uri} />}
      />
    </PostFrame>
  )
}
