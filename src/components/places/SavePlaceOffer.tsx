import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {Bookmark} from '@/components/icons/Bookmark'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {labelAt} from '@/lib/places/here'
import {LONGEST_PLACE_NAME} from '@/lib/places/limits'
import type {PickedPlace} from '@/lib/places/picked'
import {isSameDoor} from '@/lib/places/same'
import {
  useAreSavedPlacesKnown,
  useSavedPlaces,
  useSavedPlaceTitle,
  useSavePlace,
} from '@/state/places/saved'
import {DropRow, Line, useInks} from './rows'

interface Props {
  place: Pick<PickedPlace, 'label' | 'lat' | 'lng'> & Partial<PickedPlace>
  lineAbove?: boolean
  initiallyOpen?: boolean
  onSaved?: () => void
  testID?: string
}

/** Under a chosen place: keep it for the next time. Nothing under one that is kept already. */
export function SavePlaceOffer({place, lineAbove = false, ...body}: Props) {
  const saved = useSavedPlaces()
  const isKnown = useAreSavedPlacesKnown()
  // Another home would take the place of one that could not be read.
  if (!isKnown || place.from === 'saved' || place.isTown) return null
  if (saved.some(one => isSameDoor(one, place))) return null
  return (
    <View>
      {lineAbove && <Line />}
      <Offer key={`${place.lat},${place.lng}`} place={place} {...body} />
    </View>
  )
}

type Kind = 'home' | 'work' | 'other'

function Offer({
  place,
  initiallyOpen = false,
  onSaved,
  testID = 'savePlace',
}: Omit<Props, 'lineAbove'>) {
  const {t} = useLingui()
  const {muted} = useInks()
  const {row} = useReading()
  const [isOpen, setOpen] = useState(initiallyOpen)
  const [kind, setKind] = useState<Kind>()
  const [name, setName] = useState('')
  const {isBusy, once} = useOnce()
  const {mutateAsync: save} = useSavePlace()
  const taken = useSavedPlaces().find(one => kind !== 'other' && one.kind === kind)

  const keep = (chosen: Kind) =>
    once(async () => {
      const {lat, lng, city, from} = place
      const checkAccount = getMirvakApiClient().staysAccount()
      const words = place.label || t`A place on the map`
      // What was picked on the map has no words of its own.
      const label = from === 'map' || !place.label ? await labelAt(place, words) : words
      try {
        checkAccount()
        const called = chosen === 'other' ? name.trim() : undefined
        await save({kind: chosen, name: called, label, city, lat, lng})
        Toast.show(t`Saved for rides, meals and searches.`, {type: 'success'})
        setOpen(false)
        onSaved?.()
      } catch (error) {
        Toast.showError(error)
      }
    })
  /** One home takes the place of another only when that is wished. */
  const choose = (chosen: Kind, isTaken: boolean) => {
    setKind(chosen)
    if (chosen !== 'other' && !isTaken) keep(chosen)
  }

  if (!isOpen) {
    return (
      <DropRow
        testID={testID}
        icon={Bookmark}
        title={t`Save this place`}
        hint={t`Asks what this place is to you`}
        onPress={() => setOpen(true)}
      />
    )
  }
  const old = taken?.label
  return (
    <View style={[a.gap_md, a.py_md]} testID={`${testID}Open`}>
      <Text
        style={[a.text_sm, a.font_semi_bold, {color: muted}]}
      >{t`What is this place to you?`}</Text>
      <Kinds testID={testID} chosen={kind} isBusy={isBusy} onChoose={choose} />
      {!!old && (
        <>
          <Text style={[a.leading_snug, {color: muted}]}>{t`Until now that was ${old}.`}</Text>
          <Save
            testID={`${testID}Replace`}
            label={t`Take this place instead`}
            isBusy={isBusy}
            onPress={() => keep(kind!)}
          />
        </>
      )}
      {kind === 'other' && (
        <View style={[row, a.align_center, a.gap_sm]}>
          <View style={a.flex_1}>
            <TextField.Root>
              <TextField.Input
                autoFocus
                testID={`${testID}Name`}
                label={t`What do you call it?`}
                placeholder={t`My sister, the gym…`}
                maxLength={LONGEST_PLACE_NAME}
                value={name}
                onChangeText={setName}
                onSubmitEditing={() => name.trim() && keep('other')}
              />
            </TextField.Root>
          </View>
          <Save
            testID={`${testID}Keep`}
            label={t`Save`}
            isBusy={isBusy || !name.trim()}
            onPress={() => keep('other')}
          />
        </View>
      )}
    </View>
  )
}

interface KindsProps {
  testID: string
  chosen?: Kind
  isBusy: boolean
  onChoose: (kind: Kind, isTaken: boolean) => void
}

function Kinds({testID, chosen, isBusy, onChoose}: KindsProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const saved = useSavedPlaces()
  const titleOf = useSavedPlaceTitle()
  const other = t({message: 'Other', context: 'A saved place'})
  const kinds = (['home', 'work', 'other'] as const).map(
    kind => [kind, titleOf({kind, label: other})] as const,
  )
  return (
    <View style={[row, a.gap_sm]}>
      {kinds.map(([kind, label]) => (
        <Button
          key={kind}
          testID={`${testID}-${kind}`}
          label={label}
          color={kind === chosen ? 'primary_subtle' : 'secondary'}
          size="small"
          disabled={isBusy}
          onPress={() =>
            onChoose(
              kind,
              saved.some(one => one.kind === kind),
            )
          }
          style={a.flex_1}
        >
          <ButtonText>{label}</ButtonText>
        </Button>
      ))}
    </View>
  )
}

interface SaveProps {
  testID: string
  label: string
  isBusy: boolean
  onPress: () => void
}

const Save = ({testID, label, isBusy, onPress}: SaveProps) => (
  <Button
    testID={testID}
    label={label}
    color="primary"
    size="small"
    disabled={isBusy}
    onPress={onPress}
  >
    <ButtonText>{label}</ButtonText>
  </Button>
)
