/*
 * Renders a post's content inside one hider that follows its list moderation: alerts first, then
 * the text, shortened if it is long, then the embed. Whether the text is collapsed is state kept
 * here, which the button can open and, through a ref, a parent too. For posts in the thread's
 * hidden set, an extra alert is worked out from the record's root and the signed-in account.
 */
import {type RefObject, useEffect, useState} from 'react'
import {AtUri} from '@/atproto/ids/at-uri'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import type {Post, PostView, Threadgate} from '@/atproto/lexicon/feed'
import {typeTest} from '@/atproto/lexicon/types'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import type {RichText as RichTextValue} from '@/atproto/rich-text/rich-text'
import {LightboxPostProvider} from '@/components/media/lightbox-post'
import {ContentHider} from '@/components/moderation/ContentHider'
import {PostAlerts} from '@/components/moderation/PostAlerts'
import {PostEmbedViewContext} from '@/components/posts/embeds/context'
import {Embed} from '@/components/posts/embeds/Embed'
import {RichText} from '@/components/RichText/RichText'
import {atoms as a} from '@/components/theme'
import {MAX_POST_LINES} from '@/lib/posts/limits'
import {dangerousIsType} from '@/lib/records/check'
import {countLines} from '@/lib/strings/text'
import type {Shadow} from '@/state/cache/shadowed'
import {useMergedThreadgateHiddenReplies} from '@/state/posts/queries/threadgate/hidden-replies'
import {useAgent} from '@/state/session'
import {AtStep} from './LaterRow'
import {ShowMoreTextButton} from './ShowMoreTextButton'

interface Props {
  post: Shadow<PostView>
  moderation: ModerationDecision
  richText: RichTextValue
  postEmbed: PostView['embed']
  postAuthor: ProfileViewBasic
  /** It is a row of a feed. */
  inFeed?: boolean
  onOpenEmbed?: () => void
  threadgateRecord?: Threadgate
  /** Holds what expands the text, for as long as there is more of it. */
  expandTextRef?: RefObject<(() => void) | undefined>
}

/** A post's text and embed, under the covers and notes that its moderation asks for. */
export function PostContent({
  post,
  moderation,
  richText,
  postEmbed,
  postAuthor,
  inFeed,
  onOpenEmbed,
  threadgateRecord,
  expandTextRef,
}: Props) {
  const {did} = useAgent()
  // Counted once, when the component mounts: a later change of the text does not collapse it
  // again. A text of exactly MAX_POST_LINES counted lines starts collapsed too.
  const [isCollapsed, setIsCollapsed] = useState(() => countLines(richText.text) >= MAX_POST_LINES)
  const hiddenReplies = useMergedThreadgateHiddenReplies({threadgateRecord})
  const expand = () => setIsCollapsed(false)
  // Has no dependency list on purpose of staying current: it runs after every render, so once the
  // text is expanded the ref holds undefined and a parent can tell that nothing is left to open.
  useEffect(() => {
    if (expandTextRef) expandTextRef.current = isCollapsed ? expand : undefined
  })
  const modui = moderation.ui('contentList')
  return (
    <ContentHider testID="contentHider-post" modui={modui} ignoreMute>
      <PostAlerts
        modui={modui}
        additionalCauses={hiddenReplies.has(post.uri) ? hiddenCauses(post, did) : undefined}
        style={a.pb_xs}
      />
      {richText.text ? (
        <RichText
          testID="postText"
          enableTags
          value={richText}
          numberOfLines={isCollapsed ? MAX_POST_LINES : undefined}
          authorHandle={postAuthor.handle}
          shouldProxyLinks
        />
      ) : null}
      {isCollapsed && <ShowMoreTextButton onPress={expand} />}
      {postEmbed ? (
        <AtStep step={2}>
          <LightboxPostProvider post={post} inFeed={inFeed}>
            <Embed
              embed={postEmbed}
              moderation={moderation}
              onOpen={onOpenEmbed}
              viewContext={PostEmbedViewContext.Feed}
            />
          </LightboxPostProvider>
        </AtStep>
      ) : null}
    </ContentHider>
  )
}

const isPost = typeTest('app.zudi.feed.post')

/** What the owner of a thread has hidden there is marked for the owner alone. */
function hiddenCauses({uri, record}: PostView, did: string | undefined) {
  // Without an account, or with a record of another type, there is no cause to add and the alerts
  // get undefined.
  if (!did || !dangerousIsType<Post>(record, isPost)) return
  // A reply names the root of its thread; a post without a reply field is itself the root.
  const root = record.reply?.root.uri ?? uri
  if (new AtUri(root).host !== did) return
  return [
    {type: 'reply-hidden' as const, source: {type: 'user' as const, did}, priority: 6 as const},
  ]
}
