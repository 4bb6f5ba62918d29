import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {AtUri} from '@/atproto/ids/at-uri'
import {Live_Stroke2_Corner0_Rounded as LiveIcon} from '@/components/icons/Live'
import {useReading} from '@/components/kit/reading'
import {Link} from '@/components/Link/Link'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeCustomFeedLink} from '@/lib/links/makers'
import {readHourCycle} from '@/platform/locales'
import {useAnalytics} from '@/state/analytics/analytics'
import type {LiveEventFeed} from '@/state/home/queries/explore/live-events'

interface Props {
  feed: LiveEventFeed
  /** Where the card stands, for the metrics. */
  metricContext: string
}

/** Something that is on now, and leads to the feed about it. */
export function LiveEventFeedCardWide({feed, metricContext}: Props) {
  const {t, i18n} = useLingui()
  const {metric} = useAnalytics()
  const {atoms} = useTheme()
  const {row, textStart} = useReading()
  const to = feedLink(feed.feed)
  const end = i18n.date(feed.endsAt, {
    weekday: 'short',
    hour: 'numeric',
    minute: 'numeric',
    hourCycle: readHourCycle(),
  })
  if (!to) return null
  return (
    <Link
      testID={`liveEvent-${feed.id}`}
      to={to}
      label={feed.title}
      onPress={() => metric('liveEvents:feedBanner:click', {context: metricContext})}
      style={[a.flex_col, styles.card, atoms.bg_contrast_25]}
    >
      {!!feed.image && (
        <Image
          accessibilityIgnoresInvertColors
          source={feed.image}
          contentFit="cover"
          transition={160}
          style={styles.picture}
        />
      )}
      <View style={[a.w_full, a.px_lg, a.py_md, a.gap_2xs]}>
        <Text emoji numberOfLines={2} style={[a.text_lg, a.font_semi_bold, textStart]}>
          {feed.title}
        </Text>
        <View style={[row, a.align_center, a.gap_xs]}>
          <LiveIcon size="xs" fill={atoms.text_contrast_medium.color} />
          <Text style={[a.text_sm, textStart, atoms.text_contrast_medium]}>
            {t`On now, until ${end}`}
          </Text>
        </View>
      </View>
    </Link>
  )
}

/** The address comes from outside. */
function feedLink(address: string): string | undefined {
  try {
    const {host, rkey} = new AtUri(address)
    return rkey ? makeCustomFeedLink(host, rkey) : undefined
  } catch {}
}

const styles = StyleSheet.create({
  card: {borderRadius: 18, borderCurve: 'continuous', overflow: 'hidden', width: '100%'},
  picture: {width: '100%', aspectRatio: 2.4},
})
