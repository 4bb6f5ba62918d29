import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {type PropsWithChildren, type ReactNode, useState} from 'react'
import {View} from 'react-native'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {Error as LoadError} from '@/components/List/Error'
import {Loader} from '@/components/Loader/Loader'
import {OpenAsOther} from '@/components/notifications/OpenAsOther'
import {atoms as a} from '@/components/theme'
import {isTokenError, kindOf} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {type Choice, chooseService, memberList, resolvedKey} from '@/lib/messages/choice'
import {useMirvakConvoMapping} from '@/state/messages/own/conversations'
import {MirvakConvoProvider} from '@/state/messages/own/provider'
import {useOwnBehindQuery} from '@/state/messages/queries/own-convo'
import {useConversationPlatform} from '@/state/people/queries/own-users/platform'
import {useSession} from '@/state/session'
import {useChatHeadHeight} from '../head/HeadFrame'
import {CrossPlatformNotice} from './CrossPlatformNotice'

interface Props {
  rizazadConvoId: string
  otherMemberDids: readonly string[]
  /** For the notice that somebody is on the network's chat alone. */
  otherUserName: string
  children: ReactNode
}

/**
 * Mounts the service that serves a conversation. It decides once: later news of who uses what change
 * nothing on an open page, where somebody may be writing.
 */
export function ChatRouter({rizazadConvoId, otherMemberDids, otherUserName, children}: Props) {
  const userDid = useSession().currentAccount?.did ?? ''
  const queryClient = useQueryClient()
  const {mirvakConvoState} = useMirvakConvoMapping()
  const [choice, setChoice] = useState<Choice>()
  const members = memberList(userDid, otherMemberDids)
  const mapped = mirvakConvoState.get(members.join())?.convoId
  const cached = queryClient.getQueryData<string>(resolvedKey(rizazadConvoId))
  const isKnown = !!choice || !!mapped || !!cached
  const {platform, isLoading, isError, retry} = useConversationPlatform(isKnown ? [] : members)
  const chosen =
    choice ?? chooseService({members, mapped, cached, platform: isLoading ? undefined : platform})
  if (chosen && !choice) setChoice(chosen)

  if (!chosen) return isError ? <Failed onRetry={retry} /> : <Waiting />
  switch (chosen.by) {
    case 'own':
      return (
        <MirvakConvoProvider
          convoId={chosen.mirvakConvoId}
          userDid={userDid}
          memberDids={chosen.members}
        >
          {children}
        </MirvakConvoProvider>
      )
    case 'resolver':
      return (
        <MirvakConvoResolver
          rizazadConvoId={rizazadConvoId}
          userDid={userDid}
          memberDids={chosen.members}
        >
          {children}
        </MirvakConvoResolver>
      )
    case 'network':
      return <CrossPlatformNotice userName={otherUserName}>{children}</CrossPlatformNotice>
  }
}

export default ChatRouter

interface ResolverProps {
  rizazadConvoId: string
  userDid: string
  memberDids: string[]
}

/** Asks which own conversation stands behind one of the network's, and falls back to that one. */
export function MirvakConvoResolver({
  rizazadConvoId,
  userDid,
  memberDids,
  children,
}: PropsWithChildren<ResolverProps>) {
  const {data, isLoading} = useOwnBehindQuery(rizazadConvoId, memberDids)
  // Whatever is said later, the page stays with what it has begun with.
  const [held, setHeld] = useState<{mirvakConvoId?: string}>()
  if (!held && !isLoading) setHeld({mirvakConvoId: data})
  const mirvakConvoId = held?.mirvakConvoId
  if (!held) return <Waiting />
  if (!mirvakConvoId) return children
  return (
    <MirvakConvoProvider convoId={mirvakConvoId} userDid={userDid} memberDids={memberDids}>
      {children}
    </MirvakConvoProvider>
  )
}

/** Until it is known what to show. */
export const Waiting = () => (
  <View style={[a.flex_1, a.align_center, a.justify_center]}>
    <Loader size="xl" />
  </View>
)

interface FailedProps {
  error?: unknown
  /** The conversation that was to open. */
  about?: string
  onRetry: () => void
}

/** In the place of a conversation that could not be opened. What isn't there needs no second try. */
export function Failed({error, about, onRetry}: FailedProps) {
  const {t} = useLingui()
  const isGone = kindOf(error) === 'refused' && !isTokenError(error)
  return (
    <View style={[a.flex_1, {paddingTop: useChatHeadHeight()}]}>
      {isGone ? (
        <LoadError
          icon={Message}
          title={t`This chat does not exist`}
          message={t`It was deleted, or it belongs to other people.`}
        >
          {about && <OpenAsOther about={about} />}
        </LoadError>
      ) : (
        <LoadError
          message={isTokenError(error) ? cleanError(error) : undefined}
          onRetry={onRetry}
        />
      )}
    </View>
  )
}
