import {useQueryClient} from '@tanstack/react-query'
import type {ReactNode} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import type {Post, PostView, Threadgate} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import type {Shadow} from '@/state/cache/shadowed'
import {readableText} from '@/state/composer/sound-notice'
import {useFeedFeedbackContext} from '@/state/feeds/feed-feedback/feed-feedback'
import {useReport} from '@/state/feeds/useReport'
import {prefetchCommentsThread} from '@/state/posts/comments/thread'
import {openSpineComments, type PostMenuRecord} from '@/state/posts/island-bus'
import {useAgent} from '@/state/session'
import {PostControls, type PostControlsProps} from './controls/PostControls'
import {PostMenuButton} from './controls/PostMenuButton'
import {AtStep} from './LaterRow'
import {postHrefOf} from './open-post'
import {PostBars} from './PostBars'
import {PostContent} from './PostContent'
import {PostMeta} from './PostMeta'

interface Props {
  post: Shadow<PostView>
  record: Post
  moderation: ModerationDecision
  /** Where the post stands, for the metrics. */
  logContext: string
  /** It is a row of a feed. */
  inFeed?: boolean
  /** How the post's feed served it. */
  feedContext?: string
  reqId?: string
  /** The repost through which the reader sees the post. */
  via?: StrongRef
  threadgateRecord?: Threadgate
  onShowLess?: PostMenuRecord['onShowLess']
  /** In place of the comments' panel. */
  onPressReply?: () => void
  variant?: PostControlsProps['variant']
  controlsStyle?: StyleProp<ViewStyle>
  /** Between the names and the content: whom the post answers. */
  answered?: ReactNode
  /** Under the controls. */
  children?: ReactNode
}

/** What every row of a post holds: names and menu, content, bars, controls. Each list has its own frame. */
export function PostBody({
  post,
  record,
  moderation,
  logContext,
  inFeed,
  feedContext,
  reqId,
  via,
  threadgateRecord,
  onShowLess,
  onPressReply,
  variant,
  controlsStyle,
  answered,
  children,
}: Props) {
  const {author, uri, indexedAt} = post
  const richText = readableText(record)
  const report = useReport({uri, feedContext, reqId})
  const feedback = useFeedFeedbackContext()
  const queryClient = useQueryClient()
  const agent = useAgent()
  /** The comments are on their way before the finger has left the glass. */
  const prepareComments = () => {
    if (agent.did) void prefetchCommentsThread(queryClient, agent, uri)
  }
  return (
    <>
      <PostMeta
        author={author}
        moderation={moderation}
        timestamp={indexedAt}
        postHref={postHrefOf(post)}
        onOpenAuthor={() => report('clickthroughAuthor')}
        end={
          <AtStep step={3}>
            <PostMenuButton
              testID="postDropdownBtn"
              post={post}
              record={record}
              richText={richText}
              timestamp={indexedAt}
              postFeedContext={feedContext}
              postReqId={reqId}
              threadgateRecord={threadgateRecord}
              onShowLess={onShowLess}
              logContext={logContext}
            />
          </AtStep>
        }
      />
      {answered}
      <PostContent
        post={post}
        moderation={moderation}
        richText={richText}
        postEmbed={post.embed}
        postAuthor={author}
        inFeed={inFeed}
        onOpenEmbed={() => report('clickthroughEmbed')}
        threadgateRecord={threadgateRecord}
      />
      <AtStep step={3}>
        <PostBars post={post} inFeed={inFeed} />
        <PostControls
          post={post}
          variant={variant}
          feedContext={feedContext}
          reqId={reqId}
          via={via}
          logContext={logContext}
          readsReplies={!onPressReply}
          onReplyPressIn={onPressReply ? undefined : prepareComments}
          onPressReply={onPressReply ?? (() => openSpineComments({postUri: uri, post, feedback}))}
          style={controlsStyle}
        />
        {children}
      </AtStep>
    </>
  )
}
