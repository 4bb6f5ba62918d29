/*
 * Posts a report about one person in a game, with its reason, and asks no more of the client than
 * `post`.
 */
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import type {GamesReportReason} from '@/lib/games/report-reasons'

export interface GamesReport {
  did: string
  reason: GamesReportReason
  game: 'sig' | 'mariass'
  /** The table at which it happened. */
  code?: string
}

export const sendGamesReport = (
  report: GamesReport,
  client: Pick<ReturnType<typeof getMirvakApiClient>, 'post'> = getMirvakApiClient(),
) => client.post('/api/v1/games/reports', report)
