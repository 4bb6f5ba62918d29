/*
 * Supplies the header of a conversation: history, title, a new conversation and close. Title and
 * message count are read from the studioChat store, while what the buttons do is handed in. The
 * pieces are exported singly as well as put together in ChatHead.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {EditBig_Stroke2_Corner0_Rounded as Compose} from '@/components/icons/EditBig'
import {TimesLarge_Stroke2_Corner0_Rounded as Times} from '@/components/icons/TimesLarge'
import * as Layout from '@/components/Layout'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {HeadButton} from '@/screens/assistant/ask/frame'
import {studioChat} from '@/state/studio/chat/chat'

interface ButtonProps {
  onPress: () => void
}

export function VornChatHistoryButton({onPress}: ButtonProps) {
  const {t} = useLingui()
  return <HeadButton icon={Clock} label={t`Conversations`} onPress={onPress} />
}

export function VornChatTitle() {
  const {t} = useLingui()
  // An empty title falls back to the studio's name, so the header is never blank.
  const title = studioChat.store.useValue(chat => chat.title)
  return (
    <View style={a.flex_1}>
      <Text
        accessibilityRole="header"
        numberOfLines={1}
        style={[a.text_md, a.font_semi_bold, a.text_center]}
      >
        {title || t`Studio`}
      </Text>
    </View>
  )
}

export function VornChatClose({onPress}: ButtonProps) {
  const {t} = useLingui()
  return <HeadButton icon={Times} label={t`Close`} onPress={onPress} />
}

interface Props {
  onOpenHistory: () => void
  onNew: () => void
  onClose: () => void
}

/** The header's pieces while the conversation shows. */
export function ChatHead({onOpenHistory, onNew, onClose}: Props) {
  const {t} = useLingui()
  // Once there are messages, a second button stands after the title. The empty slot after the
  // history button then answers it, so that both sides have two places and the title stays in the
  // middle; before that it is one on each side.
  const isBegun = studioChat.store.useValue(({msgs}) => msgs.length > 0)
  return (
    <>
      <VornChatHistoryButton onPress={onOpenHistory} />
      {isBegun && <Layout.Header.Slot />}
      <VornChatTitle />
      {isBegun && <HeadButton icon={Compose} label={t`New conversation`} onPress={onNew} />}
      <VornChatClose onPress={onClose} />
    </>
  )
}
