/*
 * Turns the answer of the analytics service into three cards: the headline numbers, the way from a
 * visit to a purchase, and the places visitors came from. Each card takes just its own part of the
 * answer, does its sums or reading first, and hands finished texts and numbers to the shared
 * pieces that draw them.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useShortCount} from '@/lib/numbers/short'
import type {getStorefrontAnalytics} from '@/lib/studio/api/shop-analytics'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {markOf, sourcesOf} from './figures'
import {FunnelBar, SectionCard, StatCard} from './pieces'

/**
 * Derived from the function that fetches the figures, so the cards follow the type of its answer.
 */
type Figures = Awaited<ReturnType<typeof getStorefrontAnalytics>>

/** The figures that one wants to know first. */
export function Headline({funnel, revenue}: Pick<Figures, 'funnel' | 'revenue'>) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const {fmt} = useStoreCurrency()
  const short = useShortCount()
  // A `total` of 12000 gives 120 taken, and with 3 orders 40 an order. Without orders the average
  // is left out, which avoids a division by zero.
  const {total, orders} = revenue
  // The service counts in the smallest units.
  const taken = total / 100
  // The percent style multiplies by 100 again: 2.5 becomes 0.025 here and is written as 2.50% in
  // English.
  const conversion = Number(funnel.overallConversion) / 100
  const visits = short(funnel.pageViews)
  return (
    <View style={a.gap_md}>
      <StatCard
        emoji="💰"
        label={t`Takings`}
        value={fmt(taken)}
        sub={orders ? t`${fmt(taken / orders)} an order` : t`No order yet`}
      />
      <View style={[row, a.gap_md]}>
        <StatCard
          emoji="📦"
          label={t`Orders`}
          value={short(orders)}
          sub={t`${plural(funnel.pageViews, {one: 'from # visit', other: `from ${visits} visits`})}`}
        />
        <StatCard
          emoji="🎯"
          label={t`Conversion`}
          value={i18n.number(conversion, {
            style: 'percent',
            minimumFractionDigits: 2,
          })}
          sub={t`of visits end in a purchase`}
        />
      </View>
    </View>
  )
}

export function FunnelCard({funnel}: Pick<Figures, 'funnel'>) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {pageViews, productViews, addToCart, checkoutStart, purchases} = funnel
  // Every step is measured against the page views, not against the step before it: with 200 page
  // views, 50 products seen fill a quarter of the track and 10 purchases a twentieth.
  const steps: [label: string, value: number][] = [
    [t`Pages seen`, pageViews],
    [t`Products seen`, productViews],
    [t`Put in the basket`, addToCart],
    [t`Checkout begun`, checkoutStart],
    [t({message: 'Bought', context: 'Products'}), purchases],
  ]
  return (
    <SectionCard title={t`From a visit to a purchase`}>
      {steps.map(([label, value]) => (
        <FunnelBar
          key={label}
          label={label}
          value={value}
          maxValue={pageViews}
          accent={palette.primary_500}
        />
      ))}
    </SectionCard>
  )
}

export function SourcesCard({sources}: {sources: readonly unknown[]}) {
  const {t} = useLingui()
  const {row} = useReading()
  const short = useShortCount()
  // The rows come untyped, and those without a usable name drop out here. A missing count leaves a
  // row without a number, while a count of 0 is shown.
  const rows = sourcesOf(sources)
  // Visitors came from somewhere, also where nobody tells from where.
  if (!rows.length) return null
  return (
    <SectionCard title={t`Where visitors came from`}>
      {rows.map(({name, visits}) => (
        <View key={name} style={[row, a.align_center, a.gap_sm]}>
          <Text emoji style={a.text_md}>
            {markOf(name)}
          </Text>
          <Text numberOfLines={1} style={[a.flex_1, a.text_sm]}>
            {name}
          </Text>
          {visits !== undefined && (
            <Text style={[a.text_sm, a.font_semi_bold, a.tabular]}>{short(visits)}</Text>
          )}
        </View>
      ))}
    </SectionCard>
  )
}
