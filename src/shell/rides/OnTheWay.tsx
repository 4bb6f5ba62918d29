import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Rating} from '@/components/stays/Rating'
import {moneyText} from '@/components/studio-kit/Money'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {vehicleWord} from '@/lib/rides/drive/vehicles'
import {plateText} from '@/lib/strings/plate'
import {Heads} from '../hub/pieces'
import {CancelRide} from './CancelRide'
import type {StepProps} from './props'
import {Way} from './steps'
import {WriteToDriver} from './WriteToDriver'

/** A driver comes, waits, or drives. */
export function OnTheWay({flow, ride}: StepProps) {
  const {t} = useLingui()
  const {chosen, rideStatus} = ride
  const headline = useHeadline(rideStatus, chosen?.minutes ?? 0)
  const isComing = rideStatus !== 'on_trip'
  return (
    <>
      <Heads line={headline} />
      {chosen && <Driver ride={ride} isLarge={isComing} />}
      <Way flow={flow} ride={ride} isFixed />
      {chosen && <WriteToDriver driver={chosen} />}
      {isComing && (
        <CancelRide
          testID="hubRideCancel"
          label={t`Cancel the ride`}
          description={t`Your driver is on the way to you already.`}
          onConfirm={flow.cancel}
        />
      )}
    </>
  )
}

function useHeadline(status: string | undefined, minutes: number) {
  const {t} = useLingui()
  if (status === 'waiting') return t`Your driver is waiting for you`
  if (status === 'on_trip') return t`You are on your way`
  return minutes > 0
    ? t`${plural(minutes, {
        one: 'Your driver is here in # minute',
        other: 'Your driver is here in # minutes',
      })}`
    : t`Your driver is on the way`
}

/** What people look for in the street stands large. */
function Driver({ride, isLarge}: Pick<StepProps, 'ride'> & {isLarge: boolean}) {
  const {t, i18n} = useLingui()
  const {fill, ink, muted, line} = useSheetTones()
  const {row, inLine} = useReading()
  const {name, plate, rating, price, ...vehicle} = ride.chosen!
  const [car, colour] = [vehicle.car, vehicle.colour].map(word => vehicleWord(t, word))
  const fare = price > 0 && moneyText(price, ride.currency ?? '', i18n.locale).shown
  return (
    <View style={[styles.card, {backgroundColor: fill}]}>
      {isLarge && (plate || colour) ? (
        <View style={[a.align_center, a.gap_sm]}>
          {plate !== '' && (
            <View
              accessible
              accessibilityLabel={t`Number plate ${plate}`}
              style={[styles.plate, {borderColor: ink}]}
            >
              <Text
                testID="hubRidePlate"
                numberOfLines={1}
                maxFontSizeMultiplier={MOST_SCALE}
                adjustsFontSizeToFit
                style={styles.number}
              >
                {plateText(plate)}
              </Text>
            </View>
          )}
          <Text style={[a.text_xl, a.font_bold, a.text_center, a.leading_snug]}>
            {inLine(colour, car)}
          </Text>
        </View>
      ) : (
        <Text style={[a.text_md, a.text_center, a.leading_snug, {color: muted}]}>
          {inLine(colour, car, plate && plateText(plate))}
        </Text>
      )}
      <View
        style={[
          row,
          a.flex_wrap,
          a.align_center,
          a.gap_sm,
          a.border_t,
          a.pt_md,
          {borderColor: line},
        ]}
      >
        <Text numberOfLines={1} style={[a.flex_shrink, a.text_md, a.font_semi_bold]}>
          {name || t`Your driver`}
        </Text>
        <Rating value={rating} />
        <View style={a.flex_1} />
        {fare && <Text style={[a.text_md, a.font_semi_bold, a.tabular]}>{fare}</Text>}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {borderRadius: 18, padding: 16, gap: 14},
  plate: {
    borderWidth: 2,
    borderRadius: 10,
    paddingHorizontal: 18,
    paddingVertical: 6,
    maxWidth: '100%',
  },
  number: {
    fontSize: 30,
    lineHeight: 38,
    fontWeight: '700',
    letterSpacing: 1,
    fontVariant: ['tabular-nums'],
  },
})
