import {useLingui} from '@lingui/react/macro'
import {type Ref, useImperativeHandle, useRef} from 'react'
import {type TextInputInstance, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {Field} from '@/components/studio-kit/Field'
import type {InputProps} from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import type {AddressDraft, AddressErrors, AddressField} from '@/lib/orders/address'
import {postalDigits} from '@/lib/orders/address'
import {CountryField} from './CountryField'

export interface AddressFieldsInstance {
  /** Puts the cursor into the first field that has an error. */
  focusFirst: (errors: AddressErrors<unknown>) => void
}

interface Props {
  ref?: Ref<AddressFieldsInstance>
  value: AddressDraft
  /** Gets what changed. */
  onChange: (change: Partial<AddressDraft>) => void
  errors?: AddressErrors
  /** Only who it is, and how to reach them. */
  isContact?: boolean
}

type Typed = Exclude<AddressField, 'country'>

/** The order in which the keyboard goes through them. */
const ORDER: Typed[] = ['name', 'phone', 'line1', 'line2', 'city', 'postalCode', 'state']
const CONTACT: Typed[] = ['name', 'phone']

/** Where something is sent to. Pages and sheets draw it inside their own margins. */
export function AddressFields({ref, value, onChange, errors = {}, isContact = false}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const room = useRoomForWords()
  const inputs = useRef<{[Field in Typed]?: TextInputInstance | null}>({})
  const order = isContact ? CONTACT : ORDER

  useImperativeHandle(ref, () => ({
    focusFirst: wrong => inputs.current[order.find(field => wrong[field])!]?.focus(),
  }))

  const field = (name: Typed, label: string, typing: Partial<InputProps>) => {
    const next = order[order.indexOf(name) + 1]
    return (
      <Field
        autoCorrect={false}
        {...typing}
        testID={`address-${name}`}
        label={label}
        value={value[name]}
        onChangeText={text => onChange({[name]: text})}
        error={errors[name]}
        inputRef={input => {
          inputs.current[name] = input
        }}
        returnKeyType={next ? 'next' : 'done'}
        submitBehavior={next ? 'submit' : 'blurAndSubmit'}
        onSubmitEditing={() => inputs.current[next]?.focus()}
      />
    )
  }

  const contact = (
    <>
      {field('name', t`Name`, {autoComplete: 'name', autoCapitalize: 'words'})}
      {field('phone', t`Phone`, {
        autoComplete: 'tel',
        keyboardType: 'phone-pad',
      })}
    </>
  )
  if (isContact) return <View style={a.gap_lg}>{contact}</View>
  return (
    <View style={a.gap_lg}>
      {contact}
      {field('line1', t`Street and number`, {autoComplete: 'address-line1'})}
      {field('line2', t`Floor, door, landmark (optional)`, {autoComplete: 'address-line2'})}
      <View style={[row, a.gap_sm, room?.row]}>
        <View style={[{flex: 3}, room?.words]}>
          {field('city', t`City`, {
            autoComplete: 'postal-address-locality',
            autoCapitalize: 'words',
          })}
        </View>
        <View style={[{flex: 2}, room?.words]}>
          {field('postalCode', t`Postal code`, {
            autoComplete: 'postal-code',
            autoCapitalize: 'characters',
            keyboardType: postalDigits(value.country) ? 'number-pad' : 'default',
          })}
        </View>
      </View>
      {field('state', t`Region (optional)`, {
        autoComplete: 'postal-address-region',
        autoCapitalize: 'words',
      })}
      <CountryField
        value={value.country.toUpperCase()}
        onChange={country => onChange({country})}
        error={errors.country}
      />
    </View>
  )
}
