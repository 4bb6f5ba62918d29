/** Why somebody at a table can be reported, in the words of the service. */
export const GAMES_REPORT_REASONS = [
  'harassment',
  'hate_speech',
  'sexual',
  'offensive_name',
  'cheating',
  'spam',
  'other',
] as const

export type GamesReportReason = (typeof GAMES_REPORT_REASONS)[number]
