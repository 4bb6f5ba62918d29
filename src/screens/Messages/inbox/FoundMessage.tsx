import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {personName} from '@/components/studio-kit/names'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import type {MirvakConversation, WireMessage} from '@/lib/api/mirvak/chat/types'
import {prefetchConversation} from '@/state/messages/mirvak-chat/prefetch'
import {useSession} from '@/state/session'
import {leadTo} from '../search/state'
import {ChatRow, FACE, GroupFace} from './ChatRow'

interface Props {
  message: WireMessage
  /** Where it was said. */
  convo: MirvakConversation
}

/** A message that was searched for, with the conversation that it stands in. */
export function FoundMessage({message, convo}: Props) {
  const {t, i18n} = useLingui()
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did
  const isGroup = convo.type === 'group'
  const other = convo.members.find(member => member.did !== did)
  const sender = convo.members.find(member => member.did === message.sender.did)
  const title = isGroup ? convo.name || t`Group` : personName(i18n, other ?? {})
  const isMine = message.sender.did === did
  const who = isMine ? t`You` : personName(i18n, sender ?? {})
  const words = message.text ?? ''
  return (
    <ChatRow
      testID="foundMessage"
      to={`${isGroup ? '/group-messages' : '/messages'}/${convo.id}`}
      title={title}
      hint={t`Opens the chat`}
      face={
        isGroup ? (
          <GroupFace avatar={convo.avatarUrl} />
        ) : (
          <UserAvatar size={FACE} avatar={other?.avatar} name={title} />
        )
      }
      preview={{text: isGroup || isMine ? t`${who}: ${words}` : words, at: message.createdAt}}
      onPress={() => {
        leadTo(convo.id, message.id)
        void prefetchConversation(queryClient, convo.id)
      }}
    />
  )
}
