import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {DM_SERVICE_HEADERS} from '@/atproto/services'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {getMessages} from '@/lib/messages/api/conversations'
import {
  type AskContext,
  type ChatLine,
  cleanLine,
  contextText,
  countsOf,
  fitting,
  MOST_LINES,
  speaker,
} from '@/state/messages/inbox-island/chat-lines'
import type {InboxChat} from '@/state/messages/inbox-island/rows'
import {withMore} from '@/state/queries/with-more'
import {useAgent, useSession} from '@/state/session'

interface Choice {
  chat: InboxChat | null
  /** How many of its lines; all that fit without a number. */
  n: number | null
}

/** Both islands that ask about a conversation ask in the same room. */
const choice = createStore<Choice>({chat: null, n: null})
registerAccountReset('picked chat', () => choice.set({chat: null, n: null}))

/** `choose(null, null)` puts the conversation away again. */
export const chooseChat = (chat: InboxChat | null, n: number | null) => choice.set({chat, n})

interface Said {
  sender?: string
  text: string
  at: string
}
const byTime = (a: Said, b: Said) => Date.parse(a.at) - Date.parse(b.at)
const NO_LINES: ChatLine[] = []

/** What was said last in a conversation, the oldest first. */
export function useChatLines(chat: InboxChat | null) {
  const agent = useAgent()
  const did = useSession().currentAccount?.did ?? ''
  const read = async ({source, convoId}: InboxChat): Promise<Said[]> => {
    if (source === 'own') {
      const page = await getMessages(convoId, getMirvakApiClient(), {limit: MOST_LINES})
      return unwrap(page)
        .filter(({deletedAt, embed}) => !deletedAt && embed?.type !== 'system')
        .map(({sender, text, createdAt}) => ({sender: sender.did, text: text ?? '', at: createdAt}))
    }
    const {data} = await agent.call(
      'chat.zudi.convo.getMessages',
      {convoId, limit: MOST_LINES},
      {headers: DM_SERVICE_HEADERS},
    )
    return data.messages.flatMap(message =>
      'text' in message && message.sender
        ? [{sender: message.sender.did, text: message.text, at: message.sentAt}]
        : [],
    )
  }
  const query = useQuery({
    queryKey: ['ask-vorn-chat', chat?.source, chat?.convoId],
    queryFn: async (): Promise<ChatLine[]> =>
      (await read(chat!))
        .toSorted(byTime)
        .map(({sender, text}) => ({who: speaker(chat!, sender, did), text: cleanLine(text)}))
        .filter(({text}) => text),
    staleTime: 30_000,
    enabled: chat !== null,
  })
  return withMore(query, {data: chat ? query.data : NO_LINES})
}

/** The conversation that a question is about, and how much of it goes along. */
export function useAskContext() {
  const {t} = useLingui()
  const {chat: picked, n} = choice.useValue()
  const lines = useChatLines(picked)
  const all = lines.data ?? NO_LINES
  const name = picked?.name ?? ''
  const fits = fitting(name, all)
  const counts = countsOf(all.length, fits)
  const choices = counts.map(count => ({
    n: count,
    label:
      count === all.length
        ? t`${plural(count, {one: 'The only line', other: 'All # lines'})}`
        : t`${plural(count, {one: 'The last line', other: 'The last # lines'})}`,
  }))
  const chosen = (n !== null && counts.includes(n) ? n : counts.at(-1)) ?? 0
  const ctx: AskContext | null =
    picked && lines.data && chosen > 0
      ? {
          label: t`${plural(chosen, {one: `${name}, the last line`, other: `${name}, the last # lines`})}`,
          text: contextText(name, all.slice(-chosen)),
        }
      : null
  return {picked, choose: chooseChat, lines, all, fits, choices, chosen, ctx}
}
