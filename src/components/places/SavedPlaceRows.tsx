import {useLingui} from '@lingui/react/macro'
import {Fragment} from 'react'
import {View} from 'react-native'
import {Briefcase_Stroke2_Corner2_Rounded as Work} from '@/components/icons/Briefcase'
import {Home_Stroke2_Corner2_Rounded as Home} from '@/components/icons/Home'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import type {SavedPlace} from '@/lib/places/api/saved-places'
import {type PickedPlace, pickedSaved} from '@/lib/places/picked'
import {useSavedPlaces, useSavedPlaceTitle} from '@/state/places/saved'
import {DropRow, Line} from './rows'

interface Props {
  /** Some of the user's saved places; all of them without it. */
  places?: readonly SavedPlace[]
  chosenId?: string
  onPick: (place: PickedPlace) => void
  lineAbove?: boolean
}

const iconOfKind = (kind: string) => (kind === 'home' ? Home : kind === 'work' ? Work : Pin)

/** The places that somebody keeps, to pick one. */
export function SavedPlaceRows({places, chosenId, onPick, lineAbove = false}: Props) {
  const {t} = useLingui()
  const all = useSavedPlaces()
  const titleOf = useSavedPlaceTitle()
  const shown = places ?? all
  if (!shown.length) return null
  return (
    <View>
      {shown.map((place, index) => {
        const title = titleOf(place)
        return (
          <Fragment key={place.id}>
            {(index > 0 || lineAbove) && <Line />}
            <DropRow
              testID={`savedPlace-${place.kind}-${index}`}
              icon={iconOfKind(place.kind)}
              title={title}
              sub={place.label === title ? undefined : place.label}
              hint={t`Takes this place`}
              chosen={chosenId ? chosenId === place.id : undefined}
              onPress={() => onPick(pickedSaved(place, title))}
            />
          </Fragment>
        )
      })}
    </View>
  )
}
