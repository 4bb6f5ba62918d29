import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {DAY} from '@/base/time'
import type {VornChatSummary} from '@/lib/assistant/api/conversations'

interface DayGroup {
  key: 'today' | 'yesterday' | 'week' | 'before'
  label: string
  chats: VornChatSummary[]
}

export function groupByDay(
  chats: readonly VornChatSummary[],
  translate: (message: MessageDescriptor) => string,
  now = new Date(),
): DayGroup[] {
  const today = new Date(now.getFullYear(), now.getMonth(), now.getDate()).getTime()
  const groups: DayGroup[] = [
    {key: 'today', label: translate(msg`Today`), chats: []},
    {key: 'yesterday', label: translate(msg`Yesterday`), chats: []},
    {key: 'week', label: translate(msg`This week`), chats: []},
    {key: 'before', label: translate(msg`Earlier`), chats: []},
  ]
  const from = [today, today - DAY, today - 7 * DAY, Number.NEGATIVE_INFINITY]
  for (const chat of chats) {
    const at = Date.parse(chat.updated_at) || 0
    groups[from.findIndex(start => at >= start)]!.chats.push(chat)
  }
  return groups.filter(group => group.chats.length)
}
