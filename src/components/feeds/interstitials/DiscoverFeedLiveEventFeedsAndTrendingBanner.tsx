/*
 * Lists the live events as wide cards in one bordered block, keyed by event id.
 */
import {View} from 'react-native'
import {LiveEventFeedCardWide} from '@/components/feeds/LiveEventFeedCardWide'
import {atoms as a, useTheme} from '@/components/theme'
import {useLiveEvents} from '@/state/home/queries/explore/live-events'

/** Among the posts of the discover feed: what is on now. */
export function DiscoverFeedLiveEventFeedsAndTrendingBanner() {
  const {atoms} = useTheme()
  const {feeds} = useLiveEvents()
  // Returning null drops the whole block; otherwise its border and padding would show as an empty
  // stripe between posts.
  if (!feeds.length) return null
  return (
    <View style={[a.px_lg, a.py_md, a.gap_md, a.border_t, atoms.border_contrast_low]}>
      {feeds.map(feed => (
        <LiveEventFeedCardWide key={feed.id} feed={feed} metricContext="discover" />
      ))}
    </View>
  )
}
