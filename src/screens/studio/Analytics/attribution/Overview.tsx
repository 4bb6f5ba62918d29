import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {moneyText} from '@/components/studio-kit/Money'
import {Stat} from '@/components/studio-kit/Stat'
import {StatGroup} from '@/components/studio-kit/StatGroup'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AttributionOverview} from '@/lib/studio/api/analytics-reports'
import {percentText} from '@/lib/studio/percent'
import {Channels} from '../Channels'
import {ContentRow} from './ContentRow'
import {byRevenue, madeSources} from './figures'

interface Props {
  report: AttributionOverview
  currency: string
}

const sum = <Row,>(rows: readonly Row[], of: (row: Row) => number | undefined) =>
  rows.reduce((all, row) => all + (of(row) ?? 0), 0)

/** What content brought altogether, by which way, and what of it the most. */
export function Overview({report: {content, days, revenueBySource}, currency}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const sources = madeSources(revenueBySource)
  const taken = sum(sources, one => one.revenue)
  const orders = sum(sources, one => one.orders)
  const ordersByClick = sum(content, one => one.orders)
  const clicks = sum(content, one => one.clicks)
  return (
    <View style={[a.px_lg, a.pt_sm, a.gap_xl]}>
      <Surface>
        <Stat
          label={t`Revenue from content`}
          value={moneyText(taken, currency, i18n.locale).shown}
          size="lg"
        />
        <StatGroup>
          <Stat label={t`Orders`} count={orders} />
          <Stat
            label={t`Clicks with an order`}
            value={clicks ? percentText(i18n, (ordersByClick / clicks) * 100) : undefined}
          />
        </StatGroup>
      </Surface>
      {sources.length > 0 && (
        <Surface title={t`How they reached you`}>
          <Channels channels={sources} currency={currency} />
        </Surface>
      )}
      {content.length > 0 && (
        <Surface title={t`What sold the most`}>
          {byRevenue(content).map((one, rank) => (
            <ContentRow key={one.contentUri} content={one} rank={rank} currency={currency} />
          ))}
        </Surface>
      )}
      {days.length > 0 && (
        <View style={[a.gap_2xs, a.px_xs]}>
          <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>
            {t`Day by day`}
          </Text>
          {sum(days, day => day.revenue) > taken && (
            <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
              {t`All your sales, also those of your web store and of people who came by themselves.`}
            </Text>
          )}
        </View>
      )}
    </View>
  )
}
