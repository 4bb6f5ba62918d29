import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {usePayWords, useTermsOf} from '@/components/bookings/service/deposit'
import {PayNote} from '@/components/bookings/service/PayNote'
import {servicePriceWords} from '@/components/bookings/service/words'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {AtRest} from '@/components/layer/Layer'
import {AskForMoney} from '@/components/money/AskForMoney'
import {Foot} from '@/components/orders/checkout/Foot'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import type {ServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import type {Draft} from '@/lib/bookings/booking-draft'
import {coveredDays} from '@/lib/bookings/month'
import {paidTimeWords} from '@/lib/money/payment-words'
import {roundTo} from '@/lib/numbers/write'
import type {PaidHold} from '@/state/bookings/paid-holds'

interface Props {
  service: Service
  archetype: ServiceArchetype
  draft: Draft
  isQuote: boolean
  isBusy: boolean
  paidHold: PaidHold | undefined
  onPress: () => void
}

/** What it costs, and the button that books it. */
export function BookFoot({paidHold, isQuote, isBusy, onPress, ...rest}: Props) {
  const {t} = useLingui()
  const {listed, row} = useReading()
  const {archetype, service} = rest
  const open = paidHold?.askedBackAt ? undefined : paidHold
  const label = open
    ? t`Finish the booking`
    : isQuote
      ? t`Ask for a price`
      : archetype.confirmationMode === 'manual'
        ? t`Ask for this time`
        : t({message: 'Book', context: 'To reserve a time'})
  const showsPrice = !open && !isQuote
  const terms = useTermsOf(service)
  const pay = usePayWords()(terms, showsPrice ? totalOf(rest) : undefined)
  return (
    <Foot>
      {paidHold && <Paid hold={paidHold} />}
      {paidHold && !open && <AskForMoney holdId={paidHold.holdId} title={service.title} isAgain />}
      <AtRest
        of={[open?.holdId]}
        style={[row, a.flex_wrap, a.align_center, {columnGap: 16, rowGap: 8}]}
      >
        {showsPrice && (
          <View style={styles.price}>
            <Price {...rest} />
            {service.price !== 0 && (
              <PayNote
                paymentMode={terms.paymentMode ?? 'on_arrival'}
                isVisit={archetype.serviceMode === 'in_person'}
              />
            )}
          </View>
        )}
        {open?.isRefused ? (
          <AskForMoney holdId={open.holdId} title={service.title} />
        ) : (
          <Button
            testID="bookButton"
            label={listed([label, pay])}
            color="primary"
            size="large"
            disabled={isBusy}
            onPress={onPress}
            style={a.flex_grow}
          >
            {isBusy && <ButtonIcon icon={Loader} />}
            <ButtonText>{pay ?? label}</ButtonText>
          </Button>
        )}
      </AtRest>
    </Foot>
  )
}

const styles = StyleSheet.create({
  // A price never breaks: beside a long label the button goes below it.
  price: {flexGrow: 1, flexShrink: 1, flexBasis: 128},
})

type Picked = Pick<Props, 'service' | 'archetype' | 'draft'>

/** Nothing while it depends on days that are still to be picked. */
function totalOf({service, archetype: {bookingUnit: unit}, draft: {from, to}}: Picked) {
  const price = service.price ?? undefined
  if (unit === 'slot' || price === undefined) return price
  return from && to ? roundTo(price * coveredDays(unit, from, to).length) : undefined
}

function Price({service, archetype, draft}: Picked) {
  const {t, i18n} = useLingui()
  const {bookingUnit: unit} = archetype
  const {from, to} = draft
  const style = [a.text_lg, a.font_bold, a.tabular, a.leading_snug]
  if (unit === 'slot' || !from || !to || !service.price) {
    return <Text style={style}>{servicePriceWords(service, i18n, unit)}</Text>
  }
  const count = coveredDays(unit, from, to).length
  const sum = money(totalOf({service, archetype, draft}) ?? 0, service.currency)
  const length =
    unit === 'night'
      ? t`${plural(count, {one: '# night', other: '# nights'})}`
      : t`${plural(count, {one: '# day', other: '# days'})}`
  // A line may break between them, and not within.
  return <Text style={style}>{`${sum} · ${length.replaceAll(' ', '\u00A0')}`}</Text>
}

/** The booking has not been made, as far as anybody knows, and its money may have arrived. */
function Paid({hold}: {hold: PaidHold}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <Text
      accessibilityLiveRegion="polite"
      style={[a.text_sm, a.leading_snug, atoms.text_contrast_high]}
    >
      {t(paidTimeWords(hold))}
    </Text>
  )
}
