import {useLingui} from '@lingui/react/macro'
import type {ChatFilter} from '@/lib/messages/merge'

export const FILTERS: readonly ChatFilter[] = ['all', 'pinned', 'archived', 'groups', 'requests']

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
