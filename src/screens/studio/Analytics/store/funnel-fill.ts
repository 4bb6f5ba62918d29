import type {FunnelStage} from '@/lib/studio/api/analytics-reports'

/** How much of the way to a purchase a stage still holds, in whole percent of the first one. */
export function fillOf(stages: readonly FunnelStage[], {count = 0}: FunnelStage): number {
  return Math.round((count / (stages[0]?.count || 1)) * 100)
}
