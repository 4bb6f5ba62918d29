import type {AttributionDay, SalesChannel} from '@/lib/studio/api/analytics-reports'

/** The name of a piece of content in a list. */
export const lastSegment = (uri: string) => uri.slice(uri.lastIndexOf('/') + 1)

/** The highest earnings first. */
export const byRevenue = <Row extends {revenue?: number}>(rows: readonly Row[]): Row[] =>
  rows.toSorted((a, b) => (b.revenue ?? 0) - (a.revenue ?? 0))

/** Sources that people make: visits that nobody led there are not among them. */
const MADE = ['post', 'story', 'live', 'affiliate']

export const madeSources = (sources: readonly SalesChannel[]) =>
  byRevenue(sources.filter(({source}) => MADE.includes(source)))

/** Earnings of each source on a day, as a share of the best day of the period. */
export const shareOfDay = (day: AttributionDay, best: number) =>
  [
    {source: 'post', revenue: day.fromPosts},
    {source: 'story', revenue: day.fromStories},
    {source: 'live', revenue: day.fromLive},
    {source: 'affiliate', revenue: day.fromAffiliate},
  ].map(({source, revenue = 0}) => ({source, share: best > 0 ? Math.min(1, revenue / best) : 0}))
