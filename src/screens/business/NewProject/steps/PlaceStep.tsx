import {useLingui} from '@lingui/react/macro'
import {SheetField} from '@/components/MirvakSheet'
import {TownField} from '@/components/places/TownField'
import {townIsSure} from '@/lib/business/draft/draft'
import type {ProjectKind} from '@/lib/business/kind'
import {LONGEST_STREET} from '@/lib/business/limits'
import {Ask} from '../Ask'
import {inTown, offeredStreet, type Place, type PlaceChange, typedStreet} from '../place'

interface Props {
  kind: ProjectKind | null
  place: Place
  onChange: (change: PlaceChange) => void
}

/** For the first town of the list. */
const TOWN_ROOM = 108

export function PlaceStep({kind, place, onChange}: Props) {
  const {t} = useLingui()
  const question = kind === 'shop' ? t`Where do you sell from?` : t`Where is it?`
  const note =
    kind === 'stay'
      ? t`Guests look for a place by its town.`
      : kind === 'shop'
        ? t`You can leave this out if you only sell online.`
        : t`People nearby find you first.`
  const town = place?.city
    ? {...place, country: place.country ?? undefined, sure: townIsSure(place)}
    : undefined
  return (
    <Ask question={question} note={note} typingRoom={TOWN_ROOM}>
      <TownField
        testID="wizardTown"
        town={town}
        onChange={next => onChange(inTown(next))}
        onStreet={(line, isHere) => onChange(offeredStreet(line, isHere))}
      />
      {kind !== 'page' && (
        <SheetField
          testID="wizardStreet"
          label={t`Street and number`}
          placeholder={t`12 Derb el Miter`}
          hint={t`You can leave this out`}
          maxLength={LONGEST_STREET}
          value={place?.address ?? ''}
          onChangeText={address => onChange(typedStreet(address))}
        />
      )}
    </Ask>
  )
}
