import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {BigAction} from '@/components/hub/BigAction'
import {useReading} from '@/components/kit/reading'
import {LocationOff} from '@/components/places/LocationOff'
import {PhonesClocks} from '@/components/places/PhonesClocks'
import {SavePlaceOffer} from '@/components/places/SavePlaceOffer'
import {atoms as a} from '@/components/theme'
import type {Point} from '@/lib/places/geocode'
import {pointIn} from '@/lib/places/label'
import {laterOf, laterTimes} from '@/lib/rides/later'
import type {RidePlace} from '@/lib/rides/places'
import {soonText} from '@/lib/strings/dates'
import {isolated} from '@/lib/strings/text'
import {useLastDrivers} from '@/state/rides/last-ride'
import {findRider} from '@/state/rides/start'
import {ChoosePlace} from '../hub/ChoosePlace'
import {PickChips} from '../hub/picks'
import {Done, Heads, Note, SecondAction} from '../hub/pieces'
import {useBackTo} from '../hub/useBackTo'
import {WriteTo} from '../hub/WriteTo'
import {BookedThen} from './BookedThen'
import {PlaceRow} from './PlaceRow'
import type {StepProps} from './props'
import {RideTime} from './RideTime'
import {Problem} from './steps'
import {useRideWords} from './useRideWords'

/** Where from, and then where to. */
export function PlacesStep({flow, ride, centre}: StepProps & {centre: Point}) {
  const {t} = useLingui()
  const {step, pickup, drop, isEditing, error} = ride
  const wordsOf = useRideWords()
  const isFrom = step === 'from'
  const place = isFrom ? pickup : drop
  const choose = (chosen: RidePlace) =>
    flow.set({
      ...(isFrom ? {pickup: chosen, step: 'to'} : {drop: chosen}),
      isEditing: false,
      error: undefined,
      // What was offered for another trip.
      lastPrice: undefined,
    })
  const edit = () => flow.set({isEditing: true})
  const keep = () => flow.set({isEditing: false})
  // Back undoes one step before it leaves the page.
  useBackTo(place && isEditing ? keep : isFrom || !pickup ? null : () => flow.set({step: 'from'}))
  return (
    <>
      {!isFrom && pickup && (
        <Done
          label={t({message: 'From', context: 'A ride'})}
          value={wordsOf(pickup)}
          onPress={() => flow.set({step: 'from', isEditing: true})}
        />
      )}
      <Heads line={isFrom ? t`Where are you?` : t`Where to?`} />
      <Problem text={error} />
      {place && !isEditing ? (
        <>
          <PlaceRow
            testID={isFrom ? 'hubRideFrom' : 'hubRideTo'}
            label={
              isFrom
                ? t({message: 'From', context: 'A ride'})
                : t({message: 'To', context: 'A ride'})
            }
            place={wordsOf(place)}
            hint={t`Chooses another place`}
            onPress={edit}
          />
          <Kept place={place} />
          {isFrom ? (
            <BigAction
              testID="hubRideFromGo"
              label={t`Pick me up here`}
              hint={t`Continues to where you want to go`}
              onPress={() => flow.set({step: 'to'})}
            />
          ) : (
            <AskDrivers flow={flow} ride={ride} />
          )}
        </>
      ) : (
        <>
          {place && (
            <SecondAction
              testID="hubRideKeep"
              label={t`Keep ${place.label}`}
              hint={t`Changes nothing`}
              onPress={keep}
            />
          )}
          <ChoosePlace
            near={pointIn(pickup) ?? centre}
            centre={pointIn(place) ?? pointIn(pickup) ?? centre}
            isPointEnough
            onPick={({label, lat, lng, from}) => {
              // Nobody waits for the address of a point of the map: its label is no name.
              const isUnnamed = !label || from === 'map'
              choose({label: label || t`Where you are`, isUnnamed, lat, lng, from})
            }}
          />
          {isFrom && ride.isLocationOff && (
            <LocationOff
              line={t`With your phone’s location, a driver can find you without an address.`}
              onReturn={() => void findRider(flow)}
            />
          )}
        </>
      )}
      {isFrom && !isEditing && <LastDrivers />}
    </>
  )
}

