import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {LocationOff} from '@/components/places/LocationOff'
import {Card} from '@/components/rides/courier/Card'
import {CourierDeliveryCard} from '@/components/rides/courier/CourierDeliveryCard'
import {DeliveryOffer} from '@/components/rides/courier/DeliveryOffer'
import {Facts} from '@/components/rides/courier/Facts'
import {OfferForm} from '@/components/rides/courier/OfferForm'
import {Switch} from '@/components/rides/courier/Switch'
import {TwoPlaces} from '@/components/rides/courier/TwoPlaces'
import {useAskedHeard} from '@/components/rides/useAskedHeard'
import {useSilence, useUnmute} from '@/components/rides/useSilence'
import {moneyText} from '@/components/studio-kit/Money'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {OpenRide, RideProvider} from '@/lib/rides/api/ride'
import {Heads, Note, SecondAction, Step, Working} from '@/shell/hub/pieces'
import {INBOX} from '@/state/messages/inbox-island/inbox'
import {hasWork} from '@/state/rides/drive/next'
import {openFromIsland} from '@/state/shell/islands/open-from-island'
import {DeliverFoodDoor} from './DeliverFoodDoor'
import {DrivenRide} from './DrivenRide'
import type {DriveProps} from './DrivePage'

/** Of somebody who may work. */
export function Work({desk, drive, provider}: DriveProps & {provider: RideProvider}) {
  const {ride, own} = drive
  if (provider.kind === 'courier') return <ForCouriers desk={desk} />
  return (
    <>
      {ride && <DrivenRide key={ride.id} desk={desk} ride={ride} />}
      {own.map(delivery => (
        <CourierDeliveryCard
          key={delivery.id}
          delivery={delivery}
          onDone={() => desk.dropOwn(delivery.id)}
          onRefresh={desk.reload}
        />
      ))}
      <Switches desk={desk} drive={drive} provider={provider} />
      {provider.online && !ride && <Asked desk={desk} drive={drive} />}
      {!hasWork(drive) && <Details desk={desk} />}
    </>
  )
}

function ForCouriers({desk}: Pick<DriveProps, 'desk'>) {
  const {t} = useLingui()
  return (
    <Step>
      <Heads line={t`You bring meals`} />
      <Note title={t`See which meals are waiting near you.`} />
      <DeliverFoodDoor
        onOpen={() => openFromIsland(INBOX, 'Courier', undefined, undefined, true)}
      />
      <Details desk={desk} />
    </Step>
  )
}

function Details({desk}: Pick<DriveProps, 'desk'>) {
  const {t} = useLingui()
  return (
    <SecondAction
      testID="driveFix"
      label={t`Your details`}
      hint={t`Changes what you told us about yourself`}
      onPress={desk.fixAnswers}
    />
  )
}

function Switches({desk, drive, provider}: DriveProps & {provider: RideProvider}) {
  const {t} = useLingui()
  const {online, deliveries} = provider
  return (
    <View style={a.gap_sm}>
      <Switch
        testID="driveOnline"
        on={online}
        label={online ? t`You are online` : t`You are offline`}
        line={
          online
            ? t`Riders near you find you. Your phone tells us where you are while this page is open.`
            : t`Nobody can ask you for a ride.`
        }
        hint={online ? t`Withdraws your offers` : t`Tells us where you are`}
        onPress={desk.toggleOnline}
      />
      {drive.needsPlace && (
        <LocationOff
          testID="driveNeedsPlace"
          line={t`To go online, your phone has to know where you are.`}
          onReturn={() => void desk.toggleOnline()}
        />
      )}
      <Switch
        testID="driveFood"
        on={deliveries}
        label={t`Bring meals, too`}
        line={
          !deliveries
            ? t`You see riders only.`
            : online
              ? t`You see what kitchens near you have ready.`
              : t`Once you are online, you see what kitchens near you have ready.`
        }
        hint=""
        onPress={desk.toggleFood}
      />
    </View>
  )
}

/** What people near by wait for. */
function Asked({desk, drive}: DriveProps) {
  const {t} = useLingui()
  const silence = useSilence()
  const unmute = useUnmute()
  const {requests, deliveries} = drive
  useAskedHeard(requests, t`A ride`)
  useAskedHeard(deliveries, t`A meal to bring`)
  if (!requests.length && !deliveries.length) {
    return (
      <>
        <Working
          line={t`Nobody is asking right now`}
          sub={t`Requests appear here by themselves.`}
        />
        {silence && <Note title={silence} action={unmute} />}
      </>
    )
  }
  return (
    <>
      {requests.map(request => (
        <Request
          key={request.id}
          request={request}
          onOffer={(price, minutes) => desk.answer(request, price, minutes)}
        />
      ))}
      {deliveries.map(request => (
        <DeliveryOffer
          key={request.id}
          request={request}
          onOffer={(price, minutes) => desk.bidFood(request, price, minutes)}
        />
      ))}
    </>
  )
}

interface RequestProps {
  request: OpenRide
  onOffer: (price: number, minutes: number) => Promise<void>
}

function Request({request, onOffer}: RequestProps) {
  const {t, i18n} = useLingui()
  const {id, pickup, drop, offerPrice, currency, bid, named} = request
  const money = (amount: number) => moneyText(amount, currency ?? '', i18n.locale).shown
  const price = offerPrice && money(offerPrice)
  const offer = named && money(named)
  return (
    <Card testID={`request-${id}`}>
      <Facts title={t`A ride`} from={pickup} to={drop} price={price || undefined} />
      <TwoPlaces pickup={pickup} drop={drop} opens />
      {bid ? (
        <Text style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {offer ? t`The rider has your offer: ${offer}` : t`The rider has your offer`}
        </Text>
      ) : (
        <OfferForm
          testID="rideOffer"
          id={id}
          price={offerPrice}
          currency={currency}
          onOffer={onOffer}
        />
      )}
    </Card>
  )
}
