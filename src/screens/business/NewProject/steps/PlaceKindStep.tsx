import {useLingui} from '@lingui/react/macro'
import {SheetGroup, SheetRow} from '@/components/MirvakSheet'
import {PLACE_KINDS, type PlaceKind} from '@/lib/business/draft/draft'
import {Ask} from '../Ask'
import {usePlaceKindWords} from '../words'

interface Props {
  chosen: PlaceKind | null
  onPick: (placeKind: PlaceKind) => void
}

export function PlaceKindStep({chosen, onPick}: Props) {
  const {t} = useLingui()
  const words = usePlaceKindWords()
  return (
    <Ask
      question={t`What kind of place is it?`}
      note={t`The rooms that fit it are set up for you.`}
    >
      <SheetGroup>
        {PLACE_KINDS.map(placeKind => (
          <SheetRow
            key={placeKind}
            testID={`wizardPlaceKind-${placeKind}`}
            label={words[placeKind]}
            checked={placeKind === chosen}
            onPress={() => onPick(placeKind)}
          />
        ))}
      </SheetGroup>
    </Ask>
  )
}
