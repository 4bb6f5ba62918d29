/*
 * Lets the user open a new voice room or join one by its code, and shows the room in place of the
 * form. A single `wish` decides which: while it is unset the form is drawn, and once set it is
 * passed to the room. Leaving the room clears it, and the form returns with the code still typed
 * in.
 */
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import {useSay} from '../pieces'
import {VoiceRoom} from './VoiceRoom'

/** One's own, made at that time, or somebody else's by its code. */
type Wish = {create: true; at: number} | {code: string}

/** No table has people yet: here they can talk. */
export function Voice() {
  const say = useSay()
  const row = useRow()
  const [wish, setWish] = useState<Wish>()
  // Kept trimmed and in capitals: “ ab12 ” is stored as “AB12”.
  const [code, setCode] = useState('')
  // Must come after the hooks above, which React needs to run in the same order at each render.
  if (wish) return <VoiceRoom wish={{game: 'sig', ...wish}} onLeave={() => setWish(undefined)} />
  // The keyboard's submit also calls this and does not pass the disabled button, so an empty code
  // has to be stopped here too.
  const join = () => code && setWish({code})
  const open = say('Open a room', 'افتح غرفة')
  const enter = say('Join', 'انضم')
  // The time is taken at the press and kept in `wish`, so a later render hands the room the same
  // one.
  return (
    <View style={a.gap_md}>
      <Button
        label={open}
        testID="voiceOpen"
        color="primary"
        size="large"
        onPress={() => setWish({create: true, at: Date.now()})}
      >
        <ButtonText>{open}</ButtonText>
      </Button>
      <View style={[row, a.align_center, a.gap_sm]}>
        <View style={a.flex_1}>
          <TextField.Root isArabic={false}>
            <TextField.Input
              label={say('Code of a room', 'رمز غرفة')}
              testID="voiceCode"
              autoCapitalize="characters"
              autoCorrect={false}
              maxLength={8}
              value={code}
              onChangeText={text => setCode(text.trim().toUpperCase())}
              onSubmitEditing={join}
            />
          </TextField.Root>
        </View>
        <Button
          label={enter}
          testID="voiceJoin"
          color="secondary"
          size="large"
          disabled={!code}
          onPress={join}
        >
          <ButtonText>{enter}</ButtonText>
        </Button>
      </View>
    </View>
  )
}
