import {useLingui} from '@lingui/react/macro'
import {Pressable, type StyleProp, View, type ViewStyle} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import type {ListView} from '@/atproto/lexicon/graph'
import {typeTest} from '@/atproto/lexicon/types'
import {useRow} from '@/components/kit/row'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {FeedLoadingPlaceholder} from '@/components/placeholders/items'
import {RichText} from '@/components/RichText/RichText'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'
import {dangerousIsType} from '@/lib/records/check'
import {sanitizeHandle} from '@/lib/strings/handles'
import {useFeedSourceInfoQuery} from '@/state/feeds/queries/source/queries'
import {
  type FeedSourceInfo,
  hydrateFeedGenerator,
  hydrateList,
} from '@/state/feeds/queries/source/source'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {MissingFeed} from './errors/MissingFeed'

interface CardProps {
  feedUri: string
  showDescription?: boolean
  hideTopBorder?: boolean
  style?: StyleProp<ViewStyle>
}

const isGenerator = typeTest('app.zudi.feed.defs#generatorView')

/** A feed or a list as a source of posts, from its view or from its address alone. */
export function FeedSourceCard({
  feedData,
  ...card
}: CardProps & {feedData?: GeneratorView | ListView}) {
  if (!feedData) return <FeedSourceCardWithoutData {...card} />
  const feed = dangerousIsType(feedData, isGenerator)
    ? hydrateFeedGenerator(feedData)
    : hydrateList(feedData as ListView)
  return <FeedSourceCardLoaded {...card} feed={feed} />
}

export function FeedSourceCardWithoutData(card: CardProps) {
  const {data, error} = useFeedSourceInfoQuery({uri: card.feedUri})
  return <FeedSourceCardLoaded {...card} feed={data} error={error} />
}

export function FeedSourceCardLoaded({
  feedUri,
  feed,
  error,
  showDescription = false,
  hideTopBorder = false,
  style,
}: CardProps & {feed?: FeedSourceInfo; error?: unknown}) {
  const {atoms} = useTheme()
  const lines = useIsTextLarge() ? 2 : 1
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const row = useRow()
  const border = hideTopBorder ? undefined : [a.border_t, atoms.border_contrast_low]
  if (error && !feed) return <MissingFeed uri={feedUri} style={[border, style]} />
  if (!feed) {
    return (
      <FeedLoadingPlaceholder
        style={style}
        showTopBorder={!hideTopBorder}
        showLowerPlaceholder={false}
      />
    )
  }
  const {host, rkey} = new AtUri(feed.uri)
  // Its own page, for the feeds that stand on Home for everybody, too.
  const place = {name: host, rkey}
  const by = sanitizeHandle(feed.creatorHandle, '@')
  // The own feeds are by nobody in particular.
  const byline = feed.view ? t`Feed by ${by}` : feed.description.text
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={feed.displayName}
      accessibilityHint={feed.type === 'feed' ? byline : t`List by ${by}`}
      onPress={() => navigation.push(feed.type === 'feed' ? 'ProfileFeed' : 'ProfileList', place)}
      style={({pressed}) => [a.p_lg, a.gap_sm, border, pressed && atoms.bg_contrast_25, style]}
    >
      <View style={[row, a.align_center, a.gap_md]}>
        <UserAvatar
          type={feed.type === 'feed' ? 'algo' : 'list'}
          size={36}
          avatar={feed.avatar}
          name={feed.displayName}
        />
        <View style={a.flex_1}>
          <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
            {feed.displayName}
          </Text>
          <Text
            numberOfLines={lines}
            style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
          >
            {feed.type === 'feed' ? byline : t`List by ${by}`}
          </Text>
        </View>
      </View>
      {showDescription && feed.description.text ? (
        <RichText value={feed.description} numberOfLines={3} disableLinks />
      ) : null}
    </Pressable>
  )
}
