/*
 * Shows one zone as a card: its name, countries and state, then a row for each rate, then the
 * buttons to change and delete it. The rates pass through rateOf once, and that list feeds both
 * the note on currencies and the rows, whose words come from useRateWords. The card changes
 * nothing itself and leaves both actions to its caller.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {Money} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Status} from '@/components/studio-kit/Status'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {countryName} from '@/lib/orders/address-countries'
import type {ShippingZone} from '@/lib/orders/api/shipping'
import {rateOf} from '@/lib/orders/shipping-zone'
import {useCurrencyGap, useRateTypeLabels, useRateWords} from './words'

interface Props {
  zone: ShippingZone
  onEdit: () => void
  onDelete: () => void
}

/** Some countries, and what it costs to send there. */
export function ZoneCard({zone, onEdit, onDelete}: Props) {
  const {t, i18n} = useLingui()
  const {listed} = useReading()
  const row = useRow()
  const labels = useRateTypeLabels()
  const wordsOf = useRateWords()
  // A zone that does not say whether it is active counts as active.
  const {zoneName, isRestOfWorld, countries, isActive = true} = zone
  const name = zoneName || t`Without a name`
  // The codes become names in the reader's language. A zone for the rest of the world does not
  // show them, even if it still has countries.
  const where = countries.map(code => countryName(code, i18n.locale))
  const rates = zone.rates.map(rateOf)
  // Hooks have to run on each render, so this is worked out for a zone that is off too and dropped
  // below. It is given the rates of this zone alone, so what other zones cover plays no part.
  const gap = useCurrencyGap(rates)
  return (
    <Surface footnote={isActive ? gap : undefined}>
      <Row
        title={name}
        titleLines={2}
        subtitle={isRestOfWorld ? t`The rest of the world` : listed(where)}
        subtitleLines={3}
        trailing={
          isActive ? (
            <Status label={t({message: 'Active', context: 'Delivery'})} tone="positive" />
          ) : (
            <Status label={t({message: 'Off', context: 'Delivery'})} tone="muted" />
          )
        }
      />
      {rates.map((rate, at) => {
        // Each type but 'free' shows its price at the end of the row, 'free_above' included: a
        // price of 30 with a threshold of 500 has 30 at the end and the 500 in the details.
        const {title, details} = wordsOf(rate)
        return (
          <Row
            key={at}
            title={title}
            titleLines={2}
            subtitle={details}
            subtitleLines={2}
            trailing={
              rate.rateType === 'free' ? (
                <Text style={[a.text_sm, a.font_semi_bold]}>{labels.free}</Text>
              ) : (
                <Money size="sm" amount={rate.rateAmount} currency={rate.currency} />
              )
            }
          />
        )
      })}
      <View style={[row, a.gap_sm, a.p_md]}>
        <View style={a.flex_1}>
          <Button label={t`Change ${name}`} size="small" color="secondary" onPress={onEdit}>
            <ButtonText>{t`Change`}</ButtonText>
          </Button>
        </View>
        <View style={a.flex_1}>
          <Button label={t`Delete ${name}`} size="small" color="negative_subtle" onPress={onDelete}>
            <ButtonText>{t`Delete`}</ButtonText>
          </Button>
        </View>
      </View>
    </Surface>
  )
}
