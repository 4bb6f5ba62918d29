/*
 * Draws the text fields of a payout form and keeps no state: the values come in through the form,
 * and an edit goes out through onChange as an object with a single key. The chosen method decides
 * which fields are marked optional and whether the three bank fields are drawn.
 */
import {useLingui} from '@lingui/react/macro'
import type {ComponentProps} from 'react'
import {Field} from '@/components/studio-kit/Field'
import {neededFields, type PayoutForm, takesBankDetails} from '@/lib/money/payout-countries/details'

interface Props {
  form: PayoutForm
  onChange: (more: Partial<PayoutForm>) => void
}

type Name = Exclude<keyof PayoutForm, 'methodPreference'>

const CODE = {autoCapitalize: 'characters', autoCorrect: false} as const

/** What has to be known to send money the chosen way, and what helps. */
export function DetailFields({form, onChange}: Props) {
  const {t} = useLingui()
  const needed = neededFields(form.methodPreference)
  // The extras are spread first, so they can't replace the label, value or handler set after them.
  // The key is needed because the bank fields are rendered as an array.
  const field = (
    name: Name,
    label: string,
    more: Omit<ComponentProps<typeof Field>, 'label'> = {},
  ) => (
    <Field
      key={name}
      {...more}
      label={label}
      testID={`payout-${name}`}
      optional={!needed.includes(name)}
      value={form[name]}
      onChangeText={text => onChange({[name]: text})}
    />
  )
  // Hiding the bank fields doesn't clear them: what was typed stays in the form.
  return (
    <>
      {field('beneficiaryName', t`Who receives it`, {
        autoCapitalize: 'words',
        autoComplete: 'name',
        helper: t`The name as it appears on the account or the identity card`,
      })}
      {takesBankDetails(form.methodPreference) && [
        field('bankName', t`Bank`, {autoCapitalize: 'words'}),
        field('accountNumber', t`Account number or IBAN`, CODE),
        field('swiftCode', t`SWIFT code`, CODE),
      ]}
      {field('phoneNumber', t`Phone number`, {keyboardType: 'phone-pad', autoComplete: 'tel'})}
      {field('beneficiaryAddress', t`Address`, {autoComplete: 'street-address'})}
      {field('notes', t`Anything we should know`, {
        multiline: true,
        style: {minHeight: 88},
      })}
    </>
  )
}
