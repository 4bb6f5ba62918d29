/*
 * Keeps a town field whose text belongs to the parent and offers up to three places below it.
 * Typing goes up at once and, trimmed, into typed, whose effect searches after the pause. Pressing
 * a place sends its name up and empties typed, which clears the list.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import {createLatest} from '@/base/latest'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {SheetField, SheetRow} from '@/components/MirvakSheet'
import {type PlaceHit, searchPlaces} from '@/lib/places/geocode'

/** The geocoder is asked once the typing pauses. */
const PAUSE = 250
/**
 * Counted after trimming: "a " is one character and starts no search.
 */
const SHORTEST = 2

interface Props {
  note?: string
  isWrong?: boolean
  value: string
  onChange: (town: string) => void
}

/** A town, with those that are called so. */
export function TownField({value, onChange, ...note}: Props) {
  const {t} = useLingui()
  /** What was typed last; a town that was chosen looks for no others. */
  const [typed, setTyped] = useState('')
  const [found, setFound] = useState<PlaceHit[]>([])
  // createLatest is passed as the initialiser, so it runs for the first render and the same object
  // serves every search of this field.
  const [search] = useState(createLatest)
  useEffect(() => {
    // Comes before the length test, so that emptying the field also outdates a search under way.
    // The cleanup stops only a timer that has not fired; an answer already on its way is held back
    // by isCurrent.
    const isCurrent = search.start()
    if (typed.length < SHORTEST) return setFound([])
    const timer = setTimeout(async () => {
      const places = await searchPlaces(typed, {scope: 'area', limit: 3})
      if (isCurrent()) setFound(places)
    }, PAUSE)
    return () => clearTimeout(timer)
  }, [typed, search])
  return (
    <View>
      <SheetField
        testID="guideTown"
        label={t`Town`}
        {...note}
        value={value}
        maxLength={100}
        onChangeText={town => {
          // The parent gets the text with its spaces, as trimming it here would eat the space
          // typed between two words.
          onChange(town)
          setTyped(town.trim())
        }}
      />
      {found.map(({id, name, sub}) => (
        <SheetRow
          key={id}
          icon={Place}
          label={name}
          note={sub}
          chevron={false}
          onPress={() => {
            onChange(name)
            setTyped('')
          }}
        />
      ))}
    </View>
  )
}
