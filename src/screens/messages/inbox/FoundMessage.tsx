import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {useNamed} from '@/components/kit/named'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {personName} from '@/components/studio-kit/names'
import type {MirvakConversation, WireMessage} from '@/lib/messages/api/types'
import {snippetOf} from '@/lib/messages/snippet'
import {prefetchOwnConversation} from '@/state/messages/own/prefetch'
import {leadTo} from '@/state/messages/search'
import {useSession} from '@/state/session'
import {ChatRow, FACE, GroupFace} from './ChatRow'
import {useOpenNetworkConvo} from './useOpenNetworkConvo'

interface Props {
  message: WireMessage
  /** Where it was said. */
  convo: MirvakConversation
  /** The same on the network's chat: it opens by that, so that both count as read. */
  twin?: ConvoView
  /** What was looked for. */
  query: string
}

/** A message that was searched for, with the conversation that it stands in. */
export function FoundMessage({message, convo, twin, query}: Props) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  const queryClient = useQueryClient()
  const openConvo = useOpenNetworkConvo()
  const did = useSession().currentAccount?.did
  const isGroup = convo.type === 'group'
  const other = convo.members.find(member => member.did !== did)
  const sender = convo.members.find(member => member.did === message.sender.did)
  const title = isGroup ? convo.name || t`Group` : personName(i18n, other ?? {})
  const isMine = message.sender.did === did
  const who = isMine ? t`You` : personName(i18n, sender ?? {})
  const [words, found, after] = snippetOf(message.text ?? '', query)
  const text = isGroup || isMine ? named(who, words) : words
  return (
    <ChatRow
      testID="foundMessage"
      to={`${isGroup ? '/group-messages' : '/messages'}/${encodeURIComponent(twin?.id ?? convo.id)}`}
      title={title}
      hint={t`Opens the chat`}
      face={
        isGroup ? (
          <GroupFace avatar={convo.avatarUrl} />
        ) : (
          <UserAvatar size={FACE} avatar={other?.avatar} name={title} />
        )
      }
      preview={{text, parts: [text, found, after], at: message.createdAt}}
      onPress={() => {
        leadTo(convo.id, message.id)
        if (twin && other) openConvo(twin, other as AnyProfileView, true)
        else void prefetchOwnConversation(queryClient, convo.id)
      }}
    />
  )
}
