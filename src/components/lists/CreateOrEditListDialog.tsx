/*
 * Shows the sheet in which a list is made or changed, with its picture, name and description. The
 * fields are compared with the values the sheet opened with, and that decides whether there is
 * anything to save and what counts as unsaved. Saving an existing list first reads its stored
 * record, so that untouched fields are sent as they stand there, then runs the mutation, shows a
 * toast and closes the sheet. The caller hears of the address only after the closing.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import type {List, ListPurpose, ListView} from '@/atproto/lexicon/graph'
import {useOnce} from '@/base/useOnce'
import * as Dialog from '@/components/Dialog'
import {EditBody, EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {PictureField} from '@/components/edit-sheet/PictureField'
import {ErrorMessage} from '@/components/feeds/errors/ErrorMessage'
import {LimitedField} from '@/components/forms/LimitedField'
import {useAnnounced} from '@/components/kit/announced'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {isTooLong} from '@/lib/strings/limits'
import type {ImageFile} from '@/platform/photos'
import {useOpenState} from '@/state/kept-forms'
import {countedDescription, editableDescription, writeDescription} from '@/state/lists/describe'
import {useListCreateMutation, useListMetadataMutation} from '@/state/lists/queries/mutations'
import {useReadOwnRecord} from '@/state/queries/own-record'
import {useAgent} from '@/state/session'
import {useTellFailure} from '@/state/shell/tell-failure'
import {CURATE_LIST, MOD_LIST} from './ListCard'

interface FormProps {
  /** The list that is changed; without one, a new one is made. */
  list?: ListView
  /** What a new list is for. */
  purpose?: ListPurpose
  /** Gets the address of the list, once the sheet has closed. */
  onSave?: (uri: string) => void
}

export const CreateOrEditListDialog = ({
  control,
  ...form
}: FormProps & {control: Dialog.DialogControl}) => (
  <EditSheet control={control} testID="createOrEditListDialog">
    <DialogInner {...form} />
  </EditSheet>
)

/**
 * Both measures have to hold: graphemes are the characters a reader sees, and one emoji can take
 * many bytes.
 */
const NAME = {graphemes: 64, bytes: 640}
const DESCRIPTION = {graphemes: 300, bytes: 3000}

function DialogInner({list, purpose = CURATE_LIST, onSave}: FormProps) {
  const {t} = useLingui()
  const agent = useAgent()
  const {close} = Dialog.useDialogContext()
  const {mutateAsync: create} = useListCreateMutation()
  const {mutateAsync: edit} = useListMetadataMutation()
  const {isBusy, once} = useOnce()
  // Taken once, on the first render. If the `list` prop is refreshed while the sheet is open, the
  // baseline stays, and the comparisons below still tell what the user changed.
  const [before] = useState(() => ({
    name: list?.name ?? '',
    description: list ? editableDescription(list) : '',
  }))
  // The key holds the list's address, or the purpose for a new list, so the texts of two lists, or
  // of a new list and a new moderation list, don't share one.
  const [name, setName] = useOpenState(`list ${list?.uri ?? purpose}: name`, before.name)
  const [description, setDescription] = useOpenState(
    `list ${list?.uri ?? purpose}: description`,
    before.description,
  )
  // Has three meanings: undefined is untouched, null takes the stored picture away, and a file
  // replaces it. Code that tests it for truth alone would mix up the first two.
  const [avatar, setAvatar] = useState<ImageFile | null>()
  const [error, setError] = useState('')
  const {isHere, fail} = useTellFailure(setError)
  const readOwn = useReadOwnRecord()

  const isDescribed = description !== before.description
  const isDirty = name !== before.name || isDescribed || avatar !== undefined
  useEditUnsaved(isDirty, avatar === undefined, isBusy)
  // The limit is checked on this form of the text, not on what was typed. The field below gets the
  // same one, so both judge alike.
  const counted = countedDescription(description)
  // The name is measured trimmed, as it is saved: 60 letters followed by 10 spaces pass the limit
  // of 64.
  const fits = !isTooLong(name.trim(), NAME) && !isTooLong(counted, DESCRIPTION)
  // The purpose of an existing list wins over the prop, which only speaks for new ones.
  const isModeration = (list?.purpose ?? purpose) === MOD_LIST

  const save = async () => {
    setError('')
    try {
      // What was not touched stays as it is stored by now: another phone may have changed it.
      const stored = list && (await readOwn<List>(list.uri))
      // An untouched description keeps its stored text together with its facets, which belong to
      // that exact text. A new list has no stored record, so its description is written here even
      // when it is empty.
      const {description: text, descriptionFacets} =
        stored && !isDescribed ? stored : await writeDescription(description, agent)
      // If the sheet opened with the name Birds and the record says Owls by now, a save that only
      // changes the description sends Owls. A name that was edited goes out trimmed.
      const fields = {
        name: (name === before.name && stored?.name) || name.trim(),
        description: text,
        descriptionFacets,
        avatar,
      }
      const {uri} = list
        ? await edit({...fields, uri: list.uri})
        : await create({...fields, purpose})
      Toast.show(list ? t`The list was changed` : t`The list was made`, {type: 'success'})
      // If the sheet has gone in the meantime, the toast still tells of the success, but `onSave`
      // isn't called.
      if (isHere()) close(() => onSave?.(uri))
    } catch (failure) {
      // The sheet stays open with its fields as they are, so the user can press save again.
      fail(failure)
    }
  }
  useAnnounced(error)
  // Untouched shows the stored picture. After a removal `avatar` is null, so this is undefined and
  // the field has no picture; a picked file shows from its own path.
  const picture = avatar === undefined ? list?.avatar : avatar?.path
  // A new list can be saved as soon as it has a fitting name, while an existing one also needs a
  // change.
  return (
    <EditBody
      title={list ? t`Edit list` : isModeration ? t`New moderation list` : t`New list`}
      canSave={name.trim() !== '' && fits && (isDirty || !list)}
      isSaving={isBusy}
      onSave={() => once(save)}
    >
      {!!error && (
        <View accessibilityRole="alert">
          <ErrorMessage message={error} isPart style={[a.px_0, a.py_0]} />
        </View>
      )}
      <PictureField
        testID="listAvatar"
        label={t`The list’s picture`}
        hasPicture={!!picture}
        crop={{shape: 'rectangle'}}
        // Whoever takes away what was not saved yet has changed nothing.
        onChange={picked => setAvatar(picked ?? (list?.avatar ? null : undefined))}
        style={a.self_center}
      >
        <UserAvatar type="list" size={88} avatar={picture} />
      </PictureField>
      <LimitedField
        testID="editNameInput"
        label={t`Name`}
        limit={NAME}
        value={name}
        editable={!isBusy}
        onChangeText={setName}
      />
      <LimitedField
        testID="editDescriptionInput"
        multiline
        label={t`Description`}
        limit={DESCRIPTION}
        value={description}
        counted={counted}
        editable={!isBusy}
        onChangeText={setDescription}
      />
    </EditBody>
  )
}
