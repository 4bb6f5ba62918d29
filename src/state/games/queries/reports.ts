/*
 * Sends a games report as a mutation; no cached query is touched.
 */
import {useMutation} from '@tanstack/react-query'
import {type GamesReport, sendGamesReport} from '@/lib/games/api/reports'

export const useGamesReportMutation = () =>
  useMutation({mutationFn: (report: GamesReport) => sendGamesReport(report)})
