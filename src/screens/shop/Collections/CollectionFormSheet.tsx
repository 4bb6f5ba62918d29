import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import type * as Dialog from '@/components/Dialog'
import {EditSheet, useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {DialogForm, useSending} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {LONGEST_COLLECTION_NAME} from '@/lib/shop/limits'
import type {Collection} from '@/lib/trade/api/types'
import {useOpenState} from '@/state/kept-forms'
import {useSession} from '@/state/session'
import {
  useSureCreateCollectionMutation,
  useUpdateCollectionMutation,
} from '@/state/shop/queries/collections'

interface Props {
  control: Dialog.DialogControl
  /** The one that gets another name; none for a new one. */
  collection?: Collection
}

export const CollectionFormSheet = ({control, collection}: Props) => (
  <EditSheet fits control={control}>
    <Form control={control} collection={collection} />
  </EditSheet>
)

function Form({control, collection}: Props) {
  const {t} = useLingui()
  const create = useSureCreateCollectionMutation(useSession().currentAccount?.did ?? '')
  const update = useUpdateCollectionMutation()
  const {isBusy, error, send} = useSending()
  const [typed, setTyped] = useOpenState(
    `collection ${collection?.id ?? ''}`,
    collection?.name ?? '',
  )
  const [isMissing, setMissing] = useState(false)
  useEditUnsaved(typed.trim() !== (collection?.name ?? ''), true, isBusy)
  const save = () => {
    const name = typed.trim()
    if (!name) return setMissing(true)
    send(async () => {
      if (collection) await update.mutateAsync({id: collection.id, name})
      else await create.mutateAsync({name})
      Toast.show(collection ? t`The collection is renamed` : t`The collection is ready`, {
        type: 'success',
      })
    }, control.close)
  }
  return (
    <DialogForm
      title={collection ? t`Rename the collection` : t`New collection`}
      error={error}
      label={collection ? t`Save` : t`Create`}
      isBusy={isBusy}
      onSend={save}
    >
      <Field
        testID="collectionName"
        autoFocus
        label={t`Name`}
        placeholder={t`For the table, Gifts, Winter`}
        value={typed}
        maxLength={LONGEST_COLLECTION_NAME}
        error={isMissing ? t`Give it a name.` : undefined}
        editable={!isBusy}
        returnKeyType="done"
        onSubmitEditing={save}
        onChangeText={text => {
          setTyped(text)
          setMissing(false)
        }}
      />
    </DialogForm>
  )
}
