import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {SavePlaceOffer} from '@/components/places/SavePlaceOffer'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import {LONGEST_COURIER_NOTE} from '@/lib/food/limits'
import {placeLabel} from '@/lib/places/label'
import type {PickedPlace} from '@/lib/places/picked'
import {isSameDoor} from '@/lib/places/same'
import {isolated} from '@/lib/strings/text'
import {LONGEST_PHONE} from '@/lib/trade/limits'
import {changeWishes, type EatSpot, instructionsAt, useFood} from '@/state/food/food-page'
import {PLACE, type useDrop} from '@/state/food/useDrop'
import {useSavedPlaces, useSavedPlaceTitle} from '@/state/places/saved'
import {ChoosePlace} from '../hub/ChoosePlace'
import {PickRow, PickTitle} from '../hub/picks'
import {TextAction} from '../hub/pieces'

/** Where the courier goes. */
export function DropPicker({drops}: {drops: ReturnType<typeof useDrop>}) {
  const {t} = useLingui()
  const {muted} = useSheetTones()
  const {wishes} = useFood()
  const {addresses, places, here, picked, source, drop, pick, pickSaved, stateOf} = drops
  const {phone, phoneOwner} = drops
  const owner = phoneOwner && isolated(phoneOwner)
  const [isChoosing, setChoosing] = useState(false)
  const [offered, setOffered] = useState<PickedPlace>()
  const wordsOf = useSpotWords()
  return (
    <View>
      <PickTitle label={t`Where to`} />
      {addresses.map(address => {
        const {id, label, line1, line2, city} = address
        const line = placeLabel([line1, line2, city])
        const words = {looking: t`Looking on the map…`, missing: t`We can’t find this on the map.`}
        const state = stateOf(address)
        return (
          <PickRow
            key={id}
            testID="hubEatAddress"
            isOneOf
            label={label || line}
            sub={state && state !== 'found' ? words[state] : label ? line : undefined}
            isChosen={source === `saved:${id}`}
            onPress={() => void pickSaved(address)}
          />
        )
      })}
      {places.map(place => (
        <PickRow
          key={place.id}
          testID="hubEatPlace"
          isOneOf
          {...wordsOf(place, place.label)}
          isChosen={source === PLACE + place.id}
          onPress={() => changeWishes({source: PLACE + place.id})}
        />
      ))}
      {here && (
        <PickRow
          testID="hubEatSpot"
          isOneOf
          {...wordsOf(here, t`Where you are now`)}
          isChosen={source === 'spot'}
          onPress={() => changeWishes({source: 'spot'})}
        />
      )}
      {picked && (
        <PickRow
          testID="hubEatPicked"
          isOneOf
          {...wordsOf(picked, t`The place that you chose`)}
          isChosen={source === 'picked'}
          onPress={() => changeWishes({source: 'picked'})}
        />
      )}
      {isChoosing || !(addresses.length || places.length || here || picked) ? (
        <View style={a.pt_sm}>
          <ChoosePlace
            near={drop}
            onPick={place => {
              pick(place)
              setOffered(place)
              setChoosing(false)
            }}
          />
        </View>
      ) : (
        <TextAction
          testID="hubEatElsewhere"
          label={t`Another place`}
          hint={t`Looks for an address`}
          onPress={() => setChoosing(true)}
        />
      )}
      {offered && source === 'picked' && !isChoosing && (
        <SavePlaceOffer place={offered} onSaved={() => setOffered(undefined)} />
      )}
      <PickTitle label={t`For the courier`} />
      <View style={[a.gap_sm, a.pt_sm]}>
        {drop && !drop.phone && (
          <TextField.Root>
            <TextField.Input
              testID="hubEatPhone"
              label={t`Your phone number, for the courier`}
              placeholder={t`Your phone number`}
              keyboardType="phone-pad"
              value={phone}
              maxLength={LONGEST_PHONE}
              onChangeText={text => changeWishes({phone: text})}
            />
          </TextField.Root>
        )}
        {drop && !drop.phone && !!owner && (
          <Text style={[a.text_sm, a.leading_snug, {color: muted}]}>{t`${owner}’s number`}</Text>
        )}
        <TextField.Root>
          <TextField.Input
            testID="hubEatInstructions"
            label={t`For the courier`}
            placeholder={t`Floor, door, code`}
            value={instructionsAt(wishes, drop)}
            maxLength={LONGEST_COURIER_NOTE}
            onChangeText={text => changeWishes({instructions: text, saidOf: drop})}
          />
        </TextField.Root>
      </View>
    </View>
  )
}

/** What a place is called, and where it lies. Those that somebody keeps have a name. */
function useSpotWords() {
  const saved = useSavedPlaces()
  const titleOf = useSavedPlaceTitle()
  return (spot: EatSpot, otherwise: string) => {
    const own = saved.find(place => isSameDoor(place, spot))
    if (!own) return {label: spot.text ?? otherwise}
    const label = titleOf(own)
    return {label, sub: own.label === label ? undefined : own.label}
  }
}
