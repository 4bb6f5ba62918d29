/*
 * Draws one comment of a thread as a row: the avatar, and beside it the meta line, the text, the
 * embed and the buttons to like and reply. The post passes through usePostShadow first and is
 * drawn from that result, while depth, key and moderation come from the item itself. A tombstone
 * draws nothing, and a blurred item draws a cover until the reader opens it. Pressing Reply hands
 * the whole item to onReply, once requireAuth lets the press through.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import type {Post, Threadgate} from '@/atproto/lexicon/feed'
import {useIslandPress} from '@/components/island/press'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import {ContentHider} from '@/components/moderation/ContentHider'
import {PreviewableUserAvatar} from '@/components/people/UserAvatar/PreviewableUserAvatar'
import {LikeControl} from '@/components/posts/controls/LikeControl'
import {postHrefOf} from '@/components/posts/open-post'
import {PostMeta} from '@/components/posts/PostMeta'
import {CoveredReply} from '@/components/posts/thread/CoveredReply'
import {RichText} from '@/components/RichText/RichText'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import {readableText} from '@/state/composer/sound-notice'
import type {ThreadPostItem} from '@/state/posts/queries/thread/types'
import {useRequireAuth} from '@/state/session'
import {CommentMenu} from './CommentMenu'
import {CommentEmbed} from './embeds'
import {indentOf} from './indent'

/**
 * Exported because CommentsContent passes it to WaitingPosts as the width of a face there.
 */
export const AVATAR = 30

interface Props {
  item: ThreadPostItem
  threadgateRecord?: Threadgate
  onReply: (item: ThreadPostItem) => void
}

/** One comment: who, what, and what one does with it. A row that is used again begins anew. */
export const CommentRow = (props: Props) => <Comment key={props.item.key} {...props} />

function Comment({item, threadgateRecord, onReply}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const press = useIslandPress()
  const requireAuth = useRequireAuth()
  const post = usePostShadow(item.value.post)
  // Lives as long as the row does: a new item key mounts a new Comment, and a blurred one is
  // covered again.
  const [isOpen, setOpen] = useState(false)
  // The hooks stand above this return, since React needs the same ones in the same order at each
  // drawing. The check also has to come before the record is read, because a tombstone is no post.
  if (post === POST_TOMBSTONE) return null
  const record = post.record as Post
  const richText = readableText(record)
  // At depth 1 this is 0, at depth 2 it is 28, and from depth 3 on it stays at 56. The covered and
  // the open row share it, so opening does not shift the comment sideways.
  const start = indentOf(item.depth)
  const indent = reading.marginStart(start)
  if (item.isBlurred && !isOpen) {
    return (
      <View style={[a.py_sm, indent]}>
        <CoveredReply item={item} onOpen={() => setOpen(true)} />
      </View>
    )
  }
  // Text that is empty gets no RichText, so a comment with only a picture leaves no gap above it.
  // Without a createdAt the time falls back to indexedAt.
  return (
    <View style={[reading.row, a.gap_sm, a.py_sm, indent]}>
      <PreviewableUserAvatar
        profile={post.author}
        moderation={item.moderation.ui('avatar')}
        size={AVATAR}
      />
      <View style={[a.flex_1, a.gap_2xs]}>
        <PostMeta
          author={post.author}
          moderation={item.moderation}
          timestamp={record.createdAt ?? post.indexedAt}
          postHref={postHrefOf(post)}
          end={<CommentMenu post={post} threadgateRecord={threadgateRecord} />}
        />
        <View style={a.gap_xs}>
          {!!richText.text && (
            <RichText value={richText} enableTags authorHandle={post.author.handle} />
          )}
          <ContentHider modui={item.moderation.ui('contentMedia')}>
            <CommentEmbed post={post} />
          </ContentHider>
        </View>
        <View style={[reading.row, a.align_center, a.gap_lg, a.pt_2xs]}>
          <LikeControl post={post} served={{uri: post.uri}} logContext="CommentsPanel" />
          {!post.viewer?.replyDisabled && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={t`Reply to this comment`}
              hitSlop={HITSLOP_10}
              {...press(() => requireAuth(() => onReply(item)))}
            >
              <Text
                style={[a.text_xs, a.font_semi_bold, atoms.text_contrast_medium]}
              >{t`Reply`}</Text>
            </Pressable>
          )}
        </View>
      </View>
    </View>
  )
}
