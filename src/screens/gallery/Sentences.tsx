/*
 * Shows sentences made of tappable words, and beneath them the step surface a word leads to. A
 * single index picks the current place; tapping the place, the guests or the missing word moves it
 * on, and the new place flows into the sentence labels, the shared word and both samples. The
 * first sample receives it through useSlideSwap and animates, the second reads it directly. The
 * action sentences come from constants and do not follow the index.
 */
import {useState} from 'react'
import {View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {ActionSentence} from '@/components/actions/sentence/ActionSentence'
import {StepOnPage, StepSurface} from '@/components/actions/sentence/step'
import {TappableSentence} from '@/components/actions/sentence/TappableSentence'
import {SWAP_DROP, useSlideSwap} from '@/components/actions/sentence/useSlideSwap'
import {Word} from '@/components/actions/sentence/Word'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {newAction} from '@/lib/actions/begin'
import {Sample, useSay} from './pieces'

const known = {memory: {}, city: 'Essaouira', point: {lat: 34, lng: -6.8}}
const station = {where: {value: {name: 'Gare de Rabat-Ville'}, weak: false}}
const STAY = newAction('stay', {}, known, false)
/**
 * The spread keeps STAY's key, so the first and third entries share it. That is why the list key
 * below also adds done: as an object it becomes the text [object Object] and sets the finished
 * copy apart.
 */
const ACTIONS = [
  STAY,
  newAction('ride', station, known, false),
  {...STAY, done: {id: '1', label: 'The roof room is yours: 25 Dec – 27 Dec'}},
]

/** What one says, word by word, and what stands under it. */
export function Sentences() {
  const say = useSay()
  const places = [say('Essaouira', 'الصويرة'), 'Dar Lina', say('Chefchaouen', 'شفشاون'), '']
  const [at, setAt] = useState(0)
  const [editing, setEditing] = useState(false)
  // Wraps after the last of the four places: from 3, (3 + 1) % 4 gives 0. This keeps the index in
  // range, which the non-null assertion on the next line relies on.
  const next = () => setAt((at + 1) % places.length)
  const place = places[at]!
  const {shown, slide} = useSlideSwap(place)
  // At slide 0 the card is opaque and in its place; at 1 it is invisible and SWAP_DROP lower; at
  // 0.5 it is half faded and halfway down.
  const sliding = useAnimatedStyle(() => ({
    opacity: 1 - slide.get(),
    transform: [{translateY: slide.get() * SWAP_DROP}],
  }))
  // One element placed in two sentences, so both name the same place and a tap in either moves
  // both on.
  const where = <Word retype label={place} onPress={next} />
  return (
    <View style={a.gap_xl}>
      <TappableSentence label={place}>
        {say('Sleep in ', 'المبيت في ')}
        {where}
        {say(', for ', '، لـ ')}
        <Word weak label={say('2 guests', 'ضيفين')} onPress={next} />
      </TappableSentence>
      <TappableSentence compact label={place}>
        {say('Ride from ', 'من ')}
        {where}
        {say(' to ', ' إلى ')}
        <Word missing label={say('where?', 'أين؟')} onPress={next} />
        {say(', ', '، ')}
        <Word
          label={say('now', 'الآن')}
          editing={editing}
          onPress={() => setEditing(now => !now)}
        />
      </TappableSentence>
      <TappableSentence compact label={place}>
        <Word done label={say('A table for two tonight', 'طاولة لشخصين الليلة')} />
      </TappableSentence>
      {ACTIONS.map(action => (
        <ActionSentence key={action.key + action.done} compact action={action} pick="Dar Lina" />
      ))}
      <Sample label="What the first word leads to">
        <Animated.View style={sliding}>
          <StepSurface cardStyle={a.p_lg}>
            <Text>{shown || '…'}</Text>
          </StepSurface>
        </Animated.View>
      </Sample>
      <Sample label="The same on a page">
        <StepOnPage bottom={0}>
          <StepSurface pageStyle={a.py_md}>
            <Text>{place || '…'}</Text>
          </StepSurface>
        </StepOnPage>
      </Sample>
    </View>
  )
}
