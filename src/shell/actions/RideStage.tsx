import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {ActionConfirm} from '@/components/actions/stage/ActionConfirm'
import {CallRows} from '@/components/actions/stage/CallRows'
import {WorkingLine} from '@/components/actions/stage/WorkingLine'
import {useReading} from '@/components/kit/reading'
import {PhonesClocks} from '@/components/places/PhonesClocks'
import {useSilence} from '@/components/rides/useSilence'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {type ActionPlace, isAsked} from '@/lib/actions/action'
import {withTown} from '@/lib/places/address'
import type {Point} from '@/lib/places/geocode'
import {pointIn} from '@/lib/places/label'
import {laterText} from '@/lib/strings/dates'
import {isolated} from '@/lib/strings/text'
import {isOnlySaid} from '@/state/actions/sentence/handed'
import {useLastKnownPoint} from '@/state/actions/sentence/last-point'
import {editSlot} from '@/state/home/explore/action'
import {usePointWords} from '@/state/places/words'
import {useRequireAuth} from '@/state/session'
import {BookedThen} from '../rides/BookedThen'
import {useRideAsk} from './useRideAsk'
import {type StageProps, useTellSending} from './useTellSending'

export function RideStage({action, onSending}: StageProps) {
  const {t, i18n} = useLingui()
  const point = useLastKnownPoint() ?? null
  const requireAuth = useRequireAuth()
  const silence = useSilence()
  const {text_contrast_medium} = useTheme().atoms
  const {from, where, at} = action.slots
  const asked = useRideAsk(action)
  useTellSending(asked.isAsking, onSending)
  const {trouble, hasNobody, isWatched, online} = asked
  const isRound = from?.value.id !== undefined && from.value.id === where?.value.id
  const missing = from ? (where && !isRound ? undefined : 'where') : 'from'
  if (missing) {
    return (
      <ActionConfirm
        quiet
        testID="rideMissing"
        label={missing === 'from' ? t`Choose where you start` : t`Choose where you go`}
        onConfirm={() => editSlot(missing)}
      />
    )
  }
  if (isAsked(action, 'at')) {
    return (
      <ActionConfirm
        quiet
        testID="rideWhen"
        label={t`Choose when`}
        onConfirm={() => editSlot('at')}
      />
    )
  }
  const later = laterText(i18n, at?.value.iso)
  const isNone = (online === 0 || (hasNobody && online === undefined)) && !at?.value.iso
  return (
    <View style={a.gap_lg} testID="rideStage">
      <Notes from={from!.value} where={where!.value} hasPoint={point !== null} />
      {!trouble && <Supply online={online} isLooking={asked.isLooking} isLater={!!at?.value.iso} />}
      <View style={a.gap_sm}>
        {later && <Text style={[a.text_sm, a.leading_snug, text_contrast_medium]}>{later}</Text>}
        <PhonesClocks
          place={clocksOf(from!.value, where!.value)}
          at={at?.value.iso ? [at.value.iso] : []}
        />
        {at?.value.iso && from!.value.id === 'here' && point && <FromHere at={point} />}
        <BookedThen at={at?.value.iso} />
        <ActionConfirm
          key={asked.ride}
          testID="askForRide"
          label={t`Ask for a ride`}
          hint={t`Drivers near you hear of it`}
          busy={asked.isAsking}
          disabled={[from!.value, where!.value].some(isOnlySaid)}
          trouble={trouble}
          gate={requireAuth}
          onConfirm={asked.ask}
        />
      </View>
      {isNone && (
        <>
          {isWatched ? (
            <WorkingLine
              text={silence ?? t`You will hear when drivers come online.`}
              working={false}
            />
          ) : (
            <ActionConfirm
              quiet
              testID="watchForDrivers"
              label={t`Tell me when one is there`}
              busy={asked.isWatching}
              gate={requireAuth}
              onConfirm={asked.watch}
            />
          )}
          <CallRows at={from!.value} kind="taxi" title={t`Or call a taxi`} />
        </>
      )}
    </View>
  )
}

/** The clocks of its start are those of its end, too, where the map doesn't know the one. */
const clocksOf = (from: ActionPlace, where: ActionPlace) =>
  [from, where].find(pointIn) ?? where.zone

/** By the time of the ride somebody can be anywhere: a driver comes to where they stand now only if they know it. */
function FromHere({at}: {at: Point}) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const {words} = usePointWords(at)
  return (
    <Text style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
      {inLine(t`You will be picked up where you are now`, words)}
    </Text>
  )
}

interface SupplyProps {
  online?: number
  isLooking: boolean
  isLater: boolean
}

function Supply({online, isLooking, isLater}: SupplyProps) {
  const {t} = useLingui()
  if (isLater) return null
  const text = isLooking
    ? t`Looking for drivers near you…`
    : online === undefined
      ? ''
      : online
        ? t`${plural(online, {one: '# driver is near you.', other: '# drivers are near you.'})}`
        : t`No driver is online near you.`
  return <WorkingLine text={text} working={isLooking} />
}

interface NotesProps {
  from: ActionPlace
  where: ActionPlace
  hasPoint: boolean
}

/** How a place was understood that was only said, or that the map does not know. */
function Notes({from, where, hasPoint}: NotesProps) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {inLine} = useReading()
  const noteOf = (place: ActionPlace) => {
    const {said, name, lat, asTyped} = place
    // One's own home is looked up in no time.
    if (!said && !name) return ''
    const words = isolated(said ?? name)
    const found = isolated(name)
    if (said && lat !== undefined)
      return [name, withTown(place).name].includes(said)
        ? ''
        : t`On the map, “${words}” is ${found}.`
    if (asTyped) return t`The map doesn’t know “${words}”. The driver will read it as you wrote it.`
    if (!isOnlySaid(place)) return ''
    return hasPoint ? t`Looking for “${words}” near you…` : t`Looking for “${words}” on the map…`
  }
  const notes = [from, where].map(noteOf).filter(Boolean)
  if (!notes.length) return null
  return (
    <View style={a.gap_xs}>
      {notes.map(note => (
        <Text key={note} style={[a.text_sm, a.leading_snug, text_contrast_medium]}>
          {inLine(note)}
        </Text>
      ))}
    </View>
  )
}
