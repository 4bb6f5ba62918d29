import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {PageHead, PageHeadSpace} from '@/components/hub/PageHead'
import {Briefcase_Stroke2_Corner2_Rounded as Briefcase} from '@/components/icons/Briefcase'
import {BubbleQuestion_Stroke2_Corner0_Rounded as About} from '@/components/icons/BubbleQuestion'
import {DotGrid_Stroke2_Corner0_Rounded as DotGrid} from '@/components/icons/DotGrid'
import {EditBig_Stroke2_Corner0_Rounded as New} from '@/components/icons/EditBig'
import type {IconComponent} from '@/components/icons/template'
import {useIslandWhole} from '@/components/island/grow'
import {useIslandPress} from '@/components/island/press'
import {useRow} from '@/components/kit/row'
import * as Menu from '@/components/Menu'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {atoms as a, useTheme} from '@/components/theme'
import {AskVornThread} from '@/shell/assistant/island/AskVornThread'
import {chooseChat, useAskContext} from '@/state/assistant/ask/useAskContext'
import {switchRoom, useVornRoom} from '@/state/assistant/rooms/rooms'
import {shownChat} from '@/state/messages/inbox-island/chat'
import {islandStage} from '@/state/messages/inbox-island/stage'
import {useBackButton} from '@/state/shell/layers'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {clearAskWindowMinimize, setAskWindowMinimize} from '@/state/shell/spine/minimize'

/** A conversation that has no title yet bears its first words. */
export function useChatTitle(): string | undefined {
  const chat = shownChat.useValue()
  const {messages} = useVornRoom('ask')
  return chat?.title || messages.find(({role}) => role === 'user')?.text
}

export const makeSmall = () => shownChat.set(chat => chat && {...chat, isSmall: true})

function dropChat() {
  switchRoom('ask', {messages: [], conversation: null})
  chooseChat(null, null)
  shownChat.set(null)
}

/** The assistant's conversation, over the island's pages. */
export function AskWindow({footSpace}: {footSpace: number}) {
  const {t} = useLingui()
  const {ground} = SHEET_INKS[useTheme().name].plain
  const row = useRow()
  const {ctx} = useAskContext()
  const title = useChatTitle()
  // A conversation needs the whole island.
  const whole = useIslandWhole()
  const grow = useEffectEvent(() => whole?.expand())
  useEffect(() => grow(), [])
  // The circle in the corner, and Back, put it aside.
  useEffect(() => {
    setAskWindowMinimize(makeSmall)
    return () => clearAskWindowMinimize(makeSmall)
  }, [])
  useBackButton(makeSmall)
  return (
    <View testID="inboxAsk" style={[a.absolute, a.inset_0, {backgroundColor: ground}]}>
      <PageHeadSpace />
      <View style={a.flex_1}>
        <AskVornThread context={ctx} />
      </View>
      <View style={{height: footSpace}} />
      <PageHead
        title={title || t`Ask`}
        end={
          <View style={row}>
            <More />
            <HeadSeat icon={New} label={t`New conversation`} onPress={dropChat} />
          </View>
        }
      />
    </View>
  )
}

/** What can be done with the conversation. */
function More() {
  const {t} = useLingui()
  const {conversation} = useVornRoom('ask')
  return (
    <Menu.Root>
      <Menu.Trigger label={t`More`} hint={t`What you can do with this conversation`}>
        {({control}) => <HeadSeat icon={DotGrid} label={t`More`} onPress={control.open} />}
      </Menu.Trigger>
      <Menu.Outer>
        <Menu.Group>
          <Menu.Item label={t`Ask about a chat`} onPress={() => islandStage.set('about')}>
            <Menu.ItemText>{t`Ask about a chat`}</Menu.ItemText>
            <Menu.ItemIcon icon={About} />
          </Menu.Item>
          {conversation && (
            <Menu.Item
              testID="inboxKeepChat"
              label={t`Keep it with a project`}
              onPress={() => openSheetPage({name: 'projects', file: true})}
            >
              <Menu.ItemText>{t`Keep it with a project`}</Menu.ItemText>
              <Menu.ItemIcon icon={Briefcase} />
            </Menu.Item>
          )}
        </Menu.Group>
      </Menu.Outer>
    </Menu.Root>
  )
}

interface SeatProps {
  icon: IconComponent
  label: string
  onPress: () => void
}

function HeadSeat({icon: Icon, label, onPress}: SeatProps) {
  const {atoms} = useTheme()
  const press = useIslandPress()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      {...press(onPress)}
      style={({pressed}) => [styles.seat, pressed && {opacity: 0.6}]}
    >
      <Icon size="md" style={atoms.text} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  seat: {width: 40, height: 44, alignItems: 'center', justifyContent: 'center'},
})
