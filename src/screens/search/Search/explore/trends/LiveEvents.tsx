import {StyleSheet, View} from 'react-native'
import {LiveEventFeedCardWide} from '@/components/feeds/LiveEventFeedCardWide'
import {atoms as a, useTheme} from '@/components/theme'
import {useLiveEvents} from '@/state/home/queries/explore/live-events'

/** What is on now, and the feeds about it. */
export function ExploreScreenLiveEventFeedsBanner() {
  const {atoms} = useTheme()
  return useLiveEvents().feeds.map(feed => (
    <View
      key={feed.id}
      style={[a.p_lg, atoms.border_contrast_low, {borderBottomWidth: StyleSheet.hairlineWidth}]}
    >
      <LiveEventFeedCardWide feed={feed} metricContext="explore" />
    </View>
  ))
}
