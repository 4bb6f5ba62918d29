/*
 * Draws the post a thread was opened for, larger and with more detail than a row. The outer
 * component looks up the post's local shadow and picks between a notice of deletion and the full
 * view. The full view places the author, pictures, text, date, counts and controls according to
 * whether the post begins the thread and whether it has pictures. If the reader came from a feed,
 * replies and opened embeds are reported back to that feed.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import {RichText as RichTextValue} from '@/atproto/rich-text/rich-text'
import {useRow} from '@/components/kit/row'
import {LightboxPostProvider} from '@/components/media/lightbox-post'
import {ContentHider} from '@/components/moderation/ContentHider'
import {PostAlerts} from '@/components/moderation/PostAlerts'
import {PostControls} from '@/components/post/controls/PostControls'
import {PostEmbedViewContext} from '@/components/post/embeds/context'
import {Embed} from '@/components/post/embeds/Embed'
import {PostBars} from '@/components/post/PostBars'
import {RichText} from '@/components/RichText/RichText'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {anchorTextSize, LINEAR_AVI_WIDTH, OUTER_SPACE} from '@/components/thread/layout'
import {parseEmbed} from '@/lib/records/post'
import {niceDate} from '@/lib/strings/dates'
import {useAnalytics} from '@/state/analytics/analytics'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import type {Shadow} from '@/state/cache/shadowed'
import {useFeedFeedback} from '@/state/feed-feedback/feed-feedback'
import type {PostSource} from '@/state/handoffs/post-source'
import type {ThreadPostItem} from '@/state/queries/usePostThread/types'
import {useSession} from '@/state/session'
import {replyTargetOf, useReplyTo} from '../reply/reply-context'
import {DeletedPost, ReplyLine} from '../rows/row-frame'
import {AuthorHead} from './AuthorHead'
import {ExpandedPostDetails} from './ExpandedPostDetails'
import {PostCounts} from './PostCounts'
import {WhoCanReply} from './WhoCanReply'

export interface AnchorProps {
  item: ThreadPostItem
  /**
   * The feed the reader came from, if any. Without it no interactions are reported.
   */
  postSource?: PostSource
  hideControls?: boolean
  hideEmbed?: boolean
  onLongPress?: () => void
}

/** A post that answers none, or does not say which thread it is in, begins one. */
export function isThreadRoot({uri, record}: Pick<PostView, 'uri' | 'record'>): boolean {
  // A post whose reply names itself as the root counts as a root too. One with root A and its own
  // address B is a reply.
  const root = (record as Post).reply?.root?.uri
  return !root || root === uri
}

/** The post that the thread was opened for. */
export function ThreadItemAnchor(props: AnchorProps) {
  const {post} = props.item.value
  const shadowed = usePostShadow(post)
  // Taken from the loaded post, not from the shadow, because the deleted view needs it as well and
  // a tombstone has no record.
  const isRoot = isThreadRoot(post)
  // Past this line the shadow is a real post. Its address serves as key below, so that a different
  // anchor mounts afresh.
  if (shadowed === POST_TOMBSTONE) return <ThreadItemAnchorDeleted isRoot={isRoot} />
  return (
    <ThreadItemAnchorInner key={shadowed.uri} {...props} isRoot={isRoot} postShadow={shadowed} />
  )
}

/**
 * A root has no line from above to fill the gap, so it gets top padding instead; the line's height
 * is that same measure, which keeps both cases aligned.
 */
function ThreadItemAnchorDeleted({isRoot}: {isRoot: boolean}) {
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
  // The hook must run before the early return, since hooks have to be called in the same order on
  // each render.
  const row = useRow()
  // Nothing stands above a root, so there is no line to continue.
  if (isRoot) return null
  return (
    <View style={[row, a.px_lg, a.pb_xs, {height: a.pt_lg.paddingTop}]}>
      <View style={{width: LINEAR_AVI_WIDTH}}>
        <ReplyLine />
      </View>
    </View>
  )
}

