import {Plural, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {PersonGroup_Stroke2_Corner2_Rounded as GroupIcon} from '@/components/icons/PersonGroup'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {useMirvakTypingUsers} from '@/state/messages/own/provider'
import {openSearch} from '@/state/messages/search'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {ConvoMenu} from '../inbox/ConvoMenu'
import {useLateMenu} from '../inbox/late-menu'
import {useTint} from '../inbox/tint'
import {TypingIndicator} from '../typing/TypingIndicator'
import {FACE, HeadFrame} from './HeadFrame'

interface Props {
  groupConvo: MirvakConversation
}

/** The group that one talks in, and who of it is typing. */
export function GroupChatHead({groupConvo}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const menu = useLateMenu()
  const {id, name} = groupConvo
  return (
    <HeadFrame
      label={t`Group details`}
      state={name}
      onPress={() => navigation.push('GroupDetails', {conversation: id})}
      menu={
        <ConvoMenu
          menu={menu}
          own={groupConvo}
          currentScreen="conversation"
          onSearch={() => openSearch(id)}
        />
      }
    >
      <About groupConvo={groupConvo} />
    </HeadFrame>
  )
}

/** The same on a page with a bar. */
export const GroupMessagesListHeader = ({groupConvo}: Props) => (
  <Layout.Header.Outer noBottomBorder>
    <Layout.Header.BackButton />
    <About groupConvo={groupConvo} />
  </Layout.Header.Outer>
)

function About({groupConvo: {name, avatarUrl, members}}: Props) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const reading = useReading()
  const typing = useMirvakTypingUsers()
  const names = typing.map(did => {
    const member = members.find(one => one.did === did)
    return sanitizeDisplayName(member?.displayName) || member?.handle || t`Somebody`
  })
  return (
    <View
      style={[
        reading.row,
        a.flex_1,
        a.align_center,
        {gap: 10, minHeight: Layout.HEADER_SLOT_SIZE, minWidth: 0},
      ]}
    >
      <GroupAvatarSmall avatar={avatarUrl} />
      <View style={[a.flex_1, reading.alignStart, {minWidth: 0}]}>
        <Text
          emoji
          numberOfLines={1}
          accessibilityRole="header"
          style={[a.text_lg, a.font_semi_bold, a.leading_snug]}
        >
          {name || t`Group`}
        </Text>
        {names.length ? (
          <View style={{minHeight: 18, justifyContent: 'center'}}>
            <TypingIndicator typingUserNames={names} />
          </View>
        ) : (
          <Text numberOfLines={1} style={[a.text_xs, text_contrast_medium]}>
            <Plural value={members.length} one="# member" other="# members" />
          </Text>
        )}
      </View>
    </View>
  )
}

/** A group's picture, or the sign of a group. */
export function GroupAvatarSmall({avatar, size = FACE}: {avatar?: string | null; size?: number}) {
  const {atoms} = useTheme()
  const tint = useTint('strong')
  if (avatar) return <UserAvatar avatar={avatar} size={size} />
  return (
    <View
      style={[
        tint,
        a.align_center,
        a.justify_center,
        {width: size, height: size, borderRadius: size / 2},
      ]}
    >
      <GroupIcon width={size * 0.5} fill={atoms.text_contrast_medium.color} />
    </View>
  )
}
