import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {SheetField} from '@/components/MirvakSheet'
import {LONGEST_TOWN} from '@/lib/places/limits'
import type {Town} from '@/lib/places/town'
import {countsAsSearch} from '@/lib/strings/limits'
import {TownResults} from './TownResults'

interface Props {
  town?: Town
  /** Nothing when the field is empty. */
  onChange: (town?: Town) => void
  /** Where in the town, from somebody who picks an address, or the place where the phone is. */
  onStreet?: (line: string, isHere?: boolean) => void
  note?: string
  /** The note tells what is wrong with the answer. */
  isWrong?: boolean
  testID?: string
}

/** The town of a business or a guide. One that is picked is sure: it has its place on the map. */
export function TownField({
  town,
  onChange,
  onStreet,
  note,
  isWrong = false,
  testID = 'townField',
}: Props) {
  const {t} = useLingui()
  const [text, setText] = useState(town?.city ?? '')
  const [isSure, setSure] = useState(town?.sure ?? false)
  const words = text.trim()
  const type = (next: string) => {
    setText(next)
    setSure(false)
    const city = next.trim()
    onChange(city ? {city, country: town?.country, sure: false} : undefined)
  }
  const pick = (picked: Town) => {
    setText(picked.city)
    setSure(true)
    onChange(picked)
  }
  const line =
    !isSure && countsAsSearch(words)
      ? {note: t`Pick your town from the list, so that people find you on the map.`}
      : {note, isWrong}
  const results = {country: town?.country, onPick: pick, onStreet}
  return (
    <View>
      <TownResults {...results} hereFirst testID={`${testID}Above`} words="" />
      <SheetField
        {...line}
        testID={testID}
        label={t`Town`}
        placeholder={t`Rabat, Fès, Agadir…`}
        hint={t`Towns appear while you type`}
        autoCapitalize="words"
        maxLength={LONGEST_TOWN}
        value={text}
        onChangeText={type}
      />
      {!isSure && <TownResults {...results} listOnly testID={`${testID}Results`} words={words} />}
    </View>
  )
}
