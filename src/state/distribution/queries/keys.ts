/** First elements of the keys. None of them is kept on the phone: the answers hold identity numbers. */
export const DISTRIBUTION_KEYS = {
  me: 'distribution-me',
  agents: 'distribution-agents',
  offices: 'distribution-offices',
  imports: 'distribution-import-batches',
  myImports: 'distribution-my-imports',
  runs: 'distribution-runs',
  neighborhoods: 'distribution-neighborhoods',
  neighborhoodStats: 'distribution-neighborhood-stats',
  issues: 'distribution-issues',
  issue: 'distribution-issue',
  metrics: 'distribution-metrics',
  columns: 'distribution-columns',
} as const