/** For whoever has left something in the car. */
function LastDrivers() {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const [last, ...others] = useLastDrivers()
  if (!last) return null
  const name = last.name && isolated(last.name)
  const label = name ? t`Write to ${name}, your last driver` : t`Write to your last driver`
  return (
    <>
      <WriteTo did={last.did} label={label} />
      {others.map(({did, name, at}) => (
        <WriteTo
          key={did}
          did={did}
          label={inLine(
            name ? t`Write to ${isolated(name)}` : t`Write to your driver`,
            soonText(i18n, new Date(at)),
          )}
        />
      ))}
    </>
  )
}

/** A place that was looked for once can be kept for the next time. */
function Kept({place: {label, lat, lng, from}}: {place: RidePlace}) {
  const isNew = from === 'search' || from === 'map'
  if (!isNew || lat === undefined || lng === undefined) return null
  return <SavePlaceOffer place={{label, lat, lng, from}} />
}

/** By then somebody can be anywhere: the driver comes to where they stand now only if they know it. */
function FromHere({flow, ride: {pickup}}: StepProps) {
  const {t} = useLingui()
  const wordsOf = useRideWords()
  if (pickup?.from !== 'device') return null
  const place = wordsOf(pickup)
  return (
    <Note
      title={t`You will be picked up where you are now`}
      line={place === pickup.label && pickup.isUnnamed ? undefined : place}
      action={{
        label: t`Choose another place`,
        hint: t`Changes where you are picked up`,
        onPress: () => flow.set({step: 'from', isEditing: true}),
      }}
    />
  )
}

/** Now, at one of the next times, or at any other. */
function AskDrivers({flow, ride}: StepProps) {
  const {t, i18n} = useLingui()
  const [times] = useState(() => laterTimes(new Date(), ride.scheduledFor))
  const chosen = laterOf(ride)
  const later = chosen ? new Date(chosen) : undefined
  const isListed = times.some(time => time.getTime() === later?.getTime())
  const [isOpen, setOpen] = useState(false)
  const choose = (time?: Date) => flow.set({scheduledFor: time?.toISOString()})
  const text = (time: Date) => soonText(i18n, time)
  const hint = t`Chooses when the driver comes`
  const at = later && text(later)
  return (
    <>
      <PickChips
        sides={a.px_lg.paddingLeft}
        chips={[
          ...[undefined, ...times].map(time => ({
            key: String(time),
            hint,
            selected: !isOpen && later?.getTime() === time?.getTime(),
            label: time ? text(time) : t({message: 'Now', context: 'A ride'}),
            onPress: () => {
              setOpen(false)
              choose(time)
            },
          })),
          {
            key: 'other',
            hint: t`Opens a calendar`,
            selected: isOpen || (later !== undefined && !isListed),
            label: later && !isListed ? text(later) : t`Another time`,
            onPress: () => {
              setOpen(!isOpen)
              if (!later) choose(times.at(-1))
            },
          },
        ]}
      />
      {isOpen && later && <RideTime value={later} onChange={choose} />}
      <PhonesClocks
        place={ride.pickup}
        at={[...times, ...(later ? [later] : [])].map(time => time.toISOString())}
      />
      {later && <FromHere flow={flow} ride={ride} />}
      <BookedThen at={later?.toISOString()} />
      <BigAction
        testID="hubRideAsk"
        label={at ? t`Book for ${at}` : t`Ask for a driver`}
        hint={
          at
            ? t`Drivers are asked shortly before. Then you choose one.`
            : t`Drivers near you name their price`
        }
        // The time may have passed since this was drawn.
        onPress={() => flow.askRoad({scheduledFor: laterOf(ride)})}
      />
    </>
  )
}
