/*
 * Asks for a price and a number of minutes and hands both on as numbers. The form keeps what was
 * typed as text under a key of its own for each errand; on a render the text is read into amount
 * and time, and the button stays disabled until both are above 0. While an offer is being sent,
 * isBusy holds the fields and the button.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Still} from '@/components/forms/Still'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP} from '@/components/kit/tokens'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {currencySign} from '@/components/studio-kit/Money'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import {readNumber} from '@/lib/numbers/read'
import {writeNumber} from '@/lib/numbers/write'
import {OFFER_DIGITS} from '@/lib/rides/limits'
import {useOpenForm} from '@/state/kept-forms'
import {GoButton} from './buttons'

interface SmallProps {
  testID: string
  label: string
  value: string
  onChange: (text: string) => void
}

/** A number in a few digits. */
export function Small({testID, label, value, onChange}: SmallProps) {
  // The label is given twice in what follows: as the small text above the field, and to the field
  // itself, which has no placeholder.
  const {muted} = useSheetTones()
  return (
    <View style={[a.flex_1, a.gap_xs]}>
      <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, {color: muted}]}>
        {label}
      </Text>
      <TextField.Root>
        <TextField.Input
          testID={testID}
          label={label}
          placeholder={null}
          keyboardType="number-pad"
          maxLength={OFFER_DIGITS}
          value={value}
          onChangeText={onChange}
          style={{minHeight: MIN_TAP}}
        />
      </TextField.Root>
    </View>
  )
}

interface Props {
  testID: string
  /** The ride or the delivery. */
  id: string
  /** What is offered for it already. */
  price?: number
  currency?: string
  onOffer: (price: number, minutes: number) => Promise<void>
}

/**
 * Leaves either a usable number or undefined, so callers need no check for 0 or less. A text read
 * as 35 gives 35; one read as 0, or not readable as a number, gives undefined.
 */
const above0 = (text: string, currency?: string) => {
  const value = readNumber(text, currency)
  return value !== undefined && value > 0 ? value : undefined
}

/** For how much somebody would do it, and how soon they are there. */
export function OfferForm({testID, id, price: first, currency: code, onOffer}: Props) {
  const {t, i18n} = useLingui()
  // Without a code this stays empty, and the field is then called just Price.
  const currency = code && currencySign(code, i18n.locale)
  const {row} = useReading()
  // The id in the key keeps the draft for one errand from turning up in another. The function
  // supplies the starting values: the price offered already, if there is one, and blank minutes.
  const {form, change} = useOpenForm(`offer for ${id}`, () => ({
    price: writeNumber(first),
    minutes: '',
  }))
  const {isBusy, once} = useOnce()
  // The price is read with the currency code, the minutes below without one. Sending checks both
  // again in onPress, which also narrows them to plain numbers for onOffer.
  const amount = above0(form.price, code)
  const time = above0(form.minutes)
  return (
    <View style={a.gap_md}>
      <Still isOn={isBusy} style={[row, a.gap_sm]}>
        <Small
          testID={`${testID}Price`}
          label={currency ? t`Price in ${currency}` : t`Price`}
          value={form.price}
          onChange={price => change({price})}
        />
        <Small
          testID={`${testID}Minutes`}
          label={t`There in (min)`}
          value={form.minutes}
          onChange={minutes => change({minutes})}
        />
      </Still>
      <GoButton
        wide
        testID={`${testID}Send`}
        label={t({message: 'Offer', context: 'Names a price'})}
        hint={t`Sends your price and your minutes`}
        busy={isBusy || !amount || !time}
        onPress={() => amount && time && once(() => onOffer(amount, time))}
      />
    </View>
  )
}
