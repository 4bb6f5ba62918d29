import {useLingui} from '@lingui/react/macro'
import {memo} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {Bubble_Stroke2_Corner3_Rounded as Bubble} from '@/components/icons/Bubble'
import {useReading} from '@/components/kit/reading'
import {useFormatPostStatCount} from '@/components/posts/CountWheel/format'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import type {Shadow} from '@/state/cache/shadowed'
import {useFeedFeedbackContext} from '@/state/feeds/feed-feedback/feed-feedback'
import {useReport} from '@/state/feeds/useReport'
import {useRequireAuth} from '@/state/session'
import {LikeControl} from './LikeControl'
import {PostControlButton, PostControlButtonIcon, PostControlButtonText} from './PostControlButton'
import {RepostControl} from './RepostControl'
import {SaveControl} from './SaveControl'
import {ShareMenuButton} from './ShareMenuButton'
import {useSecondaryControlSpacingStyles} from './spacing'

export interface PostControlsProps {
  post: Shadow<PostView>
  onPressReply: () => void
  /** A finger has come down on the reply button. */
  onReplyPressIn?: () => void
  /** The reply button shows what was written, so it works where nobody may add to it. */
  readsReplies?: boolean
  /** For the thread's main post. */
  big?: boolean
  variant?: 'compact' | 'normal'
  feedContext?: string
  reqId?: string
  /** The repost through which the reader sees the post. */
  via?: StrongRef
  logContext: string
  style?: StyleProp<ViewStyle>
}

/** What can be done with a post, and how many have done it. */
export const PostControls = memo(function PostControls({
  post,
  onPressReply,
  onReplyPressIn,
  readsReplies = false,
  big,
  variant,
  feedContext,
  reqId,
  via,
  logContext,
  style,
}: PostControlsProps) {
  const {t} = useLingui()
  const reading = useReading()
  const row = reading.row
  const requireAuth = useRequireAuth()
  const format = useFormatPostStatCount()
  const {gap} = useSecondaryControlSpacingStyles({variant, big})
  const {feedDescriptor} = useFeedFeedbackContext()
  const served = {uri: post.uri, feedContext, reqId}
  const report = useReport(served)
  const toggle = {post, served, via, feedDescriptor, logContext, big}
  const replies = post.replyCount ?? 0
  const seat = useIsTextLarge() ? LARGE_SEAT : SEAT
  const isClosed = Boolean(post.viewer?.replyDisabled)
  const cannotReply = isClosed && !readsReplies
  return (
    <View style={[row, a.align_center, style]}>
      <PostControlButton
        testID="replyBtn"
        big={big}
        disabled={cannotReply}
        style={[seat, cannotReply && {opacity: 0.5}]}
        accessibilityLabel={t`Reply`}
        count={replies}
        onPressIn={onReplyPressIn}
        onPress={() => {
          const open = () => {
            if (!isClosed) report('interactionReply')
            onPressReply()
          }
          if (readsReplies) open()
          else requireAuth(open)
        }}
      >
        <PostControlButtonIcon icon={Bubble} />
        {replies > 0 && <PostControlButtonText>{format(replies)}</PostControlButtonText>}
      </PostControlButton>
      <RepostControl {...toggle} style={seat} />
      <LikeControl {...toggle} style={seat} />
      <SaveControl post={post} big={big} style={[END, reading.marginStart('auto')]} />
      <ShareMenuButton
        post={post}
        big={big}
        style={[END, reading.marginStart(gap), reading.marginEnd(OUT)]}
        onShare={() => report('interactionShare')}
        onQuote={() => report('interactionQuote')}
      />
    </View>
  )
})

/** Each count has room, so that the controls stand under those of the other posts. */
const SEAT = {width: '28%', flexShrink: 1} as const
/** Large counts take what they need, and share the rest. */
const LARGE_SEAT = {flexGrow: 1} as const
/** The two at the end stand side by side: each is as wide as a finger needs, and reaches no further. */
const END = {width: 36, justifyContent: 'center'} as const
/** Brings the last glyph to the edge of the text above. */
const OUT = -8
