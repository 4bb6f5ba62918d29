import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {TypedField} from '@/components/studio-kit/TypedField'
import {atoms as a} from '@/components/theme'
import {CAPACITY_DIGITS} from '@/lib/bookings/limits'
import {type ComposerListing, decimalOf, takeOf} from '@/lib/composer/listing/listing'
import {
  bookedByWord,
  conditionWord,
  deliveryWord,
  minutesText,
  placeWord,
} from '@/lib/composer/listing/texts'
import {typedCount, typedPrice, typedWeight} from '@/lib/composer/listing/typed'
import {STOCK_DIGITS, WEIGHT_DIGITS} from '@/lib/shop/limits'
import {LONGEST_PRICE} from '@/lib/trade/limits'
import {Choice} from './Choice'

interface Props {
  listing: ComposerListing
  onChange: (listing: ComposerListing) => void
}

/** What hardly anybody has to change, for those who do. */
export const ListingDetails = (props: Props) =>
  props.listing.kind === 'service' ? <ServiceDetails {...props} /> : <ProductDetails {...props} />

const CONDITIONS = ['new', 'used', 'refurbished'] as const
const DELIVERIES = ['shipping', 'pickup', 'cod'] as const

function ProductDetails({listing, onChange}: Props) {
  const {t, i18n} = useLingui()
  const reading = useReading()
  const {product, currency} = listing
  const change = (changes: Partial<typeof product>) =>
    onChange({...listing, product: {...product, ...changes}})
  const isReduced = !(decimalOf(product.wasTake) <= takeOf(listing))
  const before = (
    <TypedField
      label={t`What you got before`}
      optional
      placeholder={null}
      prefix={currency}
      helper={t`Buyers see it as a reduction.`}
      error={isReduced ? undefined : t`It is a reduction only if you got more before.`}
      keyboardType="decimal-pad"
      maxLength={LONGEST_PRICE}
      value={product.wasTake}
      read={text => typedPrice(text, currency)}
      onChange={wasTake => change({wasTake})}
    />
  )
  if (product.isFile) return before
  return (
    <View style={a.gap_lg}>
      <Choice
        label={t`Condition`}
        options={CONDITIONS}
        wordOf={condition => conditionWord(i18n, condition)}
        value={product.condition}
        onChange={condition => change({condition})}
      />
      <Choice
        label={t`How it gets to the buyer`}
        options={DELIVERIES}
        wordOf={delivery => deliveryWord(i18n, delivery)}
        value={product.delivery}
        onChange={delivery => change({delivery})}
      />
      <View style={[reading.row, a.gap_md]}>
        <View style={a.flex_1}>
          <TypedField
            label={t`In stock`}
            keyboardType="number-pad"
            maxLength={STOCK_DIGITS}
            value={product.stock}
            read={typedCount}
            onChange={stock => change({stock})}
          />
        </View>
        <View style={a.flex_1}>
          <TypedField
            label={t`Weight in kg`}
            placeholder={null}
            keyboardType="decimal-pad"
            maxLength={WEIGHT_DIGITS}
            value={product.weightKg}
            read={typedWeight}
            onChange={weightKg => change({weightKg})}
          />
        </View>
      </View>
      {before}
    </View>
  )
}

const UNITS = ['slot', 'day', 'night'] as const
const PLACES = ['in_person', 'at_customer', 'remote', 'phone'] as const
const MINUTES = [15, 30, 45, 60, 90, 120]
const HOURS = [2, 12, 24, 48]

function ServiceDetails({listing, onChange}: Props) {
  const {t, i18n} = useLingui()
  const {service} = listing
  const change = (changes: Partial<typeof service>) =>
    onChange({...listing, service: {...service, ...changes}})
  return (
    <View style={a.gap_lg}>
      <Choice
        label={t`How it is booked`}
        options={UNITS}
        wordOf={unit => bookedByWord(i18n, unit)}
        value={service.bookedBy}
        onChange={bookedBy => change({bookedBy})}
      />
      {service.bookedBy === 'slot' && (
        <Choice
          label={t`How long it takes`}
          options={MINUTES}
          wordOf={minutes => minutesText(i18n, minutes)}
          value={service.durationMinutes}
          onChange={durationMinutes => change({durationMinutes})}
        />
      )}
      <Choice
        label={t`Where it takes place`}
        options={PLACES}
        wordOf={place => placeWord(i18n, place)}
        value={service.place}
        onChange={place => change({place})}
      />
      <TypedField
        label={t`People at a time`}
        keyboardType="number-pad"
        maxLength={CAPACITY_DIGITS}
        value={service.capacity}
        read={typedCount}
        onChange={capacity => change({capacity})}
      />
      <Choice
        label={t`Can be cancelled until`}
        options={HOURS}
        wordOf={count => {
          const hours = i18n.number(count)
          return t`${hours} h before`
        }}
        value={service.cancellationHours}
        onChange={cancellationHours => change({cancellationHours})}
      />
      <View>
        <SwitchRow
          name="autoConfirm"
          label={t`Confirm bookings at once`}
          value={service.autoConfirm}
          onChange={autoConfirm => change({autoConfirm})}
        />
        <SwitchRow
          name="quotes"
          label={t`Buyers can ask for a price`}
          value={service.quotes}
          onChange={quotes => change({quotes})}
        />
      </View>
    </View>
  )
}
