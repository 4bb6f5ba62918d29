import {useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {Fragment, type ReactNode, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {Compass_Stroke2_Corner0_Rounded as Compass} from '@/components/icons/Compass'
import {MapRow} from '@/components/places/MapRow'
import {PointMap} from '@/components/places/map/PointMap'
import {DropRow, Line} from '@/components/places/rows'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ActionPlace, ActionVerb} from '@/lib/actions/action'
import {asRow, fromMap, kindOf, toActionPlace, typedRow} from '@/lib/actions/place-rows'
import {type NearPlace, placesNear} from '@/lib/places/api/places'
import {type Point, RABAT} from '@/lib/places/geocode'
import {labelAt} from '@/lib/places/here'
import {kmApart, pointIn} from '@/lib/places/label'
import {roundedPoint} from '@/lib/stays/places'
import {matches} from '@/lib/strings/find'
import {useLastKnownPoint} from '@/state/actions/sentence/last-point'
import {useTypedSearch} from '@/state/actions/sentence/typed'
import {useFoundPlaces} from '@/state/places/find'
import {usePlaceMemory} from '@/state/places/memory'
import {useSavedPlaces, useSavedPlaceTitle} from '@/state/places/saved'
import {STALE} from '@/state/queries'
import {setSpineSearch} from '@/state/search/search'
import {StepSurface} from '../sentence/step'
import {PlaceRow} from './PlaceRow'

interface Props {
  verb: ActionVerb
  /** The place that the sentence has now. */
  value?: ActionPlace
  onPick: (place: ActionPlace) => void
}

const NEAR = {km: 10, limit: 6}
/** Towns that are left out must not leave the list empty. */
const ASKED = 10

/** What can be had close by for a sentence of this verb, the closest first. */
function useNearRows(kind?: string, point?: Point | null): NearPlace[] {
  const at = point ? roundedPoint(point) : undefined
  const {data = []} = useQuery({
    queryKey: ['action', 'near', kind, at?.lat, at?.lng],
    queryFn: () => placesNear({...at!, ...NEAR, kind}),
    enabled: kind !== undefined && at !== undefined,
    staleTime: STALE.MINUTES.FIVE,
  })
  if (!point) return []
  return data
    .map(place => ({...place, km: kmApart(point, place)}))
    .toSorted((one, other) => one.km - other.km)
}

/** Where to, or where from: one's own places, those close by, and whatever the map knows. */
export function PlacesPicker({verb, value, onPick}: Props) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const [typed, setTyped] = useState('')
  const [isOnMap, setOnMap] = useState(false)
  const point = useLastKnownPoint()
  const {city, setCity} = usePlaceMemory()
  const saved = useSavedPlaces()
  const titleOf = useSavedPlaceTitle()
  const isStay = verb === 'stay'
  const isMeal = verb === 'eat'
  const near = useNearRows(kindOf(verb), point)
  // The app's bar below is a field as well, and nearer to the thumb.
  const said = useTypedSearch()
  const words = typed.trim() || said
  const found = useFoundPlaces(words, {
    scope: isStay ? 'area' : 'address',
    near: point ?? undefined,
    limit: isMeal ? ASKED : undefined,
  })
  // A courier needs a door, and a town has none.
  const places = found.places.filter(({area}) => !(isMeal && area))
  const isTownAlone = found.places.length > 0 && !places.length

  const fits = ({name, address}: NearPlace) => matches(words, `${name} ${address ?? ''}`)
  const pick = (row: NearPlace) => {
    if (said) setSpineSearch({query: '', submitted: ''})
    const place = toActionPlace(row, saved)
    if (!isStay) return onPick(place)
    // A bed is looked for in the town of a place, not by the name that its owner gives it.
    const isNamed = place.city !== undefined && place.id !== undefined
    onPick({...place, specific: isNamed || undefined})
    // One's own house, or one close by, may lie in no town that is known.
    const town = row.city ?? (place.asTyped && row.name)
    if (!city && town) setCity(town)
  }
  const rowOf = (row: NearPlace, own?: string) => (
    <PlaceRow
      key={row.id}
      place={row}
      typed={words}
      saved={own}
      hint={t`Puts it into the sentence`}
      onPress={() => pick(row)}
    />
  )
  const ownRows = saved
    .map(place => ({row: asRow(place, titleOf(place)), kind: place.kind}))
    .filter(({row}) => fits(row))
    .map(({row, kind}) => rowOf(row, kind))
  const isMapOpen = isOnMap && !words
  // The map takes the room of the list.
  const rows: ReactNode[] = isMapOpen
    ? []
    : [
        ...(point && !words ? [<HereRow key="here" point={point} onPick={onPick} />] : []),
        ...ownRows,
        ...near.filter(fits).map(row => rowOf(row)),
        ...places.map(fromMap).map(row => rowOf(row)),
        ...(words ? [rowOf({...typedRow(words), address: t`Just as you wrote it`})] : []),
      ]
  const canPoint = !isStay && !words
  const mapAt = pointIn(value) ?? point ?? pointIn(saved[0]) ?? RABAT
  return (
    <StepSurface cardStyle={styles.card} pageStyle={styles.page}>
      <View style={a.gap_sm}>
        <SearchInput
          testID="placesPickerField"
          label={isStay ? t`A town` : t`A street, a station, a square`}
          placeholder={isStay ? t`Town` : t`Street, station or square`}
          autoCapitalize="words"
          value={typed}
          onChangeText={setTyped}
          tellsAtOnce
        />
        <View>
          {rows.map((row, index) => (
            <Fragment key={(row as {key: string}).key}>
              {index > 0 && <Line />}
              {row}
            </Fragment>
          ))}
          {canPoint && (
            <>
              {rows.length > 0 && <Line />}
              <MapRow isOpen={isMapOpen} onPress={() => setOnMap(!isOnMap)} />
              {isMapOpen && <MapChoice at={mapAt} onPick={onPick} />}
            </>
          )}
        </View>
        {(found.hasFailed || isTownAlone) && (
          <Text
            accessibilityLiveRegion="polite"
            style={[a.text_sm, a.leading_snug, text_contrast_medium]}
          >
            {found.hasFailed
              ? t`The map gave no answer. Check your connection.`
              : t`That is a whole town. Add the street.`}
          </Text>
        )}
        {!rows.length && !canPoint && (
          <Text style={[a.text_sm, a.leading_snug, text_contrast_medium]}>
            {t`Enter the name of a town.`}
          </Text>
        )}
      </View>
    </StepSurface>
  )
}

