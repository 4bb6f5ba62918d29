import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import type {MessageView} from '@/atproto/lexicon/chat'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import * as Prompt from '@/components/Prompt'
import {H3} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'

interface EditProps {
  control: Dialog.DialogControl
  message?: MessageView
  onSave: (text: string) => void
}

/** Changes the words of a message that everybody has already. */
export function EditDialog({control, message, onSave}: EditProps) {
  return (
    <Dialog.Outer control={control}>
      <Dialog.Handle />
      {message && <EditForm key={message.id} message={message} onSave={onSave} />}
    </Dialog.Outer>
  )
}

function EditForm({message, onSave}: {message: MessageView; onSave: (text: string) => void}) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const [text, setText] = useState(message.text)
  const words = text.trim()
  const canSave = words !== '' && words !== message.text
  return (
    <Dialog.ScrollableInner label={t`Edit the message`}>
      <View style={a.gap_lg}>
        <H3>{t`Edit the message`}</H3>
        <TextField.Root>
          <TextField.Input
            autoFocus
            multiline
            testID="editMessageInput"
            label={t`Your message`}
            value={text}
            onChangeText={setText}
          />
        </TextField.Root>
        <Button
          label={t`Save`}
          color="primary"
          size="large"
          disabled={!canSave}
          onPress={() => close(() => onSave(words))}
        >
          <ButtonText>{t`Save`}</ButtonText>
        </Button>
      </View>
    </Dialog.ScrollableInner>
  )
}

interface DeleteProps {
  control: Dialog.DialogControl
  forEveryone: boolean
  onDelete: () => void
}

export function DeletePrompt({control, forEveryone, onDelete}: DeleteProps) {
  const {t} = useLingui()
  return (
    <Prompt.Basic
      control={control}
      title={forEveryone ? t`Delete it for everybody?` : t`Delete it for you?`}
      description={
        forEveryone
          ? t`Nobody will be able to read this message any more.`
          : t`The others will still see this message.`
      }
      confirmButtonCta={t`Delete`}
      confirmButtonColor="negative"
      onConfirm={onDelete}
    />
  )
}
