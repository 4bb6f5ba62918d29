import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useStore} from '@/base/store'
import {HubPageFrame} from '@/components/hub/HubPageFrame'
import {AtRest} from '@/components/layer/Layer'
import {OpenAsOther} from '@/components/notifications/OpenAsOther'
import {PhonesClocks} from '@/components/places/PhonesClocks'
import {useSilence} from '@/components/rides/useSilence'
import {atoms as a} from '@/components/theme'
import {savedPlace} from '@/lib/rides/places'
import {soonText} from '@/lib/strings/dates'
import {type BookedRide, useBookedRides} from '@/state/rides/booked'
import {useBookedWay} from '@/state/rides/booked-way'
import type {HubPages} from '@/state/shell/hub/entries'
import {useHubPage} from '@/state/shell/hub/page'
import {Note, SecondAction, Step, Working} from '../hub/pieces'
import {CancelRide} from './CancelRide'
import {OnTheWay} from './OnTheWay'
import {PlacesStep} from './PlacesStep'
import type {StepProps} from './props'
import {Arrived, Drivers, Finding, Nobody, NoneOnline, Scheduled, Watching, WayRows} from './steps'
import {useHomeOffer} from './useHomeOffer'
import {useRide} from './useRide'

type Props = HubPages['ride'] & {footSpace: number}

/** Takes somebody from where they are to where they want to go, and tells what happens right now. */
export function RidePage({footSpace, ...params}: Props) {
  const {t} = useLingui()
  const {depth} = useHubPage()
  const {flow, centre} = useRide(params)
  const ride = useStore(flow)
  useHomeOffer(flow, ride)
  // The map and its button need the room.
  const isChoosing = ride.step === 'from' || ride.step === 'to'
  const isFirst = isChoosing || ride.step === 'scheduled'
  const {step, isTrouble, info, error, offers, missing} = ride
  return (
    <HubPageFrame title={t`A ride`} depth={depth} footSpace={footSpace} step={ride.step} hasFields>
      <AtRest
        of={[step, isTrouble, info, error, missing, ...offers.map(({bidId}) => bidId)]}
        style={[a.px_lg, a.pt_sm, a.pb_xl, a.gap_lg]}
        testID={`hubRide-${step}`}
      >
        {ride.isTrouble && (
          <Note
            title={t`No connection`}
            line={t`What you see may be out of date. We’ll keep trying.`}
          />
        )}
        {isChoosing && missing && !ride.drop && (
          <View>
            <Note title={t`This ride does not exist`} line={t`It may belong to another account.`} />
            <OpenAsOther about={missing} />
          </View>
        )}
        {!isFirst && <Kept flow={flow} ride={ride} />}
        <Step key={ride.step}>
          <StepBody flow={flow} ride={ride} centre={centre} />
        </Step>
        {isFirst && <Kept flow={flow} ride={ride} />}
      </AtRest>
    </HubPageFrame>
  )
}

function StepBody({centre, ...props}: StepProps & {centre: {lat: number; lng: number}}) {
  switch (props.ride.step) {
    case 'locating':
      return <Locating {...props} />
    case 'from':
    case 'to':
      return <PlacesStep key={props.ride.step} {...props} centre={centre} />
    case 'finding':
      return <Finding {...props} />
    case 'drivers':
      return <Drivers {...props} />
    case 'none':
      return <NoneOnline {...props} />
    case 'nobody':
      return <Nobody {...props} />
    case 'scheduled':
      return <Scheduled {...props} />
    case 'watching':
      return <Watching {...props} />
    case 'riding':
      return <OnTheWay {...props} />
    case 'arrived':
      return <Arrived {...props} />
  }
}

function Locating({flow}: StepProps) {
  const {t} = useLingui()
  return (
    <>
      <Working line={t`One moment…`} sub={t`We’re finding out where you are.`} />
      <SecondAction
        testID="hubRideSkip"
        label={t`Say it yourself`}
        hint={t`Lets you choose where you are picked up`}
        onPress={() => flow.set({step: 'from', isEditing: true})}
      />
    </>
  )
}

/** What waits beside this ride: those for later, and word of drivers. */
function Kept({flow, ride}: StepProps) {
  const {t, i18n} = useLingui()
  const silence = useSilence()
  const {requestId, watchEnds, step} = ride
  const booked = useBookedRides().filter(({id}) => id !== requestId)
  return (
    <>
      {booked.map(one => (
        <Booked key={one.id} ride={one} onDrop={() => flow.dropScheduled(one.id)} />
      ))}
      {watchEnds !== undefined && step !== 'watching' && step !== 'riding' && (
        <Note
          title={silence ?? t`You will hear when drivers come online`}
          line={watchEnds && !silence ? t`Until ${soonText(i18n, watchEnds)}` : undefined}
        />
      )}
    </>
  )
}

function Booked({ride: {id, at}, onDrop}: {ride: BookedRide; onDrop: () => void}) {
  const {t, i18n} = useLingui()
  const way = useBookedWay(id)
  const [pickup, drop] = [way?.pickup, way?.drop].map(place =>
    savedPlace(place, t`The place on the map`),
  )
  const time = soonText(i18n, at)
  return (
    <View style={a.gap_sm}>
      <Note title={t`A ride is booked`} line={time} />
      <WayRows pickup={pickup} drop={drop} isBooked />
      <PhonesClocks place={pickup} at={at ? [at] : []} />
      <CancelRide
        testID="hubRideDropScheduled"
        label={t`Cancel the booked ride`}
        description={time}
        onConfirm={onDrop}
      />
    </View>
  )
}
