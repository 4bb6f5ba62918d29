import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {useRow} from '@/components/kit/row'
import {LightboxPostProvider} from '@/components/media/lightbox-post'
import {ContentHider} from '@/components/moderation/ContentHider'
import {LabelsOnMe} from '@/components/moderation/LabelsOnMe'
import {PostAlerts} from '@/components/moderation/PostAlerts'
import {PostEmbedViewContext} from '@/components/posts/embeds/context'
import {Embed} from '@/components/posts/embeds/Embed'
import {PostBars} from '@/components/posts/PostBars'
import {anchorTextSize, OUTER_SPACE} from '@/components/posts/thread/layout'
import {RichText} from '@/components/RichText/RichText'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {parseEmbed} from '@/lib/records/post'
import {niceDate} from '@/lib/strings/dates'
import type {Shadow} from '@/state/cache/shadowed'
import {readableText} from '@/state/composer/sound-notice'
import {ExpandedPostDetails} from './ExpandedPostDetails'
import {PostCounts} from './PostCounts'

interface ContentProps {
  post: PostView
  moderation: ModerationDecision
  onOpenEmbed?: () => void
  hideEmbed?: boolean
  /** Leaves out the pictures that stand first, but not their room to the text. */
  hidePictures?: boolean
}

/**
 * What a post says, as its own thread shows it. Pictures come first and fill the width: one that flies
 * into the thread lands there.
 */
export function MainPostContent({
  post,
  moderation,
  onOpenEmbed,
  hideEmbed = false,
  hidePictures = false,
}: ContentProps) {
  const richText = readableText(post.record as Post)
  const hasPictures = parseEmbed(post.embed).type === 'images'
  const embed = post.embed && !hideEmbed && (
    <LightboxPostProvider post={post}>
      <Embed
        embed={post.embed}
        moderation={moderation}
        onOpen={onOpenEmbed}
        viewContext={PostEmbedViewContext.ThreadHighlighted}
        style={hasPictures && {marginTop: 0}}
      />
    </LightboxPostProvider>
  )
  return (
    <ContentHider
      modui={moderation.ui('contentView')}
      ignoreMute
      activeStyle={{marginHorizontal: OUTER_SPACE}}
    >
      {hasPictures && !hidePictures && embed}
      <View style={[a.px_lg, hasPictures ? a.pt_md : a.pt_xs]}>
        <PostAlerts modui={moderation.ui('contentView')} size="lg" style={a.pb_sm} />
        <LabelsOnMe did={post.author.did} labels={post.labels} type="content" style={a.mb_sm} />
        {richText.text ? (
          <RichText
            testID="postText"
            selectable
            enableTags
            shouldProxyLinks
            value={richText}
            authorHandle={post.author.handle}
            style={anchorTextSize(richText.text)}
          />
        ) : null}
        {!hasPictures && embed}
      </View>
    </ContentHider>
  )
}

/** When it was written, and how many people did what with it. */
export function MainPostFoot({post, children}: {post: Shadow<PostView>; children?: ReactNode}) {
  const {i18n} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const row = useRow()
  return (
    <View style={[a.px_lg, a.pt_md, a.gap_md]}>
      <View style={[row, a.flex_wrap, a.align_center, {columnGap: 16, rowGap: 8}]}>
        <Text style={[a.text_sm, a.tabular, text_contrast_medium]}>
          {niceDate(i18n, post.indexedAt, 'dot separated')}
        </Text>
        {children}
      </View>
      <PostCounts post={post} />
      <ExpandedPostDetails post={post} />
      <PostBars post={post} />
    </View>
  )
}
