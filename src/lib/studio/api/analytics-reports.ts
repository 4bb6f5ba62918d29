import {
  currency,
  date,
  having,
  id,
  list,
  need,
  number,
  or,
  type Read,
  row,
  text,
} from '@/atproto/lexicon/read'

/** What a report leaves out is an empty list, and so are rows that can't be used. */
const rowsOf = <T>(read: Read<T>) => or(list(read), [])

export interface FunnelStage {
  name?: string
  count?: number
  /** How many of the first stage get here, in percent. */
  overallRate?: number
}

const readFunnelStage = row<FunnelStage>({name: text, count: number, overallRate: number})

/** From the pages looked at to what was bought, in a fixed order. */
interface ConversionFunnel {
  funnel: FunnelStage[]
}

export const conversionFunnel = row<ConversionFunnel>({
  funnel: rowsOf(readFunnelStage),
})

interface DailyTakings {
  date: string
  revenue?: number
  orders?: number
}

const readDailyTakings = row<DailyTakings>({
  date: need(date),
  revenue: number,
  orders: number,
})

interface RevenueAnalytics {
  /** Such as "30d". */
  period?: string
  /** `total` in whole units of money. */
  totals?: {total?: number; orders?: number}
  daily: DailyTakings[]
}

export const revenueAnalytics = row<RevenueAnalytics>({
  period: text,
  totals: row({total: number, orders: number}),
  daily: rowsOf(readDailyTakings),
})

interface PeriodTakings {
  totalRevenue?: number
  orders?: number
}

/** A period, and the one before it. */
interface RevenueComparison {
  current?: PeriodTakings
  previous?: PeriodTakings
}

const takings = row<PeriodTakings>({totalRevenue: number, orders: number})
export const revenueComparison = row<RevenueComparison>({current: takings, previous: takings})

/** What came by posts, by links, or straight. */
export interface SalesChannel {
  source: string
  revenue?: number
  orders?: number
}

const readSalesChannel = row<SalesChannel>({
  source: need(text),
  revenue: number,
  orders: number,
})

interface SalesChannels {
  channels: SalesChannel[]
}

const channels = rowsOf(readSalesChannel)
export const salesChannels = row<SalesChannels>({channels: channels})

interface RepeatCustomers {
  /** The share of buyers who had bought before. */
  rate?: number
  returning?: number
  first?: number
}

export const repeatCustomers = row<RepeatCustomers>({
  rate: number,
  returning: number,
  first: number,
})

interface TopProduct {
  id: string
  title?: string
  image?: string
  sales?: number
  revenue?: number
}

export const readTopProduct = row<TopProduct>({
  id: need(id),
  title: text,
  image: text,
  sales: number,
  revenue: number,
})
export const topProducts = rowsOf(readTopProduct)

interface TopService extends Omit<TopProduct, 'sales'> {
  bookings?: number
}

interface TopServices {
  services: TopService[]
}

const service = row<TopService>({
  id: need(id),
  title: text,
  image: text,
  bookings: number,
  revenue: number,
})
export const topServices = row<TopServices>({services: rowsOf(service)})

/** How a product fares from the look at it to the purchase. */
interface ProductFigures extends Omit<TopProduct, 'image'> {
  views?: number
  carts?: number
}

interface ProductDeepDive {
  products: ProductFigures[]
}

const product = row<ProductFigures>({
  id: need(id),
  title: text,
  views: number,
  carts: number,
  sales: number,
  revenue: number,
})
export const productDeepDive = row<ProductDeepDive>({products: rowsOf(product)})

interface Segment {
  segment: string
  customers?: number
  revenue?: number
}

interface Segments {
  segments: Segment[]
}

const segment = row<Segment>({segment: need(text), customers: number, revenue: number})
export const customerSegments = row<Segments>({segments: rowsOf(segment)})

/** What people looked for in the shop, and how much of it there is. */
interface ShopSearch {
  query: string
  count?: number
  results?: number
}

interface ShopSearches {
  searches: ShopSearch[]
}

const search = row<ShopSearch>({query: need(text), count: number, results: number})
export const shopSearches = row<ShopSearches>({searches: rowsOf(search)})

/** Those who bought for the first time in one month. */
interface Cohort {
  /** Such as "2025-03". */
  month: string
  customers?: number
  /** The share that bought again, for each month since. */
  returned: number[]
}

interface Cohorts {
  cohorts: Cohort[]
}

const cohort = row<Cohort>({month: need(text), customers: number, returned: rowsOf(number)})
export const customerCohorts = row<Cohorts>({cohorts: rowsOf(cohort)})

interface LiveVisitors {
  count?: number
}

export const liveVisitors = row<LiveVisitors>({count: number})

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

const content = row<AttributionContent>({
  contentUri: need(text),
  contentType: or(text, ''),
  revenue: number,
  conversionRate: number,
  impressions: number,
  clicks: number,
  orders: number,
})
const day = row<AttributionDay>({
  date: need(text),
  revenue: number,
  orders: number,
  fromPosts: number,
  fromStories: number,
  fromLive: number,
  fromAffiliate: number,
})
export const attributionOverview = row<AttributionOverview>({
  currency,
  content: rowsOf(content),
  days: rowsOf(day),
  revenueBySource: channels,
})

/** A figure, and by which fraction it has changed since the period before. */
export interface Figure {
  value?: number
  change?: number
}

interface AnalyticsOverview {
  followers?: Figure
  views?: Figure
  reactions?: Figure
}

const figure = row<Figure>({value: number, change: number})
export const analyticsOverview = row<AnalyticsOverview>({
  followers: figure,
  views: figure,
  reactions: figure,
})

/** A country or a language, and how many of the followers are from there or speak it. */
export interface Share {
  code: string
  share: number
}

const readShare = row<Share>({code: need(text), share: need(number)})

interface AudienceInsights {
  growth: {date: string; followers: number}[]
  countries: Share[]
  languages: Share[]
  /** How many are there in each hour of the day. */
  hours: number[]
}

const shares = rowsOf(readShare)
export const audienceInsights = row<AudienceInsights>({
  growth: rowsOf(having({date: need(date), followers: need(number)})),
  countries: shares,
  languages: shares,
  hours: rowsOf(number),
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

interface ContentPage {
  posts: PostFigures[]
  cursor?: string
}

const post = row<PostFigures>({
  uri: need(text),
  text,
  thumbnail: text,
  createdAt: text,
  views: number,
  likes: number,
  replies: number,
})
export const contentPage = row<ContentPage>({posts: rowsOf(post), cursor: text})