/**
 * Adds what the outer component has already settled: the post is not deleted, and its place in the
 * thread is known.
 */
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
  const {i18n} = useLingui()
  const {atoms} = useTheme()
  const {currentAccount, hasSession} = useSession()
  const {metric} = useAnalytics()
  // Called even without a source, as hooks can't be conditional; the feed is then undefined.
  const {sendInteraction, feedDescriptor} = useFeedFeedback(postSource?.feedSourceInfo, hasSession)
  const replyTo = useReplyTo()
  const row = useRow()
  // Read from the shadowed post, so what is drawn and what is reported come from the same object.
  const {uri, author} = post
  const record = post.record as Post
  const richText = new RichTextValue({text: record.text, facets: record.facets})
  // A post without a root is its own root, so its author is then the thread's author.
  const rootUri = record.reply?.root?.uri ?? uri
  const isThreadAuthor = Boolean(
    currentAccount && rootUri.startsWith(`at://${currentAccount.did}/`),
  )

  const report = (event: 'interactionReply' | 'clickthroughEmbed') => {
    if (!postSource) return
    // Both values came with the post from the feed and are handed back unchanged, so the feed can
    // tie the interaction to its own answer.
    const {feedContext, reqId} = postSource.post
    sendInteraction({item: uri, event: `app.zudi.feed.defs#${event}`, feedContext, reqId})
  }
  const openEmbed = () => {
    const logContext = 'PostThreadItem'
    // The metric is sent wherever the reader came from; the report after it goes out only with a
    // source.
    metric('post:clickthroughEmbed', {uri, authorDid: author.did, logContext, feedDescriptor})
    report('clickthroughEmbed')
  }

  // Pictures come first and fill the width: one that flies into the thread lands there.
  const hasPictures = parseEmbed(post.embed).type === 'images'
  // Built once and placed in one of two spots below: above the text for pictures, under it for
  // anything else, such as a link card. Pictures lose their top margin because they open the
  // block. Without an embed, or with hideEmbed set, both spots stay empty.
  const embed = post.embed && !hideEmbed && (
    <LightboxPostProvider post={post}>
      <Embed
        embed={post.embed}
        moderation={moderation}
        onOpen={openEmbed}
        viewContext={PostEmbedViewContext.ThreadHighlighted}
        style={hasPictures && {marginTop: 0}}
      />
    </LightboxPostProvider>
  )
  // The author's row appears only for replies, since the thread's header already shows the author
  // of a root. Date, counts and controls stand outside the cover, so they remain visible when
  // moderation hides the content.
  return (
    <>
      <ThreadItemAnchorParentReplyLine isRoot={isRoot} />
      {!isRoot && (
        <View style={[row, a.px_lg, a.pb_md]}>
          <AuthorHead post={post} moderation={moderation} avatarSize={LINEAR_AVI_WIDTH} />
        </View>
      )}
      <Pressable
        testID={`postThreadItem-by-${author.handle}`}
        accessible={false}
        onLongPress={onLongPress}
      >
        <Covered moderation={moderation}>
          {hasPictures && embed}
          <View style={[a.px_lg, hasPictures ? a.pt_md : a.pt_xs]}>
            <PostAlerts modui={moderation.ui('contentView')} size="lg" style={a.pb_sm} />
            {record.text ? (
              <RichText
                testID="postText"
                selectable
                enableTags
                shouldProxyLinks
                value={richText}
                authorHandle={author.handle}
                style={anchorTextSize(record.text)}
              />
            ) : null}
            {!hasPictures && embed}
          </View>
        </Covered>
      </Pressable>
      <View style={[a.px_lg, a.pt_md, a.gap_md]}>
        <View style={[row, a.flex_wrap, a.align_center, {columnGap: 16, rowGap: 8}]}>
          <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
            {niceDate(i18n, post.indexedAt, 'dot separated')}
          </Text>
          <WhoCanReply post={post} isThreadAuthor={isThreadAuthor} />
        </View>
        <PostCounts post={post} />
        <ExpandedPostDetails post={post} />
        <PostBars post={post} />
      </View>
      {!hideControls && (
        <PostControls
          big
          post={post}
          feedContext={postSource?.post.feedContext}
          reqId={postSource?.post.reqId}
          logContext="PostThreadItem"
          style={[a.px_lg, a.py_xs]}
          onPressReply={() => {
            // The reply target takes the moderation along with the post. Opening the reply comes
            // first; the report follows and does nothing without a source.
            replyTo(replyTargetOf(post, moderation))
            report('interactionReply')
          }}
        />
      )}
    </>
  )
}

/**
 * Puts pictures, alerts and text behind a single moderation cover, so that they are hidden and
 * revealed together.
 */
const Covered = ({
  moderation,
  children,
}: {
  /**
   * The anchor's own decision, read for the 'contentView' context, the same one the alerts inside
   * use.
   */
  moderation: ThreadPostItem['moderation']
  children: ReactNode
}) => (
  <ContentHider
    modui={moderation.ui('contentView')}
    ignoreMute
    activeStyle={{marginHorizontal: OUTER_SPACE}}
  >
    {children}
  </ContentHider>
)
