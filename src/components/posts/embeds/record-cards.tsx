/*
 * Draws the cards for a feed or a list that is embedded in a post. The moderated variants work out
 * a moderation decision and wrap the plain card in a ContentHider, while the plain ones can be
 * used alone and apply no moderation themselves.
 */
import {StyleSheet} from 'react-native'
import {moderateFeedGenerator, moderateUserList} from '@/atproto/moderation/decide'
import * as FeedCard from '@/components/feeds/card/FeedCard'
import * as ListCard from '@/components/lists/ListCard'
import {ContentHider} from '@/components/moderation/ContentHider'
import {atoms as a, useTheme} from '@/components/theme'
import type {ParsedRecord} from '@/lib/records/post'
import {useModerationOpts} from '@/state/moderation/options'

/**
 * Extract narrows the union by its type field, so each card gets the view that belongs to its
 * kind.
 */
interface Props<Type extends ParsedRecord['type']> {
  embed: Extract<ParsedRecord, {type: Type}>
}

/**
 * Calls useTheme, so it is a hook itself and must run unconditionally during a render, as both
 * cards do.
 */
const useFrame = () => [
  a.flex_col,
  a.w_full,
  a.rounded_lg,
  a.overflow_hidden,
  a.p_md,
  {borderWidth: StyleSheet.hairlineWidth},
  useTheme().atoms.border_contrast_medium,
]

export function ModeratedFeedEmbed({embed}: Props<'feed'>) {
  const opts = useModerationOpts()
  // Stays undefined while there are no moderation options; the hider and its card are rendered all
  // the same.
  const modui = opts && moderateFeedGenerator(embed.view, opts).ui('contentList')
  return (
    <ContentHider modui={modui} childContainerStyle={a.pt_xs}>
      <FeedEmbed embed={embed} />
    </ContentHider>
  )
}

export const FeedEmbed = ({embed: {view}}: Props<'feed'>) => (
  <FeedCard.Link view={view} style={useFrame()}>
    <FeedCard.Outer>
      <FeedCard.Header>
        <FeedCard.Avatar src={view.avatar} size={48} />
        <FeedCard.TitleAndByline title={view.displayName} creator={view.creator} uri={view.uri} />
      </FeedCard.Header>
    </FeedCard.Outer>
  </FeedCard.Link>
)

export function ModeratedListEmbed({embed}: Props<'list'>) {
  const opts = useModerationOpts()
  const modui = opts && moderateUserList(embed.view, opts).ui('contentList')
  return (
    <ContentHider modui={modui} childContainerStyle={a.pt_xs}>
      <ListEmbed embed={embed} />
    </ContentHider>
  )
}

export const ListEmbed = ({embed: {view}}: Props<'list'>) => (
  <ListCard.Link view={view} style={useFrame()}>
    <ListCard.Outer>
      <ListCard.Header>
        <ListCard.Avatar src={view.avatar} />
        <ListCard.TitleAndByline title={view.name} creator={view.creator} purpose={view.purpose} />
      </ListCard.Header>
    </ListCard.Outer>
  </ListCard.Link>
)
