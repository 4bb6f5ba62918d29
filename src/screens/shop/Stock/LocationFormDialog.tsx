import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {SHEET, SheetEditor, SheetSwitchRow} from '@/components/MirvakSheet'
import {CountryField} from '@/components/orders/address-form/CountryField'
import {Field} from '@/components/orders/address-form/Field'
import {useSending} from '@/components/shop/seller-list/DialogForm'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {getInventoryLocations, type InventoryLocation} from '@/lib/shop/api/inventory'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  useCreateInventoryLocationMutation,
  useInventoryLocationsQuery,
  useUpdateInventoryLocationMutation,
} from '@/state/shop/queries/inventory'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {useSureChange} from '@/state/trade/queries/sure'
import {draftOf, locationChanges, locationInput, write, writing} from './location-form'

/** Writes one place, a new one or one that is there. */
export function LocationFormDialog({onDone}: {onDone: () => void}) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const {draft, saved} = writing.useValue()!
  const create = useCreateInventoryLocationMutation()
  const update = useUpdateInventoryLocationMutation()
  const surely = useSureChange([COMMERCE_QUERY_KEYS.inventoryLocations])
  const {isBusy, error, send} = useSending()
  const [isNameless, setNameless] = useState(false)
  // One place is always the default: another one takes the mark.
  const {data: places} = useInventoryLocationsQuery()
  const isOnly = !places?.length
  // As they were when the form opened: a new one was made by it, though its answer was lost.
  const [others] = useState(places)
  const before = draftOf(saved ?? {isDefault: isOnly})
  const isDirty = Object.entries(draft).some(
    ([field, value]) => value !== before[field as keyof typeof before],
  )

  const save = () => {
    const input = locationInput(draft)
    if (!input.name) {
      setNameless(true)
      return Toast.show(t`Give the place a name.`, {type: 'error'})
    }
    playHaptic('Light')
    send(async () => {
      if (saved) await update.mutateAsync({locationId: saved.id, ...locationChanges(draft, saved)})
      else {
        const isMade = ({id, name}: InventoryLocation) =>
          name === input.name && !!others && !others.some(one => one.id === id)
        await surely(
          () => create.mutateAsync(input),
          async () => (await getInventoryLocations()).some(isMade),
        )
      }
      Toast.show(saved ? t`The place is saved` : t`The place is added`, {type: 'success'})
    }, onDone)
  }

  const field = (name: Exclude<keyof typeof draft, 'isDefault' | 'country'>, label: string) => ({
    testID: `location-${name}`,
    label,
    value: draft[name],
    onChange: (text: string) => write({[name]: text}),
  })
  return (
    <SheetEditor
      title={saved ? t`Change the place` : t`New place`}
      dirty={isDirty}
      saving={isBusy}
      error={error}
      onSave={save}
      testID="saveLocation"
    >
      <View style={[a.gap_sm, {paddingHorizontal: SHEET.SIDE, paddingBottom: 8}]}>
        <Field
          {...field('name', t`Name, such as Shop or Cellar`)}
          maxLength={80}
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
