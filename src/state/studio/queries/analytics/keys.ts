/** First elements of the keys that figures are cached under. */
export const ANALYTICS_QUERY_KEYS = {
  profileViewers: 'analytics-profile-viewers',
  profileViewCount: 'analytics-profile-view-count',
  contentPerformance: 'analytics-content',
  overview: 'analytics-overview',
  audienceInsights: 'analytics-audience',
  revenueAnalytics: 'analytics-revenue',
  revenueCompare: 'analytics-revenue-compare',
  salesByChannel: 'analytics-channels',
  repeatCustomers: 'analytics-repeat-customers',
  conversionFunnel: 'analytics-funnel',
  topProducts: 'analytics-top-products',
  topServices: 'analytics-top-services',
  productDeepDive: 'analytics-products-deep-dive',
  segments: 'analytics-segments',
  cohorts: 'analytics-cohorts',
} as const
