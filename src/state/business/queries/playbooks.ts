import {
  applyPlaybook,
  getPlaybook,
  listPlaybooks,
  type PlaybookInput,
  suggestPlaybooks,
} from '@/lib/business/api/playbooks'
import {countsAsSearch} from '@/lib/strings/limits'
import {FREE_TIMES, QK, RESOURCE_LISTS, SERVICE_LISTS} from '@/state/bookings/queries/services/keys'
import {STALE} from '@/state/queries'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'

export const playbookKeys = {
  list: (vertical?: string) => ['playbooks', 'list', vertical ?? null] as const,
  suggest: (q: string) => ['playbooks', 'suggest', q] as const,
  detail: (key: string) => ['playbooks', 'detail', key] as const,
}

const WHEN = {staleTime: STALE.MINUTES.FIVE, isOwn: true}

export const usePlaybooksQuery = (vertical?: string, enabled = true) =>
  useCommerceQuery(playbookKeys.list(vertical), () => listPlaybooks(vertical), {...WHEN, enabled})

export const usePlaybookSuggestQuery = (q: string, enabled = true) =>
  useCommerceQuery(playbookKeys.suggest(q), () => suggestPlaybooks(q), {
    staleTime: STALE.MINUTES.ONE,
    enabled: enabled && countsAsSearch(q),
    isOwn: true,
    keepsLast: true,
  })

/**
 * For a page about one playbook; the app's own road is `state/business/make/setup.ts`, which needs it once.
 */
export const usePlaybookDetailQuery = (key = '') =>
  useCommerceQuery(playbookKeys.detail(key), () => getPlaybook(key), {...WHEN, enabled: key})

export const useApplyPlaybookMutation = () =>
  useCommerceMutation(
    (input: PlaybookInput) => applyPlaybook(input),
    [
      SERVICE_LISTS,
      FREE_TIMES,
      QK.services.summary(),
      RESOURCE_LISTS,
      ['resources', 'availability'],
    ],
  )
