import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import * as Dialog from '@/components/Dialog'
import {DialogForm, useSending} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {getSellerCollections} from '@/lib/shop/api/store'
import {LONGEST_COLLECTION_NAME} from '@/lib/shop/limits'
import type {Collection} from '@/lib/trade/api/types'
import {useSession} from '@/state/session'
import {
  useCreateCollectionMutation,
  useSellerCollectionsQuery,
  useUpdateCollectionMutation,
} from '@/state/shop/queries/collections'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {useSureChange} from '@/state/trade/queries/sure'

interface Props {
  control: Dialog.DialogControl
  /** The one that gets another name; none for a new one. */
  collection?: Collection
}

export const CollectionFormSheet = ({control, collection}: Props) => (
  <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}}>
    <Dialog.Handle />
    <Form control={control} collection={collection} />
  </Dialog.Outer>
)

function Form({control, collection}: Props) {
  const {t} = useLingui()
  const did = useSession().currentAccount?.did ?? ''
  // As they were when the form opened: a new one was made by it, though its answer was lost.
  const {data} = useSellerCollectionsQuery(did)
  const [before] = useState(data)
  const create = useCreateCollectionMutation()
  const update = useUpdateCollectionMutation()
  const surely = useSureChange([COMMERCE_QUERY_KEYS.sellerCollections])
  const {isBusy, error, send} = useSending()
  const [typed, setTyped] = useState(collection?.name ?? '')
  const [isMissing, setMissing] = useState(false)
  const save = () => {
    const name = typed.trim()
    if (!name) return setMissing(true)
    send(async () => {
      if (collection) await update.mutateAsync({id: collection.id, name})
      else {
        const isMade = (one: Collection) =>
          one.name === name && !!before && !before.some(({id}) => id === one.id)
        await surely(
          () => create.mutateAsync({name}),
          async () => (await getSellerCollections(did)).some(isMade),
        )
      }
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
