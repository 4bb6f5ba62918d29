import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Growth_Stroke2_Corner0_Rounded as Growth} from '@/components/icons/Growth'
import * as Layout from '@/components/Layout'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {AnalyticsPeriodProvider} from '@/components/studio/analytics-period/AnalyticsPeriodProvider'
import {AnalyticsPeriodSelector} from '@/components/studio/analytics-period/AnalyticsPeriodSelector'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {periodToDays, useAnalyticsPeriod} from '@/state/studio/period'
import {useAttributionOverviewQuery} from '@/state/studio/queries/shop-analytics'
import {DayRow} from './attribution/DayRow'
import {Overview} from './attribution/Overview'
import {Faint} from './Report'

/** Which posts, stories, live shows and recommendations brought sales. */
export function ContentAttributionScreen() {
  const {t} = useLingui()
  return (
    <AnalyticsPeriodProvider>
      <StudioScreen testID="contentAttributionScreen">
        <Layout.ViewHeader title={t`What sells`} />
        <AnalyticsPeriodSelector />
        <Sales />
      </StudioScreen>
    </AnalyticsPeriodProvider>
  )
}

function Sales() {
  const {t} = useLingui()
  const {currency: own} = useStoreCurrency()
  const query = useAttributionOverviewQuery(periodToDays(useAnalyticsPeriod()))
  const {data, isError, isFetching, isPlaceholderData, refetch} = query
  const pull = usePull(refetch)
  const paddingBottom = useBottomBarOffset(24)
  if (!data) {
    return isError && !isFetching ? (
      <LoadError
        variant="page"
        sentence={t`What sells could not be loaded.`}
        onRetry={() => void refetch()}
      />
    ) : (
      <Waiting />
    )
  }
  const {days, currency = own} = data
  if (!days.length && !data.content.length) {
    return (
      <Empty
        icon={Growth}
        page
        sentence={t`Once a post, a story or a live show sells something, it will appear here.`}
      />
    )
  }
  const best = Math.max(0, ...days.map(({revenue = 0}) => revenue))
  return (
    <Faint isOn={isPlaceholderData} style={a.flex_1}>
      <List
        data={days}
        keyExtractor={({date}) => date}
        renderItem={({item}) => <DayRow day={item} best={best} currency={currency} />}
        {...pull}
        contentContainerStyle={{paddingBottom}}
        ListHeaderComponent={<Overview report={data} currency={currency} />}
      />
    </Faint>
  )
}

const Waiting = () => (
  <View style={[a.px_lg, a.pt_sm, a.gap_xl]}>
    <Surface>
      <Loading stats={1} size="lg" />
      <Loading stats={2} />
    </Surface>
    <Surface>
      <Loading rows={4} />
    </Surface>
    <Surface>
      <Loading rows={3} subtitle />
    </Surface>
  </View>
)
