import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {createLatest} from '@/base/latest'
import {useIsHere} from '@/base/useIsHere'
import {memberKey} from '@/lib/messages/merge'
import {getOwnConversations, mapOwnConversations} from '@/state/messages/own/conversations'
import {useGetConvoForMembers} from '@/state/messages/queries/people'
import {useSession} from '@/state/session'
import {useIsInSight} from '@/state/shell/in-sight'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import * as Toast from '@/state/shell/toasts'

/** Opens the conversation with somebody; the first time it is begun. */
export function useOpenChatWith(): (did: string) => Promise<void> {
  const {t} = useLingui()
  const navigation = useNavigation<ScreenNavigation>()
  const queryClient = useQueryClient()
  const userDid = useSession().currentAccount?.did ?? ''
  const {mutateAsync} = useGetConvoForMembers()
  const [asked] = useState(createLatest)
  const isHere = useIsHere(useIsInSight())
  return async did => {
    const isWanted = asked.start()
    const open = (conversation: string) => {
      if (isHere()) navigation.navigate('MessagesConversation', {conversation})
    }
    try {
      const {convo} = await mutateAsync([did])
      if (isWanted()) open(convo.id)
    } catch (error) {
      // The own chat may have them all the same.
      const key = memberKey([{did}, {did: userDid}])
      const own = mapOwnConversations(getOwnConversations(queryClient, userDid) ?? []).get(key)
      if (!isWanted()) return
      if (own) open(own.convoId)
      else Toast.showError(error, t`The chat could not be opened. Please try again.`)
    }
  }
}
