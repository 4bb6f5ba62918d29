import {useLingui} from '@lingui/react/macro'
import {Field} from '@/components/studio-kit/Field'
import {writePrice} from '@/lib/currency/currency'
import {sanitizeAmount, wholeAmount} from '@/lib/money/amount'

interface Props {
  label: string
  value: string
  onChange: (text: string) => void
  currency: string
  /** All that can be asked for; a button fills it in. */
  max: number
  maxLabel: string
  /** Empty while nothing is wrong. */
  error: string
  /** What stands below while no amount is typed that can be had. */
  hint: string
}

/** An amount of money that is typed, up to what there is. */
export function AmountField({label, value, onChange, currency, max, maxLabel, error, hint}: Props) {
  const {t} = useLingui()
  const amount = Number.parseFloat(value)
  const written = amount > 0 && amount <= max ? writePrice(amount, currency) : ''
  return (
    <Field
      label={label}
      value={value}
      onChangeText={text => onChange(sanitizeAmount(text))}
      keyboardType="decimal-pad"
      placeholder="0"
      prefix={currency}
      accessibilityHint={t`An amount in ${currency}`}
      action={{label: maxLabel, onPress: () => onChange(wholeAmount(max))}}
      error={error}
      helper={written ? t`You get ${written}` : hint}
    />
  )
}
