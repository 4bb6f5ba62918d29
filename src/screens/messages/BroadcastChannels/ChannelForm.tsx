import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {DialogForm, useSending} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import type {BroadcastChannelRecord} from '@/lib/messages/api/channels'
import {LONGEST_CHANNEL_NAME} from '@/lib/messages/limits'
import {useOpenState} from '@/state/kept-forms'
import {
  useSureCreateBroadcastChannelMutation,
  useUpdateBroadcastChannelMutation,
} from '@/state/messages/queries/channels'

interface Props {
  control: Dialog.DialogControl
  /** The one that is changed; none for a new one. */
  channel?: BroadcastChannelRecord
}

export const ChannelForm = ({control, channel}: Props) => (
  <EditSheet control={control} testID="channelForm">
    <Form channel={channel} />
  </EditSheet>
)

function Form({channel}: Pick<Props, 'channel'>) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const create = useSureCreateBroadcastChannelMutation()
  const update = useUpdateBroadcastChannelMutation()
  const {isBusy, error, send} = useSending()
  const [name, setName] = useOpenState(`channel ${channel?.id ?? ''}: name`, channel?.name ?? '')
  const [description, setDescription] = useOpenState(
    `channel ${channel?.id ?? ''}: description`,
    channel?.description ?? '',
  )
  const [isMissing, setMissing] = useState(false)
  useEditUnsaved(
    name !== (channel?.name ?? '') || description !== (channel?.description ?? ''),
    true,
    isBusy,
  )
  const save = () => {
    const input = {name: name.trim(), description: description.trim()}
    if (!input.name) return setMissing(true)
    send(
      () =>
        channel ? update.mutateAsync({channelId: channel.id, ...input}) : create.mutateAsync(input),
      () => {
        const told = channel ? t`The channel was changed` : t`The channel is ready`
        close(() => Toast.show(told, {type: 'success'}))
      },
    )
  }
  return (
    <DialogForm
      title={channel ? t`Edit the channel` : t`New channel`}
      note={channel ? undefined : t`You write, and everybody who joins reads.`}
      error={error}
      label={channel ? t`Save` : t`Create`}
      isBusy={isBusy}
      onSend={save}
    >
      <Field
        testID="channelName"
        autoFocus
        label={t`Name`}
        placeholder={null}
        value={name}
        maxLength={LONGEST_CHANNEL_NAME}
        error={isMissing ? t`Give it a name.` : undefined}
        editable={!isBusy}
        onChangeText={text => {
          setName(text)
          setMissing(false)
        }}
      />
      <Field
        testID="channelText"
        optional
        multiline
        label={t({message: 'What it is about', context: 'A channel'})}
        placeholder={null}
        value={description}
        editable={!isBusy}
        onChangeText={setDescription}
      />
    </DialogForm>
  )
}
