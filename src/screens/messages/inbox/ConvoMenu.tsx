import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {memo} from 'react'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {Archive_Stroke2_Corner0_Rounded as Archive} from '@/components/icons/Archive'
import {Bubble_Stroke2_Corner2_Rounded as Bubble} from '@/components/icons/Bubble'
import {DotGrid_Stroke2_Corner0_Rounded as Dots} from '@/components/icons/DotGrid'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Search} from '@/components/icons/MagnifyingGlass'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {
  Pin_Stroke2_Corner0_Rounded as Pin,
  Pin_Filled_Corner0_Rounded as Pinned,
} from '@/components/icons/Pin'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Unmute} from '@/components/icons/SpeakerVolumeFull'
import type {IconComponent} from '@/components/icons/template'
import {Unarchive_Stroke2_Corner0_Rounded as Unarchive} from '@/components/icons/Unarchive'
import * as Menu from '@/components/Menu'
import {BlockPrompt} from '@/components/moderation/BlockPrompt'
import * as Prompt from '@/components/Prompt'
import {makeProfileLink} from '@/lib/links/makers'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {useChatOperations} from '@/state/messages/useChatOperations'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {useOther} from '../conversation/useOther'
import {ReportConversationPrompt} from '../reports/ReportConversationPrompt'
import {LeaveConvoPrompt} from '../requests/LeaveConvoPrompt'
import {LeaveIcon} from '../requests/LeaveIcon'
import type {LateMenu} from './late-menu'

interface ConvoMenuProps {
  menu: LateMenu
  convo?: ConvoView
  own?: MirvakConversation
  /** The other one's, where there are two. */
  profile?: AnyProfileView
  /** "conversation" on the conversation's own page. */
  currentScreen?: string
  /** Turns the head of the open conversation into a search field. */
  onSearch?: () => void
  hideTrigger?: boolean
}

/** All that can be done with a conversation as a whole. */
export const ConvoMenu = memo(function ConvoMenu({hideTrigger = false, ...rest}: ConvoMenuProps) {
  const {t} = useLingui()
  const {menu} = rest
  return (
    <>
      {!hideTrigger && (
        <Button
          testID="convoMenu"
          label={t`What to do with this chat`}
          size="small"
          shape="round"
          variant="ghost"
          color="secondary"
          hitSlop={8}
          style={{backgroundColor: 'transparent'}}
          onPress={menu.open}
        >
          <ButtonIcon icon={Dots} size="md" />
        </Button>
      )}
      {menu.isNeeded && <MenuContent {...rest} />}
    </>
  )
})

function MenuContent({
  menu,
  convo,
  own,
  profile,
  currentScreen = 'list',
  onSearch,
}: Omit<ConvoMenuProps, 'hideTrigger'>) {
  const {t} = useLingui()
  const navigation = useNavigation<ScreenNavigation>()
  const leaving = Prompt.usePromptControl()
  const reporting = Prompt.usePromptControl()
  const blocking = Prompt.usePromptControl()
  const {isMuted, mute, markRead, change} = useChatOperations({convo, own})
  const isGroup = own?.type === 'group'
  const {profile: other} = useOther(isGroup ? undefined : profile)
  const isBlocked = !!other?.viewer?.blocking
  const isUnread = !!(convo?.unreadCount || own?.unreadCount) && currentScreen !== 'conversation'
  return (
    <>
      <Menu.Root control={menu.control}>
        <Menu.Outer>
          <Menu.Group>
            {isUnread && entry(Bubble, t`Mark as read`, markRead)}
            {own && onSearch && entry(Search, t`Search`, onSearch)}
            {own &&
              entry(own.isPinned ? Pinned : Pin, own.isPinned ? t`Unpin` : t`Pin`, () =>
                change({isPinned: !own.isPinned}),
              )}
            {own &&
              entry(
                own.isArchived ? Unarchive : Archive,
                own.isArchived ? t`Take out of the archive` : t`Archive`,
                () => change({isArchived: !own.isArchived}),
              )}
            {entry(isMuted ? Unmute : Mute, isMuted ? t`Unmute` : t`Mute`, () => mute(!isMuted))}
            {profile &&
              !isGroup &&
              entry(Person, t`Open the profile`, undefined, makeProfileLink(profile))}
            {isGroup &&
              entry(Person, t`Group details`, () =>
                navigation.push('GroupDetails', {conversation: own.id}),
              )}
          </Menu.Group>
          <Menu.Group>
            {/* What a list has done can be undone there alone. */}
            {other &&
              !other.viewer?.blockingByList &&
              entry(
                isBlocked ? Person : PersonX,
                isBlocked ? t`Unblock account` : t`Block account`,
                blocking.open,
              )}
            {entry(Flag, t`Report`, reporting.open)}
            {entry(LeaveIcon, isGroup ? t`Leave the group` : t`Delete the chat`, leaving.open)}
          </Menu.Group>
        </Menu.Outer>
      </Menu.Root>
      <LeaveConvoPrompt control={leaving} convo={convo} own={own} currentScreen={currentScreen} />
      <ReportConversationPrompt control={reporting} conversation={own} />
      {other && <BlockPrompt control={blocking} profile={other} />}
    </>
  )
}

/** No view of its own: a group of the menu draws nothing but items. */
const entry = (icon: IconComponent, label: string, onPress?: () => void, href?: string) => (
  <Menu.Item label={label} onPress={onPress} href={href}>
    <Menu.ItemText>{label}</Menu.ItemText>
    <Menu.ItemIcon icon={icon} />
  </Menu.Item>
)
