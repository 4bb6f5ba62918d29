import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {StyleSheet, View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {EmbedView} from '@/atproto/lexicon/embed'
import type {Post} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {moderatePost} from '@/atproto/moderation/decide'
import type {RichText as RichTextValue} from '@/atproto/rich-text/rich-text'
import {useNamed} from '@/components/kit/named'
import {Link} from '@/components/Link/older'
import {SubtleHover} from '@/components/Link/SubtleHover'
import {useInteractionState} from '@/components/Link/useInteractionState'
import {ContentHider} from '@/components/moderation/ContentHider'
import {PostAlerts} from '@/components/moderation/PostAlerts'
import {PostMeta} from '@/components/posts/PostMeta'
import {RichText} from '@/components/RichText/RichText'
import * as StarterPack from '@/components/starter-packs/StarterPack'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import {
  embedViewRecordToPostView,
  type ParsedEmbed,
  type ParsedRecord,
  parseEmbed,
} from '@/lib/records/post'
import {useDeletedPosts} from '@/state/cache/post-shadow'
import {readableText} from '@/state/composer/sound-notice'
import {useModerationOpts} from '@/state/moderation/options'
import {unstableCacheProfileView} from '@/state/people/queries/profile/unstable'
import {useSession} from '@/state/session'
import {
  type CommonProps,
  PostEmbedViewContext,
  QuoteEmbedViewContext,
  useCardStyle,
} from './context'
import {ExternalEmbed} from './ExternalEmbed'
import {PostPlaceholder} from './PostPlaceholder'
import {ImageEmbed} from './pictures/ImageEmbed'
import {VideoEmbed, VideoEmbedWithStrip} from './players/VideoEmbed'
import {ModeratedFeedEmbed, ModeratedListEmbed} from './record-cards'

export {PostEmbedViewContext, QuoteEmbedViewContext} from './context'

/** Whatever a post carries under its text. */
export function Embed({embed, ...rest}: CommonProps & {embed: EmbedView | undefined}) {
  const parsed = parseEmbed(embed)
  if (parsed.type !== 'post_with_media') return <Parsed embed={parsed} {...rest} />
  return (
    <View style={rest.style}>
      <Parsed embed={parsed.media} {...rest} />
      <Parsed embed={parsed.view} {...rest} />
    </View>
  )
}

function Parsed({embed, ...rest}: CommonProps & {embed: ParsedEmbed}) {
  switch (embed.type) {
    case 'images':
    case 'link':
    case 'video':
      return <MediaEmbed embed={embed} {...rest} />
    case 'post_with_media':
    case 'unknown':
      return null
    default:
      return <RecordEmbed embed={embed} {...rest} />
  }
}

type ParsedMedia = Extract<ParsedEmbed, {type: 'images' | 'link' | 'video'}>

function MediaEmbed({embed, ...rest}: CommonProps & {embed: ParsedMedia}) {
  return (
    <ContentHider modui={rest.moderation?.ui('contentMedia')} activeStyle={a.mt_sm}>
      <Media embed={embed} {...rest} />
    </ContentHider>
  )
}

function Media({embed, ...rest}: CommonProps & {embed: ParsedMedia}) {
  switch (embed.type) {
    case 'images':
      return <ImageEmbed embed={embed} {...rest} />
    case 'link':
      return (
        <ExternalEmbed
          link={embed.view.external}
          onOpen={rest.onOpen}
          style={[a.mt_sm, rest.style]}
        />
      )
    case 'video':
      return (
        <View style={a.mt_sm}>
          {rest.isWithinQuote ? (
            <VideoEmbed key={embed.view.playlist} embed={embed.view} />
          ) : (
            <VideoEmbedWithStrip embed={embed.view} />
          )}
        </View>
      )
  }
}

function RecordEmbed({embed, ...rest}: CommonProps & {embed: ParsedRecord}) {
  const {t} = useLingui()
  const {isWithinQuote, allowNestedQuotes, viewContext} = rest
  switch (embed.type) {
    case 'feed':
      return (
        <View style={a.mt_sm}>
          <ModeratedFeedEmbed embed={embed} />
        </View>
      )
    case 'list':
      return (
        <View style={a.mt_sm}>
          <ModeratedListEmbed embed={embed} />
        </View>
      )
    case 'starter_pack':
      return (
        <View style={a.mt_sm}>
          <StarterPack.Embed starterPack={embed.view} />
        </View>
      )
    case 'labeler':
      return null
    case 'post': {
      if (isWithinQuote && !allowNestedQuotes) return null
      const isInFeed = viewContext === PostEmbedViewContext.Feed
      const context = isInFeed ? QuoteEmbedViewContext.FeedEmbedRecordWithMedia : undefined
      return <QuoteEmbed {...rest} embed={embed} viewContext={context} />
    }
    case 'post_not_found':
      return <PostGone />
    case 'post_blocked':
      return <PostPlaceholder>{t`This post is blocked.`}</PostPlaceholder>
    case 'post_detached':
      return <PostDetachedEmbed embed={embed} />
  }
}

function PostGone() {
  const {t} = useLingui()
  return <PostPlaceholder>{t`This post is no longer there.`}</PostPlaceholder>
}

function PostDetachedEmbed({embed}: {embed: Extract<ParsedRecord, {type: 'post_detached'}>}) {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did
  const isOwn = !!did && new AtUri(embed.view.uri).host === did
  return (
    <PostPlaceholder>
      {isOwn ? t`You removed this quote.` : t`Its author removed this quote.`}
    </PostPlaceholder>
  )
}

const LINES = 20

/** A quoted post, as a card that opens it. */
export function QuoteEmbed({
  embed,
  onOpen,
  style,
  isWithinQuote,
  allowNestedQuotes,
}: Omit<CommonProps, 'moderation'> & {embed: Extract<ParsedRecord, {type: 'post'}>}) {
  const {t} = useLingui()
  const named = useNamed()
  const {plain = false, avatar, lines = LINES} = useCardStyle() ?? {}
  const {atoms} = useTheme()
  const queryClient = useQueryClient()
  const opts = useModerationOpts()
  const hover = useInteractionState()
  const press = useInteractionState()
  const post = embedViewRecordToPostView(embed.view)
  const moderation = opts && moderatePost(post, opts)
  const {author, uri, indexedAt} = post
  const isDeleted = useDeletedPosts().has(uri)
  const name = author.handle
  const href = makeProfileLink(author, 'post', new AtUri(uri).rkey)
  const value = textOf(post.record)
  const title = t`Post by ${name}`
  const frame = [
    a.rounded_lg,
    {borderWidth: StyleSheet.hairlineWidth},
    atoms.border_contrast_medium,
  ]
  if (isDeleted) return <PostGone />
  return (
    <View style={!plain && a.mt_sm} onPointerEnter={hover.onIn} onPointerLeave={hover.onOut}>
      <ContentHider
        modui={moderation?.ui('contentList')}
        style={[a.overflow_hidden, !plain && frame, style]}
        childContainerStyle={a.pt_sm}
      >
        {({active}) => (
          <>
            {!active && <SubtleHover native hover={hover.state || press.state} />}
            <Link
              noFeedback
              href={href}
              title={title}
              accessibilityLabel={value ? named(title, value.text) : title}
              style={!plain && a.p_md}
              onPressIn={press.onIn}
              onPressOut={press.onOut}
              onBeforePress={() => {
                unstableCacheProfileView(queryClient, author)
                onOpen?.()
              }}
            >
              <View style={a.pointer_events_none}>
                <PostMeta
                  showAvatar
                  author={author}
                  moderation={moderation}
                  avatarSize={avatar}
                  postHref={href}
                  timestamp={indexedAt}
                />
              </View>
              {moderation && <PostAlerts modui={moderation.ui('contentView')} style={a.py_xs} />}
              {value && (
                <RichText value={value} numberOfLines={lines} disableLinks style={a.pt_2xs} />
              )}
              {post.embed && (
                <Embed
                  embed={post.embed}
                  moderation={moderation}
                  isWithinQuote={isWithinQuote ?? true}
                  allowNestedQuotes={isWithinQuote ? false : allowNestedQuotes}
                />
              )}
            </Link>
          </>
        )}
      </ContentHider>
    </View>
  )
}

function textOf(record: unknown): RichTextValue | undefined {
  if (!isType(record, 'app.zudi.feed.post')) return undefined
  const value = readableText(record as Post)
  return value.text.trim() ? value : undefined
}
