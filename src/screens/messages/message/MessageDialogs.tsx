/*
 * Holds the sheet that edits a message and the prompt that asks before deleting one. Neither
 * changes anything itself: both call back to whoever drew them, and the edit form waits for the
 * answer to know whether it may close.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {MessageView} from '@/atproto/lexicon/chat'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {SendButton} from '@/components/forms/buttons'
import * as Prompt from '@/components/Prompt'
import {H3} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import {useOpenState} from '@/state/kept-forms'

interface EditProps {
  control: Dialog.DialogControl
  /**
   * Undefined until a message has been chosen; the sheet is then empty.
   */
  message?: MessageView
  /** Tells whether the message was changed. */
  onSave: (text: string) => Promise<boolean>
}

/** Changes the words of a message that everybody has already. */
export function EditDialog({control, message, onSave}: EditProps) {
  // The key gives each message a form of its own: another id mounts a new one, and no state of the
  // last form is carried over.
  return (
    <EditSheet fits control={control}>
      {message && <EditForm key={message.id} message={message} onSave={onSave} />}
    </EditSheet>
  )
}

interface FormProps extends Pick<EditProps, 'onSave'> {
  message: MessageView
}

function EditForm({message, onSave}: FormProps) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  // Begins with the message's present text. The id is part of the name, so that the words typed
  // for one message are not taken for those of another.
  const [text, setText] = useOpenState(`message ${message.id}`, message.text)
  const words = text.trim()
  // Both sides are trimmed, so a space added at the end counts as no change: "Hello " against
  // "Hello" leaves Save disabled. Empty words disable it too.
  const isChanged = words !== message.text.trim()
  const {isBusy, once} = useOnce()
  useEditUnsaved(isChanged, true, isBusy)
  const isHere = useIsHere()
  // What could not be saved stays here for another try.
  const save = async () => {
    // The trimmed words are sent, not the raw field. On false the sheet stays open with the text
    // in it.
    const isSaved = await onSave(words)
    // The form may have gone while the request ran; close() is called only if it is still here.
    if (isSaved && isHere()) close()
  }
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
            editable={!isBusy}
            onChangeText={setText}
          />
        </TextField.Root>
        <SendButton
          label={t`Save`}
          isBusy={isBusy}
          disabled={!words || !isChanged}
          onPress={() => once(save)}
        />
      </View>
    </Dialog.ScrollableInner>
  )
}

interface DeleteProps {
  control: Dialog.DialogControl
  forEveryone: boolean
  onDelete: () => void
}

/**
 * The flag chooses only the words. How far the deletion reaches is up to onDelete, so the caller
 * must use the same value there.
 */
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
