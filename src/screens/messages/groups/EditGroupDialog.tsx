import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {useSending} from '@/components/shop/seller-list/DialogForm'
import {H3} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {LONGEST_GROUP_DESCRIPTION, LONGEST_GROUP_NAME} from '@/lib/messages/limits'
import {useOpenState} from '@/state/kept-forms'

interface About {
  name?: string
  description?: string
}

interface Props {
  control: Dialog.DialogControl
  group: Pick<MirvakConversation, 'id' | 'name' | 'description'>
  /** Gets what has changed alone: the members read of each change. */
  onSave: (change: About) => Promise<unknown>
}

/** What a group is called, and what it is for. */
export const EditGroupDialog = ({control, ...rest}: Props) => (
  <EditSheet fits control={control}>
    <Form {...rest} />
  </EditSheet>
)

function Form({group, onSave}: Omit<Props, 'control'>) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const {isBusy, error, send} = useSending()
  const before = {name: group.name ?? '', description: group.description ?? ''}
  const [name, setName] = useOpenState(`group ${group.id}: name`, before.name)
  const [description, setDescription] = useOpenState(
    `group ${group.id}: description`,
    before.description,
  )
  const change: About = {
    ...(name.trim() !== before.name && {name: name.trim()}),
    ...(description.trim() !== before.description && {description: description.trim()}),
  }
  const isChanged = Object.keys(change).length > 0
  const canSave = !!name.trim() && isChanged
  useEditUnsaved(isChanged, true, isBusy)
  return (
    <Dialog.ScrollableInner label={t`About the group`}>
      <View style={a.gap_lg}>
        <H3>{t`About the group`}</H3>
        <View>
          <TextField.LabelText>{t`Name`}</TextField.LabelText>
          <TextField.Root>
            <TextField.Input
              testID="groupNameInput"
              label={t`Name`}
              value={name}
              onChangeText={setName}
              maxLength={LONGEST_GROUP_NAME}
            />
          </TextField.Root>
        </View>
        <View>
          <TextField.LabelText>{t`Description`}</TextField.LabelText>
          <TextField.Root>
            <TextField.Input
              multiline
              label={t`Description`}
              placeholder={t`What is it about?`}
              value={description}
              onChangeText={setDescription}
              maxLength={LONGEST_GROUP_DESCRIPTION}
            />
          </TextField.Root>
        </View>
        {/* A change whose answer was lost shows by itself: then nothing is left to save. */}
        <FormError error={canSave ? error : undefined} />
        <SendButton
          label={t`Save`}
          isBusy={isBusy}
          disabled={!canSave}
          onPress={() => send(() => onSave(change), close)}
        />
      </View>
    </Dialog.ScrollableInner>
  )
}
