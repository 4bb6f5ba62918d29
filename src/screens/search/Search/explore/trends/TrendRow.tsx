import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import type {TrendView} from '@/atproto/lexicon/unspecced'
import {moderateProfile} from '@/atproto/moderation/decide'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Link} from '@/components/Link/Link'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {useFormatPostStatCount} from '@/components/posts/CountWheel/format'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useModerationOpts} from '@/state/moderation/options'
import {TrendingIndicator} from './TrendingIndicator'

const RANK_W = 20
const FACE = 20

interface Props {
  trend: TrendView
  /** Its place in the list, from 1. */
  rank: number
  onPress: () => void
}

export function TrendRow({trend, rank, onPress}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {listed, row, textStart, inLine} = useReading()
  const count = useFormatPostStatCount()
  const category = useCategoryDisplayName(trend.category)
  const actors = useModerateTrendingActors(trend.actors ?? [])
  const posts = trend.postCount ?? 0
  const shownPosts = count(posts)
  const name = trend.displayName || trend.topic
  const facts = [
    category,
    posts > 0 && t`${plural(posts, {one: `${shownPosts} post`, other: `${shownPosts} posts`})}`,
  ].filter(Boolean)
  const about = facts.length > 0 && inLine(...facts)
  return (
    <Link
      testID={`trend-${rank}`}
      to={trend.link}
      label={listed([name, about])}
      onPress={onPress}
      hoverStyle={atoms.bg_contrast_25}
      style={[styles.row, row, a.px_lg, a.py_md, a.gap_md, atoms.border_contrast_low]}
    >
      <View style={[a.flex_1, a.gap_xs]}>
        <View style={[row, a.align_center]}>
          <Text
            maxFontSizeMultiplier={MOST_SCALE}
            style={[
              a.text_md,
              a.font_medium,
              a.tabular,
              textStart,
              atoms.text_contrast_medium,
              {minWidth: RANK_W},
            ]}
          >
            {i18n.number(rank)}
          </Text>
          <Text emoji numberOfLines={1} style={[a.flex_1, a.text_md, a.font_semi_bold, textStart]}>
            {name}
          </Text>
        </View>
        {(about || actors.length > 0) && (
          <View style={[row, a.align_center, a.gap_sm]}>
            <View style={{width: RANK_W - 8}} />
            <Faces actors={actors} />
            <Text
              numberOfLines={1}
              style={[a.flex_1, a.text_sm, textStart, atoms.text_contrast_medium]}
            >
              {about}
            </Text>
          </View>
        )}
      </View>
      {!!trend.status && <TrendingIndicator type={trend.status} />}
    </Link>
  )
}

function Faces({actors}: {actors: ProfileViewBasic[]}) {
  const {atoms} = useTheme()
  const {row, marginStart} = useReading()
  if (!actors.length) return null
  return (
    <View style={row}>
      {actors.map(({did, avatar, displayName, handle}, index) => (
        <View
          key={did}
          style={[styles.face, atoms.bg, index > 0 && marginStart(-8), {zIndex: -index}]}
        >
          <UserAvatar size={FACE} avatar={avatar} name={displayName || handle} />
        </View>
      ))}
    </View>
  )
}

/** The categories that have a name; others are not told. */
export function useCategoryDisplayName(category?: string): string | undefined {
  const {t} = useLingui()
  switch (category) {
    case 'sports':
      return t`Sports`
    case 'politics':
      return t`Politics`
    case 'video-games':
      return t`Video games`
    case 'pop-culture':
      return t`Pop culture`
    case 'news':
      return t`News`
  }
}

const MOST_FACES = 3

/** Those whose pictures may be shown beside a trend. */
export function useModerateTrendingActors(actors: ProfileViewBasic[]): ProfileViewBasic[] {
  const opts = useModerationOpts()
  if (!opts) return []
  const isFit = (actor: ProfileViewBasic) => {
    const {filter, blur} = moderateProfile(actor, opts).ui('avatar')
    return !filter && !blur
  }
  return actors.filter(isFit).slice(0, MOST_FACES)
}

/** A trend that is still to come. */
export function TrendingTopicRowSkeleton() {
  const {atoms} = useTheme()
  const {row, marginStart} = useReading()
  const block = (width: number, height: number, round = false) => (
    <View
      key={width}
      style={[atoms.bg_contrast_25, {width, height, borderRadius: round ? height / 2 : 6}]}
    />
  )
  return (
    <View style={[styles.row, row, a.w_full, a.px_lg, a.py_lg, atoms.border_contrast_low]}>
      <View style={[a.flex_1, a.gap_sm]}>
        <View style={[row, a.align_center]}>
          <View style={{width: RANK_W}}>{block(12, 12, true)}</View>
          {block(90, 16)}
        </View>
        <View style={[row, a.gap_sm, marginStart(RANK_W)]}>
          {[70, 40, 60].map(width => block(width, 14))}
        </View>
      </View>
      <TrendingIndicator type="skeleton" />
    </View>
  )
}

const styles = StyleSheet.create({
  row: {alignItems: 'center', borderBottomWidth: StyleSheet.hairlineWidth},
  face: {padding: 1, borderRadius: FACE},
})
