import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Again} from '@/components/icons/ArrowRotateClockwise'
import {Compass_Stroke2_Corner0_Rounded as Compass} from '@/components/icons/Compass'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {SheetGroup, SheetNoteText, SheetRow} from '@/components/MirvakSheet'
import type {PlaceHit} from '@/lib/places/geocode'
import {addressAt, locate} from '@/lib/places/here'
import {placeLabel, streetLine} from '@/lib/places/label'
import {deviceCountry, type Town, townOf} from '@/lib/places/town'
import {useFoundPlaces} from '@/state/places/find'
import {useMayLocate, useQuietNear} from '@/state/places/here'

interface Props {
  testID: string
  words: string
  /** Its places come first. */
  country?: string
  onPick: (town: Town) => void
  /** Then addresses are offered, too: the line of the one that is picked goes here, its town to `onPick`. */
  onStreet?: (line: string, isHere?: boolean) => void
  /** Begins with the place where the phone is, in place of ending with it. */
  hereFirst?: boolean
  /** Leaves the phone's own place out. */
  listOnly?: boolean
}

/** Towns for what was typed, and the ways to a town by an address or by the phone's own place. */
export function TownResults({hereFirst = false, listOnly = false, ...list}: Props) {
  const here = !listOnly && <HereRow onPick={list.onPick} onStreet={list.onStreet} />
  return (
    <View testID={list.testID}>
      {hereFirst && here}
      <Found {...list} />
      {!hereFirst && here}
    </View>
  )
}

const MOST = 3

function Found({testID, words, country, onPick, onStreet}: Omit<Props, 'hereFirst' | 'listOnly'>) {
  const {t} = useLingui()
  const near = useQuietNear()
  const towns = useFoundPlaces(words, {scope: 'area', near})
  const streets = useFoundPlaces(onStreet ? words : '', {near})
  const isAbroad = ({countryCode}: PlaceHit) => Number(!!country && countryCode !== country)
  const rowsOf = (scope: 'area' | 'address', places: PlaceHit[]) =>
    places
      .toSorted((a, b) => isAbroad(a) - isAbroad(b))
      .slice(0, MOST)
      .map((place, index) => (
        <SheetRow
          key={`${scope} ${place.id}`}
          testID={`${testID}-${scope}-${index}`}
          icon={Pin}
          label={place.name}
          note={place.sub}
          hint={t`Tap to choose this`}
          chevron={false}
          onPress={() => {
            onPick(townOf(place))
            if (scope === 'address') onStreet?.(streetLine(place))
          }}
        />
      ))
  const addresses = streets.places.filter(({area}) => !area)
  const rows = [...rowsOf('area', towns.places), ...rowsOf('address', addresses)]
  if (rows.length) return <SheetGroup>{rows}</SheetGroup>
  if (towns.hasFailed) {
    return (
      <>
        <SheetNoteText>{t`The map gave no answer. Check your connection.`}</SheetNoteText>
        <SheetRow
          testID={`${testID}-retry`}
          icon={Again}
          label={t`Try again`}
          chevron={false}
          onPress={towns.retry}
        />
      </>
    )
  }
  const isNone = towns.isNone && !streets.isPending
  return isNone ? (
    <SheetNoteText>{t`The map doesn’t know this town. Try the nearest larger one.`}</SheetNoteText>
  ) : null
}

function HereRow({onPick, onStreet}: Pick<Props, 'onPick' | 'onStreet'>) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const [isLost, setLost] = useState(false)
  const isHere = useIsHere()
  if (!useMayLocate()) return null
  const pick = async () => {
    setLost(false)
    const found = await locate()
    const address = found.status === 'done' ? await addressAt(found.point) : undefined
    if (!isHere()) return
    if (found.status !== 'done' || !address?.city) return setLost(true)
    const {city, isoCountryCode, name, street} = address
    const country = isoCountryCode?.toUpperCase() ?? deviceCountry()
    onPick({city, country, ...found.point, sure: true})
    const line = placeLabel([name, street])
    if (line) onStreet?.(line, true)
  }
  const lost = t`Your phone can’t tell where you are. Type your town instead.`
  return (
    <SheetRow
      testID="townHere"
      icon={Compass}
      label={t`Here`}
      note={isBusy ? t`Looking…` : isLost ? lost : t`The town where you are now`}
      chevron={false}
      disabled={isBusy}
      onPress={() => once(pick)}
    />
  )
}
