import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {AgeRestrictedScreen} from '@/components/age/AgeRestrictedScreen'
import {useAgeAssuranceCopy} from '@/components/age/network/copy'
import * as Layout from '@/components/Layout'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_NATIVE} from '@/env'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {useCurrentConvoId} from '@/state/messages/current-convo'
import {useIsInSight} from '@/state/shell/in-sight'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {ChatChrome} from './ChatChrome'
import {ConversationBody} from './ConversationBody'

type Props = ScreenProps<'MessagesConversation'>

export function MessagesConversationScreen(props: Props) {
  const {t} = useLingui()
  const {chatsInfoText} = useAgeAssuranceCopy()
  return (
    <AgeRestrictedScreen screenTitle={t`Chat`} infoText={chatsInfoText}>
      <Conversation {...props} />
    </AgeRestrictedScreen>
  )
}

function Conversation({route}: Props) {
  const {conversation} = route.params
  const {bg} = useTheme().atoms
  useEnableKeyboardControllerScreen(true)
  useMinimalShell()
  useOnScreen(conversation)
  return (
    <Layout.Screen
      testID="convoScreen"
      noInsetTop={IS_NATIVE}
      style={[bg, a.flex_1, {minHeight: 0}]}
    >
      <ChatChrome>
        <ConversationBody key={conversation} convoId={conversation} />
      </ChatChrome>
    </Layout.Screen>
  )
}

/** While it is in sight, nothing else counts or announces its messages. */
export function useOnScreen(conversation: string) {
  const isInSight = useIsInSight()
  const {setCurrentConvoId} = useCurrentConvoId()
  useEffect(() => {
    if (!isInSight) return
    setCurrentConvoId(conversation)
    return () => setCurrentConvoId(undefined)
  }, [conversation, isInSight])
}
