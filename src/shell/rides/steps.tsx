import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {BigAction} from '@/components/hub/BigAction'
import {useIslandWhole} from '@/components/island/grow'
import {useIslandPress} from '@/components/island/press'
import {RowEnd} from '@/components/kit/RowEnd'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {PhonesClocks} from '@/components/places/PhonesClocks'
import {useSilence, useUnmute} from '@/components/rides/useSilence'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Rating, useRatingWords} from '@/components/stays/Rating'
import {moneyText} from '@/components/studio-kit/Money'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {vehicleWord} from '@/lib/rides/drive/vehicles'
import type {DriverOffer} from '@/lib/rides/places'
import {higherPrice} from '@/lib/rides/price'
import {soonText} from '@/lib/strings/dates'
import {isolated} from '@/lib/strings/text'
import {useInboxAsk} from '@/state/messages/inbox-island/ask/useInboxAsk'
import {useOfferPushSoon} from '@/state/notifications/push/usePushPrePrompt'
import {DRIVE_WITH_MIRVAK_CONTEXT, driveWithMirvakAsk} from '@/state/rides/drive-with'
import type {RideState} from '@/state/rides/next'
import {Done, Heads, Note, SecondAction, Working} from '../hub/pieces'
import {CancelRide} from './CancelRide'
import type {StepProps} from './props'
import {useRideWords} from './useRideWords'
import {WriteToDriver} from './WriteToDriver'

/** Where from and where to, once both are said. Either can be changed as long as nobody drives. */
export function Way({flow, ride, isFixed}: StepProps & {isFixed?: boolean}) {
  const {pickup, drop, step} = ride
  const edit = (to: 'from' | 'to') => {
    flow.backTo(to)
    flow.set({isEditing: true})
  }
  const isBooked = step === 'scheduled'
  return (
    <WayRows pickup={pickup} drop={drop} isBooked={isBooked} onEdit={isFixed ? undefined : edit} />
  )
}

interface WayProps extends Pick<RideState, 'pickup' | 'drop'> {
  isBooked: boolean
  /** Without it a press shows the place on the map. */
  onEdit?: (step: 'from' | 'to') => void
}

export function WayRows({pickup, drop, isBooked, onEdit}: WayProps) {
  const {t} = useLingui()
  const wordsOf = useRideWords({isBooked})
  return (
    <View>
      {pickup && (
        <Done
          label={t({message: 'From', context: 'A ride'})}
          value={wordsOf(pickup)}
          onPress={onEdit && (() => onEdit('from'))}
          spot={pickup}
        />
      )}
      {drop && (
        <Done
          label={t({message: 'To', context: 'A ride'})}
          value={wordsOf(drop)}
          onPress={onEdit && (() => onEdit('to'))}
          spot={drop}
        />
      )}
    </View>
  )
}

function Cancel({flow}: Pick<StepProps, 'flow'>) {
  const {t} = useLingui()
  return (
    <SecondAction
      testID="hubRideCancel"
      label={t`Cancel`}
      hint={t`Nobody will drive for you then`}
      onPress={flow.cancel}
    />
  )
}

export function Finding({flow, ride}: StepProps) {
  const {t} = useLingui()
  const sub = useAskedLine(ride.asked)
  return (
    <>
      <Way flow={flow} ride={ride} />
      {ride.info && <Note title={ride.info} />}
      <Problem text={ride.error} />
      <Working line={t`Looking for a driver`} sub={sub ?? t`This can take a minute or two.`} />
      <Cancel flow={flow} />
    </>
  )
}

function useAskedLine(asked?: number) {
  const {t} = useLingui()
  if (!asked) return undefined
  return t`${plural(asked, {one: '# driver was asked.', other: '# drivers were asked.'})}`
}

export function Problem({text}: {text?: string}) {
  const {tone} = useSheetTones()
  if (!text) return null
  return (
    <Text
      accessibilityLiveRegion="assertive"
      style={[a.text_md, a.leading_snug, {color: tone('negative')}]}
    >
      {text}
    </Text>
  )
}

