/*
 * Opens one sound picker in either of two ways, as a list or in search, and keeps the name of the
 * last choice on view.
 */
import {useState} from 'react'
import {Button, ButtonText} from '@/components/Button/Button'
import {SoundPickerSheet} from '@/components/sounds/SoundPickerSheet'
import {Text} from '@/components/Text/Text'
import {Line, useSay} from './pieces'

/** The way to choose a sound. What was chosen stands beside the button. */
export function Sounds() {
  const say = useSay()
  // One value says both whether the picker is open and how it starts: undefined means closed, so
  // it can't be closed and in search mode at once.
  const [open, setOpen] = useState<'list' | 'search'>()
  // Undefined until the first choice, so no text is drawn before it. A sound with a blank title is
  // shown by its id.
  const [chosen, setChosen] = useState<string>()
  return (
    <Line>
      <Button label="Sound picker" color="secondary" size="small" onPress={() => setOpen('list')}>
        <ButtonText>{say('Choose a sound', 'اختر صوتًا')}</ButtonText>
      </Button>
      <Button
        label="Search sounds"
        color="secondary"
        size="small"
        onPress={() => setOpen('search')}
      >
        <ButtonText>{say('Search for one', 'ابحث عن صوت')}</ButtonText>
      </Button>
      {chosen !== undefined && <Text>{chosen}</Text>}
      <SoundPickerSheet
        visible={open !== undefined}
        initialSearchMode={open === 'search'}
        onClose={() => setOpen(undefined)}
        onSelectSound={({id, title}) => setChosen(title || id)}
      />
    </Line>
  )
}
