import {useLingui} from '@lingui/react/macro'
import type {ReactNode, Ref} from 'react'
import {Pressable, View} from 'react-native'
import * as Toggle from '@/components/forms/Toggle'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {RADIUS} from '@/components/kit/tokens'
import {LoadError} from '@/components/List/LoadError'
import {
  AddressFields,
  type AddressFieldsInstance,
} from '@/components/orders/address-form/AddressFields'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AddressErrors} from '@/lib/orders/address'
import {addressLine} from '@/lib/strings/text'
import type {SavedAddress} from '@/lib/trade/api/types'
import type {Delivery} from '@/state/orders/checkout/delivery'

interface Props {
  ref?: Ref<AddressFieldsInstance>
  delivery: Delivery
  errors: AddressErrors
  /** Between the chips and the edges of the page. */
  side: number
  /** Gets the fields that were changed. */
  onChange: (fields: string[]) => void
}

/** Where it goes: a saved address by one tap, or the fields of a new one. For what is fetched, who comes for it. */
export function DeliveryAddress({ref, delivery, errors, side, onChange}: Props) {
  const {t} = useLingui()
  const {isLoading, details, addresses, retry, saved, address, saves} = delivery
  // A saved address that was refused is mended right here.
  const isOpen = !saved || Object.values(errors).some(Boolean)
  if (isLoading) {
    return (
      <View style={{paddingHorizontal: side}}>
        <LoadingPlaceholder width={CHIP.width} height={62} style={{borderRadius: RADIUS.surface}} />
      </View>
    )
  }
  const missing = retry && (
    <LoadError
      variant="row"
      sentence={t`Your saved addresses could not be loaded.`}
      onRetry={retry}
      style={{paddingLeft: side, paddingRight: side}}
    />
  )
  const fields = (
    <AddressFields
      ref={ref}
      isContact={details === 'contact'}
      value={address}
      errors={errors}
      onChange={change => {
        delivery.change(change)
        onChange(Object.keys(change))
      }}
    />
  )
  if (details === 'contact') {
    return (
      <>
        {missing}
        <View style={{paddingHorizontal: side}}>{fields}</View>
      </>
    )
  }
  return (
    <View style={a.gap_md}>
      {missing}
      {addresses.length > 0 && (
        <DraggableScrollView
          current={saved ? addresses.indexOf(saved) : addresses.length}
          contentContainerStyle={{paddingHorizontal: side, gap: 8}}
        >
          {addresses.map(one => (
            <AddressChip
              key={one.id}
              address={one}
              isInUse={one.id === saved?.id}
              onPress={() => {
                delivery.pick(one)
                onChange(Object.keys(errors))
              }}
            />
          ))}
          <Chip
            label={t`Another address`}
            hint={t`Opens the fields of a new address`}
            isInUse={!saved}
            onPress={delivery.typeNew}
          >
            <ChipText isInUse={!saved} text={t`Another address`} />
          </Chip>
        </DraggableScrollView>
      )}
      {isOpen && (
        <View style={[a.gap_md, {paddingHorizontal: side}]}>
          {fields}
          {!saved && !missing && (
            <Toggle.Item
              name="saveAddress"
              type="switch"
              label={t`Save this address`}
              value={saves}
              onChange={delivery.setSaves}
              style={a.justify_between}
            >
              <Toggle.LabelText>{t`Save this address`}</Toggle.LabelText>
              <Toggle.Switch />
            </Toggle.Item>
          )}
        </View>
      )}
    </View>
  )
}

const CHIP = {width: 200}

function AddressChip({
  address: {name, line1, city},
  isInUse,
  onPress,
}: {
  address: SavedAddress
  isInUse: boolean
  onPress: () => void
}) {
  const {listed} = useReading()
  const {t} = useLingui()
  return (
    <Chip
      label={listed([name, city])}
      hint={t`Sends the order to ${line1}`}
      isInUse={isInUse}
      onPress={onPress}
    >
      <ChipText isInUse={isInUse} text={name} />
      <ChipText isInUse={isInUse} text={addressLine([line1, city])} isQuiet />
    </Chip>
  )
}

interface ChipProps {
  label: string
  hint: string
  isInUse: boolean
  onPress: () => void
  children: ReactNode
}

function Chip({label, hint, isInUse, onPress, children}: ChipProps) {
  const {atoms} = useTheme()
  const {alignStart} = useReading()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      aria-selected={isInUse}
      onPress={onPress}
      style={({pressed}) => [
        a.flex_1,
        a.justify_center,
        a.px_lg,
        a.py_md,
        alignStart,
        {minWidth: CHIP.width, maxWidth: 280, minHeight: 62, borderRadius: RADIUS.surface},
        isInUse ? {backgroundColor: atoms.text.color} : atoms.bg_contrast_25,
        pressed && {opacity: 0.75},
      ]}
    >
      {children}
    </Pressable>
  )
}

interface ChipTextProps {
  text: string
  isInUse: boolean
  isQuiet?: boolean
}

function ChipText({text, isInUse, isQuiet = false}: ChipTextProps) {
  const {atoms} = useTheme()
  return (
    <Text
      numberOfLines={useRoomForWords() ? 2 : 1}
      style={[
        isQuiet ? a.text_sm : [a.text_md, a.font_bold],
        a.leading_snug,
        isInUse && {color: atoms.bg.backgroundColor},
        !isInUse && isQuiet && atoms.text_contrast_medium,
      ]}
    >
      {text}
    </Text>
  )
}
