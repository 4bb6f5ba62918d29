import {list, or, type Read, record, text} from '@/atproto/lexicon/read'
import {amount, currency} from '@/lib/shop/api/products'

/** What a report leaves out is an empty list, and so are rows that can't be used. */
const rows = (read: Read) => or(list(read), [])

export interface FunnelStage {
  name?: string
  count?: number
  /** How many of the first stage get here, in percent. */
  overallRate?: number
}

/** From the pages looked at to what was bought, in a fixed order. */
export interface ConversionFunnel {
  funnel: FunnelStage[]
}

export const conversionFunnel = record<ConversionFunnel>({
  funnel: rows(record<FunnelStage>({name: text, count: amount, overallRate: amount})),
})

export interface DailyTakings {
  date: string
  revenue?: number
  orders?: number
}

export interface RevenueAnalytics {
  /** Such as "30d". */
  period?: string
  /** `total` in whole units of money. */
  totals?: {total?: number; orders?: number}
  daily: DailyTakings[]
}

export const revenueAnalytics = record<RevenueAnalytics>({
  period: text,
  totals: record<NonNullable<RevenueAnalytics['totals']>>({total: amount, orders: amount}),
  daily: rows(record<DailyTakings>({date: text, revenue: amount, orders: amount}, ['date'])),
})

interface PeriodTakings {
  totalRevenue?: number
  orders?: number
}

/** A period, and the one before it. */
export interface RevenueComparison {
  current?: PeriodTakings
  previous?: PeriodTakings
}

const takings = record<PeriodTakings>({totalRevenue: amount, orders: amount})
export const revenueComparison = record<RevenueComparison>({current: takings, previous: takings})

/** What came by posts, by links, or straight. */
export interface SalesChannel {
  source: string
  revenue?: number
  orders?: number
}

export interface SalesChannels {
  channels: SalesChannel[]
}

const channels = rows(
  record<SalesChannel>({source: text, revenue: amount, orders: amount}, ['source']),
)
export const salesChannels = record<SalesChannels>({channels})

export interface RepeatCustomers {
  /** The share of buyers who had bought before. */
  rate?: number
  returning?: number
  first?: number
}

export const repeatCustomers = record<RepeatCustomers>({
  rate: amount,
  returning: amount,
  first: amount,
})

export interface TopProduct {
  id: string
  title?: string
  image?: string
  sales?: number
  revenue?: number
}

export const topProducts = rows(
  record<TopProduct>({id: text, title: text, image: text, sales: amount, revenue: amount}, ['id']),
)

export interface TopService extends Omit<TopProduct, 'sales'> {
  bookings?: number
}

export interface TopServices {
  services: TopService[]
}

const service = record<TopService>(
  {id: text, title: text, image: text, bookings: amount, revenue: amount},
  ['id'],
)
export const topServices = record<TopServices>({services: rows(service)})

/** How a product fares from the look at it to the purchase. */
export interface ProductFigures extends Omit<TopProduct, 'image'> {
  views?: number
  carts?: number
}

export interface ProductDeepDive {
  products: ProductFigures[]
}

const product = record<ProductFigures>(
  {id: text, title: text, views: amount, carts: amount, sales: amount, revenue: amount},
  ['id'],
)
export const productDeepDive = record<ProductDeepDive>({products: rows(product)})

export interface Segment {
  segment: string
  customers?: number
  revenue?: number
}

export interface Segments {
  segments: Segment[]
}

const segment = record<Segment>({segment: text, customers: amount, revenue: amount}, ['segment'])
export const customerSegments = record<Segments>({segments: rows(segment)})

/** What people looked for in the shop, and how much of it there is. */
export interface ShopSearch {
  query: string
  count?: number
  results?: number
}

export interface ShopSearches {
  searches: ShopSearch[]
}

const search = record<ShopSearch>({query: text, count: amount, results: amount}, ['query'])
export const shopSearches = record<ShopSearches>({searches: rows(search)})

/** Those who bought for the first time in one month. */
export interface Cohort {
  /** Such as "2025-03". */
  month: string
  customers?: number
  /** The share that bought again, for each month since. */
  returned: number[]
}

export interface Cohorts {
  cohorts: Cohort[]
}

const cohort = record<Cohort>({month: text, customers: amount, returned: rows(amount)}, ['month'])
export const customerCohorts = record<Cohorts>({cohorts: rows(cohort)})

export interface LiveVisitors {
  count?: number
}

export const liveVisitors = record<LiveVisitors>({count: amount})

export interface AttributionContent {
  /** Its last part names it in a list. */
  contentUri: string
  contentType: string
  revenue?: number
  /** In percent. */
  conversionRate?: number
  impressions?: number
  clicks?: number
  orders?: number
}

export interface AttributionDay extends DailyTakings {
  fromPosts?: number
  fromStories?: number
  fromLive?: number
  fromAffiliate?: number
}

/** Which posts, stories, live shows and links brought sales. */
export interface AttributionOverview {
  currency?: string
  content: AttributionContent[]
  days: AttributionDay[]
  revenueBySource: SalesChannel[]
}

const content = record<AttributionContent>(
  {
    contentUri: text,
    contentType: text,
    revenue: amount,
    conversionRate: amount,
    impressions: amount,
    clicks: amount,
    orders: amount,
  },
  ['contentUri', 'contentType'],
)
const day = record<AttributionDay>(
  {
    date: text,
    revenue: amount,
    orders: amount,
    fromPosts: amount,
    fromStories: amount,
    fromLive: amount,
    fromAffiliate: amount,
  },
  ['date'],
)
export const attributionOverview = record<AttributionOverview>({
  currency,
  content: rows(content),
  days: rows(day),
  revenueBySource: channels,
})

/** A figure, and by which fraction it has changed since the period before. */
export interface Figure {
  value?: number
  change?: number
}

export interface AnalyticsOverview {
  followers?: Figure
  views?: Figure
  reactions?: Figure
}

const figure = record<Figure>({value: amount, change: amount})
export const analyticsOverview = record<AnalyticsOverview>({
  followers: figure,
  views: figure,
  reactions: figure,
})

/** A country or a language, and how many of the followers are from there or speak it. */
export interface Share {
  code: string
  share: number
}

export interface AudienceInsights {
  growth: {date: string; followers: number}[]
  countries: Share[]
  languages: Share[]
  /** How many are there in each hour of the day. */
  hours: number[]
}

const shares = rows(record<Share>({code: text, share: amount}, ['code', 'share']))
export const audienceInsights = record<AudienceInsights>({
  growth: rows(
    record<AudienceInsights['growth'][number]>({date: text, followers: amount}, [
      ...(['date', 'followers'] as const),
    ]),
  ),
  countries: shares,
  languages: shares,
  hours: rows(amount),
})

export interface PostFigures {
  uri: string
  text?: string
  thumbnail?: string
  createdAt?: string
  views?: number
  likes?: number
  replies?: number
}

export interface ContentPage {
  posts: PostFigures[]
  cursor?: string
}

const post = record<PostFigures>(
  {
    uri: text,
    text,
    thumbnail: text,
    createdAt: text,
    views: amount,
    likes: amount,
    replies: amount,
  },
  ['uri'],
)
export const contentPage = record<ContentPage>({posts: rows(post), cursor: text})
