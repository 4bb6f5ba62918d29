/*
 * Puts the bubbles of one message inside the menu that opens on them, and joins them into one
 * element for a screen reader. Holding, the accessibility action and the key press all lead to the
 * same menu.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import type {MessageView} from '@/atproto/lexicon/chat'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {keyPress} from '@/platform/key-press'
import {MessageChatProvider, useMessageChat} from './context'
import {BUBBLE_STACK_GAP} from './look'
import {type Failed, MessageContextMenu} from './MessageContextMenu'
import {useSpoken} from './useSpoken'

interface Props {
  message: MessageView
  isFromSelf: boolean
  isPending?: boolean
  failed?: Failed
  onReply: () => void
  onForward: () => void
  children: ReactNode
}

/** The bubbles of one message at its author's side, with the menu that opens when they are held. */
export function ActionsWrapper({isFromSelf, children, ...menu}: Props) {
  const {t} = useLingui()
  // Read out here, where the conversation's provider is in reach, and provided again around the
  // bubbles, since their second drawing would otherwise find no chat.
  const chat = useMessageChat()
  const reading = useReading()
  const spoken = useSpoken()
  return (
    <MessageContextMenu {...menu}>
      {({control}) => (
        // The menu draws the bubbles a second time, far from this conversation.
        <MessageChatProvider value={chat}>
          <View
            accessible
            role="group"
            accessibilityLabel={spoken(menu.message)}
            accessibilityActions={[{name: 'activate', label: t`Open the message’s options`}]}
            onAccessibilityAction={() => control.open('full')}
            {...keyPress(() => control.open('full'))}
            style={[
              a.relative,
              a.max_w_full,
              {gap: BUBBLE_STACK_GAP},
              isFromSelf ? reading.alignEnd : reading.alignStart,
            ]}
          >
            {children}
          </View>
        </MessageChatProvider>
      )}
    </MessageContextMenu>
  )
}
