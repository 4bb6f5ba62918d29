/*
 * Draws one member of a group as a pressable row: picture, name, handle, an admin mark, and at the
 * end a loader or a menu button. The row decides nothing about rights: the caller grants the menu
 * by passing onMenu and says through isBusy when a change is running. A press on the row itself
 * follows the link to the member's profile.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {DotGrid_Stroke2_Corner0_Rounded as Dots} from '@/components/icons/DotGrid'
import {useReading} from '@/components/kit/reading'
import {useLink} from '@/components/Link/useLink'
import {Loader} from '@/components/Loader/Loader'
import {PreviewableUserAvatar} from '@/components/people/UserAvatar/PreviewableUserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {makeProfileLink} from '@/lib/links/makers'
import type {ChatMember} from '@/lib/messages/api/types'
import {displayHandle, isDeletedAccount} from '@/lib/strings/handles'
import {groundPress} from '@/platform/presses'
import {useChatName} from '@/state/messages/chat-name'

interface Props {
  member: ChatMember
  isMe: boolean
  /** Something is being changed about this member. */
  isBusy: boolean
  /** For whoever may change it. */
  onMenu?: () => void
}

/** A member of a group. */
export function MemberRow({member, isMe, isBusy, onMenu}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const handle = displayHandle(member.handle)
  // The hook gives back a function that names a member, called here at once. On the user's own row
  // the text says You instead.
  const name = useChatName()(member)
  // Used for its onPress alone; the row draws its own text, so the link gets none to display.
  const link = useLink({to: makeProfileLink(member), displayText: ''})
  // isBusy is asked before onMenu, so the menu button is gone while a change runs and cannot start
  // another. onPress comes after the spread of groundPress, so the link's handler holds even if
  // the spread should bring one.
  return (
    <Pressable
      testID={`member-${member.handle}`}
      {...groundPress}
      onPress={link.onPress}
      style={({pressed}) => [
        reading.row,
        a.align_center,
        a.gap_md,
        a.px_md,
        {minHeight: 60, opacity: pressed ? 0.7 : 1},
      ]}
    >
      <PreviewableUserAvatar profile={member} size={40} disableHoverCard />
      <View style={[a.flex_1, {minWidth: 0}]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {isMe ? t`You` : name}
        </Text>
        {!isDeletedAccount(member) && (
          <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {handle}
          </Text>
        )}
      </View>
      {member.role === 'admin' && (
        <Text style={[a.text_xs, a.font_medium, atoms.text_contrast_medium]}>{t`Admin`}</Text>
      )}
      {isBusy ? (
        <View style={[a.align_center, {width: 33}]}>
          <Loader size="md" />
        </View>
      ) : (
        onMenu && (
          <Button
            label={t`What to do with ${name}`}
            size="small"
            shape="round"
            variant="ghost"
            color="secondary"
            hitSlop={8}
            style={a.bg_transparent}
            onPress={onMenu}
          >
            <ButtonIcon icon={Dots} size="md" />
          </Button>
        )
      )}
    </Pressable>
  )
}
