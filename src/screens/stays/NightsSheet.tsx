import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {StayDays} from '@/components/bookings/pick-time/StayDays'
import {MirvakSheet, SHEET, SheetScroll, useSheetTitle} from '@/components/MirvakSheet'
import {coveredDays, type Span} from '@/lib/bookings/month'
import {countNights, type Nights} from '@/lib/stays/nights'
import type {Stay} from '@/lib/stays/stay'
import {useFreeDays} from '@/state/bookings/useFreeDays'

interface Props {
  stay: Stay
  nights: Nights | undefined
  onPick: (nights: Nights) => void
}

/** The nights of one room. Those that others have taken can only be the day of leaving. */
export function NightsSheet({
  open,
  onClose,
  ...props
}: Props & {open: boolean; onClose: () => void}) {
  const {t} = useLingui()
  return (
    <MirvakSheet open={open} label={t`Your nights`} onClose={onClose} testID="nightsSheet">
      <Body {...props} />
    </MirvakSheet>
  )
}

function Body({stay: {id: serviceId}, nights, onPick}: Props) {
  const {t} = useLingui()
  useSheetTitle(t`Your nights`)
  const days = useFreeDays({serviceId, enabled: true})
  const [{from, to}, setSpan] = useState<Span>(nights ?? {})
  // Others may have been faster since the nights were chosen.
  const isTaken = !!(days.data && from && to) && coveredDays('night', from, to).some(days.isFull)
  const chosen = from && to && !isTaken ? {from, to} : undefined
  const count = chosen ? countNights(chosen) : 0
  const words = chosen
    ? t`Take ${plural(count, {one: '# night', other: '# nights'})}`
    : t`Choose your nights`
  return (
    <SheetScroll
      fit
      foot={
        <View style={{paddingHorizontal: SHEET.SIDE}}>
          <Button
            label={words}
            color="primary"
            size="large"
            disabled={!chosen}
            onPress={() => chosen && onPick(chosen)}
          >
            <ButtonText>{words}</ButtonText>
          </Button>
        </View>
      }
    >
      <View style={{paddingHorizontal: SHEET.SIDE}}>
        <StayDays unit="night" days={days} from={from} to={to} change={setSpan} />
      </View>
    </SheetScroll>
  )
}
