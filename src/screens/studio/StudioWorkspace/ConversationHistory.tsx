import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ArrowLeft_Stroke2_Corner0_Rounded as Back} from '@/components/icons/ArrowLeft'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {VornChatSummary} from '@/lib/assistant/api/conversations'
import {textOf} from '@/lib/errors/texts'
import {RecentDrawer} from '@/screens/assistant/ask/recent/RecentDrawer'
import {useSetVornPendingConversation} from '@/state/assistant/ask/page'
import {dropFromHistory} from '@/state/assistant/conversations/history'
import {useSetDrawerMode} from '@/state/shell/drawer/mode'
import {useSetDrawerOpen} from '@/state/shell/drawer/open'
import {studioChat} from '@/state/studio/chat/chat'

/** The kept conversations, in the drawer beside the studio. */
export function ConversationHistory() {
  const {t} = useLingui()
  const setOpen = useSetDrawerOpen()
  const setMode = useSetDrawerMode()
  const setPending = useSetVornPendingConversation()
  const currentId = studioChat.store.useValue(({conversation}) => conversation)
  const drop = async (chat: VornChatSummary) => {
    if (chat.id === currentId) studioChat.startChat()
    try {
      await dropFromHistory(chat)
    } catch (error) {
      Toast.showError(error, textOf(error, t`The conversation could not be deleted.`))
    }
  }
  return (
    <RecentDrawer
      currentId={currentId}
      onChat={chat => {
        setOpen(false)
        if (chat.id !== currentId) setPending(chat)
      }}
      onDrop={chat => void drop(chat)}
      foot={
        <View style={[a.px_lg, a.py_md]}>
          <Button
            label={t`Menu`}
            color="secondary"
            shape="round"
            size="large"
            onPress={() => setMode('studio-menu')}
          >
            <ButtonIcon icon={Back} />
            <ButtonText>{t`Menu`}</ButtonText>
          </Button>
        </View>
      }
    />
  )
}
