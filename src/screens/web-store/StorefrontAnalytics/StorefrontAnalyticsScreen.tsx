/*
 * Shows the figures of the web store for the period chosen in the studio. The outer component lays
 * out the frame and provides the period; the inner one reads it, turns it into days and asks for
 * the figures of that many days. What comes back decides between four views: an error with a
 * retry, placeholders while loading, a note for a time without visits and orders, or the cards.
 */
import {useLingui} from '@lingui/react/macro'
import {Growth_Stroke2_Corner0_Rounded as Growth} from '@/components/icons/Growth'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import {AnalyticsPeriodProvider} from '@/components/studio/analytics-period/AnalyticsPeriodProvider'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {FiguresBody} from '@/screens/studio/Analytics/FiguresBody'
import {Faint} from '@/screens/studio/Analytics/Report'
import {periodToDays, useAnalyticsPeriod} from '@/state/studio/period'
import {useStorefrontAnalyticsQuery} from '@/state/studio/queries/shop-analytics'
import {FunnelCard, Headline, SourcesCard} from './cards'

/** How the web store does: who comes, how far they get and what it brings. */
export function StorefrontAnalyticsScreen() {
  const {t} = useLingui()
  return (
    <AnalyticsPeriodProvider>
      <StudioScreen testID="storefrontAnalyticsScreen">
        <Layout.ViewHeader title={t`Storefront figures`} />
        <FiguresBody>
          <Figures />
        </FiguresBody>
      </StudioScreen>
    </AnalyticsPeriodProvider>
  )
}

function Figures() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const days = periodToDays(useAnalyticsPeriod())
  const {data, isError, isFetching, isPlaceholderData, refetch} = useStorefrontAnalyticsQuery(days)
  // Nothing below may read the figures before they are there. The error shows only while no
  // request is running, so a retry brings the placeholders back.
  if (!data) {
    return isError && !isFetching ? (
      <LoadError
        variant="page"
        sentence={t`Your figures could not be loaded.`}
        onRetry={() => void refetch()}
      />
    ) : (
      <>
        <Surface>
          <Loading stats={3} sub />
        </Surface>
        <Surface>
          <Loading rows={5} />
        </Surface>
      </>
    )
  }
  const {funnel, revenue, utmSources} = data
  // Both must be zero: with 0 page views but 2 orders the cards are still shown, since sales are
  // also made outside the web store.
  if (!funnel.pageViews && !revenue.orders) {
    return (
      <Empty
        page
        icon={Growth}
        sentence={t`Nobody visited your shop on the web in this time. Share its address, and you will see here what people look at.`}
      />
    )
  }
  return (
    <Faint isOn={isPlaceholderData}>
      <Headline funnel={funnel} revenue={revenue} />
      <Text style={[a.px_xs, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`All your sales, also those of your web store and of people who came by themselves.`}
      </Text>
      <FunnelCard funnel={funnel} />
      <SourcesCard sources={utmSources} />
    </Faint>
  )
}
