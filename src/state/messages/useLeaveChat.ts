import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useLeaveConvo} from '@/state/messages/queries/leave'
import {useOwnConversations} from '@/state/messages/queries/own'
import {type ChatSides, networkIdOf} from '@/state/messages/queries/twin'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import * as Toast from '@/state/shell/toasts'

export interface ChatParts extends ChatSides {
  /** "conversation" on the conversation's own page, which closes with it; "details" on a group's page. */
  currentScreen?: string
}

/** Leaves a conversation on every service that has it. The lists are without it at once. */
export function useLeaveChat({convo, own, currentScreen}: ChatParts): () => void {
  const {t} = useLingui()
  const navigation = useNavigation<ScreenNavigation>()
  const ownConversations = useOwnConversations()
  const isGroup = own?.type === 'group'
  const onMutate = () => {
    // Whoever has gone on by themselves meanwhile stays where they are.
    if (!navigation.isFocused()) return
    if (currentScreen === 'conversation') navigation.pop()
    if (currentScreen !== 'details') return
    // They are opened from the talk itself, which closes with them, or from the list.
    const below = navigation.getState().routes.at(-2)?.params
    const isTalk = !!below && 'conversation' in below && below.conversation === own?.id
    navigation.pop(isTalk ? 2 : 1)
  }
  const onSuccess = () =>
    Toast.show(isGroup ? t`You have left the group` : t`The chat was deleted`, {type: 'success'})
  const onError = (error: unknown) =>
    Toast.showError(
      error,
      isGroup
        ? t`You could not leave the group. Please try again.`
        : t`The chat could not be deleted. Please try again.`,
    )
  const convoId = networkIdOf({convo, own})
  const {mutate} = useLeaveConvo(convoId ?? '', {
    own: convo ? undefined : own,
    onMutate,
    onSuccess,
    onError,
  })
  return () => {
    if (convoId) return mutate()
    if (!own) return
    onMutate()
    ownConversations.leave(own.id).then(onSuccess, onError)
  }
}
