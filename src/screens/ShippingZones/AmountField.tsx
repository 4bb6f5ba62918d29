import {TypedField} from '@/components/studio/studio-kit/TypedField'
import {sanitizeAmount} from '@/lib/money/amount'

interface Props {
  testID?: string
  label: string
  value: number | undefined
  onAmount: (amount: number) => void
  placeholder?: string
}

/** An amount of money with at most two decimals; an empty field is 0. */
export const AmountField = ({value, onAmount, ...field}: Props) => (
  <TypedField
    {...field}
    value={Number(value) || 0}
    clean={sanitizeAmount}
    read={typed => Number.parseFloat(typed) || 0}
    write={amount => (amount ? String(amount) : '')}
    onChange={onAmount}
    keyboardType="decimal-pad"
  />
)
