import {useLingui} from '@lingui/react/macro'
import type {ChatFilter} from '@/lib/messages/merge'

export const FILTERS: readonly ChatFilter[] = ['all', 'pinned', 'archived', 'groups', 'requests']

/** The one that a page was opened with; a link may name any other. */
export const filterIn = (params: object | undefined): ChatFilter =>
  FILTERS.find(filter => filter === (params as {filter?: unknown})?.filter) ?? 'all'

export function useFilterNames(): Record<ChatFilter, string> {
  const {t} = useLingui()
  return {
    all: t({message: 'All', comment: 'Every chat'}),
    pinned: t({message: 'Pinned', context: 'Chats'}),
    archived: t({message: 'Archived', context: 'Chats'}),
    groups: t`Groups`,
    requests: t({message: 'Requests', comment: 'From people who ask to write'}),
  }
}
