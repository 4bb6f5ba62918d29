import {getRevenueAnalytics, getRevenueComparison} from '@/lib/api/mirvak/analytics'
import {STALE} from '@/state/queries'
import {useCommerceQuery} from '@/state/queries/commerce/hooks'
import type {Period} from './profile-views'

export const periodToDays = (period?: Period | string) =>
  period === '7d' ? 7 : period === '90d' ? 90 : 30

export const useRevenueAnalyticsQuery = (days: number, enabled = true) =>
  useCommerceQuery(['analytics-revenue', days], () => getRevenueAnalytics(days), {
    ...{staleTime: STALE.MINUTES.FIVE, enabled, isOwn: true},
  })

export const useRevenueCompareQuery = (days = 30) =>
  useCommerceQuery(['analytics-revenue-compare', days], () => getRevenueComparison(days), {
    staleTime: STALE.MINUTES.FIVE,
    isOwn: true,
  })