export function Drivers({flow, ride}: StepProps) {
  const {t} = useLingui()
  const {offers, chosen, info, error} = ride
  const name = chosen && isolated(chosen.name)
  return (
    <>
      <Way flow={flow} ride={ride} />
      <Heads line={t`Choose your driver`} />
      {info && <Note title={info} />}
      <Problem text={error} />
      <View role="radiogroup" style={a.gap_sm}>
        {offers.map(offer => (
          <Offer
            key={offer.bidId}
            offer={offer}
            currency={ride.currency}
            isChosen={offer.bidId === chosen?.bidId}
            onPress={() => flow.choose(offer)}
          />
        ))}
      </View>
      <Text style={[a.text_md, a.leading_snug]}>{t`You pay the driver in cash.`}</Text>
      {name && (
        <BigAction
          testID="hubRideTake"
          label={t`Ride with ${name}`}
          hint={t`The driver sets out at once`}
          onPress={flow.confirmDriver}
        />
      )}
      <Cancel flow={flow} />
    </>
  )
}

interface OfferProps {
  offer: DriverOffer
  currency?: string
  isChosen: boolean
  onPress: () => void
}

function Offer({offer, currency = '', isChosen, onPress}: OfferProps) {
  const {t, i18n} = useLingui()
  const {fill, muted} = useSheetTones()
  const {listed, row, inLine} = useReading()
  const room = useRoomForWords()
  const press = useIslandPress()
  const {name, rating} = offer
  const stars = useRatingWords(rating)
  const [car, colour] = [offer.car, offer.colour].map(word => vehicleWord(t, word))
  const price = moneyText(offer.price, currency, i18n.locale).shown
  const {minutes} = offer
  const away = t({
    message: plural(minutes, {one: '# min', other: '# min'}),
    comment: 'Until the driver is there. Stands under a price: must not read as one',
  })
  return (
    <Pressable
      {...press(onPress)}
      testID={`hubRideOffer-${offer.bidId}`}
      role="radio"
      accessibilityLabel={listed([name, stars, car, away, price])}
      accessibilityHint={t`Chooses this driver`}
      aria-checked={isChosen}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        styles.offer,
        room?.row,
        {backgroundColor: fill, borderColor: isChosen ? SPINE_PRIMARY : 'transparent'},
        pressed && {opacity: 0.7},
      ]}
    >
      <View style={[a.flex_1, a.gap_2xs, room?.words]}>
        <View style={[row, a.align_center, a.gap_sm]}>
          <Text
            numberOfLines={1}
            style={[a.flex_shrink, a.text_md, a.font_semi_bold, a.leading_snug]}
          >
            {name || t`A driver`}
          </Text>
          <Rating value={rating} />
        </View>
        <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, {color: muted}]}>
          {inLine(car, colour)}
        </Text>
      </View>
      <RowEnd>
        <Text style={[a.text_lg, a.font_semi_bold, a.tabular, a.leading_snug]}>{price}</Text>
        <Text style={[a.text_sm, a.tabular, a.leading_snug, {color: muted}]}>{away}</Text>
      </RowEnd>
    </Pressable>
  )
}

export function NoneOnline({flow, ride}: StepProps) {
  const {t} = useLingui()
  const {askMirvak} = useInboxAsk(useIslandWhole()?.expand)
  const silence = useSilence()
  const {supply, pickup, error} = ride
  const wider = supply?.wider ?? 0
  const hasPoint = pickup?.lat !== undefined
  const watch = {
    testID: 'hubRideWatch',
    label: t`Tell me when drivers come`,
    onPress: flow.watchIt,
    hint: silence ?? t`Sends you a notification`,
  }
  return (
    <>
      <Way flow={flow} ride={ride} />
      <Heads line={t`No driver is near you right now`} />
      <SupplyNote wider={wider} />
      <Problem text={error} />
      {wider > 0 ? (
        <>
          <BigAction
            testID="hubRideFurther"
            label={t`Ask drivers further away`}
            hint={t`They take longer to reach you`}
            onPress={() => flow.askRoad({reach: 'wider'})}
          />
          {hasPoint && <SecondAction {...watch} />}
        </>
      ) : (
        hasPoint && <BigAction {...watch} />
      )}
      <SecondAction
        testID="hubRideDriveWith"
        label={t`Drive with Mirvak`}
        hint={t`Asks how you can earn with your car`}
        onPress={() =>
          askMirvak({text: driveWithMirvakAsk(t), hiddenContext: DRIVE_WITH_MIRVAK_CONTEXT})
        }
      />
    </>
  )
}

function SupplyNote({wider}: {wider: number}) {
  const {t} = useLingui()
  const line =
    wider === 0
      ? t`There is none further away, either. Try again a little later.`
      : t`${plural(wider, {
          one: '# driver is a little further away.',
          other: '# drivers are a little further away.',
        })}`
  return <Note title={line} />
}

