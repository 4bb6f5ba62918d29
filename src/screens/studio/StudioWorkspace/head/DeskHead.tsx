/*
 * Chooses the header from what lies on top of the desk: the conversation's, a pane's, or, with
 * neither in front, the menu button beside the search field. A pane's page may lend its own title
 * and way back, and these win over the room's title and over closing the pane. The desk does the
 * opening and closing, so nothing is kept here.
 */
import {useLingui} from '@lingui/react/macro'
import * as Layout from '@/components/Layout'
import {DrawerBurger} from '@/components/Layout/DrawerBurger'
import type {Lent} from '@/components/studio/tabbed-hub/lent'
import {useTheme} from '@/components/theme'
import {studioChat} from '@/state/studio/chat/chat'
import type {Desk} from '../desk/useDesk'
import {titleOf} from '../pane/rooms'
import {AskField} from './AskField'
import {ChatHead} from './chat'
import {PaneHead} from './PaneHead'

interface Props {
  desk: Desk
  /** What the page in front has put on the header. */
  lent?: Lent
  onAsk: (question: string) => void
  onNewChat: () => void
}

/** The workspace's one header, which is of whatever lies in front. */
export function DeskHead({desk, lent, onAsk, onNewChat}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {top} = desk
  return (
    <Layout.Header.Outer noBottomBorder>
      {top?.kind === 'chat' ? (
        <ChatHead
          onOpenHistory={() => desk.openDrawer('chat-history')}
          onNew={() => {
            // The store begins its new chat before the owner is told, so onNewChat runs after
            // startChat has been called.
            studioChat.startChat()
            onNewChat()
          }}
          onClose={desk.closeChat}
        />
      ) : top?.kind === 'pane' ? (
        <PaneHead
          title={lent?.title ?? t(titleOf(top.pane.room))}
          isFromCard={top.pane.source === 'card'}
          isInside={!!lent?.back}
          onBack={lent?.back ?? (() => desk.closePane(true))}
        />
      ) : (
        <>
          <Layout.Header.Slot>
            <DrawerBurger
              testID="deskMenu"
              label={t`Open menu`}
              hint={t`Shows all pages of the studio`}
              color={atoms.text.color}
              onPress={() => desk.openDrawer('studio-menu')}
            />
          </Layout.Header.Slot>
          <AskField onSearch={desk.openSpotlight} onAsk={onAsk} />
        </>
      )}
    </Layout.Header.Outer>
  )
}
