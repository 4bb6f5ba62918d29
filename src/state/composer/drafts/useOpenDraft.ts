import {useAnalytics} from '@/state/analytics/analytics'
import {openDraft} from '@/state/composer/drafts/open'
import type {DraftSummary} from '@/state/composer/drafts/summary'
import {useAgent} from '@/state/session'

/** Gives the function that puts a draft in the place of what is written under a key. */
export function useOpenDraft({isReply = false} = {}) {
  const agent = useAgent()
  const {metric} = useAnalytics()
  return (at: string, draft: DraftSummary) => openDraft(at, draft, {agent, metric, isReply})
}