export function Nobody({flow, ride}: StepProps) {
  const {t, i18n} = useLingui()
  const {endReason, lastPrice, currency = '', pickup, drop} = ride
  // Without a pickup nobody can be asked yet.
  const higher = pickup && higherPrice(lastPrice)
  const price = higher && moneyText(higher, currency, i18n.locale).shown
  const headline =
    endReason === 'driver_dropped'
      ? t`Your driver can’t come after all`
      : endReason === 'cancelled'
        ? t`Your ride was cancelled`
        : t`Nobody answered`
  return (
    <>
      <Way flow={flow} ride={ride} />
      <Heads line={headline} />
      <Note
        title={price ? t`A higher price often helps` : t`Try it again`}
        line={t`Drivers come and go by the minute.`}
      />
      {drop && (
        <BigAction
          testID="hubRideHigher"
          label={price ? t`Offer ${price}` : t`Ask again`}
          hint={t`Asks the drivers near you again`}
          onPress={() => flow.askAgain(higher)}
        />
      )}
      {price && (
        <SecondAction
          testID="hubRideAgain"
          label={t`Ask again`}
          hint={t`Asks the drivers near you again`}
          onPress={() => flow.askAgain()}
        />
      )}
    </>
  )
}

export function Scheduled({flow, ride}: StepProps) {
  const {t, i18n} = useLingui()
  useOfferPushSoon(true, 'rides')
  const silence = useSilence()
  const unmute = useUnmute()
  const at = ride.scheduled?.at
  return (
    <>
      <Way flow={flow} ride={ride} isFixed />
      <Heads line={t`Your ride is booked`} />
      <Note
        title={at ? soonText(i18n, at) : t`For later`}
        line={t`Drivers are asked shortly before. Then you choose one.`}
      />
      <PhonesClocks place={ride.pickup} at={at ? [at] : []} />
      {silence && <Note title={silence} action={unmute} />}
      <CancelRide
        testID="hubRideCancel"
        label={t`Cancel the ride`}
        description={at && soonText(i18n, at)}
        onConfirm={flow.cancel}
      />
    </>
  )
}

export function Watching({flow, ride}: StepProps) {
  const {t, i18n} = useLingui()
  useOfferPushSoon(true, 'rides')
  const silence = useSilence()
  const unmute = useUnmute()
  const time = ride.watchEnds && soonText(i18n, ride.watchEnds)
  return (
    <>
      <Way flow={flow} ride={ride} />
      <Heads line={silence ? t`No driver yet` : t`You will hear when drivers come online`} />
      {silence ? (
        <Note title={silence} action={unmute} />
      ) : (
        <Note
          title={time ? t`Until ${time}` : t`For the next few hours`}
          line={t`You can close this page.`}
        />
      )}
      <SecondAction
        testID="hubRideAgain"
        label={t`Look again now`}
        hint={t`Asks the drivers near you again`}
        onPress={() => flow.askRoad()}
      />
    </>
  )
}

export function Arrived({ride, flow}: StepProps) {
  const {t, i18n} = useLingui()
  const [{fare, drop, chosen}] = useState(ride)
  const wordsOf = useRideWords()
  const price = fare && moneyText(fare.amount, fare.currency, i18n.locale).shown
  return (
    <>
      <Heads line={t`You have arrived`} />
      {drop && <Done label={t({message: 'To', context: 'A ride'})} value={wordsOf(drop)} />}
      {price && (
        <View style={[a.align_center, a.gap_xs, a.py_lg]}>
          <Text testID="hubRideFare" style={[styles.fare, a.tabular]}>
            {price}
          </Text>
          <Text style={[a.text_md, a.leading_snug]}>{t`Pay your driver in cash.`}</Text>
        </View>
      )}
      <BigAction
        testID="hubRideClose"
        label={t`Done`}
        hint={t`Closes the page`}
        onPress={flow.leave}
      />
      {chosen && <WriteToDriver driver={chosen} />}
    </>
  )
}

const styles = StyleSheet.create({
  offer: {
    minHeight: 68,
    borderRadius: 18,
    borderWidth: 1.5,
    paddingHorizontal: 16,
    paddingVertical: 10,
  },
  fare: {fontSize: 40, lineHeight: 48, fontWeight: '700', letterSpacing: -1},
})
