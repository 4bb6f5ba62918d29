/*
 * Connects the list of kept conversations to the running talk, the history and the navigation.
 * Whether the panel is open is read from the composer's state, and each way out of it goes through
 * `setAskDrawer`. `RecentDrawer` only reports what was chosen; loading and deleting happen here.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused, useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {SidePanel} from '@/components/layer/SidePanel'
import {Portal} from '@/components/Portal/Portal'
import {Row} from '@/components/studio-kit/Row'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {VornChatSummary} from '@/lib/assistant/api/conversations'
import {textOf} from '@/lib/errors/texts'
import {setAskDrawer, useAskComposer} from '@/state/assistant/ask/composer'
import {dropFromHistory} from '@/state/assistant/conversations/history'
import type {Talk} from '@/state/assistant/talk/talk'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {RecentDrawer} from './RecentDrawer'

/** The kept conversations, beside the one on screen. */
export function AskRecent({talk, currentId}: {talk: Talk; currentId: string | null}) {
  const {t} = useLingui()
  const navigation = useNavigation<ScreenNavigation>()
  const {drawer} = useAskComposer()
  // The portal draws outside this screen, so the panel has to be closed by hand when another
  // screen comes to the front.
  const isFocused = useIsFocused()
  const close = () => setAskDrawer(false)
  const drop = async (chat: VornChatSummary) => {
    // The talk leaves the conversation before the deletion is awaited, so nobody goes on writing
    // in it meanwhile. If the deletion fails, the new chat stays.
    if (chat.id === currentId) talk.startChat()
    try {
      await dropFromHistory(chat)
    } catch (error) {
      // The error ends here as a toast, which is why the caller can start `drop` with `void`.
      const text = textOf(error, t`The conversation could not be deleted.`)
      Toast.showError(error, text)
    }
  }
  return (
    <Portal>
      <SidePanel
        isOpen={drawer && isFocused}
        onClose={close}
        closeLabel={t`Close the conversations`}
        testID="askRecent"
      >
        <RecentDrawer
          currentId={currentId}
          onChat={({id, title}) => {
            // Closes in either case; choosing the conversation already on screen does no more than
            // that.
            close()
            if (id !== currentId) void talk.loadChat(id, title)
          }}
          onDrop={chat => void drop(chat)}
          foot={
            <View style={a.px_lg}>
              <Row
                title={t`What it did and knows`}
                chevron
                onPress={() => {
                  // The open state outlives the change of screen, so without this the panel would
                  // be open again on return.
                  close()
                  navigation.navigate('VornActivity')
                }}
              />
            </View>
          }
        />
      </SidePanel>
    </Portal>
  )
}
