import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {Compass_Stroke2_Corner0_Rounded as Compass} from '@/components/icons/Compass'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {atoms as a} from '@/components/theme'
import type {Point} from '@/lib/places/geocode'
import {labelAt, locate} from '@/lib/places/here'
import type {PickedPlace} from '@/lib/places/picked'
import {matches} from '@/lib/strings/find'
import {countsAsSearch} from '@/lib/strings/limits'
import {useMayLocate, useQuietNear} from '@/state/places/here'
import {useSavedPlaces, useSavedPlaceTitle} from '@/state/places/saved'
import {FoundPlaces} from './FoundPlaces'
import {MapRow} from './MapRow'
import {DropRow, Line} from './rows'
import {SavedPlaceRows} from './SavedPlaceRows'

interface Props {
  testID?: string
  /** What is asked, for who hears the field instead of seeing it. */
  label?: string
  placeholder?: string
  autoFocus?: boolean
  /** What is looked for at first. */
  words?: string
  /** What lies close to it comes first; without it, what lies close to the phone. */
  near?: Point
  /** Also towns and their parts: for looking around, not for delivering. */
  offersTowns?: boolean
  /** The saved place that holds now. */
  chosenId?: string
  onPick: (place: PickedPlace) => void
  /** Opens a map to pick a point of it. */
  onMap?: () => void
}

/** The one way to choose a place: by typing, from those that are kept, here, or on the map. */
export function PlaceChooser(props: Props) {
  const {testID = 'placeChooser', label, placeholder, autoFocus, words = '', onPick, onMap} = props
  const {t} = useLingui()
  // Words that come late stand there as long as nobody has typed.
  const [typed = words, setTyped] = useState<string>()
  const near = useQuietNear(props.near)
  const isSearching = countsAsSearch(typed)
  const saved = useSavedFor(typed)
  return (
    <View style={a.gap_sm} testID={testID}>
      <SearchInput
        testID={`${testID}Field`}
        label={label ?? t`A street, a station, a square`}
        placeholder={placeholder ?? t`Street and number`}
        autoCapitalize="words"
        autoFocus={autoFocus}
        // The phone’s own place must not come after it.
        tellsAtOnce
        value={typed}
        onChangeText={setTyped}
      />
      <View>
        <SavedPlaceRows places={saved} chosenId={props.chosenId} onPick={onPick} />
        {isSearching ? (
          <FoundPlaces
            words={typed}
            near={near}
            offersTowns={props.offersTowns}
            lineAbove={saved.length > 0}
            onPick={onPick}
            onMap={onMap}
          />
        ) : (
          <Ways hasAbove={saved.length > 0} onPick={onPick} onMap={onMap} />
        )}
      </View>
    </View>
  )
}

/** The saved places that the typed words fit. */
function useSavedFor(typed: string) {
  const places = useSavedPlaces()
  const titleOf = useSavedPlaceTitle()
  return places.filter(place => matches(typed, `${titleOf(place)} ${place.label}`))
}

interface WaysProps extends Pick<Props, 'onPick' | 'onMap'> {
  hasAbove: boolean
}

/** The ways to a place that need no typing. */
function Ways({hasAbove, onPick, onMap}: WaysProps) {
  const mayLocate = useMayLocate()
  return (
    <>
      {mayLocate && (
        <>
          {hasAbove && <Line />}
          <Here onPick={onPick} />
        </>
      )}
      {onMap && (
        <>
          {(hasAbove || mayLocate) && <Line />}
          <MapRow onPress={onMap} />
        </>
      )}
    </>
  )
}

function Here({onPick}: Pick<Props, 'onPick'>) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  const [isLost, setLost] = useState(false)
  const isHere = useIsHere()
  const pick = async () => {
    setLost(false)
    const found = await locate()
    if (found.status !== 'done') return setLost(true)
    const label = await labelAt(found.point, '')
    // Somebody may have typed, or chosen another place, while the phone looked.
    if (isHere()) onPick({...found.point, label, from: 'device'})
  }
  return (
    <DropRow
      testID="placeHere"
      icon={Compass}
      title={t`Here`}
      sub={isLost ? t`Your phone can’t tell where you are.` : t`Where you are now`}
      hint={t`Takes this place`}
      isBusy={isBusy}
      onPress={() => once(pick)}
    />
  )
}
