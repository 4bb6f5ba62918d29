import {useLingui} from '@lingui/react/macro'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {Menu_Stroke2_Corner0_Rounded as Menu} from '@/components/icons/Menu'
import * as Layout from '@/components/Layout'
import type {Lent} from '@/components/studio/tabbed-hub/lent'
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
  const {top} = desk
  return (
    <Layout.Header.Outer noBottomBorder>
      {top?.kind === 'chat' ? (
        <ChatHead
          onOpenHistory={() => desk.openDrawer('chat-history')}
          onNew={() => {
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
          <MenuButton onPress={() => desk.openDrawer('studio-menu')} />
          <AskField onSearch={desk.openSpotlight} onAsk={onAsk} />
        </>
      )}
    </Layout.Header.Outer>
  )
}

function MenuButton({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  return (
    <Layout.Header.Slot>
      <Button
        testID="deskMenu"
        label={t`Open menu`}
        size="small"
        variant="ghost"
        color="secondary"
        shape="round"
        onPress={onPress}
      >
        <ButtonIcon icon={Menu} size="lg" />
      </Button>
    </Layout.Header.Slot>
  )
}
