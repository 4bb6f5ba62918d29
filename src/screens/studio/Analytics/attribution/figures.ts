import type {AttributionDay, SalesChannel} from '@/lib/studio/api/analytics-reports'

/** 15,300 as "15.3K": figures beside each other must stay short. */
export function fmtNum(n: number): string {
  if (n >= 1_000_000) return `${(n / 1_000_000).toFixed(1)}M`
  if (n >= 1000) return `${(n / 1000).toFixed(1)}K`
  return String(n)
}

/** What names a piece of content in a list. */
export const lastSegment = (uri: string) => uri.slice(uri.lastIndexOf('/') + 1)

/** The highest earnings first. */
export const byRevenue = <Row extends {revenue?: number}>(rows: readonly Row[]): Row[] =>
  rows.toSorted((a, b) => (b.revenue ?? 0) - (a.revenue ?? 0))

/** What people make: visits that nobody led there are not among them. */
const MADE = ['post', 'story', 'live', 'affiliate']

export const madeSources = (sources: readonly SalesChannel[]) =>
  byRevenue(sources.filter(({source}) => MADE.includes(source)))

/** What each source brought on a day, as a share of the best day of the period. */
export const shareOfDay = (day: AttributionDay, best: number) =>
  [
    {source: 'post', revenue: day.fromPosts},
    {source: 'story', revenue: day.fromStories},
    {source: 'live', revenue: day.fromLive},
    {source: 'affiliate', revenue: day.fromAffiliate},
  ].map(({source, revenue = 0}) => ({source, share: best > 0 ? Math.min(1, revenue / best) : 0}))
