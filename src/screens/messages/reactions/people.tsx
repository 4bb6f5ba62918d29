import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {Text as PlatformText, View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ReactionGroup} from '@/lib/messages/reaction-groups'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {isDeletedAccount} from '@/lib/strings/handles'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import type {Member} from '../message/context'

const FACE = 40
const DID_START = 16

interface RowProps {
  userDid: string
  displayName?: string
  handle?: string
}

export function ReactionUserRow({userDid, displayName, handle}: RowProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const {data: profile} = useProfileQuery({did: userDid})
  const known = profile?.handle || handle
  const isGone = known !== undefined && isDeletedAccount({handle: known})
  const named = profile?.displayName || displayName || handle || userDid.slice(0, DID_START)
  const name = isGone ? t`Deleted account` : named
  return (
    <View style={[reading.row, a.align_center, a.gap_md, a.py_sm]}>
      <UserAvatar avatar={profile?.avatar} name={name} size={FACE} />
      <View style={[a.flex_1, reading.alignStart]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {sanitizeDisplayName(name)}
        </Text>
        {known && !isGone && (
          <Text
            numberOfLines={1}
            style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
          >{`@${known}`}</Text>
        )}
      </View>
    </View>
  )
}

interface DialogProps {
  reaction: ReactionGroup | undefined
  control: Dialog.DialogControl
  onClose?: () => void
}

/** Who reacted with one emoji. */
export function ReactionUserListDialog({reaction, control, onClose}: DialogProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const emoji = reaction?.emoji
  return (
    <Dialog.Outer control={control} onClose={onClose} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      {reaction && (
        <Dialog.ScrollableInner label={t`Who reacted with ${emoji}`}>
          <View style={[reading.row, a.align_center, a.gap_sm, a.pb_md]}>
            <PlatformText style={[atoms.text, {fontSize: 28}]}>{reaction.emoji}</PlatformText>
            <Text style={[a.text_xl, a.font_bold, a.tabular]}>{reaction.count}</Text>
          </View>
          {reaction.senders.map(({did, displayName, handle}, index) => (
            <View key={did} style={index > 0 && [a.border_t, atoms.border_contrast_low]}>
              <ReactionUserRow userDid={did} displayName={displayName} handle={handle} />
            </View>
          ))}
        </Dialog.ScrollableInner>
      )}
    </Dialog.Outer>
  )
}

interface ModalProps {
  reaction: ReactionGroup
  convoMembers: readonly Member[]
  visible: boolean
  onClose: () => void
}

/** The same, for whoever holds it open by a value. */
export function ReactionUserListModal({reaction, convoMembers, visible, onClose}: ModalProps) {
  const control = Dialog.useDialogControl({loadsLater: true})
  useEffect(() => {
    if (visible) control.open()
    else control.close()
  }, [visible, control])
  const senders = reaction.senders.map(
    sender => convoMembers.find(({did}) => did === sender.did) ?? sender,
  )
  return (
    <ReactionUserListDialog reaction={{...reaction, senders}} control={control} onClose={onClose} />
  )
}
