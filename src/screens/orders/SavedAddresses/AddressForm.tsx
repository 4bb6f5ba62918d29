import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {attempt} from '@/base/attempt'
import {createOnce} from '@/base/once'
import {useIsHere} from '@/base/useIsHere'
import {Alert} from '@/components/Alert/Alert'
import {Trash_Stroke2_Corner2_Rounded as Trash} from '@/components/icons/Trash'
import {SHEET, SheetEditor, SheetRow, SheetSwitchRow} from '@/components/MirvakSheet'
import {
  AddressFields,
  type AddressFieldsInstance,
} from '@/components/orders/address-form/AddressFields'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {atoms as a, useStatusColors} from '@/components/theme'
import {
  type AddressErrors,
  addressProblems,
  changesOf,
  refusedFields,
  shippingAddressOf,
  without,
} from '@/lib/orders/address'
import {LONGEST_PLACE_NAME} from '@/lib/places/limits'
import {
  useSureCreateAddressMutation,
  useSureDeleteAddressMutation,
  useUpdateAddressMutation,
} from '@/state/orders/queries/addresses'
import {sent, type Writing, write, writing} from './writing'

interface Props {
  /** There is none yet, so this one becomes the default by itself. */
  isFirst: boolean
  onDone: () => void
}

/** Writes one address of the buyer's, a new one or one that is saved. */
export function AddressForm(props: Props) {
  // The form is emptied for whoever comes to the phone, before its sheet hears of them.
  const form = writing.useValue()
  return form && <Form {...props} form={form} />
}

function Form({form, isFirst, onDone}: Props & {form: Writing}) {
  const {t} = useLingui()
  const {danger} = useStatusColors()
  const {draft, saved} = form
  const [errors, setErrors] = useState<AddressErrors>({})
  const [isSaving, setSaving] = useState(false)
  const [once] = useState(() => createOnce((act: () => Promise<void>) => act()))
  const fields = useRef<AddressFieldsInstance>(null)
  const isHere = useIsHere()
  const create = useSureCreateAddressMutation()
  const update = useUpdateAddressMutation()
  const remove = useSureDeleteAddressMutation()

  const changes = saved && changesOf(saved, draft)
  const isDirty = changes
    ? Object.keys(changes).length > 0
    : Object.entries(draft).some(([field, value]) => field !== 'country' && value)

  const show = (wrong: AddressErrors) => {
    setErrors(wrong)
    fields.current?.focusFirst(wrong)
  }

  const save = async () => {
    const problems = Object.entries(addressProblems(draft))
    if (problems.length) {
      return show(Object.fromEntries(problems.map(([field, words]) => [field, t(words)])))
    }
    setSaving(true)
    await attempt(
      async () => {
        const label = draft.label.trim()
        const isDefault = draft.isDefault || isFirst
        const answer = saved
          ? await update.mutateAsync({id: saved.id, ...changes})
          : await create.mutateAsync({
              ...shippingAddressOf(draft),
              ...(label && {label}),
              isDefault,
            })
        if (sent(form, answer)) onDone()
      },
      error => {
        const refused = refusedFields(error)
        if (isHere() && Object.keys(refused).length) show(refused)
        else Toast.showError(error)
      },
    )
    setSaving(false)
  }

  const askToDelete = (id: string) =>
    Alert.alert(t`Delete this address?`, t`Orders that are on their way still go there.`, [
      {text: t`Keep it`, style: 'cancel'},
      {
        text: t`Delete`,
        style: 'destructive',
        onPress: () =>
          void once(() =>
            remove.mutateAsync(id).then(
              () => {
                Toast.show(t`Address deleted`)
                if (writing.get()?.saved?.id === id) onDone()
              },
              error => Toast.showError(error),
            ),
          ),
      },
    ])

  return (
    <SheetEditor
      waits
      title={saved ? t`Change the address` : t`New address`}
      dirty={isDirty}
      // A new one is still there when the form is opened again.
      unsaved={isDirty && !!saved}
      saving={isSaving}
      onSave={() => void once(save)}
      testID="saveAddress"
    >
      <View style={[a.gap_lg, {paddingHorizontal: SHEET.SIDE, paddingBottom: 8}]}>
        <AddressFields
          ref={fields}
          value={draft}
          errors={errors}
          onChange={typed => {
            write(typed)
            setErrors(before => without(before, Object.keys(typed)))
          }}
        />
        <Field
          testID="address-label"
          label={t`What you call it, such as Home (optional)`}
          value={draft.label}
          onChangeText={label => write({label})}
          maxLength={LONGEST_PLACE_NAME}
          returnKeyType="done"
        />
      </View>
      {!isFirst && !saved?.isDefault && (
        <SheetSwitchRow
          label={t`Send orders here by default`}
          value={draft.isDefault}
          onChange={isDefault => write({isDefault})}
        />
      )}
      {saved && (
        <SheetRow
          testID="deleteAddress"
          icon={Trash}
          tint={danger}
          label={t`Delete this address`}
          chevron={false}
          disabled={remove.isPending}
          onPress={() => askToDelete(saved.id)}
        />
      )}
    </SheetEditor>
  )
}
