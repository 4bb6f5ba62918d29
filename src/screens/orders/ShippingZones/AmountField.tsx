import {TypedField} from '@/components/studio-kit/TypedField'
import {leadingNumber} from '@/lib/numbers/read'
import {writeNumber} from '@/lib/numbers/write'

interface Props {
  testID?: string
  label: string
  value: number | undefined
  currency: string
  onAmount: (amount: number) => void
  placeholder?: string
}

/** An amount of money; an empty field is 0. */
export const AmountField = ({value, currency, onAmount, ...field}: Props) => (
  <TypedField
    {...field}
    value={Number(value) || 0}
    read={typed => leadingNumber(typed, currency) ?? 0}
    write={amount => writeNumber(amount || undefined)}
    onChange={onAmount}
    keyboardType="decimal-pad"
  />
)
