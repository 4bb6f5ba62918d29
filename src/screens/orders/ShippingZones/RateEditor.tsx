/*
 * Draws the inputs for one rate of a zone and keeps no draft of its own. Each input hands its
 * change to onChange as a part of a rate, and the caller merges it and passes the new rate back
 * down. The chosen rateType decides which inputs are there: 'free' leaves out price and currency,
 * and 'free_above' adds the threshold. Choosing another type writes rateType alone, so the values
 * of inputs that go away stay in the rate.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {Field} from '@/components/studio-kit/Field'
import {SiblingPills} from '@/components/studio-kit/SiblingPills'
import {TypedField} from '@/components/studio-kit/TypedField'
import {atoms as a} from '@/components/theme'
import type {ZoneRate} from '@/lib/orders/api/shipping'
import {DAYS_DIGITS, LONGEST_RATE_NAME} from '@/lib/orders/limits'
import {type RateDraft, readDays} from '@/lib/orders/shipping-zone'
import {CURRENCY_LETTERS} from '@/lib/trade/limits'
import {AmountField} from './AmountField'
import {useRateTypeLabels} from './words'

interface Props {
  rate: RateDraft
  /**
   * Gets only the fields that changed, so the receiver has to merge them over the rest of the rate
   * and not replace it.
   */
  onChange: (changed: Partial<ZoneRate>) => void
  /** Where it is not the only one. */
  onRemove?: () => void
}

/** One price of a zone. */
export function RateEditor({rate, onChange, onRemove}: Props) {
  const {t, i18n} = useLingui()
  const {row, alignEnd} = useReading()
  // Zero with at least two decimals in the reader's locale, such as 0.00 in English.
  const nothing = i18n.number(0, {minimumFractionDigits: 2})
  const labels = useRateTypeLabels()
  const {rateName, rateType, rateAmount, currency, freeThreshold} = rate
  // Object.entries widens the keys to string, so the cast brings the union back. The pills follow
  // the order in which useRateTypeLabels writes its keys.
  const types = Object.entries(labels) as [ZoneRate['rateType'], string][]
  // Makes both day inputs; name is at once the key that is read, the key that is written and the
  // test id. A missing or zero value is written as an empty field. Nothing here compares the two,
  // so 7 beside 3 can stand in the draft.
  const daysField = (label: string, name: 'estimatedDaysMin' | 'estimatedDaysMax') => (
    <View style={a.flex_1}>
      <TypedField
        testID={name}
        label={label}
        placeholder={name === 'estimatedDaysMin' ? '3' : '7'}
        value={rate[name]}
        read={readDays}
        write={days => (days ? String(days) : '')}
        onChange={days => onChange({[name]: days})}
        keyboardType="number-pad"
        maxLength={DAYS_DIGITS}
      />
    </View>
  )
  // A threshold of 0 is stored as undefined, and useRateWords then falls back to the plain label.
  // The currency is put in capitals as it is typed, so 'mad' becomes 'MAD'; autoCapitalize only
  // sets up the keyboard and would let small letters through.
  return (
    <View style={a.gap_md}>
      <Field
        testID="rateName"
        label={t`What it is called`}
        optional
        placeholder={t`Post, courier, own van`}
        value={rateName}
        maxLength={LONGEST_RATE_NAME}
        onChangeText={name => onChange({rateName: name})}
      />
      {/* They scroll out over the edges of the sheet. */}
      <View style={{marginHorizontal: -a.px_lg.paddingLeft}}>
        <SiblingPills
          accessibilityLabel={t`What it costs`}
          items={types.map(([key, label]) => ({key, label}))}
          selectedKey={rateType}
          onSelect={type => onChange({rateType: type as ZoneRate['rateType']})}
        />
      </View>
      {rateType !== 'free' && (
        <View style={[row, a.gap_sm]}>
          <View style={{flex: 2}}>
            <AmountField
              testID="rateAmount"
              label={t`Price`}
              placeholder={nothing}
              value={rateAmount}
              currency={currency}
              onAmount={amount => onChange({rateAmount: amount})}
            />
          </View>
          <View style={a.flex_1}>
            <Field
              testID="rateCurrency"
              label={t`Currency`}
              placeholder="MAD"
              value={currency}
              maxLength={CURRENCY_LETTERS}
              autoCapitalize="characters"
              autoCorrect={false}
              onChangeText={code => onChange({currency: code.toUpperCase()})}
            />
          </View>
        </View>
      )}
      {rateType === 'free_above' && (
        <AmountField
          testID="rateThreshold"
          label={labels.free_above}
          placeholder={nothing}
          value={freeThreshold}
          currency={currency}
          onAmount={amount => onChange({freeThreshold: amount || undefined})}
        />
      )}
      <View style={[row, a.gap_sm]}>
        {daysField(t`Days, at least`, 'estimatedDaysMin')}
        {daysField(t`At most`, 'estimatedDaysMax')}
      </View>
      {onRemove && (
        <View style={alignEnd}>
          <Button
            label={t`Remove this rate`}
            size="small"
            color="negative_subtle"
            onPress={onRemove}
          >
            <ButtonText>{t`Remove this rate`}</ButtonText>
          </Button>
        </View>
      )}
    </View>
  )
}
