import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/components/controls/useOnce'
import {Compass_Stroke2_Corner0_Rounded as Compass} from '@/components/icons/Compass'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {SheetGroup, SheetRow} from '@/components/MirvakSheet'
import type {PlaceHit} from '@/lib/places/geocode'
import {addressAt, locate} from '@/lib/places/here'
import {placeLabel, streetLine} from '@/lib/places/label'
import {deviceRegion, type Town, townOf} from '@/lib/places/town'
import {useFoundPlaces} from '@/state/places/find'
import {useMayLocate, useQuietNear} from '@/state/places/here'

interface Props {
  testID: string
  words: string
  /** Its places come first. */
  country?: string
  onPick: (town: Town) => void
  /** Then addresses are offered too: the line of the one that is picked goes here, its town to `onPick`. */
  onStreet?: (line: string) => void
  /** Begins with the place where the phone is. Towns are then left to another list. */
  hereFirst?: boolean
  /** Towns and nothing else. */
  listOnly?: boolean
}

/** Towns for what was typed, and the ways to a town by an address or by the phone's own place. */
export function TownResults({
  words,
  onStreet,
  hereFirst = false,
  listOnly = false,
  ...list
}: Props) {
  return (
    <View testID={list.testID}>
      {hereFirst && !listOnly && <HereRow onPick={list.onPick} onStreet={onStreet} />}
      {onStreet && !listOnly && <Found {...list} words={words} onStreet={onStreet} />}
      {(listOnly || !hereFirst) && <Found {...list} words={words} />}
    </View>
  )
}

const MOST = 3

function Found({testID, words, country, onPick, onStreet}: Omit<Props, 'hereFirst' | 'listOnly'>) {
  const {t} = useLingui()
  const near = useQuietNear()
  const scope = onStreet ? 'address' : 'area'
  const {places} = useFoundPlaces(words, {scope, near})
  const offered = onStreet ? places.filter(({area}) => !area) : places
  const isAbroad = ({countryCode}: PlaceHit) => Number(!!country && countryCode !== country)
  return (
    <SheetGroup>
      {offered
        .toSorted((a, b) => isAbroad(a) - isAbroad(b))
        .slice(0, MOST)
        .map((place, index) => (
          <SheetRow
            key={place.id}
            testID={`${testID}-${scope}-${index}`}
            icon={Pin}
            label={place.name}
            note={place.sub}
            hint={t`Tap to choose this`}
            chevron={false}
            onPress={() => {
              onPick(townOf(place))
              onStreet?.(streetLine(place))
            }}
          />
        ))}
    </SheetGroup>
  )
}

function HereRow({onPick, onStreet}: Pick<Props, 'onPick' | 'onStreet'>) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const [isLost, setLost] = useState(false)
  if (!useMayLocate()) return null
  const pick = async () => {
    setLost(false)
    const found = await locate()
    const address = found.status === 'done' ? await addressAt(found.point) : undefined
    if (found.status !== 'done' || !address?.city) return setLost(true)
    const {city, isoCountryCode, name, street} = address
    const country = isoCountryCode?.toUpperCase() ?? deviceRegion()
    onPick({city, country, ...found.point, sure: true})
    const line = placeLabel([name, street])
    if (line) onStreet?.(line)
  }
  const lost = t`Your phone doesn't know where it is. Type your town instead.`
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
