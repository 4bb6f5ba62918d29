/*
 * Tells a courier what the present leg of a delivery needs: title and distance, both places, one
 * number to call and the cash to collect. The status steers it: until the meal is picked up the
 * call goes to the kitchen, afterwards to the buyer if there is a number to dial. The buyer's name
 * is shown once, either as a line of its own or in the row that calls.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP} from '@/components/kit/tokens'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {moneyText} from '@/components/studio-kit/Money'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {telUri} from '@/lib/links/tel'
import type {CourierDelivery, DeliveryStop} from '@/lib/rides/api/courier'
import {broughtTitle} from '@/lib/rides/drive/titles'
import {openOutside} from '@/platform/links'
import {Facts} from './Facts'
import {TwoPlaces} from './TwoPlaces'

/** Where a meal is fetched, where it goes, whom to call and what to collect. */
export function CourierWorking({delivery}: {delivery: CourierDelivery}) {
  const {t, i18n} = useLingui()
  const {muted} = useSheetTones()
  const {status, pickup, drop, fee = 0, settle = 0, currency = ''} = delivery
  const money = (amount: number) => moneyText(amount, currency, i18n.locale).shown
  // The buyer hands over fee and settle together: with a fee of 15 and a settle of 60 the courier
  // collects 75, of which 60 is the kitchen's. Both sums appear only when settle is above 0;
  // otherwise the text says to collect nothing.
  const due = money(fee + settle)
  const kitchens = money(settle)
  const hasIt = status === 'picked_up'
  // Some buyers left no number: then the kitchen can help.
  const callsBuyer = hasIt && dialOf(drop) !== undefined
  return (
    <>
      <Facts
        title={t(broughtTitle(status))}
        from={pickup}
        to={drop}
        price={fee > 0 ? money(fee) : undefined}
      />
      <TwoPlaces pickup={pickup} drop={drop} opens />
      {hasIt && drop.instructions && (
        <Text emoji style={[a.text_md, a.leading_snug]}>
          {drop.instructions}
        </Text>
      )}
      {/* At the counter a kitchen knows its meals by their buyers. */}
      {!callsBuyer && drop.name && (
        <Text emoji style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {drop.name}
        </Text>
      )}
      <Whom
        stop={callsBuyer ? drop : pickup}
        fallback={callsBuyer ? t`The buyer` : t`The kitchen`}
      />
      <Text style={[a.text_sm, a.leading_snug, {color: muted}]}>
        {settle > 0
          ? t`Collect ${due} in cash. ${kitchens} of it belongs to the kitchen.`
          : t`It has already been paid for: collect nothing.`}
      </Text>
    </>
  )
}

/**
 * A missing phone is read as an empty text, and a result without a single digit counts as no
 * number. CourierWorking asks this to choose whom to call and Whom asks it again, so both agree on
 * what can be dialled.
 */
function dialOf({phone = ''}: DeliveryStop) {
  const dial = telUri(phone)
  return /\d/.test(dial) ? dial : undefined
}

/**
 * The row that calls one stop. It is drawn for the kitchen, too, when the buyer can't be dialled.
 */
function Whom({stop, fallback}: {stop: DeliveryStop; fallback: string}) {
  const {t} = useLingui()
  const {accent} = useSheetTones()
  const {row} = useReading()
  const press = useIslandPress()
  const dial = dialOf(stop)
  // A kitchen without a number leaves no row at all, rather than one that does nothing when
  // pressed.
  if (!dial) return null
  const who = stop.name || fallback
  return (
    <Pressable
      {...press(() => void openOutside(dial).catch(() => {}))}
      testID="courierCall"
      accessibilityRole="button"
      accessibilityLabel={t`Call ${who}`}
      accessibilityHint=""
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        {minHeight: MIN_TAP},
        pressed && {opacity: 0.6},
      ]}
    >
      <View style={a.flex_1}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
          {who}
        </Text>
      </View>
      <Text style={[a.text_md, a.font_semi_bold, {color: accent}]}>{t`Call`}</Text>
    </Pressable>
  )
}
