import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isMirvakConvoActive} from '@/lib/messages/view'
import {isConvoActive, type NetworkConvoState} from '@/state/messages/network/state'
import {useOwnConvoPart} from '@/state/messages/own/provider'
import {ChatStatusInfo} from '../requests/ChatStatusInfo'
import type {ChatActions} from './chat-actions'
import {getFooterState} from './footer-state'

interface Props {
  convoState: NetworkConvoState | undefined
  chatActions: ChatActions
  hasAcceptOverride: boolean
  /** The composer. */
  children: ReactNode
}

/** What stands under the messages: the field, or what comes before one may write. */
export function ConversationFooter({convoState, chatActions, hasAcceptOverride, children}: Props) {
  const own = useOwnConvoPart(({status, convo}) => ({status, convo}))
  const isOpen = (convoState && isConvoActive(convoState)) || (own && isMirvakConvoActive(own))
  if (!isOpen) return null
  const state = getFooterState(convoState, chatActions, own, hasAcceptOverride)
  if (state === 'loading') return null
  if (state === 'request') return <ChatStatusInfo convoState={convoState} />
  // The field stays the same view when the first message is sent, and keeps the keyboard open.
  return (
    <>
      {state === 'new-chat' && <ChatEmptyPill />}
      {children}
    </>
  )
}

/** Invites to say something where nobody has yet. */
function ChatEmptyPill() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <View style={[a.align_center, a.pb_md]}>
      <View style={[a.rounded_full, a.px_lg, a.py_sm, atoms.bg_contrast_50]}>
        <Text style={[a.text_sm, atoms.text_contrast_medium]}>{t`Say hello`}</Text>
      </View>
    </View>
  )
}
