import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {SheetField} from '@/components/MirvakSheet'
import {currencySign} from '@/components/studio-kit/Money'
import {writePrice} from '@/lib/currency/currency'
import {readNumber} from '@/lib/numbers/read'
import {writeNumber} from '@/lib/numbers/write'
import {LONGEST_PRICE} from '@/lib/trade/limits'
import {deriveListPrice} from '@/lib/trade/list-price'

interface Props {
  label: string
  /** What the owner receives; 0 while there is none. */
  value: number
  currency: string
  onChange: (price: number) => void
  testID?: string
}

/** A price as the owner thinks of it, and what people pay. */
export function PriceRow({label, value, currency, onChange, testID}: Props) {
  const {t, i18n} = useLingui()
  const [typed, setTyped] = useState('')
  const priceIn = (text: string) => Math.max(0, readNumber(text, currency) ?? 0)
  // What is typed stays as it is; a price that comes from elsewhere takes its place.
  const shown = priceIn(typed) === value ? typed : writeNumber(value || undefined)
  const paid = writePrice(deriveListPrice(value, currency), currency)
  return (
    <SheetField
      testID={testID}
      label={`${label} (${currencySign(currency, i18n.locale)})`}
      keyboardType="decimal-pad"
      maxLength={LONGEST_PRICE}
      value={shown}
      onChangeText={text => {
        setTyped(text)
        onChange(priceIn(text))
      }}
      note={
        value > 0
          ? t`That is yours. With the fee, people pay ${paid}.`
          : t`What you want to get for it`
      }
    />
  )
}
