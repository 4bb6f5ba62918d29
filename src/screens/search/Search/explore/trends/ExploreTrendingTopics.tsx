import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Trending2_Stroke2_Corner2_Rounded as Arrow} from '@/components/icons/Trending2'
import * as ModuleHeader from '@/components/search/module-header'
import {useAnalytics} from '@/state/analytics/analytics'
import {useGetTrendsQuery} from '@/state/home/queries/explore/trends'
import {useTrendingConfig} from '@/state/people/queries/graph/service-config'
import {useTrendingSettings} from '@/state/search/queries/trending'
import {TrendingTopicRowSkeleton, TrendRow} from './TrendRow'

/** What the network talks about now, with its own head. */
export function ExploreTrendingTopics() {
  const {enabled} = useTrendingConfig()
  const {trendingDisabled} = useTrendingSettings()
  return enabled && !trendingDisabled ? <Trends /> : null
}

const WAITING = [1, 2, 3, 4, 5]

function Trends() {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const {data, isPending, isRefetching, error} = useGetTrendsQuery()
  // It is asked for once the preferences are there. The page below keeps its place until then.
  const isWaiting = isPending || isRefetching
  const trends = error ? [] : (data?.trends ?? [])
  if (!isWaiting && !trends.length) return null
  return (
    <View testID="exploreTrends">
      <ModuleHeader.Container>
        <ModuleHeader.Icon icon={Arrow} />
        <ModuleHeader.TitleText>{t`People are talking about`}</ModuleHeader.TitleText>
      </ModuleHeader.Container>
      {isWaiting
        ? WAITING.map(place => <TrendingTopicRowSkeleton key={place} />)
        : trends.map((trend, index) => (
            <TrendRow
              key={trend.link}
              trend={trend}
              rank={index + 1}
              onPress={() => metric('trendingTopic:click', {context: 'explore'})}
            />
          ))}
    </View>
  )
}