interface ChoiceProps {
  onPick: (place: ActionPlace) => void
}

function HereRow({point, onPick}: ChoiceProps & {point: Point}) {
  const {t} = useLingui()
  return (
    <DropRow
      testID="placeHere"
      icon={Compass}
      title={t`Here`}
      sub={t`Where you are now`}
      hint={t`Puts it into the sentence`}
      onPress={() => onPick({id: 'here', name: '', ...point})}
    />
  )
}

/** Of the screen's height. */
const MAP = 0.36

function MapChoice({at, onPick}: ChoiceProps & {at: Point}) {
  const {t} = useLingui()
  const {height} = useWindowDimensions()
  const [centre, setCentre] = useState(at)
  const [isReady, setReady] = useState(false)
  const {isBusy, once} = useOnce()
  const isHere = useIsHere()
  const pick = async () => {
    const name = await labelAt(centre, t`The place on the map`)
    if (isHere()) onPick({id: `point:${centre.lat},${centre.lng}`, name, ...centre, specific: true})
  }
  return (
    <View style={[a.gap_md, a.pb_md]}>
      <View style={[styles.map, {height: Math.round(height * MAP)}]}>
        <PointMap at={at} onMoved={setCentre} onReady={setReady} />
      </View>
      <Button
        label={t`This place`}
        accessibilityHint={t`Takes the place under the pin`}
        color="primary"
        size="large"
        disabled={!isReady || isBusy}
        onPress={() => once(pick)}
      >
        <ButtonText>{t`This place`}</ButtonText>
      </Button>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {paddingHorizontal: 20, paddingVertical: 16},
  page: {paddingHorizontal: 20, paddingVertical: 12},
  map: {borderRadius: 18, overflow: 'hidden'},
})
