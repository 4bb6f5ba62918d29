import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {ChoiceChips} from '@/components/controls/ChoiceChips'
import {useEditUnsaved} from '@/components/edit-sheet/EditSheet'
import {DialogForm, useSending} from '@/components/shop/seller-list/DialogForm'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {InventoryLocation, StockLevel} from '@/lib/shop/api/inventory'
import {LONGEST_STOCK_REASON} from '@/lib/shop/limits'
import {computeAvailable, heldOf, readChange, readCount} from '@/lib/shop/stock'
import {useOpenState} from '@/state/kept-forms'
import {useHaptics} from '@/state/preferences/useHaptics'
import {
  useSetInventoryLevelMutation,
  useSureAdjustInventoryMutation,
  useSureTransferInventoryMutation,
} from '@/state/shop/queries/inventory'

interface Props {
  level: StockLevel
  productId: string
  /** Where it lies, in words. */
  place: string
  onClose: () => void
}

const placeOf = (productId: string, {locationId, variantId}: StockLevel) => ({
  productId,
  ...(variantId && {variantId}),
  locationId,
})

/** More came in, or some are gone. */
export function AdjustStockDialog({level, productId, place, onClose}: Props) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const {mutateAsync} = useSureAdjustInventoryMutation()
  const {isBusy, error, send} = useSending()
  const about = `stock of ${productId} ${level.variantId ?? ''} ${level.locationId}`
  const [typed, setTyped] = useOpenState(about, '')
  const [reason, setReason] = useOpenState(`${about}: why`, '')
  const [isMissing, setMissing] = useState(false)
  useEditUnsaved(!!(typed.trim() || reason.trim()), true, isBusy)
  const change = readChange(typed)
  const num = Math.abs(change ?? 0)
  const missing = t`Enter how many came in or are gone.`

  const save = () => {
    if (!change) {
      setMissing(true)
      return Toast.show(missing, {type: 'error'})
    }
    playHaptic('Light')
    const why = reason.trim()
    send(async () => {
      await mutateAsync({
        ...placeOf(productId, level),
        quantityDelta: change,
        ...(why && {reason: why}),
        seen: heldOf(level),
      })
      Toast.show(
        change > 0
          ? t`${plural(num, {one: '# piece added', other: '# pieces added'})}`
          : t`${plural(num, {one: '# piece taken out', other: '# pieces taken out'})}`,
        {type: 'success'},
      )
    }, onClose)
  }

  const helper = !change
    ? t`A number such as 12 adds, -4 takes out.`
    : change > 0
      ? t`Adds ${num}`
      : t`Takes out ${num}`
  return (
    <DialogForm
      title={t`Add or take out`}
      note={place}
      error={error}
      label={t`Save`}
      isBusy={isBusy}
      onSend={save}
    >
      <View style={a.gap_lg}>
        <Field
          testID="stockChange"
          autoFocus
          label={t`How many`}
          value={typed}
          keyboardType="numeric"
          helper={helper}
          error={isMissing ? missing : undefined}
          editable={!isBusy}
          onChangeText={text => {
            setTyped(text)
            setMissing(false)
          }}
        />
        <Field
          testID="stockReason"
          label={t`Why`}
          optional
          placeholder={t`New delivery, broken, counted again`}
          value={reason}
          maxLength={LONGEST_STOCK_REASON}
          editable={!isBusy}
          returnKeyType="done"
          onChangeText={setReason}
        />
      </View>
    </DialogForm>
  )
}

/** Somebody has counted them. */
export function SetStockDialog({level, productId, place, onClose}: Props) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const {mutateAsync} = useSetInventoryLevelMutation()
  const {isBusy, error, send} = useSending()
  const counted = String(heldOf(level) ?? '')
  const [typed, setTyped] = useState(counted)
  const [isWrong, setWrong] = useState(false)
  useEditUnsaved(typed !== counted, false, isBusy)

  const save = () => {
    const onHand = readCount(typed)
    if (onHand === undefined) return setWrong(true)
    playHaptic('Light')
    send(async () => {
      await mutateAsync({...placeOf(productId, level), onHand})
      Toast.show(t`The stock is saved`, {type: 'success'})
    }, onClose)
  }

  return (
    <DialogForm
      title={t`Set the stock`}
      note={place}
      error={error}
      label={t`Save`}
      isBusy={isBusy}
      onSend={save}
    >
      <Field
        testID="stockCount"
        autoFocus
        selectTextOnFocus
        label={t`How many are there`}
        value={typed}
        keyboardType="number-pad"
        error={isWrong ? t`Enter a whole number, 0 or more.` : undefined}
        editable={!isBusy}
        onChangeText={text => {
          setTyped(text)
          setWrong(false)
        }}
      />
    </DialogForm>
  )
}

interface TransferProps extends Props {
  /** Where they can go. */
  others: readonly InventoryLocation[]
}

/** Some go to another place. */
export function TransferDialog({level, productId, place, others, onClose}: TransferProps) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const {mutateAsync} = useSureTransferInventoryMutation()
  const {isBusy, error, send} = useSending()
  const [toLocationId, setTo] = useState(others[0]?.id)
  const [typed, setTyped] = useState('')
  const [isWrong, setWrong] = useState(false)
  useEditUnsaved(!!typed, false, isBusy)
  const free = Math.max(0, computeAvailable(level))
  const to = others.find(({id}) => id === toLocationId)?.name

  const save = () => {
    const quantity = readCount(typed)
    if (!quantity || quantity > free || !toLocationId) return setWrong(true)
    playHaptic('Light')
    const {locationId: fromLocationId, ...product} = placeOf(productId, level)
    send(async () => {
      await mutateAsync({...product, fromLocationId, toLocationId, quantity, seen: heldOf(level)})
      Toast.show(t`${plural(quantity, {one: '# piece moved', other: '# pieces moved'})}`, {
        type: 'success',
      })
    }, onClose)
  }

  return (
    <DialogForm
      title={t`Move to another place`}
      note={others.length === 1 ? t`${place} to ${to}` : place}
      error={error}
      label={t({message: 'Move', context: 'Stock'})}
      isBusy={isBusy}
      onSend={save}
    >
      {others.length > 1 && (
        <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
          <ChoiceChips
            size="medium"
            accessibilityLabel={t`Where to`}
            choices={others.map(({id: key, name}) => ({key, name}))}
            chosen={toLocationId ?? ''}
            onChoose={setTo}
          />
        </View>
      )}
      <Field
        testID="stockMoved"
        autoFocus
        label={t`How many`}
        value={typed}
        keyboardType="number-pad"
        helper={t`${plural(free, {one: '# is free to move', other: '# are free to move'})}`}
        error={isWrong ? t`Enter a whole number from 1 to ${free}.` : undefined}
        editable={!isBusy}
        onChangeText={text => {
          setTyped(text)
          setWrong(false)
        }}
      />
    </DialogForm>
  )
}
