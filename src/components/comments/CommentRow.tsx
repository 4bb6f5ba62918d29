/*
 * Draws one comment of a thread with its author, text and embed, and the buttons to like and to
 * answer it. The post is read through `usePostShadow`, and the like button takes its state from
 * that shadowed post, holding none itself. Moderation may cover the whole row until it is opened,
 * or just parts such as the avatar or the media. A reply goes no further than `onReply`, which
 * hands the item to the caller once `requireAuth` lets it through.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import type {EmbedView} from '@/atproto/lexicon/embed'
import type {Post} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {RichText as RichTextValue} from '@/atproto/rich-text/rich-text'
import {useFormatPostStatCount} from '@/components/CountWheel/format'
import {useHaptics} from '@/components/controls/useHaptics'
import {
  Heart2_Stroke2_Corner0_Rounded as Heart,
  Heart2_Filled_Stroke2_Corner0_Rounded as HeartFilled,
} from '@/components/icons/Heart2'
import {useIslandPress} from '@/components/island/press'
import {ContentHider} from '@/components/moderation/ContentHider'
import {PostMeta} from '@/components/post/PostMeta'
import {RichText} from '@/components/RichText/RichText'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {CoveredReply} from '@/components/thread/CoveredReply'
import {PreviewableUserAvatar} from '@/components/UserAvatar/PreviewableUserAvatar'
import {HITSLOP_10} from '@/lib/constants'
import {makeProfileLink} from '@/lib/links/makers'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import {useFeedFeedbackContext} from '@/state/feed-feedback/feed-feedback'
import {useRTL} from '@/state/language/direction'
import {ProgressGuideAction, useProgressGuideControls} from '@/state/progress-guide'
import {usePostLikeMutationQueue} from '@/state/queries/post/like'
import type {ThreadPostItem} from '@/state/queries/usePostThread/types'
import {useRequireAuth} from '@/state/session'
import {CommentEmbedExternal, CommentEmbedImages} from './embeds'
import {indentOf} from './indent'

const AVATAR = 30
const PICTURE = 96

interface Props {
  item: ThreadPostItem
  onReply: (item: ThreadPostItem) => void
}

/** One comment: who, what, and the two things that one does with it. */
export function CommentRow({item, onReply}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const rtl = useRTL()
  const press = useIslandPress()
  const requireAuth = useRequireAuth()
  const post = usePostShadow(item.value.post)
  // Belongs to this row alone, so opening one covered comment leaves the others covered.
  const [isOpen, setOpen] = useState(false)
  // Must stay below the hooks: React needs them in the same order at each render, also when a post
  // turns into a tombstone between two of them.
  if (post === POST_TOMBSTONE) return null
  // The cast checks nothing at run time. Where `createdAt` is missing, the time shown is
  // `indexedAt`.
  const {text, facets, createdAt} = post.record as Post
  const rkey = post.uri.split('/').pop() ?? ''
  // Depth 1 starts at 0, depth 2 at 28, and from depth 3 on the indent stays at 56, so a long
  // exchange keeps room for its words.
  const start = indentOf(item.depth)
  const indent = rtl ? {marginRight: start} : {marginLeft: start}
  if (item.isBlurred && !isOpen) {
    return (
      <View style={[a.py_sm, indent]}>
        <CoveredReply item={item} onOpen={() => setOpen(true)} />
      </View>
    )
  }
  // An empty text, as in a comment that is only a picture, leaves out `RichText`. Facets mark
  // places within this very text, so both go into `RichTextValue` unchanged.
  return (
    <View style={[rtl ? a.flex_row_reverse : a.flex_row, a.gap_sm, a.py_sm, indent]}>
      <PreviewableUserAvatar
        profile={post.author}
        moderation={item.moderation.ui('avatar')}
        size={AVATAR}
      />
      <View style={[a.flex_1, a.gap_2xs]}>
        <PostMeta
          author={post.author}
          moderation={item.moderation}
          timestamp={createdAt ?? post.indexedAt}
          postHref={makeProfileLink(post.author, 'post', rkey)}
        />
        <View style={a.gap_xs}>
          {!!text && (
            <RichText
              value={new RichTextValue({text, facets})}
              enableTags
              authorHandle={post.author.handle}
            />
          )}
          <ContentHider modui={item.moderation.ui('contentMedia')}>
            <CommentEmbed embed={post.embed} />
          </ContentHider>
        </View>
        <View style={[rtl ? a.flex_row_reverse : a.flex_row, a.align_center, a.gap_lg, a.pt_2xs]}>
          <LikeButton post={post} />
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
        </View>
      </View>
    </View>
  )
}

/**
 * Shows pictures and external links; any other embed, or none, gives nothing. `isType` also
 * narrows the union, which lets each branch read the fields of its own kind.
 */
function CommentEmbed({embed}: {embed: EmbedView | undefined}) {
  if (isType(embed, 'app.zudi.embed.images#view'))
    return <CommentEmbedImages images={embed.images} size={PICTURE} />
  if (isType(embed, 'app.zudi.embed.external#view'))
    return <CommentEmbedExternal uri={embed.external.uri} title={embed.external.title} />
  return null
}

function LikeButton({post}: {post: ThreadPostItem['value']['post']}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const rtl = useRTL()
  const press = useIslandPress()
  const format = useFormatPostStatCount()
  const requireAuth = useRequireAuth()
  const playHaptic = useHaptics()
  const {sendInteraction} = useFeedFeedbackContext()
  const {captureAction} = useProgressGuideControls()
  const [like, unlike] = usePostLikeMutationQueue(post, undefined, undefined, 'CommentsPanel')
  // A post without `viewer` counts as not liked.
  const isLiked = Boolean(post.viewer?.like)
  // A missing count is taken as 0, and at 0 the heart stands without a number.
  const count = post.likeCount ?? 0

  const toggle = async () => {
    try {
      // The `await` matters: a bare `return unlike()` would leave the `try` before the promise
      // settles, and its rejection would miss the `catch`.
      if (isLiked) return await unlike()
      playHaptic('Light')
      // Haptic, feed feedback and progress guide come before the request, so they happen even if
      // the like then fails, and not when a like is taken back.
      sendInteraction({item: post.uri, event: 'app.zudi.feed.defs#interactionLike'})
      captureAction(ProgressGuideAction.Like)
      await like()
    } catch (error) {
      // An aborted request ends quietly; other failures are told in a toast.
      if ((error as Error).name === 'AbortError') return
      Toast.show(t`Your like did not arrive. Please try again.`, {type: 'error'})
    }
  }
  const Icon = isLiked ? HeartFilled : Heart
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={isLiked ? t`Unlike this comment` : t`Like this comment`}
      accessibilityState={{selected: isLiked}}
      hitSlop={HITSLOP_10}
      {...press(() => requireAuth(toggle))}
      style={[rtl ? a.flex_row_reverse : a.flex_row, a.align_center, a.gap_xs]}
    >
      <Icon width={16} fill={isLiked ? palette.negative_400 : atoms.text_contrast_medium.color} />
      {count > 0 && (
        <Text style={[a.text_xs, a.tabular, atoms.text_contrast_medium]}>{format(count)}</Text>
      )}
    </Pressable>
  )
}
