/*
 * Draws the form for a payout method: a pair of pills to choose the method, then the fields that
 * belong to the choice. It holds no state; values come in through form, and edits go out through
 * onChange for the owner to merge.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Field} from '@/components/studio-kit/Field'
import {PillButton} from '@/components/studio-kit/pills'
import {atoms as a} from '@/components/theme'
import type {MethodForm, MethodName} from '@/lib/money/diamond-payout'

interface Props {
  form: MethodForm
  /**
   * Receives just the fields that changed, so the owner must merge them into the form and not
   * replace it. Typing an IBAN sends {iban}, and switching the method sends {paymentMethod}; an
   * e-mail address typed earlier survives both when the owner merges.
   */
  onChange: (more: Partial<MethodForm>) => void
  /** What is missing, under the fields. */
  error?: string
}

/** The choice between PayPal and a bank account, and what has to be known of each. */
export function MethodFields({form, onChange, error}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  // Built while rendering because a label needs the current translation. The method values are the
  // ones compared with form.paymentMethod below, so a new method needs an entry here and its own
  // block of fields.
  const methods: {method: MethodName; label: string}[] = [
    {method: 'paypal', label: 'PayPal'},
    {method: 'bank_transfer', label: t`Bank transfer`},
  ]
  // The error sits under the last field of the chosen method: the e-mail address for PayPal, the
  // bank for a transfer. With neither method chosen there are no fields, and no error is shown.
  return (
    <View style={a.gap_lg}>
      <View role="radiogroup" accessibilityLabel={t`Payout method`} style={[row, a.gap_sm]}>
        {methods.map(({method, label}) => (
          <PillButton
            key={method}
            role="radio"
            label={label}
            selected={form.paymentMethod === method}
            onPress={() => onChange({paymentMethod: method})}
          />
        ))}
      </View>
      {form.paymentMethod === 'paypal' && (
        <Field
          label={t`E-mail address of your PayPal account`}
          value={form.email}
          onChangeText={email => onChange({email})}
          keyboardType="email-address"
          autoComplete="email"
          error={error}
        />
      )}
      {form.paymentMethod === 'bank_transfer' && (
        <>
          <Field
            label={t`Account holder`}
            value={form.accountHolderName}
            onChangeText={accountHolderName => onChange({accountHolderName})}
            autoComplete="name"
            autoCapitalize="words"
          />
          <Field
            label="IBAN"
            value={form.iban}
            onChangeText={iban => onChange({iban})}
            autoCapitalize="characters"
            autoCorrect={false}
          />
          <Field
            label={t`Bank`}
            value={form.bankName}
            onChangeText={bankName => onChange({bankName})}
            autoCapitalize="words"
            error={error}
          />
        </>
      )}
    </View>
  )
}
