/*
 * Turns the shop's revenue report and its comparison with the period before into the daily values,
 * a total and a change in percent. The arithmetic is kept apart from the hooks, so it can be
 * tested without queries; useSales feeds it and writes the total as compact money.
 */
import {useLingui} from '@lingui/react'
import {moneyText} from '@/components/studio-kit/Money'
import type {RevenueAnalytics, RevenueComparison} from '@/lib/api/mirvak/analytics'
import {
  periodToDays,
  useRevenueAnalyticsQuery,
  useRevenueCompareQuery,
} from '@/state/queries/analytics/revenue'
import {useOwnStoreQuery, useStoreCurrency} from '@/state/queries/money/seller'

/** How amounts of the own shop are written. */
export function useMoney() {
  const {i18n} = useLingui()
  const {currency} = useStoreCurrency()
  return {
    store: useOwnStoreQuery().data,
    currency,
    money: (amount: number, compact = false) =>
      moneyText(amount, currency, i18n.locale, compact).shown,
  }
}

/** What came in on each day, all of it, and by how many percent that is more than before. */
export function salesFigure(report?: RevenueAnalytics, comparison?: RevenueComparison) {
  // A revenue that is missing or no number counts as 0, so one bad day cannot turn the sum into
  // NaN.
  const values = (report?.daily ?? []).map(({revenue}) => Number(revenue) || 0)
  // Undefined is kept apart from 0: a reported 0 stands as the total, a missing one gives way to
  // the sum of the days.
  const [now, before] = [comparison?.current, comparison?.previous].map(one =>
    one?.totalRevenue === undefined ? undefined : Number(one.totalRevenue),
  )
  // 150 after 100 gives 50. After 0 there is nothing to divide by, so the change is null.
  const change =
    now !== undefined && before !== undefined && before > 0
      ? Math.round(((now - before) / before) * 100)
      : null
  return {values, total: now ?? values.reduce((sum, value) => sum + value, 0), change}
}

export function useSales(period: string) {
  const {money} = useMoney()
  const days = periodToDays(period)
  const [report, comparison] = [useRevenueAnalyticsQuery(days), useRevenueCompareQuery(days)]
  const {values, total, change} = salesFigure(report.data, comparison.data)
  // Either answer can bring a total, so the figure is held back only while both are loading.
  const isLoading = report.isLoading && comparison.isLoading
  return {values, change, figure: isLoading ? undefined : money(total, true)}
}
