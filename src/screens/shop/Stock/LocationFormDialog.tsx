import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {SHEET, SheetEditor, SheetSwitchRow} from '@/components/MirvakSheet'
import {CountryField} from '@/components/orders/address-form/CountryField'
import {useSending} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {InventoryLocation} from '@/lib/shop/api/inventory'
import {LONGEST_LOCATION_NAME} from '@/lib/shop/limits'
import {useOpenForm} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  useInventoryLocationsQuery,
  useSureCreateInventoryLocationMutation,
  useUpdateInventoryLocationMutation,
} from '@/state/shop/queries/inventory'
import {draftOf, locationChanges, locationInput} from './location-form'

interface Props {
  /** The place that is changed; none for a new one. */
  saved?: InventoryLocation
  onDone: () => void
}

/** Writes one place, a new one or one that is there. */
export function LocationFormDialog({saved, onDone}: Props) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const create = useSureCreateInventoryLocationMutation()
  const update = useUpdateInventoryLocationMutation()
  const {isBusy, error, send} = useSending()
  const [isNameless, setNameless] = useState(false)
  // One place is always the default: another one takes the mark.
  const {data: places} = useInventoryLocationsQuery()
  const isOnly = !places?.length
  const {
    form: draft,
    isChanged,
    change: write,
  } = useOpenForm(`stock place ${saved?.id ?? ''}`, () => draftOf(saved ?? {isDefault: isOnly}))

  const save = () => {
    const input = locationInput(draft)
    if (!input.name) {
      setNameless(true)
      return Toast.show(t`Give the place a name.`, {type: 'error'})
    }
    playHaptic('Light')
    send(async () => {
      if (saved) await update.mutateAsync({locationId: saved.id, ...locationChanges(draft, saved)})
      else await create.mutateAsync(input)
      Toast.show(saved ? t`The place is saved` : t`The place is added`, {type: 'success'})
    }, onDone)
  }

  const field = (name: Exclude<keyof typeof draft, 'isDefault' | 'country'>, label: string) => ({
    testID: `location-${name}`,
    label,
    value: draft[name],
    onChangeText: (text: string) => write({[name]: text}),
  })
  return (
    <SheetEditor
      waits
      title={saved ? t`Change the place` : t`New place`}
      dirty={isChanged}
      saving={isBusy}
      error={error}
      onSave={save}
      testID="saveLocation"
    >
      <View style={[a.gap_lg, {paddingHorizontal: SHEET.SIDE, paddingBottom: 8}]}>
        <Field
          {...field('name', t`Name, such as Shop or Cellar`)}
          maxLength={LONGEST_LOCATION_NAME}
          error={isNameless && !draft.name.trim() ? t`Give the place a name.` : undefined}
        />
        <Field
          {...field('address', t`Street and number (optional)`)}
          autoComplete="street-address"
        />
        <Field {...field('postalCode', t`Postal code (optional)`)} />
        <Field {...field('city', t`City (optional)`)} />
        <Field {...field('state', t`Region (optional)`)} />
        <CountryField value={draft.country} onChange={country => write({country})} />
      </View>
      {!saved?.isDefault && !isOnly && (
        <SheetSwitchRow
          label={t`Use this place by default`}
          value={draft.isDefault}
          onChange={isDefault => write({isDefault})}
        />
      )}
    </SheetEditor>
  )
}
